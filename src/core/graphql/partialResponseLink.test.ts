import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {crashReports} from '@/platform/crashReports';

import {createGraphQLClient} from './client';
import {hasMissingFields} from './partialResponseLink';
import {refetchFailed} from './refetchActive';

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

const task = (id: string, title: string, note: string | null = `note ${id}`) => ({__typename: 'Task', id, title, note});
const feed = (steps: number | null, tasks: object[] | null) => ({me: {__typename: 'Account', id: 'me', steps, tasks}});
const broken = (...path: (string | number)[]) => ({message: 'Broken', path});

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
  expect(client.readQuery({query: Feed})).toEqual(expected.data);

  // What is missing is asked for at the next occasion, and then no more.
  answer = {data: feed(3, [])};
  void refetchFailed(client);
  await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: feed(3, []), loading: false}));
  void refetchFailed(client);
  expect(shown.getCurrentResult().loading).toBe(false);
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
const health = (parts: object) => ({me: {__typename: 'Account', id: 'me', macros, days: [day, day], ...parts}});

it.each([
  ['the macros of a meal', {macros: {...macros, fat: null}}, ['macros', 'fat'], {macros: null}],
  ['a week of steps', {days: [day, {...day, count: null}]}, ['days', 1, 'count'], {days: null}],
])('knows %s as a whole or not at all: it would add up to something else', async (_, parts, place, unknown) => {
  const shown = createGraphQLClient().watchQuery({query: Health});
  shown.subscribe({});
  const half = {data: health(parts), errors: [broken('me', ...place)]};
  answer = structuredClone(half);
  await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: health(unknown), loading: false}));
  expect(shown.getCurrentResult().error).toBeDefined();

  answer = {data: health({})};
  await shown.refetch();
  answer = half;
  await shown.refetch().catch(() => undefined);
  expect(shown.getCurrentResult().data).toEqual(health({}));
});

it('shows what is new in a list where a row can’t tell what it stands for', async () => {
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
  const shown = createGraphQLClient().watchQuery({query: Chat});
  shown.subscribe({});
  answer = {data: chat(task('a', 'A', undefined))};
  await waitFor(() => expect(shown.getCurrentResult().loading).toBe(false));
  const half = chat({__typename: 'Task', id: 'b', title: 'B'}, null);
  answer = {data: half, errors: [broken('me', 'events', 'edges', 1, 'node')]};
  await shown.refetch().catch(() => undefined);
  expect(shown.getCurrentResult().data).toEqual(half);
});

it('knows of each week whether it lacks something', async () => {
  const Steps = gql`
    query Steps($week: Int) {
      steps(week: $week)
    }
  `;
  const client = createGraphQLClient();
  const [first, second] = [1, 2].map(week => client.watchQuery({query: Steps, variables: {week}}));
  first!.subscribe({});
  answer = {data: {steps: null}, errors: [broken('steps')]};
  await waitFor(() => expect(first!.getCurrentResult().error).toBeDefined());
  second!.subscribe({});
  answer = {data: {steps: 1}};
  await waitFor(() => expect(second!.getCurrentResult().data).toEqual({steps: 1}));
  expect([first!, second!].map(query => hasMissingFields(client, query))).toEqual([true, false]);
});

it('gives no data where a query is refused of which nothing is known', async () => {
  const shown = createGraphQLClient().watchQuery({query: Feed});
  shown.subscribe({});
  answer = {data: null, errors: [broken('me')]};
  await waitFor(() => expect(shown.getCurrentResult().error).toBeDefined());
  // Not null, for which no default value steps in.
  expect(shown.getCurrentResult().data).toBeUndefined();
});

it('leaves to others what they know of a field that has failed', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // The library tells developers of each field that is left out.
  const {client, shown} = await openFeed();
  answer = {data: {me: {__typename: 'Account', id: 'me', tasks: null}}, errors: [broken('me', 'tasks')]};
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
  const {data} = await client.mutate({mutation: Rename, variables: {title: 'secret'}});
  expect(data).toMatchObject({rename: {task: task('a', 'new')}});
  await waitFor(() => expect(shown.getCurrentResult().data).toEqual(feed(1, [task('a', 'new'), task('b', 'B')])));
  expect(JSON.stringify(report.mock.calls)).toContain('Rename');
  expect(JSON.stringify(report.mock.calls)).not.toContain('secret');
});

it.each([
  ['was refused', broken('rename'), {name: 'CombinedGraphQLErrors'}],
  // `deliver` looks on the server whether it has arrived.
  ['has done its work, and whose answer is lost', broken('rename', 'task', 'note'), {name: 'TypeError'}],
])('fails a mutation that %s', async (_, error, failure) => {
  answer = {data: {rename: null}, errors: [error]};
  await expect(createGraphQLClient().mutate({mutation: Rename})).rejects.toMatchObject(failure);
});
