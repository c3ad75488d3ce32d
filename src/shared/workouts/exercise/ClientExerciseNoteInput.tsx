import {useApolloClient} from '@apollo/client/react';
import type {ComponentProps} from 'react';

import {
  ClientExerciseNote_SaveClientNoteDocument,
  ClientExerciseNote_StoredFragmentDoc,
} from '@/api/operations/training/Exercise.generated';
import type {Exercise} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {InputAutoSave, noteDraftRecord, useAutoSavedNote} from '@/shared/form';

/** By the exercises' ids. Older versions kept the text alone. */
const unsavedNote = noteDraftRecord('EXERCISE_NOTE', (exerciseId, profileId) => {
  const oldKey = `unsavedExerciseNote-${profileId}-${exerciseId}`;
  const text = keyValueStore.get(oldKey);
  keyValueStore.remove(oldKey);
  return text === null ? undefined : {text, from: []};
});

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
  const cacheId = client.cache.identify({__typename: 'Exercise', id: exerciseId});
  const {onChangeText, ...note} = useAutoSavedNote({
    kept: unsavedNote(exerciseId),
    stored: clientPrivateNote,
    // The server tells it only with the whole workout: the newest answer to anybody who has asked for that.
    load: async () =>
      client.cache.readFragment({id: cacheId, fragment: ClientExerciseNote_StoredFragmentDoc})?.clientPrivateNote,
    send: async text => {
      await client.mutate({
        mutation: ClientExerciseNote_SaveClientNoteDocument,
        variables: {note: text.trim(), exerciseId},
        context: {canRetry: true},
      });
      client.cache.modify<Exercise>({
        id: cacheId,
        fields: {clientPrivateNote: () => text},
      });
    },
    module: 'ClientExerciseNoteInput',
  });

  return (
    <InputAutoSave
      multiline
      label={showLabel ? t('workouts.your_note') : undefined}
      placeholder={t('workouts.write_a_note')}
      {...inputProps}
      {...note}
      onChangeText={text => {
        onChangeText(text);
        inputProps?.onChangeText?.(text);
      }}
      useOldInput={useOldInput}
    />
  );
}
