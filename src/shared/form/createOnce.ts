import {
  type ApolloClient,
  type OperationVariables,
  ServerError,
  ServerParseError,
  type TypedDocumentNode,
} from '@apollo/client';

import {queryUncached} from '@/core/graphql/queryUncached';
import {isNetworkFailure} from '@/platform/networkFailure';

/** How something new is created and corrected, and how it is found on the server when the answer was lost. */
export interface ItemCreation<Input, Data, Variables extends OperationVariables, Item extends {id: string}> {
  /** Gives the mutation's answer back: a payload with `success: false` is a refusal. */
  create: (input: Input) => Promise<unknown>;
  /**
   * Brings what an earlier press has stored to what is entered now. Without it, what was changed after a lost answer is another
   * thing, and is stored beside the first: right for a message, wrong for a form.
   */
  update?: (id: string, input: NoInfer<Input>) => Promise<unknown>;
  /** Lists it: best the query that the screen below shows, since what the cache knows needn't be asked for first. */
  query: TypedDocumentNode<Data, Variables>;
  variables: NoInfer<Variables> | ((input: NoInfer<Input>) => NoInfer<Variables>);
  /** Nothing where the answer doesn't tell; null is an empty list. */
  items: (data: NoInfer<Data>) => readonly Item[] | null | undefined;
  /**
   * Whether a listed one is what was sent. After the app's end `input` has been JSON: a date in it is text then, whatever its
   * type says. It may have to ask for more than the list tells.
   */
  isSame: (item: NoInfer<Item>, input: NoInfer<Input>) => boolean | Promise<boolean>;
  /** Nothing else is likely to equal it, such as what carries its own time to the second: the list isn't asked for before. */
  isUnique?: boolean;
}

/** What is known of something new from its first send until it is saved. */
export interface Sending<Input> {
  /** What was sent, the latest at the end. */
  sent: readonly Input[];
  /** The ids that were listed before. */
  known: readonly string[];
  /** What its draft said by then. */
  entered?: unknown;
}

export interface PendingCreateStore<Input> {
  /** Nothing before the first send. */
  read: () => Sending<Input> | null | undefined;
  write: (sending: Sending<Input>) => unknown;
  /** Once it has arrived, or was refused. Not needed where the memory goes with its draft. */
  remove?: () => void;
}

/** One for whatever input its holder sends. */
export interface AnyMemory {
  read: () => Sending<never> | null;
  write: (sending: Sending<unknown>) => unknown;
  remove: () => void;
}

/** Lasts as long as whoever holds it. */
export function newMemory(): AnyMemory {
  let sending: Sending<never> | null = null;
  return {
    read: () => sending,
    write: next => {
      sending = next as Sending<never>;
    },
    remove: () => {
      sending = null;
    },
  };
}

/** Also where the one has been stored meanwhile, and its dates are texts. */
export const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The request failed on its way, the server while it worked on it, or it took too long: nobody knows if it arrived. */
export const isOutcomeUnknown = (error: unknown) =>
  isNetworkFailure(error) || ServerError.is(error) || ServerParseError.is(error);

/**
 * The one rule for what a mutation's answer means. A refusal is an error, or a payload with `success: false`. A bare answer says
 * nothing, be it `false` or `null`: the server gives them also for what it has stored.
 */
export function assertSuccess(answer: unknown) {
  const {data} = (answer ?? {}) as {data?: Record<string, {success?: boolean | null} | boolean | null> | null};
  for (const [name, said] of Object.entries(data ?? {}))
    if (said && typeof said === 'object' && said.success === false) throw new Error(`The server has refused ${name}`);
}

type Finding<Input, Data, Variables extends OperationVariables, Item extends {id: string}> = Pick<
  ItemCreation<Input, Data, Variables, Item>,
  'query' | 'variables' | 'items' | 'isSame'
>;

