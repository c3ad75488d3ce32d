/*
 * Follows a message whose answer gets lost, and checks that it is found again instead of being
 * sent twice. The server is the `stored` list behind an Apollo link, which serves it in pages,
 * fails while `isOnline` is false and notes each requested offset in `asked`. `deliver` gets the
 * sending function and a description from `creates` of how to look for the message;
 * `findInterrupted` looks later with the same description. `lose` sets up the interrupted state
 * that the last group of tests starts from.
 */
import {ApolloClient, ApolloLink, gql, InMemoryCache, Observable, type TypedDocumentNode} from '@apollo/client';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';
import {withTimeLimit} from '@/core/withTimeLimit';
import {keyValueStore} from '@/platform/keyValueStore';

import {type Creation, deliver, findInterrupted, newAttempt, sendingOf} from './saving';

interface Message {
  __typename: 'Message';
  id: string;
  text: string;
}
interface Answer {
  messages: Message[] | null;
}

/**
 * Smaller than the four messages at the start, so a look through all of them needs a second page.
 */
const PAGE = 3;
const MESSAGES: TypedDocumentNode<Answer, {offset: number}> = gql`
  query Messages($offset: Int!) {
    messages(offset: $offset) {
      id
      text
    }
  }
`;

/** The newest first. Null where the server doesn't tell. */
let stored: Message[] | null;
let isOnline: boolean;
const asked: number[] = [];
/**
 * The id is the list's length before adding: the first four messages get "0" to "3", and the next
 * one "4".
 */
const add = (...texts: string[]) => {
  for (const text of texts) stored = [{__typename: 'Message', id: `${stored!.length}`, text}, ...stored!];
};

/**
 * Each call starts with an empty cache, as after a restart of the app.
 */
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
      ({variables: {offset}}) =>
        new Observable(observer => {
          // Noted before the connection is checked, so failed requests count too.
          asked.push(offset);
          if (!isOnline) return observer.error(new TypeError('Network request failed'));
          observer.next({data: {messages: stored && stored.slice(offset, offset + PAGE)}});
          observer.complete();
        }),
    ),
  });

/**
 * Null means that no message is remembered as being sent.
 */
const sentMessage = ownRecord('SENT_MESSAGE', sendingOf(z.string()), null, {keptFor: {days: 1}});
const creates = (sent: string): Creation<Answer, {offset: number}, Message, string> => ({
  query: MESSAGES,
  variables: {offset: 0},
  items: ({messages}) => messages,
  // Three items lead to offset 3, the start of the next page.
  next: ({length}) => ({offset: length}),
  sent,
  // Texts may repeat, so this alone can't tell a new "Ok" from an older one.
  isSame: ({text}, wanted) => text === wanted,
  memory: sentMessage(),
});

/** How phones, browsers and our own limits say that there was no answer. */
const lostAnswers: [string, () => Promise<unknown>][] = [
  ['a browser’s', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a phone’s', () => Promise.reject(new Error('fetch failed: java.net.SocketException: Connection reset'))],
  ['a wrapped', () => Promise.reject(new Error('Unable to upload', {cause: new TypeError('Network request failed')}))],
  [
    'our time limit’s',
    () =>
      withTimeLimit(
        1,
        signal => new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason))),
      ),
  ],
];

beforeEach(() => {
  // What one test remembers must not be found by the next.
  keyValueStore.remove(...keyValueStore.keys());
  stored = [];
  isOnline = true;
  asked.length = 0;
  // The newest message, id "3", is already an "Ok". A test that sends "Ok" must therefore get "4",
  // not this one.
  add('Ok', 'Hi', 'Bye', 'Ok');
});

it.each(lostAnswers)('looks for what has arrived after %s error', async (_, lose) => {
  const found = await deliver(
    open(),
    newAttempt(),
    async () => {
      // The message is stored before the error, so the server has it though the sender sees a
      // failure.
      add('Ok');
      return lose();
    },
    {creates: creates('Ok')},
  );
  expect(found).toMatchObject({id: '4'});
});

// "Too long" is an answer, unlike a network error: the message has certainly not been accepted, so
// there is nothing to look for.
it('looks for nothing after a refusal, and remembers nothing', async () => {
  const hasArrived = jest.fn();
  const send = () => Promise.reject(new Error('Too long'));
  await expect(deliver(open(), newAttempt(), send, {hasArrived, creates: creates('Ok')})).rejects.toThrow('Too long');
  expect(hasArrived).not.toHaveBeenCalled();
  expect(sentMessage().read()).toBeNull();
});

/** The answer is lost, and the app ends or the network goes at once. */
async function lose(text: string, {hasArrived = true} = {}) {
  const attempt = newAttempt();
  const send = async () => {
    if (hasArrived) add(text);
    // Going offline before the error makes the look that follows fail as well. Otherwise `deliver`
    // would find the message at once and not reject.
    isOnline = false;
    throw new TypeError('Network request failed');
  };
  await expect(deliver(open(), attempt, send, {creates: creates(text)})).rejects.toThrow(TypeError);
  isOnline = true;
  // From here on, `asked` holds just the requests of the test's own look.
  asked.length = 0;
  // The caller can go on with the same attempt, which is how a retry is told from a new message.
  return attempt;
}

describe('a lost message', () => {
  it('is found behind whatever others have written since, after the app’s end too', async () => {
    await lose('Ok');
    // Seven newer messages push id "4" to index 7, which is on the third page. The older "Ok"
    // comes right behind it.
    add('1', '2', '3', '4', '5', '6', '7');
    expect(await findInterrupted(open(), creates('Ok'))).toMatchObject({id: '4'});
    expect(sentMessage().read()).toBeNull();
    // Once found, it is forgotten, so a second look has nothing to search for.
    expect(await findInterrupted(open(), creates('Ok'))).toBeUndefined();
  });

  it('isn’t taken for an equal one from before, and the look ends where that stands', async () => {
    await lose('Ok', {hasArrived: false});
    // The first page is now "1", "Ok" with id "3" and "Bye". The old "Ok" marks where new messages
    // end, so offset 0 is the one request.
    add('1');
    expect(await findInterrupted(open(), creates('Ok'))).toBeUndefined();
    expect(asked).toEqual([0]);
  });

  it('isn’t sent again while the server doesn’t tell what it holds', async () => {
    const attempt = await lose('Ok');
    const messages = stored;
    // The query succeeds but has no list, which proves neither that the message arrived nor that
    // it didn't.
    stored = null;
    const send = jest.fn();
    await expect(deliver(open(), attempt, send, {creates: creates('Ok')})).rejects.toThrow();
    expect(send).not.toHaveBeenCalled();
    stored = messages;
    // With the list back, the retry ends with the message found, still without sending.
    expect(await deliver(open(), attempt, send, {creates: creates('Ok')})).toMatchObject({id: '4'});
    expect(send).not.toHaveBeenCalled();
  });

  it('doesn’t hold back another text, though nobody can look', async () => {
    const attempt = await lose('Ok');
    isOnline = false;
    const send = jest.fn().mockResolvedValue({data: {}});
    // The uncertainty is about "Ok". Sending a different text can't duplicate it, so being offline
    // for the look doesn't matter.
    await deliver(open(), attempt, send, {creates: creates('Are you there?')});
    expect(send).toHaveBeenCalledTimes(1);
  });
});
