import type {ApolloClient, OperationVariables, TypedDocumentNode} from '@apollo/client';
import {z} from 'zod';

import {askServer} from '@/core/graphql/askServer';
import {isGone} from '@/shared/errors';

import {isAnswerLost, isEqual, refuseNo, type Sending, type SendingMemory} from './createOnce';

/**
 * Something new, and how to find it on the server when the answer was lost. Found is what wasn't listed before the first send
 * and equals what was sent.
 */
export interface Creation<Data, Variables extends OperationVariables, Item extends {id: string}, Sent> {
  /** The query that lists it: best the one that the screen shows, since what the cache knows needn't be asked for first. */
  query: TypedDocumentNode<Data, Variables>;
  variables: NoInfer<Variables>;
  items: (data: NoInfer<Data>) => readonly Item[] | null | undefined;
  /**
   * For a list that comes page by page, the newest first: the variables that ask for what follows these items, as for `usePages`.
   * The look then goes back to the first one that was there before, however many others have written since.
   */
  next?: (
    items: readonly NoInfer<Item>[],
    data: NoInfer<Data>,
  ) => Partial<NoInfer<Variables>> | null | false | undefined;
  /** What this press sends. */
  sent: Sent;
  /** It may have to ask for more than the list tells. */
  isSame: (item: NoInfer<Item>, sent: NoInfer<Sent>) => boolean | Promise<boolean>;
  /**
   * Brings what an earlier press has stored to what is entered now. Without it, what was changed after a lost answer is another
   * thing, and is stored beside the first: right for a message, wrong for a form.
   */
  correct?: (item: NoInfer<Item>) => Promise<unknown>;
  /** Nothing else can equal it, since it carries its own time to the millisecond: the list isn't needed before. */
  isUnique?: boolean;
  /** It may have been sent before this screen was opened. */
  wasSent?: boolean;
  /** Keeps on the phone what was sent, so that it is found, and corrected, after the app's end too: see `sendingOf`. */
  memory?: SendingMemory<Sent>;
}

/**
 * The schema of an `ownRecord` that is a creation's `memory`:
 *
 *     const sentThought = ownRecord('SENT_THOUGHT', sendingOf(z.string()), null, {keptFor: {days: 30}});
 *     creates: {…, sent: text, memory: sentThought(lessonId)}
 */
export const sendingOf = <Sent>(sent: z.ZodType<Sent>): z.ZodType<Sending<Sent> | null> =>
  z.object({sent: z.array(sent), known: z.array(z.string())}).nullable();

/** What is known of one thing from its first send until it is saved. */
export interface Attempt {
  isUnderWay: boolean;
  isSaved: boolean;
  /** An answer was lost: nobody knows what the server holds. */
  isUncertain: boolean;
  /** The ids that were listed before the first send, by the variables of their list: another date may have another one. */
  known: Map<string, ReadonlySet<string>>;
  /** What each press has sent. */
  tries: unknown[];
}

export const newAttempt = (): Attempt => ({
  isUnderWay: false,
  isSaved: false,
  isUncertain: false,
  known: new Map(),
  tries: [],
});

/** Notes a try before it goes out. */
function addTry<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  {known, tries}: Attempt,
  creation: Creation<Data, Variables, Item, Sent>,
) {
  tries.push(creation);
  creation.memory?.write({
    sent: (tries as (typeof creation)[]).map(({sent}) => sent),
    known: [...(known.get(JSON.stringify(creation.variables)) ?? [])],
  });
}

async function findAsync<Item>(items: readonly Item[], test: (item: Item) => Promise<boolean>) {
  for (const item of items) if (await test(item)) return item;
  return undefined;
}

/** What has come to a list since `before` was noted. Fails where the server doesn't tell: then nobody knows what it holds. */
async function loadNew<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  {query, variables, items, next}: Creation<Data, Variables, Item, Sent>,
  before: ReadonlySet<string> | undefined,
) {
  const found: Item[] = [];
  let page: Variables | undefined = variables;
  while (page) {
    const data: Data | undefined = await askServer(client, query, page);
    const listed: readonly Item[] | null | undefined = data && items(data);
    if (!listed) throw new Error('The server doesn’t tell what it has stored');
    if (!next || !before) return listed.filter(({id}) => !before?.has(id));
    const end = listed.findIndex(({id}) => before.has(id));
    // What somebody writes meanwhile pushes the last ones of a page onto the next.
    const fresh: readonly Item[] = listed
      .slice(0, end < 0 ? undefined : end)
      .filter(({id}) => found.every(one => one.id !== id));
    found.push(...fresh);
    const rest: Partial<Variables> | null | false | undefined = end < 0 && fresh.length > 0 && next(found, data);
    page = rest ? {...variables, ...rest} : undefined;
  }
  return found;
}

