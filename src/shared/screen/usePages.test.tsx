import {type ApolloClient, NetworkStatus, type ObservableQuery} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {MealsFavoritesScreen_FavoriteMealsDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {UseResetNotificationsBadgeCount_ResetBadgeCountDocument} from '@/api/operations/session/PushNotifications.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {refetchActive, refetchFailed, refetchQuery} from '@/core/graphql/refetchActive';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {NextPageRow} from './NextPageRow';
import {usePages} from './usePages';

const PAGE = 4;
const backend = createDemoBackend();
const answerNow = backend.fetch.bind(backend);
const asked = jest.spyOn(backend, 'fetch');
const countRequests = () =>
  asked.mock.calls.flatMap(([request]) => (request as Request).url.match(/ClientWorkoutHistory/g) ?? []).length;

let pages: ReturnType<typeof usePages>;
let refetch: () => Promise<unknown>;
let client: ApolloClient;
let observable: ObservableQuery;
/** Each state that a user could see. */
const seen: NetworkStatus[] = [];

function History() {
  const query = useQuery(ClientWorkoutHistoryDocument, {variables: {offset: 0, pageSize: PAGE}});
  const history = usePages(query, {
    items: ({clientWorkout}) => clientWorkout,
    next: ({length}) => ({offset: length}),
    pageSize: PAGE,
    first: pageSize => ({pageSize}),
  });
  pages = history;
  ({refetch, client} = query);
  observable = query.observable as unknown as ObservableQuery;
  seen.push(query.networkStatus);
  return (
    <>
      <Text>{`${history.items.length} workouts${history.hasMore ? ' and more' : ''}`}</Text>
      <NextPageRow {...history} />
    </>
  );
}

function Favorites() {
  const query = useQuery(MealsFavoritesScreen_FavoriteMealsDocument, {variables: {offset: 0, first: PAGE}});
  pages = usePages(query, {
    items: ({me}) => me?.profile?.favoriteMeals,
    next: ({length}) => ({offset: length}),
    pageSize: PAGE,
    first: first => ({first}),
  });
  return <Text>{`${pages.items.length} favorites`}</Text>;
}

const shows = (text: string) => screen.findByText(text);
const loadMore = () => act(async () => pages.loadMore());

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  backend.reset();
  const history = backend.store().clients[0]!.workouts;
  history.splice(10);
  await renderScreen(History, {backend});
  await shows('4 workouts and more');
  asked.mockClear();
});

it('asks for one page at a time, until a short one comes', async () => {
  act(() => {
    pages.loadMore();
    pages.loadMore();
  });
  await shows('8 workouts and more');
  expect(countRequests()).toBe(1);
  await loadMore();
  await shows('10 workouts');
  await loadMore();
  expect(countRequests()).toBe(2);
  // The list begins anew, and may have more by now.
  await act(async () => refetch());
  await shows('4 workouts and more');
});

it('brings the page that was asked for while the list began anew', async () => {
  backend.faults.add({match: 'ClientWorkoutHistory', delay: 200, times: 1});
  void refetch();
  await waitFor(() => expect(seen.at(-1)).toBe(NetworkStatus.refetch));
  await loadMore();
  await shows('8 workouts and more');
});

it('offers a page that has failed again, and leaves it at that', async () => {
  backend.faults.add({match: 'ClientWorkoutHistory', message: 'No', times: 1});
  await loadMore();
  const row = await screen.findByRole('button', {name: 'Failed to load. Press to try again.'});
  // The row has moved the list's end.
  await loadMore();
  expect(countRequests()).toBe(1);
  await userEvent.press(row);
  await shows('8 workouts and more');
});

it.each([
  ['the list', () => pages.reload()],
  ['a save elsewhere', () => void refetchActive(client, [ClientWorkoutHistoryDocument])],
  ['a file of which the address has expired', () => void refetchQuery(observable)],
])('brings news to all loaded rows in one request, without a sign of it: for %s', async (_, askForNews) => {
  await loadMore();
  await shows('8 workouts and more');
  asked.mockClear();
  seen.length = 0;
  const first = pages.items[0];
  backend.store().clients[0]!.workouts[7]!.completionPct = 12;
  act(askForNews);
  await waitFor(() => expect(pages.items[7]).toMatchObject({completionPct: 12}));
  expect(countRequests()).toBe(1);
  expect(pages.items[0]).toBe(first);
  expect(new Set(seen)).toEqual(new Set([NetworkStatus.ready]));
});

