/*
 * Loads a client's notes together with the coach's mentions and shows them as a list with an add
 * button. NoteList sorts the notes and matches mentions to them by note ID. A card's menu button
 * passes back only an ID, from which useNoteMenu finds the note and offers the actions of
 * useNoteActions. Resolving and deleting also update the cached query, while pinning and the check
 * after a deletion first ask for the stored state with an uncached query.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {useCallback, useMemo, useRef} from 'react';

import {
  ClientNotes_ArchiveNoteDocument,
  type ClientNotes_NoteFragment,
  ClientNotes_ProfileNotesDocument,
  ClientNotes_ResolveMentionDocument,
  ClientNotes_TogglePinNoteDocument,
} from '@/api/operations/notes/ClientNotes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useDelete, useSaveEach} from '@/shared/form';
import {useRefreshOnReturn} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {ActionSheet, Button, FooterButton, ignoreDoublePress, Skeleton, Text, Toast, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {markResolvedInCache, removeNoteFromCache} from './cachedNotes';
import {ClientNote, type Mention} from './ClientNote';
import {toEditInfo} from './screens';
import {sortNotes} from './sortNotes';

/** The footer button, with some space above it. */
const FOOTER_HEIGHT = 128;

interface ClientNotesProps {
  profileId: string;
}

export function ClientNotes({profileId}: ClientNotesProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const navigation = useNavigation();
  const query = useQuery(ClientNotes_ProfileNotesDocument, {variables: {profileId}});
  useRefreshOnReturn(query.refetch);
  // The notes are passed separately because a response can contain a profile but no notes. If that
  // counts as a failure, select gives undefined instead of an empty list, so the coach isn't told
  // that the client has no notes.
  const hasFailed = hasLoadFailed(query, query.data?.profile?.notes);
  return (
    <YStack f={1}>
      <QueryContent
        query={query}
        select={({profile, me}) =>
          hasFailed ? undefined : profile && {notes: profile.notes ?? [], mentions: me?.mentions ?? [], ownId: me?.id}
        }
        skeleton={<NotesSkeleton />}
        module="ClientNotes"
      >
        {content => <NoteList {...content} profileId={profileId} />}
      </QueryContent>
      {/* On small phones, it would cover the buttons of the error message. */}
      {!hasFailed && (
        <FooterButton
          startComponent={<Button.Icon name="PlusIcon" />}
          text={t('add_note_button')}
          onPress={() => navigation.navigate('NoteScreen', {name: t('screen_title'), profileId})}
        />
      )}
    </YStack>
  );
}

interface NoteListProps extends ClientNotesProps {
  notes: readonly ClientNotes_NoteFragment[];
  mentions: readonly Mention[];
  /** The current coach's ID. */
  ownId?: string;
}

function NoteList({profileId, notes, mentions, ownId}: NoteListProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const sorted = useMemo(() => sortNotes(notes), [notes]);
  // The map holds one mention per note. If two mentions have the same noteId, the later one in the
  // array wins.
  const mentionsByNote = useMemo(() => new Map(mentions.map(mention => [mention.noteId, mention])), [mentions]);
  const openMenu = useNoteMenu({profileId, notes, mentionsByNote});
  // Relies on sortNotes putting the newest note last. For an empty list this is undefined.
  const newest = sorted.at(-1);
  // A colleague's note passes undefined, so it doesn't move the list while the coach is reading.
  const list = useScrollToNewNote(newest?.author?.id === ownId ? newest?.createdAt : undefined);

  if (sorted.length === 0) {
    return (
      <Text color="$textSecondary" ta="center" px="$16" py="$32">
        {t('no_notes')}
      </Text>
    );
  }
  return (
    <List
      ref={list}
      data={sorted}
      keyExtractor={({id}) => id}
      renderItem={({item}) => (
        <ClientNote
          note={item}
          mention={mentionsByNote.get(item.id)}
          setActionSheetVisible={openMenu}
          profileId={profileId}
        />
      )}
      contentContainerStyle={{paddingTop: 4, paddingBottom: FOOTER_HEIGHT}}
    />
  );
}

/** New notes come last, so scroll there after the coach has written one. */
function useScrollToNewNote(writtenAt: string | null = '') {
  const list = useRef<FlashListRef<ClientNotes_NoteFragment>>(null);
  // Starts with the time of the note that is newest on the first render, so opening the list
  // doesn't scroll.
  const latest = useRef(writtenAt ?? '');
  // Notes are written on another screen, so the scroll waits until this one has focus again. It
  // also runs if the time changes while the list is in focus.
  useFocusEffect(
    useCallback(() => {
      // The times are compared as text, which matches their order in time as long as they share
      // one ISO format. If the last known note is from 10:00 and the coach adds one at 10:05, the
      // list scrolls once. On the next focus both values are 10:05, so nothing happens.
      if (!writtenAt || writtenAt <= latest.current) return;
      latest.current = writtenAt;
      list.current?.scrollToEnd({animated: true});
    }, [writtenAt]),
  );
  return list;
}

