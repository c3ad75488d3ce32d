/*
 * Checks what screens, the cache and callers get when the server sends errors beside incomplete
 * data. Requests pass through the client down to a replaced `fetch`, which answers with whatever
 * the shared `response` holds at that moment. Where known data matters, a test first loads a full
 * answer, then swaps `response` and asks again, so the order of these steps decides what can be
 * restored.
 */
import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {crashReports} from '@/platform/crashReports';

import {createGraphQLClient} from './client';
import {hasMissingFields} from './partialResponseLink';
import {refetchFailed} from './refetchActive';

/**
 * The tasks come by way of a fragment, so filling a gap in them has to follow the spread.
 */
const Feed = gql`
  query Feed {
    me {
      id
      steps
      ...Tasks
    }
  }
  fragment Tasks on Account {
    tasks {
      id
      title
      note
    }
  }
`;
/**
 * Shares the list of `Feed` but wants `due`, which `Feed` never loads: the cached tasks can't
 * answer this query in full.
 */
const Dues = gql`
  query Dues {
    me {
      id
      tasks {
        id
        due
      }
    }
  }
`;
const Rename = gql`
  mutation Rename($title: String) {
    rename(title: $title) {
      task {
        id
        title
        note
      }
    }
  }
`;

/**
 * Only an explicit `null` makes a gap. With the note left out, or `undefined`, task `a` gets `note
 * a`.
 */
const task = (id: string, title: string, note: string | null = `note ${id}`) => ({__typename: 'Task', id, title, note});
const feed = (steps: number | null, tasks: object[] | null) => ({me: {__typename: 'Account', id: 'me', steps, tasks}});
/**
 * The path starts at the root field, and numbers are rows of the answer, not of the cached list.
 */
const broken = (...path: (string | number)[]) => ({message: 'Broken', path});

let response: object;
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Requests are sent in batches, so the answer is an array. It has one entry, which means one
  // operation at a time.
  globalThis.fetch = async () => Response.json([response]);
});
afterEach(() => jest.restoreAllMocks());

/**
 * Fills the cache with tasks `a` and `b` and one step, the known state that later answers are
 * compared with.
 */
async function openFeed() {
  const client = createGraphQLClient();
  const query = client.watchQuery({query: Feed});
  query.subscribe({});
  response = {data: feed(1, [task('a', 'A'), task('b', 'B')])};
  // Without this wait, a test could swap `response` before the first request has read it, and
  // nothing would be cached.
  await waitFor(() => expect(query.getCurrentResult().data).toEqual(feed(1, [task('a', 'A'), task('b', 'B')])));
  return {client, query};
}

// Each row gives the answer to a refetch and what the screen then shows. In the first, task `a`
// has moved from row 0 to row 1 with its note missing: looked up by id it gets `note a`, while by
// position it would get the note of `b`.
it.each([
  [
    'keeps the cached value of a list item’s field, even if the item has moved',
    {data: feed(2, [task('c', 'C'), task('a', 'new', null)]), errors: [broken('me', 'tasks', 1, 'note')]},
    {data: feed(2, [task('c', 'C'), task('a', 'new')]), hasError: false},
  ],
  [
    'returns null for a field that isn’t cached',
    {data: feed(2, [task('c', 'C', null)]), errors: [broken('me', 'tasks', 0, 'note')]},
    {data: feed(2, [task('c', 'C', null)]), hasError: false},
  ],
  [
    'removes a list item that failed to load',
    {data: feed(2, [null, task('b', 'new')] as object[]), errors: [broken('me', 'tasks', 0)]},
    {data: feed(2, [task('b', 'new')]), hasError: false},
  ],
  [
    'keeps the cached list if an error in one item has emptied the whole list',
    {data: feed(2, null), errors: [broken('me', 'tasks', 1, 'id')]},
    {data: feed(2, [task('a', 'A'), task('b', 'B')]), hasError: true},
  ],
  [
    'keeps all cached data if the response is empty',
    {data: null, errors: [broken('me')]},
    {data: feed(1, [task('a', 'A'), task('b', 'B')]), hasError: true},
  ],
])('%s', async (_, partialResponse, expected) => {
  const {client, query} = await openFeed();
  response = partialResponse;
  // The refetch may reject because of the errors. What counts here is the state the query is left
  // in.
  await query.refetch().catch(() => undefined);
  const {data, error} = query.getCurrentResult();
  expect({data, hasError: Boolean(error)}).toEqual(expected);
  // The cache must agree with the screen, or another reader of the same query would see the gap.
  expect(client.readQuery({query: Feed})).toEqual(expected.data);

  // `refetchFailed` loads the missing fields, but only once.
  response = {data: feed(3, [])};
  void refetchFailed(client);
  await waitFor(() => expect(query.getCurrentResult()).toMatchObject({data: feed(3, []), loading: false}));
  void refetchFailed(client);
  expect(query.getCurrentResult().loading).toBe(false);
});

const Health = gql`
  query Health {
    me {
      id
      macros {
        protein
        fat
      }
      days {
        day
        count
      }
    }
  }
`;
const macros = {__typename: 'Macros', protein: 3, fat: 4};
const day = {__typename: 'Day', day: 1, count: 100};
/**
 * Neither the macros nor the days have an id, so the cache can find them only through the account.
 */
const health = (parts: object) => ({me: {__typename: 'Account', id: 'me', macros, days: [day, day], ...parts}});

