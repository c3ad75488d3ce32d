/*
 * Connects a text field to the auto-save of a note on one exercise. Typed text goes to the hook,
 * which gets the functions to read the latest note from the Apollo cache and to send a new one.
 * After a successful save the cache is updated by hand, so that other readers of the exercise see
 * the note without a refetch.
 */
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

/** Keyed by exercise id. Older app versions stored only the text. */
const unsavedNote = noteDraftRecord('EXERCISE_NOTE', (exerciseId, profileId) => {
  // Takes over the old entry once: it is removed as soon as it is read, so a later call finds null
  // and returns undefined.
  const legacyKey = `unsavedExerciseNote-${profileId}-${exerciseId}`;
  const text = keyValueStore.get(legacyKey);
  keyValueStore.remove(legacyKey);
  return text === null ? undefined : {text, from: []};
});

interface ClientExerciseNoteInputProps {
  exerciseId: string;
  /** The saved note. */
  clientPrivateNote: string;
  inputProps?: Partial<ComponentProps<typeof InputAutoSave>>;
  showLabel?: boolean;
  /** Use the classic player's style. */
  useOldInput?: boolean;
}

/** The client's private note on an exercise. Saves automatically. */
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
    record: unsavedNote(exerciseId),
    savedText: clientPrivateNote,
    // The server returns the note only with the whole session, so read the latest one from the cache.
    load: async () =>
      client.cache.readFragment({id: cacheId, fragment: ClientExerciseNote_StoredFragmentDoc})?.clientPrivateNote,
    // If the mutation throws, the cache keeps the previous note. The server gets the trimmed text
    // but the cache the typed one, so ' Feet wider ' stays equal to what the field shows.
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

  // The order of the props matters: the values of the auto-save replace those in `inputProps`. The
  // handler comes last and calls both, or a caller's `onChangeText` would cut off saving.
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
