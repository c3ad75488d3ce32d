import type {ApolloClient} from '@apollo/client';

/** By login, which has a client of its own: nobody sees what somebody else has typed on this phone. */
const notesOfLogin = new WeakMap<ApolloClient, Map<string, string>>();

/** The notes that the server hasn't taken yet, by exercise: a field that opens again goes on with them. */
export function getUnsavedNotes(client: ApolloClient) {
  const notes = notesOfLogin.get(client) ?? new Map<string, string>();
  notesOfLogin.set(client, notes);
  return notes;
}