// Protein 3 without its fat would pass for a complete figure, so one gap empties the whole object
// or list. At first nothing is cached and `null` remains. After a full answer, the same gap brings
// back 3 and 4.
it.each([
  ['macros', {macros: {...macros, fat: null}}, ['macros', 'fat'], {macros: null}],
  ['a list of days', {days: [day, {...day, count: null}]}, ['days', 1, 'count'], {days: null}],
])(
  'treats %s as missing if one value is missing, and restores all of them from the cache',
  async (_, fields, path, missing) => {
    const query = createGraphQLClient().watchQuery({query: Health});
    query.subscribe({});
    const partialResponse = {data: health(fields), errors: [broken('me', ...path)]};
    response = structuredClone(partialResponse);
    await waitFor(() => expect(query.getCurrentResult()).toMatchObject({data: health(missing), loading: false}));
    expect(query.getCurrentResult().error).toBeDefined();

    response = {data: health({})};
    await query.refetch();
    response = partialResponse;
    await query.refetch().catch(() => undefined);
    expect(query.getCurrentResult().data).toEqual(health({}));
  },
);

it('keeps the new items of a list if the object of another item is missing', async () => {
  const Chat = gql`
    query Chat {
      me {
        id
        events {
          edges {
            node {
              id
              title
            }
          }
        }
      }
    }
  `;
  const chat = (...nodes: (object | null)[]) => ({
    me: {
      __typename: 'Account',
      id: 'me',
      events: {__typename: 'Events', edges: nodes.map(node => ({__typename: 'Edge', node}))},
    },
  });
  const query = createGraphQLClient().watchQuery({query: Chat});
  query.subscribe({});
  response = {data: chat(task('a', 'A', undefined))};
  await waitFor(() => expect(query.getCurrentResult().loading).toBe(false));
  // Unlike a day, a node has an id and stands for itself. Its gap stays `null`, and the new row
  // `b` isn't swapped for the cached list.
  const partialResponse = chat({__typename: 'Task', id: 'b', title: 'B'}, null);
  response = {data: partialResponse, errors: [broken('me', 'events', 'edges', 1, 'node')]};
  await query.refetch().catch(() => undefined);
  expect(query.getCurrentResult().data).toEqual(partialResponse);
});

it('tracks missing fields separately for each set of variables', async () => {
  const Steps = gql`
    query Steps($week: Int) {
      steps(week: $week)
    }
  `;
  const client = createGraphQLClient();
  const [first, second] = [1, 2].map(week => client.watchQuery({query: Steps, variables: {week}}));
  first!.subscribe({});
  response = {data: {steps: null}, errors: [broken('steps')]};
  await waitFor(() => expect(first!.getCurrentResult().error).toBeDefined());
  // Subscribed only now, so that the second week gets an answer of its own.
  second!.subscribe({});
  response = {data: {steps: 1}};
  await waitFor(() => expect(second!.getCurrentResult().data).toEqual({steps: 1}));
  expect([first!, second!].map(query => hasMissingFields(client, query))).toEqual([true, false]);
});

it('returns undefined if a query fails and nothing is cached', async () => {
  const query = createGraphQLClient().watchQuery({query: Feed});
  query.subscribe({});
  response = {data: null, errors: [broken('me')]};
  await waitFor(() => expect(query.getCurrentResult().error).toBeDefined());
  // With null, default values wouldn't apply.
  expect(query.getCurrentResult().data).toBeUndefined();
});

it('doesn’t delete cached data that other queries use when a field fails', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // Apollo logs every field that is missing from the response.
  const {client, query} = await openFeed();
  response = {data: {me: {__typename: 'Account', id: 'me', tasks: null}}, errors: [broken('me', 'tasks')]};
  // The known tasks lack `due`, so they can't fill this gap. The field must be left out of the
  // answer, since writing `null` would empty the list that `Feed` shows.
  await client.query({query: Dues});
  expect(query.getCurrentResult().data).toEqual(feed(1, [task('a', 'A'), task('b', 'B')]));
});

it('resolves a mutation whose nested field failed, and reports the error', async () => {
  const report = jest.spyOn(crashReports, 'captureMessage');
  const {client, query} = await openFeed();
  response = {
    data: {rename: {__typename: 'RenamePayload', task: task('a', 'new', null)}},
    errors: [broken('rename', 'task', 'note')],
  };
  // The server answers with the title `new`, so `secret` can reach the report only from the
  // variables.
  const {data} = await client.mutate({mutation: Rename, variables: {title: 'secret'}});
  expect(data).toMatchObject({rename: {task: task('a', 'new')}});
  // The open query changes without a refetch, because the cache holds task `a` once, under its id.
  await waitFor(() => expect(query.getCurrentResult().data).toEqual(feed(1, [task('a', 'new'), task('b', 'B')])));
  expect(JSON.stringify(report.mock.calls)).toContain('Rename');
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret');
});

// The data is the same in both rows, and only the path differs. An error at `rename` itself means
// the mutation failed, while one further down means it ran and its result was emptied afterwards.
it.each([
  ['rejects a mutation that failed', broken('rename'), {name: 'CombinedGraphQLErrors'}],
  // `sendUnlessDone` then checks whether the mutation went through.
  [
    'rejects with a TypeError if the mutation succeeded but its response was lost',
    broken('rename', 'task', 'note'),
    {name: 'TypeError'},
  ],
])('%s', async (_, error, failure) => {
  response = {data: {rename: null}, errors: [error]};
  await expect(createGraphQLClient().mutate({mutation: Rename})).rejects.toMatchObject(failure);
});
