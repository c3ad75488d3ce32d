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
const Tick = gql`
  mutation Tick {
    tick {
      id
      isDone
    }
  }
`;
const Save = gql`
  mutation Save {
    save
  }
`;
const task = (isDone: boolean) => ({__typename: 'Task', id: 'a', isDone});
const tasks = (isDone: boolean) => ({tasks: [task(isDone)]});

/** What was sent and waits for its answer, the oldest first. */
let sent: ((data: object) => void)[];
beforeEach(() => {
  sent = [];
  globalThis.fetch = () =>
    new Promise(resolve => {
      sent.push(data => resolve(Response.json([{data}])));
    });
});

async function showTasks() {
  const client = createGraphQLClient();
  const shown = client.watchQuery({query: Tasks});
  const seen: unknown[] = [];
  shown.subscribe(({data}) => seen.push(data));
  await answer(tasks(false));
  await waitFor(() => expect(seen.at(-1)).toEqual(tasks(false)));
  return {client, shown, seen};
}

async function answer(data: object, place = 0) {
  await waitFor(() => expect(sent.length).toBeGreaterThan(place));
  sent.splice(place, 1)[0]?.(data);
}

it('an answer from before a change doesn’t take it back', async () => {
  const {client, shown, seen} = await showTasks();
  const refresh = shown.refetch();
  await waitFor(() => expect(sent).toHaveLength(1));
  const tick = client.mutate({mutation: Tick});
  await answer({tick: task(true)}, 1);
  await tick;
  await waitFor(() => expect(seen.at(-1)).toEqual(tasks(true)));
  seen.length = 0;
  await answer(tasks(false));
  await answer(tasks(true));
  await refresh;
  expect(seen).not.toContainEqual(tasks(false));
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('nor does it bring back what was deleted', async () => {
  const {client, shown, seen} = await showTasks();
  const refresh = shown.refetch();
  await waitFor(() => expect(sent).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await answer({save: true}, 1);
  await save;
  client.cache.evict({id: client.cache.identify(task(false))});
  await waitFor(() => expect(seen.at(-1)).toEqual({tasks: []}));
  seen.length = 0;
  await answer(tasks(false));
  await answer({tasks: []});
  await refresh;
  expect(seen).not.toContainEqual(tasks(false));
});

it('nor does it bring back what was there before a save, when the news have overtaken it', async () => {
  const {client, shown} = await showTasks();
  const refresh = shown.refetch();
  await waitFor(() => expect(sent).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await answer({save: true}, 1);
  await save;
  const news = refetchActive(client, [Tasks]);
  await answer(tasks(true), 1);
  await news;
  await answer(tasks(false));
  await answer(tasks(true));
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
  const Details = gql`query Details { ${field}(id: "a") { id isDone note } }`;
  const details = (isDone: boolean) => ({[field]: {...row(isDone), note: 'Run'}});
  const shown = client.watchQuery({query: Details});
  shown.subscribe({});
  await waitFor(() => expect(sent).toHaveLength(1));
  const tick = client.mutate({mutation: Tick});
  await answer({tick: row(true)}, 1);
  await tick;
  await answer(details(false));
  await answer(details(true));
  await waitFor(() => expect(shown.getCurrentResult().data).toEqual(details(true)));
  expect(client.readQuery({query: Tasks})).toEqual({tasks: [row(true)]});
});

it('keeps a change to data that another query loaded while the first one was in flight', async () => {
  const client = createGraphQLClient();
  const slow = client.query({query: Tasks});
  await waitFor(() => expect(sent).toHaveLength(1));
  client.writeQuery({query: Tasks, data: tasks(false)});
  const tick = client.mutate({mutation: Tick});
  await answer({tick: task(true)}, 1);
  await tick;
  await answer(tasks(false));
  await answer(tasks(true));
  await slow;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('refetches a response from between two changes that cancel each other out', async () => {
  const {client, shown} = await showTasks();
  const refresh = shown.refetch();
  await waitFor(() => expect(sent).toHaveLength(1));
  for (const isDone of [true, false]) {
    const tick = client.mutate({mutation: Tick});
    await answer({tick: task(isDone)}, 1);
    await tick;
  }
  await answer(tasks(true));
  await answer(tasks(false));
  await refresh;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(false));
});

it('what is asked for after a save doesn’t share the answer to what another screen has asked before it', async () => {
  const {client} = await showTasks();
  const ahead = client.query({query: Tasks});
  await waitFor(() => expect(sent).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await answer({save: true}, 1);
  await save;
  void refetchActive(client, [Tasks]);
  await waitFor(() => expect(sent).toHaveLength(2));
  await answer(tasks(false));
  await ahead;
  await answer(tasks(true));
  await waitFor(() => expect(client.readQuery({query: Tasks})).toEqual(tasks(true)));
});

it('doesn’t refetch news after mutations that leave the query’s data alone', async () => {
  const {client, shown} = await showTasks();
  const refresh = shown.refetch();
  await waitFor(() => expect(sent).toHaveLength(1));
  for (let count = 0; count < 2; count++) {
    const save = client.mutate({mutation: Save});
    await answer({save: true}, 1);
    await save;
  }
  await answer(tasks(true));
  await refresh;
  expect(client.readQuery({query: Tasks})).toEqual(tasks(true));
});

it('a question under way isn’t dropped and sent anew when others bring a part of what it waits for', async () => {
  const client = createGraphQLClient();
  const shown = client.watchQuery({query: Tasks});
  shown.subscribe({});
  await waitFor(() => expect(sent).toHaveLength(1));
  const save = client.mutate({mutation: Save});
  await answer({save: true}, 1);
  await save;
  const ids = {tasks: [{__typename: 'Task', id: 'a'}]};
  client.writeQuery({query: gql('{ tasks { id } }'), data: ids});
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(sent).toHaveLength(1);
  await answer(tasks(true));
  await waitFor(() => expect(shown.getCurrentResult().data).toEqual(tasks(true)));
});
