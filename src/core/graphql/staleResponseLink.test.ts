/*
 * Checks what happens to query responses that arrive after a mutation has completed. `fetch` adds
 * a function to `pendingRequests` and stays pending until `respond` calls it, so the tests decide
 * the order of the answers. Typically a query waits at index 0 while a mutation at index 1 is
 * answered first. If the query's old data then contradicts a change in the cache, the query is
 * sent again and needs a second answer; otherwise its response is accepted.
 */
import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {createGraphQLClient} from './client';
import {refetchActive} from './refetchActive';

const Tasks = gql`
  query Tasks {
    tasks {
      id
      isDone
    }
  }
`;
const Complete = gql`
  mutation Complete {
    complete {
      id
      isDone
    }
  }
`;
/**
 * Returns no object, so the response itself changes nothing that `Tasks` reads.
 */
const Save = gql`
  mutation Save {
    save
  }
`;
/**
 * With a type name and an id, the cache keeps one object per task, so the result of `Complete`
 * updates the row that `Tasks` lists.
 */
const task = (isDone: boolean) => ({__typename: 'Task', id: 'a', isDone});
const tasks = (isDone: boolean) => ({tasks: [task(isDone)]});

/** Pending requests, oldest first. Call one to respond to it. */
let pendingRequests: ((data: object) => void)[];
beforeEach(() => {
  pendingRequests = [];
  globalThis.fetch = () =>
    new Promise(resolve => {
      pendingRequests.push(data => resolve(Response.json([{data}])));
    });
});

async function showTasks() {
  const client = createGraphQLClient();
  const query = client.watchQuery({query: Tasks});
  const results: unknown[] = [];
  query.subscribe(({data}) => results.push(data));
  await respond(tasks(false));
  await waitFor(() => expect(results.at(-1)).toEqual(tasks(false)));
  return {client, query, results};
}

/**
 * Waits until there is a request at the index, then takes it off the list, so later ones move up.
 * With a refetch at 0 and a mutation at 1, answering 1 leaves the refetch at 0.
 */
async function respond(data: object, index = 0) {
  await waitFor(() => expect(pendingRequests.length).toBeGreaterThan(index));
  pendingRequests.splice(index, 1)[0]?.(data);
}

