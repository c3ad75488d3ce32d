/*
 * Checks that `createOnce` saves an item exactly once although requests or responses get lost. The
 * fake server consists of `stored`, its list, and `isOnline`, which decides whether that list can
 * be loaded; the `create` and `update` mocks change the list directly. `send` opens a new client
 * and store on each call, so attempts share only what is in the phone's storage. The last test
 * repeats this with pseudo-random failures.
 */
import {ApolloClient, ApolloLink, gql, InMemoryCache, Observable, type TypedDocumentNode} from '@apollo/client';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';
import {withTimeout} from '@/core/withTimeout';
import {keyValueStore} from '@/platform/keyValueStore';

import {createOnce, findCreated, type ItemCreation} from './createOnce';
import {toDraft} from './draft';

interface Message {
  __typename: 'Message';
  id: string;
  text: string;
}
interface MessagesData {
  messages: Message[] | null;
}

const MESSAGES: TypedDocumentNode<MessagesData, Record<string, never>> = gql`
  query Messages {
    messages {
      id
      text
    }
  }
`;

let stored: Message[] | null;
let isOnline: boolean;
const add = (text: string) => {
  // The id is the number of items so far: after the four from `beforeEach`, the next one gets '4'.
  stored = [{__typename: 'Message', id: `${stored!.length}`, text}, ...stored!];
};

const open = () =>
  new ApolloClient({
    cache: new InMemoryCache(),
    devtools: {enabled: false},
    defaultOptions: {
      watchQuery: {fetchPolicy: 'cache-and-network', errorPolicy: 'all'},
      query: {fetchPolicy: 'network-only', errorPolicy: 'ignore'},
      mutate: {errorPolicy: 'none'},
    },
    link: new ApolloLink(
      () =>
        new Observable(observer => {
          if (!isOnline) return observer.error(new TypeError('Network request failed'));
          observer.next({data: {messages: stored}});
          observer.complete();
        }),
    ),
  });

const unsent = userRecord('MESSAGE', z.string(), '', {expiresAfter: {days: 1}});
/** Reads from storage, as after a restart. */
const openStore = () => toDraft(unsent()).pendingCreate;

const create = jest.fn<Promise<unknown>, [string]>();
const newMessage: ItemCreation<string, MessagesData, Record<string, never>, Message> = {
  create,
  query: MESSAGES,
  variables: {},
  items: ({messages}) => messages,
  isSame: ({text}, sent) => text === sent,
};
const update = jest.fn(async (id: string, text: string) => {
  stored = stored!.map(one => (one.id === id ? {...one, text} : one));
});
const send = (text: string, changes: Partial<typeof newMessage> = {}) =>
  createOnce(open(), openStore(), {...newMessage, ...changes}, text);
const getTexts = () => stored?.map(({text}) => text);

const responseLost = new TypeError('Network request failed');
/** Sends a message, but loses the response and the connection. */
async function loseResponse(text: string, {hasArrived = true} = {}) {
  create.mockImplementationOnce(async () => {
    if (hasArrived) add(text);
    // Being offline also makes the check right after the error fail, so `createOnce` rejects and
    // keeps the attempt in storage.
    isOnline = false;
    throw responseLost;
  });
  await expect(send(text)).rejects.toThrow(TypeError);
  isOnline = true;
  create.mockClear();
}

beforeEach(() => {
  keyValueStore.remove(...keyValueStore.keys());
  create.mockReset().mockImplementation(async text => add(text));
  update.mockClear();
  stored = [];
  isOnline = true;
  // The two equal texts get the ids '0' and '3', so a match by text alone could find an old item.
  for (const text of ['Ok', 'Hi', 'Bye', 'Ok']) add(text);
});

// The list can still be loaded after each of these errors, so the same call finds the new item.
// The older 'Ok' items don't match because their ids were remembered before sending.
it.each<[string, () => Promise<unknown>]>([
  ['a browser’s network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a phone’s network', () => Promise.reject(new Error('fetch failed: java.net.SocketException: Connection reset'))],
  ['a wrapped network', () => Promise.reject(new Error('Unable to upload', {cause: responseLost}))],
  [
    'a timeout',
    () =>
      withTimeout(
        1,
        signal => new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason))),
      ),
  ],
])('finds the saved item after %s error', async (_, fail) => {
  create.mockImplementationOnce(async text => {
    add(text);
    return fail();
  });
  expect(await send('Ok')).toMatchObject({id: '4'});
  expect(openStore().read()).toBeNull();
});

it('forgets a rejected attempt, but not an earlier one whose response was lost', async () => {
  const refusal = new Error('Too long');
  create.mockRejectedValueOnce(refusal);
  await expect(send('Ok')).rejects.toThrow(refusal);
  expect(openStore().read()).toBeNull();
  await loseResponse('Ok');
  const before = openStore().read();
  create.mockRejectedValueOnce(refusal);
  await expect(send('Okay')).rejects.toThrow(refusal);
  // The store is back to what it held before 'Okay' was sent, so the lost 'Ok' can still be looked
  // for.
  expect(openStore().read()).toEqual(before);
});

it('doesn’t load the list before the first attempt if the item is unique', async () => {
  // The ids of existing items must be known before sending, so failing to load the list stops the
  // attempt.
  isOnline = false;
  await expect(send('Ok')).rejects.toThrow(responseLost);
  expect(create).not.toHaveBeenCalled();
  await send('Ok', {isUnique: true});
  expect(create).toHaveBeenCalledTimes(1);
});

