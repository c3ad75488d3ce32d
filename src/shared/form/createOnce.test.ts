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
interface Answer {
  messages: Message[] | null;
}

const MESSAGES: TypedDocumentNode<Answer, Record<string, never>> = gql`
  query Messages {
    messages {
      id
      text
    }
  }
`;

/** The newest first. */
let stored: Message[] | null;
let isOnline: boolean;
const add = (text: string) => {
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
/** Read anew each time, as after the app's end. */
const openMemory = () => toDraft(unsent()).memory;

const create = jest.fn<Promise<unknown>, [string]>();
const newMessage: ItemCreation<string, Answer, Record<string, never>, Message> = {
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
  createOnce(open(), openMemory(), {...newMessage, ...changes}, text);
const getTexts = () => stored?.map(({text}) => text);

const responseLost = new TypeError('Network request failed');
/** The answer is lost, and the network goes at once. */
async function lose(text: string, {hasArrived = true} = {}) {
  create.mockImplementationOnce(async () => {
    if (hasArrived) add(text);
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
  for (const text of ['Ok', 'Hi', 'Bye', 'Ok']) add(text);
});

it.each<[string, () => Promise<unknown>]>([
  ['a browser’s', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a phone’s', () => Promise.reject(new Error('fetch failed: java.net.SocketException: Connection reset'))],
  ['a wrapped', () => Promise.reject(new Error('Unable to upload', {cause: responseLost}))],
  [
    'our time limit’s',
    () =>
      withTimeout(
        1,
        signal => new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason))),
      ),
  ],
])('finds what has arrived after %s error', async (_, fail) => {
  create.mockImplementationOnce(async text => {
    add(text);
    return fail();
  });
  expect(await send('Ok')).toMatchObject({id: '4'});
  expect(openMemory().read()).toBeNull();
});

it('looks for nothing after a refusal, and remembers only what was uncertain before', async () => {
  const refusal = new Error('Too long');
  create.mockRejectedValueOnce(refusal);
  await expect(send('Ok')).rejects.toThrow(refusal);
  expect(openMemory().read()).toBeNull();
  await lose('Ok');
  const before = openMemory().read();
  create.mockRejectedValueOnce(refusal);
  await expect(send('Okay')).rejects.toThrow(refusal);
  expect(openMemory().read()).toEqual(before);
});

it('needs no list before the first send where nothing else can equal it', async () => {
  isOnline = false;
  await expect(send('Ok')).rejects.toThrow(responseLost);
  expect(create).not.toHaveBeenCalled();
  await send('Ok', {isUnique: true});
  expect(create).toHaveBeenCalledTimes(1);
});

describe('what was sent without an answer', () => {
  it('is found behind what others have written since, after the app’s end too', async () => {
    await lose('Ok');
    add('1');
    expect(await findCreated(open(), openMemory().read()!, newMessage)).toMatchObject({id: '4'});
    expect(await send('Ok')).toMatchObject({id: '4'});
    expect(create).not.toHaveBeenCalled();
    // The same once more is another one.
    expect(await send('Ok')).toBeUndefined();
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t taken for an equal one from before', async () => {
    await lose('Ok', {hasArrived: false});
    expect(await send('Ok')).toBeUndefined();
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t sent again while the server doesn’t tell what it holds', async () => {
    await lose('Ok');
    await expect(send('Ok', {items: () => undefined})).rejects.toThrow('doesn’t tell');
    expect(await send('Ok')).toMatchObject({id: '4'});
    expect(create).not.toHaveBeenCalled();
  });

  it('is sent again where the server has nothing to list, and says so with null', async () => {
    stored = null;
    await lose('Ok', {hasArrived: false});
    create.mockResolvedValueOnce({});
    await send('Ok');
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('doesn’t hold back another text, though nobody can look', async () => {
    await lose('Ok');
    isOnline = false;
    const client = open();
    client.writeQuery({query: MESSAGES, data: {messages: stored}});
    await createOnce(client, openMemory(), newMessage, 'Are you there?');
    expect(create).toHaveBeenCalledTimes(1);
  });

  it('isn’t corrected by the very same, which would reach people twice', async () => {
    await lose('Ok?', {hasArrived: false});
    create.mockImplementationOnce(async text => {
      add(text);
      throw responseLost;
    });
    expect(await send('Ok!', {update})).toMatchObject({id: '4'});
    expect(update).not.toHaveBeenCalled();
  });

  it('is corrected where it can be, also when the correction’s answer is lost', async () => {
    await lose('Okay');
    update.mockImplementationOnce(async () => {
      throw responseLost;
    });
    await expect(send('Okay!', {update})).rejects.toThrow(responseLost);
    await send('Okay!', {update});
    expect(getTexts()).toEqual(['Okay!', 'Ok', 'Bye', 'Hi', 'Ok']);
    expect(create).not.toHaveBeenCalled();
  });
});

/** A random sequence that is the same on every run. */
function createRandom(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) >>> 0;
    return (state >>> 8) / 2 ** 24;
  };
}

it.each([
  ['a form, whose text may change between two tries', {update}],
  ['a chat, where each text is a message', {}],
])('stores every entry once over an unreliable network: %s', async (_, changes) => {
  for (let seed = 1; seed <= 150; seed++) {
    const random = createRandom(seed);
    const expected: string[] = [];
    stored = [];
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
    // Few texts, so that equal entries follow each other.
    const pickText = () => (random() < 0.7 ? 'Walk' : 'Run');
    for (let count = 0; count < 4; count++) {
      let text = pickText();
      while (
        !(await send(text, changes).then(
          () => true,
          () => false,
        ))
      ) {
        isOnline = random() < 0.7;
        if ('update' in changes && random() < 0.3) text = pickText();
      }
      expected.push(text);
      isOnline = true;
    }
    expect([seed, getTexts()!.sort()]).toEqual([seed, expected.sort()]);
  }
});
