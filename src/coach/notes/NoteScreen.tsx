/*
 * The form for adding a note or, if the parameters contain editInfo, for editing one. useNote owns
 * the text, the categories and saving, and useMentionInput sits between that text and the input
 * field. The keyword it reports opens the list of colleagues, and selecting one goes back through
 * the same hook. If useNote reports a conflicting text, the coach has to choose a version before
 * the form can be submitted.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';
import {Dimensions} from 'react-native';

import {TeamMembersQueryDocument} from '@/api/operations/notes/NoteEditor.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {FormPage, NoteConflict} from '@/shared/form';
import {MentionText, useMentionInput} from '@/shared/mentions';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {Input, YStack} from '@/ui';

import {ClientNoteCategoriesSelection} from './ClientNoteCategoriesSelection';
import {ClientNoteMentionSuggestions} from './ClientNoteMentionSuggestions';
import {getMentionable} from './getMentionable';
import {useNote} from './useNote';

export function NoteScreen() {
  const params = useParams('NoteScreen');
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  // The rest, `note`, holds what belongs to saving and conflicts: isChanged, discard, save, theirs
  // and choose.
  const {text, write, categories, setCategories, storedCategories, isSaving, ...note} = useNote(params);
  const {keyword, selectMention, inputProps} = useMentionInput({value: text, onChange: write, hasBraces: true});
  const {coachId} = useProfile();
  // Waits for the coach's ID. Until the team is loaded, typing a mention shows no suggestions.
  const {data: team} = useQuery(TeamMembersQueryDocument, {variables: {coachId}, skip: !coachId});
  // Measured once, because an open keyboard shrinks the window in browsers.
  const [height] = useState(() => Math.round(Dimensions.get('window').height * 0.19));
  // Leaving while a save is running doesn't ask for confirmation, even though the text still
  // counts as changed.
  useConfirmDiscard(note.isChanged && !isSaving, {description: t('note_form_unsaved'), onDiscard: note.discard});

  // The checks against undefined are deliberate: an empty string in `theirs` is still a version to
  // choose, and an empty keyword still shows suggestions. Text that consists only of spaces can't
  // be submitted. The suggestions come after the form so that they are drawn on top of it.
  return (
    <YStack f={1}>
      <FormPage
        colorVariant="positive"
        submitLabel={params.editInfo ? t('save_note') : tCommon('add')}
        disabled={!text.trim() || note.theirs !== undefined}
        loading={isSaving}
        onSubmit={note.save}
      >
        <ClientNoteCategoriesSelection selected={categories} setSelected={setCategories} stored={storedCategories} />
        <Input
          {...inputProps}
          label={t('note_input')}
          placeholder={t('note_placeholder')}
          multiline
          autoGrow
          height={height}
        />
        {note.theirs !== undefined && (
          <NoteConflict mine={text} theirs={note.theirs} onChoose={note.choose}>
            <MentionText value={note.theirs} prefix="@" mentionProps={{color: '$textInfo'}} />
          </NoteConflict>
        )}
      </FormPage>
      {team && keyword !== undefined && !isSaving && (
        <ClientNoteMentionSuggestions people={getMentionable(team, text, keyword)} onSelect={selectMention} />
      )}
    </YStack>
  );
}