it.each([
  ['in the same session', true],
  ['after a restart', false],
])('passes the dates of the input to `isSame` as strings %s', async (_, canCheckAtOnce) => {
  const sentAt = new Date('2027-03-05T09:00:00.000Z');
  const datedMessage: ItemCreation<{sentAt: Date}, MessagesData, Record<string, never>, Message> = {
    query: MESSAGES,
    variables: {},
    items: ({messages}) => messages,
    create: async input => {
      add(input.sentAt.toISOString());
      // Online, the check runs within the same call, while the input still holds a `Date`.
      // Offline, that call fails and the next one reads the attempt from storage.
      isOnline = canCheckAtOnce;
      throw responseLost;
    },
    isSame: ({text}, input) => text === input.sentAt,
  };
  const save = () => createOnce(open(), openStore(), datedMessage, {sentAt});
  if (!canCheckAtOnce) {
    await expect(save()).rejects.toThrow(responseLost);
    isOnline = true;
  }
  expect(await save()).toMatchObject({id: '4'});
});

describe('a message whose response was lost', () => {
  it('is found after a restart, even below newer messages', async () => {
    await loseResponse('Ok');
    add('1');
    expect(await findCreated(open(), openStore().read()!, newMessage)).toMatchObject({id: '4'});
    expect(await send('Ok')).toMatchObject({id: '4'});
    expect(create).not.toHaveBeenCalled();
    // Sending the same text again creates a second message.
    expect(await send('Ok')).toBeUndefined();
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t confused with an older message with the same text', async () => {
    await loseResponse('Ok', {hasArrived: false});
    expect(await send('Ok')).toBeUndefined();
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t sent again while the list is missing in the response', async () => {
    await loseResponse('Ok');
    // An undefined list proves nothing about the first attempt, so the call fails before creating
    // anything and keeps the attempt for the next call.
    await expect(send('Ok', {items: () => undefined})).rejects.toThrow('The list is missing');
    expect(await send('Ok')).toMatchObject({id: '4'});
    expect(create).not.toHaveBeenCalled();
  });

  it('is sent again if the server returns null for an empty list', async () => {
    stored = null;
    await loseResponse('Ok', {hasArrived: false});
    // `add` can't extend a null list, so this response replaces the default mock.
    create.mockResolvedValueOnce({});
    await send('Ok');
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('doesn’t block a message with another text while offline', async () => {
    await loseResponse('Ok');
    isOnline = false;
    const client = open();
    client.writeQuery({query: MESSAGES, data: {messages: stored}});
    // Without `update`, a different text has no earlier attempt to look for. The ids remembered
    // for 'Ok' are reused, so the list isn't requested.
    await createOnce(client, openStore(), newMessage, 'Are you there?');
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t updated with the text that it already has', async () => {
    await loseResponse('Ok?', {hasArrived: false});
    create.mockImplementationOnce(async text => {
      add(text);
      throw responseLost;
    });
    // 'Ok?' isn't on the server, so 'Ok!' is created. Its response is lost too, but the check
    // finds item '4', which already has the right text.
    expect(await send('Ok!', {update})).toMatchObject({id: '4'});
    expect(update).not.toHaveBeenCalled();
  });

  it('is updated with the changed text, even if the response to the update is lost', async () => {
    await loseResponse('Okay');
    update.mockImplementationOnce(async () => {
      throw responseLost;
    });
    await expect(send('Okay!', {update})).rejects.toThrow(responseLost);
    // The server still has 'Okay', which matches the older of the two stored attempts, so the
    // update is sent again.
    await send('Okay!', {update});
    expect(getTexts()).toEqual(['Okay!', 'Ok', 'Bye', 'Hi', 'Ok']);
    expect(create).not.toHaveBeenCalled();
  });
});

/** The same sequence on every run. */
function createRandom(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) >>> 0;
    // Drops the lowest 8 bits, which repeat soonest in such a generator, and scales the other 24
    // to a number from 0 to below 1. Seed 1 starts with about 0.257.
    return (state >>> 8) / 2 ** 24;
  };
}

it.each([
  ['a form whose text may change between attempts', {update}],
  ['a chat in which each text is its own message', {}],
])('saves every entry once over an unreliable network, for %s', async (_, changes) => {
  for (let seed = 1; seed <= 150; seed++) {
    const random = createRandom(seed);
    const expected: string[] = [];
    stored = [];
    // 30 % of the requests are lost before the write. Of the others, 40 % lose their response, so
    // about 28 % (0.7 × 0.4) of all calls save the text but still fail.
    const transmit = async (write: () => void) => {
      if (random() < 0.3) throw responseLost;
      write();
      isOnline = random() < 0.6;
      if (random() < 0.4) throw responseLost;
    };
    create.mockImplementation(text => transmit(() => add(text)));
    update.mockImplementation((id, text) =>
      transmit(() => {
        stored = stored!.map(one => (one.id === id ? {...one, text} : one));
      }),
    );
    // Only two texts, so that entries repeat.
    const pickText = () => (random() < 0.7 ? 'Walk' : 'Run');
    for (let count = 0; count < 4; count++) {
      let text = pickText();
      while (
        !(await send(text, changes).then(
          () => true,
          () => false,
        ))
      ) {
        // The connection may return between attempts. If it stayed off, a check that needs the
        // list would fail each time and the loop wouldn't end.
        isOnline = random() < 0.7;
        // Only the form changes its text while retrying. In the chat, the new text would be
        // another message, and the lost one might be in the list as well.
        if ('update' in changes && random() < 0.3) text = pickText();
      }
      expected.push(text);
      isOnline = true;
    }
    // Sorted, because `stored` is newest first and `expected` oldest first. The seed is included
    // so that a failure shows which run to repeat.
    expect([seed, getTexts()!.sort()]).toEqual([seed, expected.sort()]);
  }
});