interface NoteMenuOptions extends ClientNotesProps {
  notes: readonly ClientNotes_NoteFragment[];
  mentionsByNote: ReadonlyMap<string | null, Mention>;
}

/** Returns a function that opens a note's menu. */
function useNoteMenu({profileId, notes, mentionsByNote}: NoteMenuOptions) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {resolve, togglePin, remove} = useNoteActions(profileId);

  // Looks the note up again when the entry is pressed, because it may have disappeared while the
  // menu was open.
  const edit = useLatestCallback((id: string) => {
    const note = notes.find(one => one.id === id);
    if (!note) return void Toast.show({status: 'error', title: t('note_not_found')});
    navigation.navigate('NoteScreen', {name: t('edit_screen_title'), profileId, editInfo: toEditInfo(note)});
  });
  // The menu works with the note as it was when the menu opened. That is what togglePin needs: it
  // compares the pin state the coach saw with the one on the server.
  return useLatestCallback((id: string) => {
    const note = notes.find(one => one.id === id);
    if (!note) return;
    const mention = mentionsByNote.get(id);
    ActionSheet.show({
      description: t('note_actions'),
      actions: [
        {label: tCommon('edit'), onPress: () => edit(id)},
        {
          label: t('mark_as_resolved'),
          hidden: !mention || mention.resolvedAt !== null,
          onPress: () => mention && resolve(mention),
        },
        {label: t(note.pinnedAt ? 'unpin' : 'pin'), onPress: () => togglePin(note)},
        {label: t('delete_note'), destructive: true, onPress: () => remove(note)},
      ],
    });
  });
}

const changes = [ClientNotes_ProfileNotesDocument];
const module = 'ClientNotes';

function useNoteActions(profileId: string) {
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const client = useApolloClient();
  // Mentions and pins are saved separately, so each has its own failure title.
  const mentions = useSaveEach({module, changes, failureTitle: t('error_resolving_mention_title')});
  const pins = useSaveEach({module, changes, failureTitle: t('error_toggling_pin_title')});

  // A note can be undefined because it is gone or because the notes couldn't be loaded. isLoaded
  // lets the caller tell the two apart.
  const findStored = async (id: string) => {
    const data = await queryUncached(client, ClientNotes_ProfileNotesDocument, {profileId});
    return {isLoaded: Boolean(data?.profile?.notes), note: data?.profile?.notes?.find(note => note.id === id)};
  };

  // This is the ID of the mention, not of the note.
  const resolve = ({id}: Mention) =>
    void mentions.save(id, () =>
      client.mutate({
        mutation: ClientNotes_ResolveMentionDocument,
        variables: {mentionId: id},
        context: {canRetry: true},
        // Marks the mention in the cached query, so the card can lose its highlight before the
        // notes are fetched again.
        update: cache => markResolvedInCache(cache, id),
      }),
    );

  const togglePin = ({id, pinnedAt}: ClientNotes_NoteFragment) => {
    // True if the server's pin state already differs from the one the coach saw. If the note was
    // shown as unpinned but is pinned on the server, this gives true and no request is sent. If
    // both are unpinned, it gives false and the toggle goes out.
    const isToggled = async () => {
      const {note} = await findStored(id);
      // Only whether a time is set matters: a note pinned again at another time is still pinned. A
      // note that can't be found counts as not toggled.
      return note !== undefined && Boolean(note.pinnedAt) !== Boolean(pinnedAt);
    };
    const toggle = () => client.mutate({mutation: ClientNotes_TogglePinNoteDocument, variables: {id}});
    // The server can only toggle the pin: a repeated request, or one after a colleague's, would undo it.
    void pins.save(id, async () => (await isToggled()) || toggle(), {isApplied: isToggled});
  };

  const {remove} = useDelete<ClientNotes_NoteFragment>({
    module,
    changes,
    failureTitle: t('error_deleting_note_title'),
    // Deleting a note archives it on the server.
    send: ({id}) => client.mutate({mutation: ClientNotes_ArchiveNoteDocument, variables: {id}}),
    isDeleted: async ({id}) => {
      const {isLoaded, note} = await findStored(id);
      // Without the isLoaded check, a failed load would look like a successful deletion.
      return isLoaded && !note;
    },
    // Taking the note out of the cache moves the later cards up, so a second press could otherwise
    // land on a different note.
    onDeleted: ({id}) => {
      removeNoteFromCache(client.cache, profileId, id);
      ignoreDoublePress();
    },
  });
  return {resolve, togglePin, remove};
}

/**
 * The heights also serve as keys, so they must differ.
 */
const NotesSkeleton = () => (
  <YStack px="$16" pt="$4" gap="$12">
    {[116, 96, 136].map(height => (
      <Skeleton key={height} height={height} borderRadius="$16" />
    ))}
  </YStack>
);
