import {
  type ApolloClient,
  type OperationVariables,
  ServerError,
  ServerParseError,
  type TypedDocumentNode,
} from '@apollo/client';

import {queryUncached} from '@/core/graphql/queryUncached';
import {isNetworkFailure} from '@/platform/isNetworkFailure';

/** The type of a value after a JSON round trip: dates become strings. */
export type AsJson<Value> = Value extends {toJSON: () => infer Json}
  ? Json
  : Value extends object
    ? {[Key in keyof Value]: AsJson<Value[Key]>}
    : Value;

const toJson = <Value>(value: Value) => JSON.parse(JSON.stringify(value)) as AsJson<Value>;

/** How to create an item, and how to find it on the server if the response was lost. */
export interface ItemCreation<Input, Data, Variables extends OperationVariables, Item extends {id: string}> {
  /** Resolves to the mutation's result, which is checked for `success: false`. */
  create: (input: Input) => Promise<unknown>;
  /**
   * Updates the item that an earlier attempt created, if the input has changed since. Without it, the changed input becomes a
   * second item: right for a chat, wrong for a form.
   */
  update?: (id: string, input: NoInfer<Input>) => Promise<unknown>;
  /** Lists the items. Prefer a query that is already cached, such as that of the screen below: it saves a request. */
  query: TypedDocumentNode<Data, Variables>;
  variables: NoInfer<Variables> | ((input: NoInfer<Input>) => NoInfer<Variables>);
  /** Undefined if the list is missing in the response. Null is an empty list. */
  items: (data: NoInfer<Data>) => readonly Item[] | null | undefined;
  /** Whether a listed item is the one that was sent. `input` is always JSON, as after a restart: dates are strings. */
  isSame: (item: NoInfer<Item>, input: AsJson<NoInfer<Input>>) => boolean | Promise<boolean>;
  /** No other item can match, for example because of an exact timestamp. Saves loading the list before the first attempt. */
  isUnique?: boolean;
}

/** A new item that was sent, but isn't confirmed yet. Stored on the phone. */
export interface PendingCreate<Input> {
  /** The input of each attempt, latest last. */
  sent: readonly Input[];
  /** Ids of the items that existed before the first attempt. */
  known: readonly string[];
  /** The draft at the time of the last attempt. */
  entered?: unknown;
}

export interface PendingCreateStore<Input> {
  /** Empty before the first attempt. */
  read: () => PendingCreate<Input> | null | undefined;
  write: (pending: PendingCreate<Input>) => unknown;
  /** Called when the item is saved or rejected. Not needed if the store is cleared with its draft. */
  remove?: () => void;
}

/** Can be used as a `PendingCreateStore` for any type of input. */
export interface AnyPendingCreateStore {
  read: () => PendingCreate<never> | null;
  write: (pending: PendingCreate<unknown>) => unknown;
  remove: () => void;
}

/** In memory only: lost on restart. */
export function createPendingCreateStore(): AnyPendingCreateStore {
  let pending: PendingCreate<never> | null = null;
  return {
    read: () => pending,
    write: next => {
      pending = next as PendingCreate<never>;
    },
    remove: () => {
      pending = null;
    },
  };
}

/** Compares as JSON, because the dates of a restored draft are strings. */
export const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** True after a network error, a timeout or a server error: the change may have been saved. */
export const isOutcomeUnknown = (error: unknown) =>
  isNetworkFailure(error) || ServerError.is(error) || ServerParseError.is(error);

/**
 * Throws if a mutation's payload has `success: false`. A plain `false` or `null` is no failure: the server also returns them for
 * changes that it has saved.
 */
export function assertSuccess(response: unknown) {
  const {data} = (response ?? {}) as {data?: Record<string, {success?: boolean | null} | boolean | null> | null};
  for (const [name, payload] of Object.entries(data ?? {}))
    if (payload && typeof payload === 'object' && payload.success === false)
      throw new Error(`The server rejected ${name}`);
}

type CreatedItemQuery<Input, Data, Variables extends OperationVariables, Item extends {id: string}> = Pick<
  ItemCreation<Input, Data, Variables, Item>,
  'query' | 'variables' | 'items' | 'isSame'
>;

