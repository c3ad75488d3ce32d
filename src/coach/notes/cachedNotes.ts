/*
 * Edits Apollo's cached copy of a client's notes after a mutation has succeeded. Adding or
 * removing a note rewrites the array in the cached profile query and so needs the profile ID. New
 * categories and resolved mentions are written to the normalized note or mention itself, which is
 * found by type name and ID.
 */
import type {ApolloCache, Reference} from '@apollo/client';

import {
  type ClientNotes_MentionFragment,
  type ClientNotes_NoteFragment,
  ClientNotes_ProfileNotesDocument,
} from '@/api/operations/notes/ClientNotes.generated';
import type {CreateNoteCategoryMutationMutation} from '@/api/operations/notes/NoteEditor.generated';

// The server responds to changes with little more than an ID. Updating the cache keeps the list correct even if the refetch
// fails.

type Notes = readonly ClientNotes_NoteFragment[];

/**
 * If the profile isn't cached, the callback returns null or undefined and Apollo writes nothing,
 * so a list that was never loaded doesn't appear with a single note in it.
 */
const changeNotes = (cache: ApolloCache, profileId: string, change: (notes: Notes) => Notes) =>
  cache.updateQuery(
    {query: ClientNotes_ProfileNotesDocument, variables: {profileId}},
    cached =>
      cached?.profile && {...cached, profile: {...cached.profile, notes: [...change(cached.profile.notes ?? [])]}},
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
    // A refetch may already have added it.
    if (notes.some(note => note.id === id)) return notes;
    // Another note by the same coach supplies the full author, with avatar and last name. Without
    // one, those two fields stay null in the cached note.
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
      // The `true` makes `toReference` also store the category's fields. Without it, the list
      // could point to an object that the cache doesn't hold.
      categories: (cached, {toReference}) => [...(cached ?? []), toReference({...added, noteId}, true)!],
    },
  });
}

export const markResolvedInCache = (cache: ApolloCache, mentionId: string) =>
  cache.modify<ClientNotes_MentionFragment>({
    id: cache.identify({__typename: 'Mention', id: mentionId}),
    fields: {resolvedAt: () => new Date().toISOString()},
  });
