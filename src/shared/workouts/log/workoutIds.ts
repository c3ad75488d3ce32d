import type {ApolloClient} from '@apollo/client';

/** The server stores each correction of a workout under a new id. Open screens may still have the old one. */
const newIds = new WeakMap<ApolloClient, Map<string, string>>();

export function setNewWorkoutId(client: ApolloClient, id: string, newId: string) {
  if (newId !== id) newIds.set(client, new Map(newIds.get(client)).set(id, newId));
}

export function getCurrentWorkoutId(client: ApolloClient, id: string): string {
  const newId = newIds.get(client)?.get(id);
  return newId ? getCurrentWorkoutId(client, newId) : id;
}
