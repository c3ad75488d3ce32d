import {GraphQLError} from 'graphql';

import type {DemoContext} from './context';
import type {Client} from './store';

/** Ends an operation as the real server would: with a GraphQL error and its code. */
export function refuse(message: string, code = 'BAD_USER_INPUT'): never {
  throw new GraphQLError(message, {extensions: {code}});
}

export const account = (context: DemoContext) => context.account ?? refuse('Not signed in', 'UNAUTHENTICATED');

/** The signed-in client's records. */
export function ownClient(context: DemoContext) {
  account(context);
  return context.client ?? refuse('Only a client can do this', 'FORBIDDEN');
}

/** A client by the profile's id: the signed-in client, or one of the signed-in coach's. Without an id the signed-in client. */
export function clientById(context: DemoContext, id?: string | null) {
  if (!id) return ownClient(context);
  account(context);
  const client = context.store.clients.find(one => one.id === id) ?? refuse('No such client', 'NOT_FOUND');
  const mayRead = client === context.client || (!context.client && client.coachId === context.coachId);
  return mayRead ? client : refuse('Not your client', 'FORBIDDEN');
}

export function ownCoach(context: DemoContext) {
  account(context);
  return context.store.coaches.find(({id}) => id === context.coachId) ?? refuse('No coach chosen', 'FORBIDDEN');
}

/** Only for the coach's side of the app. */
export function asCoach(context: DemoContext) {
  return context.client ? refuse('Only a coach can do this', 'FORBIDDEN') : ownCoach(context);
}

/** A field of a profile that the client's records answer; null for a lead, who has none yet. */
export const ofClient =
  <Args, Result>(read: (client: Client, args: Args, context: DemoContext) => Result) =>
  (profile: {id?: string}, args: Args, context: DemoContext): NonNullable<Result> | null => {
    const client = context.store.clients.find(({id}) => id === profile.id);
    return (client && read(client, args, context)) ?? null;
  };

export const find = <Item extends {id?: string}>(
  items: readonly Item[],
  id: string | null | undefined,
  what = 'entry',
) => items.find(item => item.id === id) ?? refuse(`No such ${what}`, 'NOT_FOUND');

export function remove<Item extends {id?: string}>(items: Item[], id: string, what?: string) {
  const item = find(items, id, what);
  items.splice(items.indexOf(item), 1);
  return item;
}

/** Copies what an input gives; a key that is absent changes nothing. */
export function change<Item extends object>(item: Item, changes: {[Key in keyof Item]?: Item[Key] | null | undefined}) {
  return Object.assign(item, Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)));
}
