import {type ApolloClient, type OperationVariables, ServerError, type TypedDocumentNode} from '@apollo/client';

import {askServer} from '@/core/graphql/askServer';

/**
 * Something new, and how to find it on the server when the answer was lost. Found is what wasn't listed before the first send
 * and equals what was sent.
 */
export interface Creation<Data, Variables extends OperationVariables, Item extends {id: string}, Sent> {
  /** The query that lists it: best the one that the screen shows, since what the cache knows needn't be asked for first. */
  query: TypedDocumentNode<Data, Variables>;
  variables: NoInfer<Variables>;
  items: (data: NoInfer<Data>) => readonly Item[] | null | undefined;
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
  /** Keeps on the phone what was sent, so that it is found, and corrected, after the app's end too. */
  memory?: SendingMemory<Sent>;
}

interface Sending<Sent> {
  /** What each press has sent. */
  sent: readonly Sent[];
  /** The ids that were listed before the first send. */
  known: readonly string[];
}

export interface SendingMemory<Sent> {
  /** Nothing before the first send. */
  read: () => Sending<Sent> | undefined;
  write: (sending: Sending<Sent>) => void;
}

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

/** The request failed on its way, or the server while it worked on it: nobody knows if it arrived. */
const isAnswerLost = (error: unknown) => error instanceof TypeError || ServerError.is(error);

/** A mutation may say no without an error: `false`, or a payload with `success: false`. */
function refuseNo(answer: unknown) {
  const {data} = (answer ?? {}) as {data?: Record<string, {success?: boolean} | boolean | null> | null};
  for (const [name, said] of Object.entries(data ?? {})) {
    if (said === false || (said && typeof said === 'object' && said.success === false))
      throw new Error(`The server has refused ${name}`);
  }
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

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
  for (const {query, variables, items, sent, isSame, isUnique} of correct ? [creation, ...earlier] : [creation]) {
    const list = JSON.stringify(variables);
    const before = known.get(list);
    // Nothing was sent to this list so far.
    if (!before && !isUnique) continue;
    const data = lists.has(list) ? undefined : await askServer(client, query, variables);
    if (data) lists.set(list, items(data) ?? []);
    const found = await findAsync(lists.get(list) ?? [], async item => !before?.has(item.id) && isSame(item, sent));
    if (!found) continue;
    if (correct && (creation.wasSent || earlier.some(one => !isEqual(one.sent, creation.sent)))) {
      addTry(attempt, creation);
      refuseNo(await correct(found));
    }
    return found;
  }
  return undefined;
}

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

/** Looks whether what was on its way has arrived, though the app has ended or the answer was lost. */
export async function findInterrupted<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  creation: Creation<Data, Variables, Item, Sent>,
) {
  const attempt = newAttempt();
  recall(attempt, creation);
  return attempt.isUncertain ? findCreated(client, attempt, creation) : undefined;
}

/** Notes what is listed before anything is sent. The server is only asked where the phone doesn't know. */
async function noteKnown<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  client: ApolloClient,
  {known}: Attempt,
  {query, variables, items, isUnique}: Creation<Data, Variables, Item, Sent>,
) {
  const list = JSON.stringify(variables);
  if (isUnique || known.has(list)) return;
  const data = client.readQuery({query, variables}) ?? (await askServer(client, query, variables));
  known.set(list, new Set((data && items(data as Data))?.map(({id}) => id)));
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
  if (creates) recall(attempt, creates);
  if (attempt.isUncertain || creates?.wasSent) {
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
    if (!isAnswerLost(error)) throw error;
    attempt.isUncertain = true;
    const {item, isThere} = await look().catch(() => ({item: undefined, isThere: false}));
    if (!isThere) throw error;
    return item;
  }
}