it('asks once for all who want news in the same moment', async () => {
  act(() => {
    pages.reload();
    void refetchQuery(observable);
  });
  void refetchActive(client, [ClientWorkoutHistoryDocument]);
  await waitMs(300);
  expect(countRequests()).toBe(1);
});

it('takes a page of which one field is missing, and says so when it brings no rows', async () => {
  backend.faults.add({match: 'ClientWorkoutHistory', field: 'clientWorkout.1.sessionName', times: 1});
  await loadMore();
  await shows('8 workouts and more');
  backend.faults.add({match: 'ClientWorkoutHistory', field: 'clientWorkout', times: 1});
  await loadMore();
  await userEvent.press(await screen.findByRole('button', {name: 'Failed to load. Press to try again.'}));
  await shows('10 workouts');
});

it('brings what has changed while an earlier answer was on its way', async () => {
  const onTheWay = jest.fn();
  asked.mockImplementationOnce(async request => {
    const response = await answerNow(request);
    onTheWay();
    await new Promise(resolve => setTimeout(resolve, 300));
    return response;
  });
  act(() => pages.reload());
  await waitFor(() => expect(onTheWay).toHaveBeenCalled());
  backend.store().clients[0]!.workouts[2]!.completionPct = 12;
  act(() => pages.reload());
  await waitFor(() => expect(pages.items[2]).toMatchObject({completionPct: 12}));
});

it.each<[string, (workouts: object[]) => void]>([
  ['add rows above', workouts => workouts.unshift(...[1, 2, 3].map(number => ({...workouts[0], id: `new ${number}`})))],
  ['delete a row above', workouts => workouts.splice(1, 1)],
  ['delete the last loaded row', workouts => workouts.splice(PAGE - 1, 1)],
  ['delete more than a page', workouts => workouts.splice(0, PAGE + 1)],
  ['delete all that follows', workouts => workouts.splice(PAGE - 1)],
])('shows each row once and in order if others %s between two pages', async (_, change) => {
  const {workouts} = backend.store().clients[0]!;
  change(workouts);
  while (pages.hasMore) {
    await loadMore();
    await waitMs(100);
  }
  const getIds = (rows: readonly unknown[]) => rows.map(row => (row as {id: string}).id);
  expect(getIds(pages.items)).toEqual(getIds(workouts));
});

it('loads the next page in one request if the rows have no id', async () => {
  const {meals, clients} = backend.store();
  clients[0]!.favourites = meals.map(({id}) => ({mealId: id, mealGroupId: null, mealPlanId: null}));
  screen.unmount();
  await renderScreen(Favorites, {backend});
  await shows('4 favorites');
  asked.mockClear();
  await loadMore();
  await shows('8 favorites');
  expect(asked).toHaveBeenCalledTimes(1);
});

it.each([
  ['reload', () => pages.reload()],
  ['new beginning', () => void refetch()],
])('keeps what was sent while an older answer to a %s was on its way', async (_, ask) => {
  const {workouts} = backend.store().clients[0]!;
  let send: () => void = () => undefined;
  const sent = new Promise<void>(resolve => {
    send = resolve;
  });
  asked.mockImplementationOnce(async request => {
    const answer = await answerNow(request);
    await sent;
    return answer;
  });
  act(ask);
  await waitFor(() => expect(asked).toHaveBeenCalled());
  // Deleted on the server and in the cache, as a mutation does it.
  const [gone] = workouts.splice(0, 1);
  await act(async () => {
    await client.mutate({mutation: UseResetNotificationsBadgeCount_ResetBadgeCountDocument});
    client.cache.evict({id: client.cache.identify({__typename: 'ClientWorkoutHistoryItem', id: gone!.id})});
  });
  await shows('3 workouts and more');
  act(send);
  await waitMs(500);
  await waitFor(() => expect(pages.items[0]).toMatchObject({id: workouts[0]!.id}));
});

it('heals after a failure without taking away what was scrolled to', async () => {
  await loadMore();
  await shows('8 workouts and more');
  backend.faults.add({match: 'ClientWorkoutHistory', message: 'No', times: 1});
  await act(async () => refetch().catch(() => undefined));
  await waitFor(() => expect(seen.at(-1)).toBe(NetworkStatus.error));
  await shows('8 workouts and more');
  act(() => void refetchFailed(client));
  await waitFor(() => expect(seen.at(-1)).toBe(NetworkStatus.ready));
  expect(pages.items).toHaveLength(8);
});