it('ignores a response that is older than a mutation', async () => {
  const {client, query, results} = await showTasks();
  const refresh = query.refetch();
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const complete = client.mutate({mutation: Complete});
  await respond({complete: task(true)}, 1);
  await complete;
  await waitFor(() => expect(results.at(-1)).toEqual(tasks(true)));
  // Forgets the first load, which also had `isDone: false` and would make the check below fail.
  results.length = 0;
  await respond(tasks(false));
  await respond(tasks(true));
  await refresh;
  expect(results).not.toContainEqual(tasks(false));
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('doesn’t restore a deleted item from a stale response', async () => {
  const {client, query, results} = await showTasks();
  const refresh = query.refetch();
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await respond({save: true}, 1);
  await save;
  // The cache leaves the evicted task out of the list, which goes from one item to none. The old
  // response still has one item, so it no longer matches.
  client.cache.evict({id: client.cache.identify(task(false))});
  await waitFor(() => expect(results.at(-1)).toEqual({tasks: []}));
  results.length = 0;
  await respond(tasks(false));
  await respond({tasks: []});
  await refresh;
  expect(results).not.toContainEqual(tasks(false));
});

it('ignores a stale response that arrives after a newer refetch', async () => {
  const {client, query} = await showTasks();
  const refresh = query.refetch();
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await respond({save: true}, 1);
  await save;
  const news = refetchActive(client, [Tasks]);
  // The mutation has cleared the shared responses, so this refetch sends its own request, behind
  // the older one at index 0.
  await respond(tasks(true), 1);
  await news;
  await respond(tasks(false));
  await respond(tasks(true));
  await refresh;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it.each([
  ['clientGroupPost', 'ClientGroupPost'],
  ['clientPlannerTask', 'ClientPlannerTask'],
])('keeps a change made while the first %s query for a listed object loads', async (field, __typename) => {
  const client = createGraphQLClient();
  const row = (isDone: boolean) => ({__typename, id: 'a', isDone});
  client.writeQuery({query: Tasks, data: {tasks: [row(false)]}});
  // `note` isn't cached yet, so the link can compare only the fields known from the list. That is
  // enough to notice `isDone` going from false to true.
  const Details = gql`query Details { ${field}(id: "a") { id isDone note } }`;
  const details = (isDone: boolean) => ({[field]: {...row(isDone), note: 'Run'}});
  const query = client.watchQuery({query: Details});
  query.subscribe({});
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const complete = client.mutate({mutation: Complete});
  await respond({complete: row(true)}, 1);
  await complete;
  await respond(details(false));
  await respond(details(true));
  await waitFor(() => expect(query.getCurrentResult().data).toEqual(details(true)));
  expect(client.readQuery({query: Tasks})).toEqual({tasks: [row(true)]});
});

it('keeps a change to data that another query loaded while the first one was in flight', async () => {
  const client = createGraphQLClient();
  const slow = client.query({query: Tasks});
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  // Fills a cache that was empty when the query started. The check during the mutation records
  // false, before the result is written, so the check on arrival sees the change to true.
  client.writeQuery({query: Tasks, data: tasks(false)});
  const complete = client.mutate({mutation: Complete});
  await respond({complete: task(true)}, 1);
  await complete;
  await respond(tasks(false));
  await respond(tasks(true));
  await slow;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('refetches if a response is from between two mutations that cancel each other out', async () => {
  const {client, query} = await showTasks();
  const refresh = query.refetch();
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  // The check during the second mutation sees that false has become true. Comparing only the start
  // with the end would find false both times and let the response with true through.
  for (const isDone of [true, false]) {
    const complete = client.mutate({mutation: Complete});
    await respond({complete: task(isDone)}, 1);
    await complete;
  }
  await respond(tasks(true));
  await respond(tasks(false));
  await refresh;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(false));
});

it('doesn’t share a response that was requested before a mutation with queries pendingRequests after it', async () => {
  const {client} = await showTasks();
  const ahead = client.query({query: Tasks});
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await respond({save: true}, 1);
  await save;
  void refetchActive(client, [Tasks]);
  await waitFor(() => expect(pendingRequests).toHaveLength(2));
  await respond(tasks(false));
  await ahead;
  await respond(tasks(true));
  await waitFor(() => expect(client.readQuery({query: Tasks})).toEqual(tasks(true)));
});

it('doesn’t refetch after mutations that don’t change the query’s data', async () => {
  const {client, query} = await showTasks();
  const refresh = query.refetch();
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  for (let count = 0; count < 2; count++) {
    const save = client.mutate({mutation: Save});
    await respond({save: true}, 1);
    await save;
  }
  // Differs from the cache, but the mutations left the cached data alone, so it counts as news
  // from the server. A repeated query would get no answer here, and `refresh` would hang.
  await respond(tasks(true));
  await refresh;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('doesn’t restart a pending query when another one loads part of its data', async () => {
  const client = createGraphQLClient();
  const query = client.watchQuery({query: Tasks});
  query.subscribe({});
  await waitFor(() => expect(pendingRequests).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await respond({save: true}, 1);
  await save;
  const ids = {tasks: [{__typename: 'Task', id: 'a'}]};
  client.writeQuery({query: gql('{ tasks { id } }'), data: ids});
  // The cache now has the id but not `isDone`. This leaves time for an unwanted second request to
  // appear.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(pendingRequests).toHaveLength(1);
  await respond(tasks(true));
  await waitFor(() => expect(query.getCurrentResult().data).toEqual(tasks(true)));
});
