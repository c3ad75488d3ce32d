import {GraphQLError} from 'graphql';

import type {DemoContext} from './context';
import type {Client} from './store';

/** Fails like the real server: with a GraphQL error and a code. */
export function throwGraphQLError(message: string, code = 'BAD_USER_INPUT'): never {
  throw new GraphQLError(message, {extensions: {code}});
}

export const account = (context: DemoContext) =>
  context.account ?? throwGraphQLError('Not signed in', 'UNAUTHENTICATED');

export function requireClient(context: DemoContext) {
  account(context);
  return context.client ?? throwGraphQLError('Only a client can do this', 'FORBIDDEN');
}

/** The client with this profile id, if the user may access it. Without an id, the signed-in client. */
export function clientById(context: DemoContext, id?: string | null) {
  if (!id) return requireClient(context);
  account(context);
  const client = context.store.clients.find(one => one.id === id) ?? throwGraphQLError('No such client', 'NOT_FOUND');
  const mayRead = client === context.client || (!context.client && client.coachId === context.coachId);
  return mayRead ? client : throwGraphQLError('Not your client', 'FORBIDDEN');
}

export function requireSelectedCoach(context: DemoContext) {
  account(context);
  return (
    context.store.coaches.find(({id}) => id === context.coachId) ?? throwGraphQLError('No coach selected', 'FORBIDDEN')
  );
}

export function requireCoach(context: DemoContext) {
  return context.client ? throwGraphQLError('Only a coach can do this', 'FORBIDDEN') : requireSelectedCoach(context);
}

/** The accounts of the selected coach. */
export const coachAccountIds = ({store, coachId}: Pick<DemoContext, 'store' | 'coachId'>) =>
  store.accounts
    .filter(({memberships}) => memberships.some(one => one.coachId === coachId && !one.clientId))
    .map(({id}) => id);

/** A resolver for a profile field that is stored with the client. Null for a lead, who isn't a client yet. */
export const resolveFromClient =
  <Args, Result>(read: (client: Client, args: Args, context: DemoContext) => Result) =>
  (profile: {id?: string}, args: Args, context: DemoContext): NonNullable<Result> | null => {
    const client = context.store.clients.find(({id}) => id === profile.id);
    return (client && read(client, args, context)) ?? null;
  };

export const findOrThrow = <Item extends {id?: string}>(
  items: readonly Item[],
  id: string | null | undefined,
  what = 'entry',
) => items.find(item => item.id === id) ?? throwGraphQLError(`No such ${what}`, 'NOT_FOUND');

export function removeOrThrow<Item extends {id?: string}>(items: Item[], id: string, what?: string) {
  const item = findOrThrow(items, id, what);
  items.splice(items.indexOf(item), 1);
  return item;
}

/** Like `Object.assign`, but ignores undefined values, which GraphQL inputs use for "unchanged". */
export function assignDefined<Item extends object>(
  item: Item,
  changes: {[Key in keyof Item]?: Item[Key] | null | undefined},
) {
  return Object.assign(item, Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)));
}
