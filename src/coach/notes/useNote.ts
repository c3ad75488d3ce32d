import {useState} from 'react';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {draftOf, useClosing} from '@/shared/form';

import type {NoteParams} from './screens';
import {type StoredNote, useSaveNote} from './useSaveNote';

const draftSchema = z.object({
  text: z.string(),
  /** The stored text that it began with: if somebody has changed that since, it is out of date. */
  from: z.string(),
});

/** A text that isn't saved yet. */
const unsavedNote = ownRecord('COACH_NOTE', draftSchema.nullable(), null, {keptFor: {days: 30}});

const readStored = ({editInfo}: NoteParams): StoredNote => ({
  id: editInfo?.noteId,
  content: editInfo?.noteContent ?? '',
  categories: editInfo?.noteCategories?.flatMap(({category}) => category ?? []) ?? [],
});

/** A note while it is written. Its text stays on the phone until it is saved or given up. */
export function useNote(params: NoteParams) {
  const {profileId, editInfo} = params;
  const kept = useConst(() => unsavedNote(editInfo?.noteId ?? `new ${profileId}`));
  const atFirst = useConst(() => readStored(params));
  const begun = {text: atFirst.content, from: atFirst.content};
  const [entered, setEntered] = useState(() => kept.read() ?? begun);
  const {text: content, from} = entered;
  const [categories, setCategories] = useState(atFirst.categories);
  const draft = useConst(() => draftOf(kept));
  const startAnew = () => {
    draft.clear();
    setEntered(begun);
  };
  const {stored, isSaving, isSaved, save} = useSaveNote({
    profileId,
    atFirst,
    draft: {...draft, startAnew},
    content,
    categories,
  });
  const hasArrived = useArrivalOfEarlier(isSaving, kept);
  /** What a colleague has made of the note since `content` was begun. */
  const theirs = [from, content, ''].includes(stored.content) ? undefined : stored.content;

  const enter = (text: string, isChosen = theirs === undefined) => {
    const next = {...entered, from: isChosen ? stored.content : from, text};
    setEntered(next);
    if (text === stored.content) draft.clear();
    else kept.write(next);
  };
  const isWhole = content === stored.content && categories.every(category => stored.categories.includes(category));
  return {
    content,
    write: (text: string) => enter(text),
    theirs,
    /** Of both texts, or of what the coach makes of them. Until then nothing can be saved. */
    choose: (text: string) => enter(text, true),
    categories,
    setCategories,
    storedCategories: stored.categories,
    isChanged: !isWhole && !isSaved && !hasArrived,
    isSaving,
    save,
    /** What is on its way stays until it has arrived. */
    forget: () => !isSaving && draft.clear(),
  };
}

/** Whoever opens the note again while it is still being sent waits here for the answer. Then there is nothing left to do. */
function useArrivalOfEarlier(isSaving: boolean, kept: {read: () => unknown}) {
  const [isAwaited, setIsAwaited] = useState(isSaving);
  const [hasArrived, setHasArrived] = useState(false);
  if (isAwaited && !isSaving) {
    setIsAwaited(false);
    setHasArrived(kept.read() === null);
  }
  useClosing(hasArrived);
  return hasArrived;
}