const resolveVariables = <Input, Variables extends OperationVariables>(
  variables: Variables | ((input: Input) => Variables),
  input: Input,
) => (typeof variables === 'function' ? variables(input) : variables);

/**
 * Checks whether an unconfirmed item was saved: looks for a new item that matches one of the attempts, latest first. Throws if the
 * list can't be loaded.
 */
export async function findCreated<Input, Data, Variables extends OperationVariables, Item extends {id: string}>(
  client: ApolloClient,
  {sent, known}: PendingCreate<Input>,
  {query, variables, items, isSame}: CreatedItemQuery<Input, Data, Variables, Item>,
): Promise<Item | undefined> {
  // The attempts may belong to different lists, such as those of two days.
  const lists = new Map(sent.map(input => resolveVariables(variables, input)).map(one => [JSON.stringify(one), one]));
  const added: Item[] = [];
  for (const list of lists.values()) {
    const data = await queryUncached(client, query, list);
    const listed = data && items(data);
    if (listed === undefined) throw new Error('The list is missing in the response');
    added.push(...(listed ?? []).filter(({id}) => !known.includes(id)));
  }
  for (const input of sent.map(toJson).reverse()) for (const item of added) if (await isSame(item, input)) return item;
  return undefined;
}

/**
 * Creates an item exactly once, even if responses are lost. Forms use it through `useSaveItem`. Throws if the item isn't saved: to
 * retry, call it again with the same `pendingCreate` and the current input. Resolves to the item if it was found on the server
 * after a lost response.
 */
export async function createOnce<Input, Data, Variables extends OperationVariables, Item extends {id: string}>(
  client: ApolloClient,
  pendingCreate: PendingCreateStore<NoInfer<Input>>,
  creation: ItemCreation<Input, Data, Variables, Item>,
  input: NoInfer<Input>,
): Promise<Item | undefined> {
  const {create, update, query, items, isUnique} = creation;
  const earlier = pendingCreate.read();
  let pending: PendingCreate<Input> = earlier ?? {sent: [], known: []};

  const send = async (request: () => Promise<unknown>) => {
    const before = pending;
    pending = {sent: [...before.sent.filter(one => !isEqual(one, input)), input], known: before.known};
    pendingCreate.write(pending);
    try {
      assertSuccess(await request());
    } catch (error) {
      // Rejected, so nothing was saved: forget this attempt.
      if (!isOutcomeUnknown(error)) {
        if (earlier) pendingCreate.write(before);
        else pendingCreate.remove?.();
      }
      throw error;
    }
  };
  /** Finds the item that an earlier attempt created, and updates it if the input has changed since. */
  const findAndUpdate = async () => {
    if (!earlier) return undefined;
    // Empty if the form was reopened: then only an equal item counts as an earlier attempt.
    const attempts = pending.sent.length > 0 ? pending.sent : [input];
    const sent = update ? attempts : attempts.filter(one => isEqual(one, input));
    const found = sent.length > 0 ? await findCreated(client, {...pending, sent}, creation) : undefined;
    if (found && update && !sent.every(one => isEqual(one, input))) await send(() => update(found.id, input));
    return found;
  };
  const rememberListed = async () => {
    const variables = resolveVariables(creation.variables, input);
    const isRemembered = pending.sent.some(one => isEqual(resolveVariables(creation.variables, one), variables));
    // An item that was added since an earlier attempt may be the one that it created.
    if (isRemembered) return;
    const cached = client.readQuery({query, variables}) as Data | null;
    const data = isUnique || (cached && items(cached)) ? cached : await queryUncached(client, query, variables);
    const listed = (data && items(data))?.map(({id}) => id) ?? [];
    pending = {...pending, known: [...new Set([...pending.known, ...listed])]};
  };

  let found = await findAndUpdate();
  if (!found) {
    await rememberListed();
    try {
      await send(() => create(input));
    } catch (error) {
      // No earlier attempt was saved, so look only for this one.
      const own = {...pending, sent: [input]};
      found = isOutcomeUnknown(error) ? await findCreated(client, own, creation).catch(() => undefined) : undefined;
      if (!found) throw error;
    }
  }
  pendingCreate.remove?.();
  return found;
}
