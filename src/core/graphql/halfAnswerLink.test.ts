/*
 * Runs real clients against a replaced `fetch` and checks what a watched query and the cache hold
 * when a response carries errors beside its data. Each test puts the next server response in the
 * shared `answer`, then triggers the request that receives it. `openFeed` first loads tasks a and
 * b, so that there are cached values to fall back on.
 */
import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {crashReports} from '@/platform/crashReports';

import {createGraphQLClient} from './client';
import {refetchFailed} from './refetchFailed';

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
 * Shares `tasks` with `Feed` but asks for `due`, which `Feed` never puts in the cache.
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
 * The default note applies only to undefined, so passing null really leaves it empty.
 */
const task = (id: string, title: string, note: string | null = `note ${id}`) => ({__typename: 'Task', id, title, note});
const feed = (steps: number | null, tasks: object[] | null) => ({me: {__typename: 'Account', id: 'me', steps, tasks}});
const broken = (...path: (string | number)[]) => ({message: 'Broken', path});

/**
 * Read when `fetch` is called, so it must be set before the request leaves.
 */
let answer: object;
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  globalThis.fetch = async () => Response.json([answer]);
});
afterEach(() => jest.restoreAllMocks());

async function openFeed() {
  const client = createGraphQLClient();
  const shown = client.watchQuery({query: Feed});
  shown.subscribe({});
  answer = {data: feed(1, [task('a', 'A'), task('b', 'B')])};
  await waitFor(() => expect(shown.getCurrentResult().data).toEqual(feed(1, [task('a', 'A'), task('b', 'B')])));
  return {client, shown};
}

// In the first case task a has moved from index 0 to 1. Its note still comes back as "note a",
// because the cache is searched by the task's id and not by its position.
it.each([
  [
    'a row’s field stays as it was, wherever the row is by now',
    {data: feed(2, [task('c', 'C'), task('a', 'new', null)]), errors: [broken('me', 'tasks', 1, 'note')]},
    {data: feed(2, [task('c', 'C'), task('a', 'new')]), hasError: false},
  ],
  [
    'a field that was never known is empty',
    {data: feed(2, [task('c', 'C', null)]), errors: [broken('me', 'tasks', 0, 'note')]},
    {data: feed(2, [task('c', 'C', null)]), hasError: false},
  ],
  [
    'a row that didn’t come leaves the others',
    {data: feed(2, [null, task('b', 'new')] as object[]), errors: [broken('me', 'tasks', 0)]},
    {data: feed(2, [task('b', 'new')]), hasError: false},
  ],
  [
    'a list that didn’t come stays, though one of its rows has taken it away',
    {data: feed(2, null), errors: [broken('me', 'tasks', 1, 'id')]},
    {data: feed(2, [task('a', 'A'), task('b', 'B')]), hasError: true},
  ],
  [
    'an answer without anything leaves all as it was',
    {data: null, errors: [broken('me')]},
    {data: feed(1, [task('a', 'A'), task('b', 'B')]), hasError: true},
  ],
])('takes what is fresh of half an answer: %s', async (_, half, expected) => {
  const {client, shown} = await openFeed();
  answer = half;
  await shown.refetch().catch(() => undefined);
  const {data, error} = shown.getCurrentResult();
  expect({data, hasError: Boolean(error)}).toEqual(expected);
  // The cache must match what is shown, or another query would read the gaps.
  expect(client.readQuery({query: Feed})).toEqual(expected.data);

  // What is missing is asked for at the next occasion, and then no more.
  answer = {data: feed(3, [])};
  refetchFailed(client);
  await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: feed(3, []), loading: false}));
  refetchFailed(client);
  expect(shown.getCurrentResult().loading).toBe(false);
});

it('leaves to others what they know of a field that has failed', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // The library tells developers of each field that is left out.
  const {client, shown} = await openFeed();
  answer = {data: {me: {__typename: 'Account', id: 'me', tasks: null}}, errors: [broken('me', 'tasks')]};
  // The cached tasks have no `due`, so the list can't be filled for this query. The field is
  // removed from the response instead, because writing null for the account would also empty the
  // list in `Feed`.
  await client.query({query: Dues});
  expect(shown.getCurrentResult().data).toEqual(feed(1, [task('a', 'A'), task('b', 'B')]));
});

it('lets a mutation succeed that has done its work, and reports what failed below', async () => {
  const report = jest.spyOn(crashReports, 'captureMessage');
  const {client, shown} = await openFeed();
  answer = {
    data: {rename: {__typename: 'RenamePayload', task: task('a', 'new', null)}},
    errors: [broken('rename', 'task', 'note')],
  };
  // The task has an id, so its note is filled from the cache, and `Feed` shows the new title
  // without a refetch.
  const {data} = await client.mutate({mutation: Rename, variables: {title: 'secret'}});
  expect(data).toMatchObject({rename: {task: task('a', 'new')}});
  await waitFor(() => expect(shown.getCurrentResult().data).toEqual(feed(1, [task('a', 'new'), task('b', 'B')])));
  expect(JSON.stringify(report.mock.calls)).toContain('Rename');
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret');
});

// Both responses hold the same null data, and only the error's path differs. One key means the
// mutation itself failed, while three keys point to a field below it.
it.each([
  ['was refused', broken('rename'), {name: 'CombinedGraphQLErrors'}],
  // `deliver` looks on the server whether it has arrived.
  ['has done its work, and whose answer is lost', broken('rename', 'task', 'note'), {name: 'TypeError'}],
])('fails a mutation that %s', async (_, error, failure) => {
  answer = {data: {rename: null}, errors: [error]};
  await expect(createGraphQLClient().mutate({mutation: Rename})).rejects.toMatchObject(failure);
});
