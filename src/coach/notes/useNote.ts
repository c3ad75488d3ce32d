import {useState} from 'react';
import {z} from 'zod';

import {ClientNoteCategory} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';
import {toDraft} from '@/shared/form';

import type {NoteParams} from './screens';
import {useSaveNote} from './useSaveNote';

const draftSchema = z.object({
  text: z.string(),
  /** The stored text that it is based on. */
  from: z.string(),
  categories: z.array(z.enum(ClientNoteCategory)).optional(),
});

const unsavedNote = userRecord('COACH_NOTE', draftSchema.nullable(), null, {expiresAfter: {days: 30}});

/** The state of the note editor. The draft stays on the phone until it is saved or discarded. */
export function useNote({profileId, editInfo}: NoteParams) {
  const record = useConst(() => unsavedNote(editInfo?.noteId ?? `new ${profileId}`));
  const draft = useConst(() => toDraft(record));
  const [stored, setStored] = useState(() => ({
    text: editInfo?.noteContent ?? '',
    categories: editInfo?.noteCategories?.flatMap(({category}) => category ?? []) ?? [],
  }));
  const [entered, setEntered] = useState(() => ({...stored, from: stored.text, ...record.read()}));
  const {text, categories} = entered;
  const {isSaving, save, isOwnText} = useSaveNote({
    ...entered,
    profileId,
    noteId: editInfo?.noteId,
    draft,
    setStored,
  });
  /** Text that a colleague has saved since `text` was started. */
  const theirs = isOwnText(stored.text) ? undefined : stored.text;

  const isChanged = (note: typeof stored) =>
    note.text !== stored.text || note.categories.some(category => !stored.categories.includes(category));
  const enter = (changes: Partial<typeof entered>) => {
    const next = {...entered, ...changes};
    setEntered(next);
    // An empty note can't be saved. Clearing the draft also makes sure that the next text doesn't count as sent.
    if (next.text && isChanged(next)) record.write(next);
    else draft.clear();
  };
  return {
    text,
    write: (next: string) => enter({text: next}),
    theirs,
    /** Resolves the conflict with `theirs`. Until then the note can't be saved. */
    choose: (next: string) => enter({text: next, from: stored.text}),
    categories,
    setCategories: (next: ClientNoteCategory[]) => enter({categories: next}),
    storedCategories: stored.categories,
    isChanged: isChanged(entered),
    isSaving,
    save,
    discard: draft.clear,
  };
}
