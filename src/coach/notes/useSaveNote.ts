/*
 * Brings the server in line with the editor through one routine, `send`, which serves first
 * attempts, retries and the recovery of earlier saves alike. What was sent is recorded in
 * `pendingCreate`, which belongs to the persisted draft, so a note whose response was lost can be
 * found by its text instead of being created twice. Stored text that the coach neither started
 * from nor wrote stops the save and goes to the editor through `setStored`.
 */
import {useApolloClient} from '@apollo/client/react';
import {type Dispatch, type SetStateAction, useEffect, useRef} from 'react';

import {
  type ClientNotes_NoteFragment,
  ClientNotes_ProfileNotesDocument,
} from '@/api/operations/notes/ClientNotes.generated';
import {
  CreateNoteCategoryMutationDocument,
  CreateNoteMutationDocument,
  UpdateNoteMutationDocument,
} from '@/api/operations/notes/NoteEditor.generated';
import type {ClientNoteCategory} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useMessengerTranslation} from '@/i18n';
import {isEqual, type PendingCreateStore, type PersistedDraft, useSaveAndClose} from '@/shared/form';

import {addCategoryToCache, addNoteToCache} from './cachedNotes';

interface NoteContent {
  text: string;
  categories: ClientNoteCategory[];
}

interface SaveNoteOptions extends NoteContent {
  profileId: string;
  /** A new note has none. */
  noteId?: string;
  /** The stored text that `text` is based on. */
  from: string;
  draft: PersistedDraft;
  setStored: Dispatch<SetStateAction<NoteContent>>;
}

const changes = [ClientNotes_ProfileNotesDocument];

/**
 * Saves a note and closes the screen: first the text, then the categories, which need the note's ID. Each attempt compares with
 * the server and sends only what is missing there.
 */
export function useSaveNote({profileId, noteId, text, categories, from, draft, setStored}: SaveNoteOptions) {
  const client = useApolloClient();
  const {t} = useMessengerTranslation({keyPrefix: 'notes'});
  // The translation key for the step in progress. `send` sets it before each step, and the title
  // is looked up only when a failure is shown.
  const failure = useRef('');
  const form = useSaveAndClose({module: 'NoteScreen', changes, draft, failureTitle: () => t(failure.current)});
  const pendingCreate: PendingCreateStore<string> = draft.pendingCreate;
  const list = {query: ClientNotes_ProfileNotesDocument, variables: {profileId}};

  const load = async () => {
    const profile = (await queryUncached(client, list.query, list.variables))?.profile;
    // Treating a missing profile as an empty list would make a stored note look absent and create
    // it again.
    if (!profile) throw new Error('The notes are missing in the response');
    return profile.notes ?? [];
  };
  /** Finds a new note by the texts that earlier attempts have sent. */
  const find = (notes: readonly ClientNotes_NoteFragment[]) => {
    const {sent, known} = pendingCreate.read() ?? {sent: [], known: []};
    // IDs known before the first attempt are excluded, so an older note that happens to have the
    // same text isn't taken for the new one.
    const isNew = ({id, content}: ClientNotes_NoteFragment) => !known.includes(id) && sent.includes(content ?? '');
    return notes.find(({id}) => id === noteId) ?? notes.find(isNew);
  };
  // The empty string counts as own text, so a note that is missing or has no content is no
  // conflict.
  const isOwnText = (content: string) => ['', from, text, ...(pendingCreate.read()?.sent ?? [])].includes(content);

  const create = async () => {
    const {data} = await client.mutate({
      mutation: CreateNoteMutationDocument,
      variables: {input: {profileId, content: text}},
      update: (cache, response) => addNoteToCache(cache, profileId, {id: response.data?.createNote?.id, content: text}),
    });
    if (!data?.createNote) throw new Error('The server did not create the note');
    return data.createNote.id;
  };
  const update = async (id: string) => {
    // Setting the same text twice does no harm, so this request may be repeated. `create` doesn't
    // allow that, because a repeat could add a second note.
    await client.mutate({
      mutation: UpdateNoteMutationDocument,
      variables: {input: {id, content: text}},
      context: {canRetry: true},
    });
    return id;
  };
  const addCategory = async (id: string, category: ClientNoteCategory) => {
    await client.mutate({
      mutation: CreateNoteCategoryMutationDocument,
      variables: {noteId: id, category},
      update: (cache, {data}) => addCategoryToCache(cache, id, data?.createNoteCategory),
    });
    // Recorded one by one, so categories that were saved no longer count as changes if another one
    // fails.
    setStored(current => ({...current, categories: [...current.categories, category]}));
  };

  const send = async () => {
    failure.current = noteId ? 'save_error' : 'create_error';
    const earlier = pendingCreate.read();
    // A new note can't be on the server before the first attempt, so the cached list is enough.
    const cached = noteId || earlier ? undefined : client.readQuery(list)?.profile?.notes;
    const notes = cached ?? (await load());
    const note = find(notes);
    const stored = note?.content ?? '';
    if (!isOwnText(stored)) {
      setStored(current => ({...current, text: stored}));
      throw new Error('A colleague has changed the note');
    }
    const known = earlier?.known ?? notes.map(({id}) => id);
    // Must be written before the request. If the response is lost or the app is killed, this is
    // the only trace of the attempt. `known` stays as it was at the first attempt, while `sent`
    // grows.
    pendingCreate.write({sent: [...(earlier?.sent ?? []), text], known, entered: draft.read()});
    // With "A" stored and "B" entered, the note is updated. With "B" already stored, only its ID
    // is used. Without a note, one is created.
    const id = note && stored === text ? note.id : await (note ? update(note.id) : create());

    failure.current = 'category_save_error';
    const missing = categories.filter(category => !note?.categories?.some(one => one.category === category));
    // Waits for all categories before reporting a failure, so one that fails doesn't leave others
    // running unobserved.
    const outcomes = await Promise.allSettled(missing.map(category => addCategory(id, category)));
    for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
  };
  const isTextStored = async () => find(await load())?.content === text;
  const save = () =>
    void form.save(send, {
      isApplied: async () => {
        if (!(await isTextStored())) return false;
        // Its categories may still be missing.
        await send();
        return true;
      },
    });

  /** The response of an earlier save may have been lost, or the app was killed before it came. */
  const checkEarlierSave = useLatestCallback(async () => {
    // Checked again after the request, because the coach may have typed in the meantime and that
    // text must not be saved unasked.
    const isUnchanged = () => isEqual(pendingCreate.read()?.entered, draft.read());
    if (form.isSaving || !isUnchanged()) return;
    if ((await isTextStored().catch(() => false)) && isUnchanged()) save();
  });
  // Runs once when the editor opens and again on each triggered retry, until the editor is
  // unmounted.
  useEffect(() => {
    checkEarlierSave();
    return onRetryTriggered(checkEarlierSave);
  }, [checkEarlierSave]);

  return {isSaving: form.isSaving, save, isOwnText};
}
