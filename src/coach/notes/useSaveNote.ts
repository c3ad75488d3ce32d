import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {ClientNotes_ProfileNotesDocument} from '@/api/operations/notes/ClientNotes.generated';
import {
  CreateNoteCategoryMutationDocument,
  CreateNoteMutationDocument,
  UpdateNoteMutationDocument,
} from '@/api/operations/notes/NoteEditor.generated';
import type {ClientNoteCategory} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {useConst} from '@/core/react/useConst';
import {useMessengerTranslation} from '@/i18n';
import {isGone} from '@/shared/errors';
import {type Attempt, deliver, type KeptDraft, newAttempt, useSave, useSaveAndClose, useSaveItem} from '@/shared/form';

import {addCategoryToCache, addNoteToCache} from './cachedNotes';

/** What the server has of a note. */
export interface StoredNote {
  /** A new one has none. */
  id?: string;
  content: string;
  categories: readonly ClientNoteCategory[];
}

interface NoteToSave extends Omit<StoredNote, 'id'> {
  profileId: string;
  /** As it was opened. */
  atFirst: StoredNote;
  /** Where the text is kept until it is saved. */
  draft: KeptDraft;
}

const module = 'NoteScreen';
const changes = [ClientNotes_ProfileNotesDocument];

/**
 * Saves a note and closes the screen: first the text, then the categories that are new. After a failure the next press sends
 * only what is still missing.
 */
export function useSaveNote({profileId, atFirst, draft, content, categories}: NoteToSave) {
  const client = useApolloClient();
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  const [stored, setStored] = useState(atFirst);
  const rest = useSaveAndClose({module, changes, failureTitle: t('category_save_error')});
  const look = useSave({module, failureTitle: t('save_error')});
  const attempts = useConst(() => new Map<ClientNoteCategory, Attempt>());
  /** Their answers may have been lost. */
  const sent = useRef<string[]>([]);
  const list = {query: ClientNotes_ProfileNotesDocument, variables: {profileId}};

  /** The id of the note whose text was saved last. */
  const saved = useRef<string>(undefined);
  const create = async (content: string) => {
    const {data} = await client.mutate({
      mutation: CreateNoteMutationDocument,
      variables: {input: {profileId, content}},
      update: (cache, answer) => addNoteToCache(cache, profileId, {id: answer.data?.createNote?.id, content}),
    });
    if (!data?.createNote) throw new Error('The server has created no note');
    saved.current = data.createNote.id;
  };
  const update = async (id: string, content: string) => {
    sent.current.push(content);
    try {
      await client.mutate({
        mutation: UpdateNoteMutationDocument,
        variables: {input: {id, content}},
        context: {isRepeatable: true},
      });
      saved.current = id;
    } catch (error) {
      if (!isGone(error)) throw error;
      // A colleague has deleted the note meanwhile: what is written in its place is a new one.
      await create(content);
    }
  };
  const text = useSaveItem({
    ...list,
    module,
    failureTitle: t(stored.id ? 'save_error' : 'create_error'),
    draft,
    id: stored.id,
    create,
    update,
    items: ({profile}) => profile?.notes,
    isSame: (note, content) => note.content === content,
    onSaved: (_, found) => {
      saved.current ??= found?.id;
    },
    close: false,
  });

  /** Where a colleague has changed the note since it was opened, their text is the stored one from now on, and nothing is sent. */
  const isStillAsKnown = async (id: string) => {
    let now: string | null | undefined;
    const hasLooked = await look.save(async () => {
      const data = await askServer(client, list.query, list.variables);
      now = data?.profile?.notes?.find(note => note.id === id)?.content;
    });
    if (!now || [stored.content, content, ...sent.current].includes(now)) return hasLooked;
    setStored({...stored, content: now});
    return false;
  };

  /** Gives the note's id once the server has its text. */
  const saveText = async () => {
    const {id} = stored;
    if (id && content === stored.content) return id;
    if (id && !(await isStillAsKnown(id))) return undefined;
    saved.current = undefined;
    if (!(await text.save(content))) return undefined;
    setStored(current => ({...current, id: saved.current, content}));
    return saved.current;
  };

  const addCategory = async (noteId: string, category: ClientNoteCategory) => {
    const attempt = attempts.get(category) ?? newAttempt();
    attempts.set(category, attempt);
    const send = () =>
      client.mutate({
        mutation: CreateNoteCategoryMutationDocument,
        variables: {noteId, category},
        update: (cache, {data}) => addCategoryToCache(cache, noteId, data?.createNoteCategory),
      });
    const hasArrived = async () => {
      const data = await askServer(client, list.query, list.variables);
      const note = data?.profile?.notes?.find(({id}) => id === noteId);
      return note?.categories?.some(one => one.category === category) ?? false;
    };
    await deliver(attempt, send, hasArrived);
    setStored(current => ({...current, categories: [...current.categories, category]}));
  };

  const save = async () => {
    const id = await saveText();
    if (!id) return;
    const known = id === stored.id ? stored.categories : [];
    const added = categories.filter(category => !known.includes(category));
    await rest.saveAndClose(async () => {
      // Each goes its own way: what has arrived isn't sent again for another's sake.
      const outcomes = await Promise.allSettled(added.map(category => addCategory(id, category)));
      for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
    });
  };
  return {stored, isSaving: look.isSaving || text.isSaving || rest.isSaving, isSaved: rest.isSaved, save};
}
