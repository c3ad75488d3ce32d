import type {ApolloCache, Reference} from '@apollo/client';

import {
  type ClientNotes_MentionFragment,
  type ClientNotes_NoteFragment,
  ClientNotes_ProfileNotesDocument,
} from '@/api/operations/notes/ClientNotes.generated';
import type {CreateNoteCategoryMutationMutation} from '@/api/operations/notes/NoteEditor.generated';

// The server answers a change with little more than an id. The list shows it at once all the same, also with a network too bad to
// ask again.

type Notes = readonly ClientNotes_NoteFragment[];

const changeNotes = (cache: ApolloCache, profileId: string, change: (notes: Notes) => Notes) =>
  cache.updateQuery(
    {query: ClientNotes_ProfileNotesDocument, variables: {profileId}},
    known => known?.profile && {...known, profile: {...known.profile, notes: [...change(known.profile.notes ?? [])]}},
  );

interface NewNote {
  id?: string;
  content: string;
}

export function addNoteToCache(cache: ApolloCache, profileId: string, {id, content}: NewNote) {
  const list = {query: ClientNotes_ProfileNotesDocument, variables: {profileId}};
  const me = cache.readQuery(list)?.me;
  if (!id || !me) return;
  changeNotes(cache, profileId, notes => {
    // The list may have been asked for anew while the answer was on its way.
    if (notes.some(note => note.id === id)) return notes;
    const author = notes.find(note => note.author?.id === me.id)?.author ?? {
      __typename: 'NoteAuthor',
      id: me.id,
      avatar: null,
      first_name: me.firstName,
      last_name: null,
      coachProfile: me.coachProfile,
    };
    const createdAt = new Date().toISOString();
    const note = {id, author, content, categories: [], createdAt, updatedAt: null, pinnedAt: null};
    return [...notes, {__typename: 'Note', ...note}];
  });
}

export const removeNoteFromCache = (cache: ApolloCache, profileId: string, id: string) =>
  changeNotes(cache, profileId, notes => notes.filter(note => note.id !== id));

export function addCategoryToCache(
  cache: ApolloCache,
  noteId: string,
  added: CreateNoteCategoryMutationMutation['createNoteCategory'] | undefined,
) {
  if (!added) return;
  cache.modify<{categories: readonly Reference[] | null}>({
    id: cache.identify({__typename: 'Note', id: noteId}),
    fields: {
      categories: (known, {toReference}) => [...(known ?? []), toReference({...added, noteId}, true)!],
    },
  });
}

export const markResolvedInCache = (cache: ApolloCache, mentionId: string) =>
  cache.modify<ClientNotes_MentionFragment>({
    id: cache.identify({__typename: 'Mention', id: mentionId}),
    fields: {resolvedAt: () => new Date().toISOString()},
  });