/** Looks for what earlier sends have created, and corrects it if something else is entered by now. */
async function findCreated<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  attempt: Attempt,
  creation: Creation<Data, Variables, Item, Sent>,
) {
  const {known, tries} = attempt;
  const {correct} = creation;
  const earlier = tries as (typeof creation)[];
  const lists = new Map<string, readonly Item[]>();
  for (const one of correct ? [creation, ...earlier] : [creation]) {
    const list = JSON.stringify(one.variables);
    const before = known.get(list);
    // Nothing was sent to this list so far.
    if (!before && !one.isUnique) continue;
    const listed = lists.get(list) ?? (await loadNew(client, one, before));
    lists.set(list, listed);
    const found = await findAsync(listed, async item => one.isSame(item, one.sent));
    if (!found) continue;
    if (correct && (creation.wasSent || earlier.some(({sent}) => !isEqual(sent, creation.sent)))) {
      addTry(attempt, creation);
      refuseNo(await correct(found));
    }
    return found;
  }
  return undefined;
}

/** Whether an earlier send may have stored just this. Where nothing is corrected, another text is another thing. */
const mayBeStored = <Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  {isUncertain, tries}: Attempt,
  {correct, wasSent = false, sent}: Creation<Data, Variables, Item, Sent>,
) =>
  wasSent ||
  (isUncertain &&
    (Boolean(correct) || tries.length === 0 || (tries as {sent: Sent}[]).some(one => isEqual(one.sent, sent))));

/** Goes on with what the app's end has interrupted. */
function recall<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  attempt: Attempt,
  creation: Creation<Data, Variables, Item, Sent>,
) {
  const earlier = attempt.tries.length === 0 && creation.memory?.read();
  if (!earlier) return;
  attempt.isUncertain = true;
  attempt.known.set(JSON.stringify(creation.variables), new Set(earlier.known));
  attempt.tries.push(...earlier.sent.map(sent => ({...creation, sent})));
}

/** The ids of what `findInterrupted` has found for a login: its draft is done with, and what is sent next is something else. */
const arrivals = new WeakMap<ApolloClient, readonly string[]>();
const getArrivals = (client: ApolloClient) => arrivals.get(client) ?? [];

/** Looks whether what was on its way has arrived, though the app has ended or the answer was lost. */
export async function findInterrupted<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  creation: Creation<Data, Variables, Item, Sent>,
) {
  const attempt = newAttempt();
  recall(attempt, creation);
  if (!mayBeStored(attempt, creation)) return undefined;
  const found = await findCreated(client, attempt, creation);
  if (found) {
    arrivals.set(client, [...getArrivals(client), found.id]);
    creation.memory?.remove?.();
  }
  return found;
}

/** Notes what is listed before anything is sent. The server is only asked where the phone doesn't know. */
async function noteKnown<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  {known}: Attempt,
  {query, variables, items, isUnique}: Creation<Data, Variables, Item, Sent>,
) {
  const list = JSON.stringify(variables);
  if (isUnique || known.has(list)) return;
  const shown = client.readQuery({query, variables}) as Data | null;
  const data = shown && items(shown) ? shown : await askServer(client, query, variables);
  known.set(list, new Set((data && items(data))?.map(({id}) => id)));
}

export interface Delivery<Data, Variables extends OperationVariables, Item extends {id: string}, Sent> {
  /** For a create: how to find it after a lost answer, so that it is never stored twice. */
  creates?: Creation<Data, Variables, Item, Sent>;
  /** For what sets or deletes: looks whether the server holds by now what was asked of it. */
  hasArrived?: () => Promise<boolean>;
}

/** Sends, unless it turns out that an earlier try has arrived. Gives what that has created. Fails unless the data is saved. */
export async function deliver<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  attempt: Attempt,
  send: () => Promise<unknown>,
  {creates, hasArrived}: Delivery<Data, Variables, Item, Sent>,
): Promise<Item | undefined> {
  const look = async () => {
    const item = creates && (await findCreated(client, attempt, creates));
    return {item, isThere: item !== undefined || ((await hasArrived?.()) ?? false)};
  };
  const sendOnce = async () => {
    // What was found since the last press is no part of what this one sends again.
    for (const [list, ids] of attempt.known) attempt.known.set(list, new Set([...ids, ...getArrivals(client)]));
    if (creates) recall(attempt, creates);
    if (creates ? mayBeStored(attempt, creates) : attempt.isUncertain) {
      const {item, isThere} = await look();
      if (isThere) return item;
    }
    if (creates) {
      await noteKnown(client, attempt, creates);
      addTry(attempt, creates);
    }
    try {
      refuseNo(await send());
      return undefined;
    } catch (error) {
      const isLost = isAnswerLost(error);
      // What is gone may have been deleted by somebody else.
      if (!isLost && !(hasArrived && isGone(error))) {
        // A refusal is certain.
        if (!attempt.isUncertain) creates?.memory?.remove?.();
        throw error;
      }
      attempt.isUncertain ||= isLost;
      const {item, isThere} = await look().catch(() => ({item: undefined, isThere: false}));
      if (!isThere) throw error;
      return item;
    }
  };
  const item = await sendOnce();
  creates?.memory?.remove?.();
  return item;
}
