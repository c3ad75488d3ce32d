import {useApolloClient, useMutation} from '@apollo/client/react';
import {type ComponentProps, useEffect, useRef, useState} from 'react';

import {ClientExerciseNote_SaveClientNoteDocument} from '@/api/operations/training/Exercise.generated';
import type {Exercise} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {InputAutoSave} from '@/shared/form';
import {Toast} from '@/ui';

import {useUnsavedNote} from './useUnsavedNote';

interface ClientExerciseNoteInputProps {
  exerciseId: string;
  /** Where the text starts. */
  clientPrivateNote: string;
  inputProps?: Partial<ComponentProps<typeof InputAutoSave>>;
  showLabel?: boolean;
  /** The older player's look. */
  useOldInput?: boolean;
}

/** What the client has noted on an exercise, for themselves. It saves itself. */
export function ClientExerciseNoteInput({
  exerciseId,
  clientPrivateNote,
  inputProps,
  showLabel = true,
  useOldInput,
}: ClientExerciseNoteInputProps) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const unsavedNote = useUnsavedNote(exerciseId);
  const [earlierNote] = useState(unsavedNote.read);
  const [saveNote, {loading, error, data}] = useMutation(ClientExerciseNote_SaveClientNoteDocument, {
    context: {isRepeatable: true},
    onError: () => Toast.show({status: 'error', title: t('error.something_went_wrong')}),
  });

  const send = async (text: string) => {
    await saveNote({variables: {note: text.trim(), exerciseId}});
    if (unsavedNote.read() === text) unsavedNote.remove();
    client.cache.modify<Exercise>({
      id: client.cache.identify({__typename: 'Exercise', id: exerciseId}),
      fields: {clientPrivateNote: () => text},
    });
  };
  // One after the other: an older text that had to be sent again mustn't arrive after a newer one.
  const lastSave = useRef(Promise.resolve());
  const save = (text: string) => {
    lastSave.current = lastSave.current.then(() => send(text)).catch(() => undefined);
  };

  useEffect(() => {
    if (earlierNote !== null) save(earlierNote);
    // oxlint-disable-next-line react/exhaustive-deps -- once, when the field opens
  }, []);

  return (
    <InputAutoSave
      multiline
      label={showLabel ? t('workouts.your_note') : undefined}
      placeholder={t('workouts.write_a_note')}
      {...inputProps}
      defaultText={earlierNote ?? clientPrivateNote}
      onChangeText={text => {
        unsavedNote.write(text);
        inputProps?.onChangeText?.(text);
      }}
      onSave={save}
      loading={loading}
      error={error}
      hasSaved={Boolean(data)}
      useOldInput={useOldInput}
    />
  );
}
