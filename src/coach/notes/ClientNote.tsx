/*
 * Renders one client note as a card and highlights it while the coach has an open mention in it.
 * Pressing the header or the text opens the editor, and the menu button passes the note's ID to
 * the parent, which shows the menu. The resolve button sends its own mutation and then updates the
 * mention in the cache, which the parent reads its mentions from.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {
  ClientNote_ResolveMentionDocument,
  type ClientNotes_MentionFragment,
  type ClientNotes_NoteFragment,
  ClientNotes_ProfileNotesDocument,
} from '@/api/operations/notes/ClientNotes.generated';
import {useMessengerTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {MentionText} from '@/shared/mentions';
import {Avatar, Button, Card, getInitialsFromName, Icon, IconButton, Stack, Text, XStack} from '@/ui';

import {markResolvedInCache} from './cachedNotes';
import {toEditInfo} from './screens';

/** A mention of the current coach. */
export type Mention = ClientNotes_MentionFragment;

const day: FormatDateOptions = {format: 'date', month: 'short'};
const changes = [ClientNotes_ProfileNotesDocument];

/** Keyboard and screen reader users open the editor from the menu. This keeps the links and buttons inside reachable. */
const touchOnly = {accessible: false, tabIndex: -1} as const;

interface ClientNoteProps {
  note: ClientNotes_NoteFragment;
  mention?: Mention;
  /** Opens the note's menu. */
  setActionSheetVisible: (id: string) => void;
  profileId: string;
}

/**
 * The memo only helps if the parent passes the same setActionSheetVisible function each time. A
 * new function per render would make every card render again.
 */
export const ClientNote = memo(function ClientNote({note, mention, setActionSheetVisible, profileId}: ClientNoteProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const navigation = useNavigation();
  const {author, content} = note;
  // A mention is open until it is resolved or archived. Without a mention this is undefined, so
  // the card keeps its normal background and shows no button.
  const hasOpenMention = mention && !mention.resolvedAt && !mention.archivedAt;
  // The editInfo makes NoteScreen edit this note. Without it, the same screen adds a new one.
  const edit = () =>
    navigation.navigate('NoteScreen', {name: t('edit_screen_title'), profileId, editInfo: toEditInfo(note)});
  // The resolve button sits outside the two pressable areas, so pressing it doesn't open the
  // editor as well.
  return (
    <Card
      mx="$16"
      mb="$12"
      p="$12"
      gap="$8"
      boxShadow="none"
      bg={hasOpenMention ? '$alertBackgroundInfo' : '$surfaceTertiary'}
    >
      <XStack gap="$8" ai="center">
        <Avatar bg="$iconSquareBlue" src={author?.avatar} initials={getInitialsFromName(getDisplayName(author))} />
        <XStack {...touchOnly} f={1} gap="$4" ai="center" onPress={edit}>
          <NoteHeader note={note} />
          {note.pinnedAt && <Icon name="PinIcon" color="$black" size="$16" />}
          <IconButton icon="MoreIcon" aria-label={t('note_actions')} onPress={() => setActionSheetVisible(note.id)} />
        </XStack>
      </XStack>
      <Stack {...touchOnly} onPress={edit}>
        <MentionText value={content ?? ''} prefix="@" mentionProps={{color: '$textInfo'}} />
      </Stack>
      {hasOpenMention && <ResolveButton mentionId={mention.id} />}
    </Card>
  );
});

/**
 * Uses || so that an empty display name also falls back to the first and last name. Filtering out
 * missing parts avoids stray spaces: a first name "Ann" without a last name gives "Ann", and no
 * author at all gives an empty string.
 */
const getDisplayName = (author: ClientNotes_NoteFragment['author']) =>
  author?.coachProfile?.displayName || [author?.first_name, author?.last_name].filter(Boolean).join(' ');

/**
 * The date shown is the creation date, and updatedAt only adds the word for edited notes. Either
 * part can be missing without leaving a space behind.
 */
function NoteHeader({note: {author, createdAt, updatedAt}}: {note: ClientNotes_NoteFragment}) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const {formatDate} = useFormatDate(day);
  return (
    <XStack f={1} flexWrap="wrap" columnGap="$4">
      <Text variant="subtitle1Bold" numberOfLines={1}>
        {author?.first_name}
      </Text>
      <Text color="$textSecondary">
        {[createdAt && t('on_date', {date: formatDate(createdAt)}), updatedAt && t('edited')].filter(Boolean).join(' ')}
      </Text>
    </XStack>
  );
}

/**
 * A separate component, so the saving hook only runs for cards with an open mention.
 */
function ResolveButton({mentionId}: {mentionId: string}) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const client = useApolloClient();
  const {isSaving, save} = useSave({
    module: 'ClientNotes',
    changes,
    failureTitle: t('error_resolving_mention_title'),
    itemKey: mentionId,
  });
  // The context marks this mutation as one that can be retried. The pin toggle in ClientNotes.tsx
  // has no such mark, because repeating it would undo it.
  const resolve = () =>
    client.mutate({
      mutation: ClientNote_ResolveMentionDocument,
      variables: {mentionId},
      context: {canRetry: true},
      // There is no optimistic response, so this runs once the server has answered. Until then,
      // and after a failed request, the card stays highlighted and the coach can try again.
      update: cache => markResolvedInCache(cache, mentionId),
    });
  return (
    <Button
      alignSelf="flex-start"
      size="sm"
      colorVariant="positive"
      text={t('resolve_mention')}
      loading={isSaving}
      onPress={() => void save(resolve)}
    />
  );
}
