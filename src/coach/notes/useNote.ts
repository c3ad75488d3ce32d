import {useState} from 'react';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {useClosing} from '@/shared/form';

import type {NoteParams} from './screens';
import {type StoredNote, useSaveNote} from './useSaveNote';

/** A text that isn't saved yet, and the stored one that it began with: if somebody has changed that since, it is out of date. */
const unsavedNote = ownRecord('COACH_NOTE', z.object({from: z.string(), text: z.string()}).nullable(), null, {
  keptFor: {days: 30},
});

const readStored = ({editInfo}: NoteParams): StoredNote => ({
  id: editInfo?.noteId,
  content: editInfo?.noteContent ?? '',
  categories: editInfo?.noteCategories?.flatMap(({category}) => category ?? []) ?? [],
});

/** A note while it is written. Its text stays on the phone until it is saved or given up. */
export function useNote(params: NoteParams) {
  const {profileId, editInfo} = params;
  const kept = useConst(() => unsavedNote(editInfo?.noteId ?? `new ${profileId}`));
  const {stored, isSaving, isSaved, save} = useSaveNote(profileId, readStored(params), kept.key);
  const hasArrived = useArrivalOfEarlier(isSaving, kept);
  const [{text: content, from}, setEntered] = useState(
    () => kept.read() ?? {from: stored.content, text: stored.content},
  );
  const [categories, setCategories] = useState(stored.categories);
  /** What a colleague has made of the note since `content` was begun. */
  const theirs = [from, content, ''].includes(stored.content) ? undefined : stored.content;

  const enter = (text: string, isChosen = theirs === undefined) => {
    const entered = {from: isChosen ? stored.content : from, text};
    setEntered(entered);
    if (text === stored.content) kept.remove();
    else kept.write(entered);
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
    save: () => save({content, categories, draft: {read: kept.read, clear: kept.remove}}),
    /** What is on its way stays until it has arrived. */
    forget: () => !isSaving && kept.remove(),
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