const getVariables = <Input, Variables extends OperationVariables>(
  variables: Variables | ((input: Input) => Variables),
  input: Input,
) => (typeof variables === 'function' ? variables(input) : variables);

/**
 * Looks whether what was sent has arrived, the latest first: what wasn't listed before and equals it. For a flow of its own that
 * opens again after the app's end. Fails where nobody can tell.
 */
export async function findCreated<Input, Data, Variables extends OperationVariables, Item extends {id: string}>(
  client: ApolloClient,
  {sent, known}: Sending<Input>,
  {query, variables, items, isSame}: Finding<Input, Data, Variables, Item>,
): Promise<Item | undefined> {
  // Another date may have a list of its own.
  const lists = new Map(sent.map(input => getVariables(variables, input)).map(one => [JSON.stringify(one), one]));
  const added: Item[] = [];
  for (const list of lists.values()) {
    const data = await queryUncached(client, query, list);
    const listed = data && items(data);
    if (listed === undefined) throw new Error('The server doesn’t tell what it has stored');
    // A list that is null without an error is empty.
    added.push(...(listed ?? []).filter(({id}) => !known.includes(id)));
  }
  for (const input of [...sent].reverse()) for (const item of added) if (await isSame(item, input)) return item;
  return undefined;
}

/**
 * Creates something once, however often it is pressed and whichever answers are lost. Forms have `useSaveItem` for it; this is
 * for a flow of its own, such as a chat. Fails unless it is saved: then call it again with the same `memory`, and with what is
 * entered by then. Gives the one that an earlier press has created, if that was found.
 */
export async function createOnce<Input, Data, Variables extends OperationVariables, Item extends {id: string}>(
  client: ApolloClient,
  memory: PendingCreateStore<NoInfer<Input>>,
  creation: ItemCreation<Input, Data, Variables, Item>,
  input: NoInfer<Input>,
): Promise<Item | undefined> {
  const {create, update, query, items, isUnique} = creation;
  let sending: Sending<Input> = memory.read() ?? {sent: [], known: []};

  const send = async (request: () => Promise<unknown>) => {
    const before = sending;
    sending = {sent: [...before.sent.filter(one => !isEqual(one, input)), input], known: before.known};
    memory.write(sending);
    try {
      assertSuccess(await request());
    } catch (error) {
      // A refusal is certain: this try was none.
      if (!isOutcomeUnknown(error)) {
        if (before.sent.length > 0) memory.write(before);
        else memory.remove?.();
      }
      throw error;
    }
  };
  /** Finds what an earlier press has stored, and corrects it if something else is entered by now. */
  const settle = async () => {
    const sent = update ? sending.sent : sending.sent.filter(one => isEqual(one, input));
    const found = sent.length > 0 ? await findCreated(client, {...sending, sent}, creation) : undefined;
    if (found && update && !sent.every(one => isEqual(one, input))) await send(() => update(found.id, input));
    return found;
  };
  const noteListed = async () => {
    const variables = getVariables(creation.variables, input);
    const isNoted = sending.sent.some(one => isEqual(getVariables(creation.variables, one), variables));
    // What has come since an earlier send may be what that one has stored.
    if (isNoted) return;
    const shown = client.readQuery({query, variables}) as Data | null;
    const data = isUnique || (shown && items(shown)) ? shown : await queryUncached(client, query, variables);
    const listed = (data && items(data))?.map(({id}) => id) ?? [];
    sending = {...sending, known: [...new Set([...sending.known, ...listed])]};
  };

  let found = await settle();
  if (!found) {
    await noteListed();
    try {
      await send(() => create(input));
    } catch (error) {
      // Nothing earlier was there: it is what was just sent, and needs no correction.
      const own = {...sending, sent: [input]};
      found = isOutcomeUnknown(error) ? await findCreated(client, own, creation).catch(() => undefined) : undefined;
      if (!found) throw error;
    }
  }
  memory.remove?.();
  return found;
}
