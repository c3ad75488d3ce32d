/*
 * Runs `usePages` in small screens against the demo backend and checks paging, reloads, retries
 * and changes made by others. The screens copy the hook's latest result into module variables, so
 * that tests can call it directly and then wait for the text or rows to change. Each test starts
 * with 4 of 10 workouts loaded and the request count at zero. Faults and delayed answers are set
 * up just before the request they should hit.
 */
import {type ApolloClient, NetworkStatus, type ObservableQuery} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {MealsFavoritesScreen_FavoriteMealsDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {UseResetNotificationsBadgeCount_ResetBadgeCountDocument} from '@/api/operations/session/PushNotifications.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {refetchActive, refetchFailed, refetchQuery} from '@/core/graphql/refetchActive';
import {triggerRetry} from '@/core/retryTrigger';
import {network} from '@/platform/network';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {NextPageRow} from './NextPageRow';
import {usePages} from './usePages';

/**
 * With 10 workouts, the list grows from 4 to 8 to 10 rows. Each later request also asks for the
 * last loaded row: offset 3 with 5 rows, then offset 7 with 5 rows, of which 3 exist.
 */
const PAGE = 4;
const backend = createDemoBackend();
/**
 * Bound before the spy is installed, so that a mocked `fetch` can still get a real answer without
 * calling itself.
 */
const respond = backend.fetch.bind(backend);
const fetchSpy = jest.spyOn(backend, 'fetch');
const countRequests = () =>
  fetchSpy.mock.calls.flatMap(([request]) => (request as Request).url.match(/ClientWorkoutHistory/g) ?? []).length;

/**
 * Overwritten on each render. Read it again after an update, because an older result holds the old
 * rows.
 */
let pages: ReturnType<typeof usePages>;
let refetch: () => Promise<unknown>;
let client: ApolloClient;
let observable: ObservableQuery;
/** The network status of each render. */
const statuses: NetworkStatus[] = [];

function History() {
  const query = useQuery(ClientWorkoutHistoryDocument, {variables: {offset: 0, pageSize: PAGE}});
  const history = usePages(query, {
    items: ({clientWorkout}) => clientWorkout,
    // Returns an offset even at the end, so only a short page can end the list.
    next: ({length}) => ({offset: length}),
    pageSize: PAGE,
    // Lets a reload ask for all loaded rows at once, such as 8 rows from offset 0.
    first: pageSize => ({pageSize}),
  });
  pages = history;
  ({refetch, client} = query);
  observable = query.observable as unknown as ObservableQuery;
  statuses.push(query.networkStatus);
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
    // These rows have no id of their own, so they are matched by the id of an object inside them.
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
  // The first page's request isn't part of the counts in the tests.
  fetchSpy.mockClear();
});

it('loads one page at a time, until one has fewer rows', async () => {
  act(() => {
    // The second call comes while the first is still loading, so it does nothing.
    pages.loadMore();
    pages.loadMore();
  });
  await shows('8 workouts and more');
  expect(countRequests()).toBe(1);
  await loadMore();
  await shows('10 workouts');
  await loadMore();
  // Still 2: the third page had fewer than 4 rows, so the last call sends nothing.
  expect(countRequests()).toBe(2);
  // After a refetch from the start, there may be more rows.
  await act(async () => refetch());
  await shows('4 workouts and more');
});

it('loads the next page after a refetch if it was requested during the refetch', async () => {
  // Keeps the refetch running long enough for `loadMore` to be called during it. That call only
  // sets a flag, and the page is loaded once the refetch is done.
  backend.faults.add({match: 'ClientWorkoutHistory', delay: 200, times: 1});
  void refetch();
  await waitFor(() => expect(statuses.at(-1)).toBe(NetworkStatus.refetch));
  await loadMore();
  await shows('8 workouts and more');
});

it('shows a retry button after an error, and doesn’t retry automatically', async () => {
  backend.faults.add({match: 'ClientWorkoutHistory', message: 'No', times: 1});
  await loadMore();
  const row = await screen.findByRole('button', {name: 'Failed to load. Press to try again.'});
  // The list calls `loadMore` again, because the button has moved its end.
  await loadMore();
  // The second call falls within the 300 ms pause after a failure. `tryAgain` has no such pause.
  expect(countRequests()).toBe(1);
  await userEvent.press(row);
  await shows('8 workouts and more');
});

it.each([
  ['`reload`', () => pages.reload()],
  ['`refetchActive`', () => void refetchActive(client, [ClientWorkoutHistoryDocument])],
  ['`refetchQuery`', () => void refetchQuery(observable)],
])('updates all loaded rows in one request and without a loading state after %s', async (_, update) => {
  await loadMore();
  await shows('8 workouts and more');
  fetchSpy.mockClear();
  statuses.length = 0;
  const first = pages.items[0];
  // The last row of the second page, which a reload of only the first page would miss.
  backend.store().clients[0]!.workouts[7]!.completionPct = 12;
  act(update);
  await waitFor(() => expect(pages.items[7]).toMatchObject({completionPct: 12}));
  expect(countRequests()).toBe(1);
  // An unchanged row must stay the same object, so that memoized rows needn't render again.
  expect(pages.items[0]).toBe(first);
  // The reload is a separate query, so the list's own status never leaves `ready`.
  expect(new Set(statuses)).toEqual(new Set([NetworkStatus.ready]));
});

it('merges simultaneous refetches into one request', async () => {
  // Until the first reload sends its request, further calls share its promise.
  act(() => {
    pages.reload();
    void refetchQuery(observable);
  });
  void refetchActive(client, [ClientWorkoutHistoryDocument]);
  await waitMs(300);
  expect(countRequests()).toBe(1);
});

it('accepts a page with a missing field, and shows an error if the whole page is missing', async () => {
  // Row 0 of this page is the last loaded one, so row 1 is the first new row. The page is accepted
  // because it has new rows despite the error.
  backend.faults.add({match: 'ClientWorkoutHistory', field: 'clientWorkout.1.sessionName', times: 1});
  await loadMore();
  await shows('8 workouts and more');
  backend.faults.add({match: 'ClientWorkoutHistory', field: 'clientWorkout', times: 1});
  await loadMore();
  await userEvent.press(await screen.findByRole('button', {name: 'Failed to load. Press to try again.'}));
  await shows('10 workouts');
});

it('loads the missing fields of a later page on a retry', async () => {
  // Each page starts with the last loaded row.
  backend.faults.add({match: 'ClientWorkoutHistory', field: 'clientWorkout.1.sessionName', times: 1});
  await loadMore();
  await shows('8 workouts and more');
  await loadMore();
  await shows('10 workouts');
  // The third page was complete, but that must not cancel the retry for this row.
  expect(pages.items[PAGE]).toMatchObject({sessionName: null});
  act(triggerRetry);
  await waitFor(() => expect(pages.items[PAGE]).toMatchObject({sessionName: expect.any(String)}));
  expect(pages.items).toHaveLength(10);
});

it.each([
  ['has no connection', {status: 0}],
  ['gets an error', {message: 'No'}],
])('updates the list on the next retry if a reload %s', async (_, fault) => {
  jest.spyOn(network, 'isOffline').mockReturnValue(true);
  await loadMore();
  await shows('8 workouts and more');
  fetchSpy.mockClear();
  // Only a reload from the start can show this, since the next page begins at the last loaded row.
  backend.store().clients[0]!.workouts[0]!.id = 'corrected';
  backend.faults.add({match: 'ClientWorkoutHistory', ...fault});
  await act(async () => refetchActive(client, [ClientWorkoutHistoryDocument]));
  expect(countRequests()).toBe(1);
  backend.faults.clear();
  // A complete next page doesn't update the rows above it.
  await loadMore();
  await shows('10 workouts');
  fetchSpy.mockClear();
  act(triggerRetry);
  await waitFor(() => expect(pages.items[0]).toMatchObject({id: 'corrected'}));
  act(triggerRetry);
  await waitMs(100);
  // The successful retry has cleared the failure, so the second trigger sends nothing.
  expect(countRequests()).toBe(1);
  expect(pages.items).toHaveLength(10);
});

it('shows the latest data if a second reload starts before the first has finished', async () => {
  const onResponse = jest.fn();
  // The answer is read from the store at once but arrives 300 ms later, by which time it is
  // outdated.
  fetchSpy.mockImplementationOnce(async request => {
    const response = await respond(request);
    onResponse();
    await new Promise(resolve => setTimeout(resolve, 300));
    return response;
  });
  act(() => pages.reload());
  await waitFor(() => expect(onResponse).toHaveBeenCalled());
  backend.store().clients[0]!.workouts[2]!.completionPct = 12;
  // The first reload has already sent its request, so this one isn't merged with it. It makes the
  // older answer be ignored.
  act(() => pages.reload());
  await waitFor(() => expect(pages.items[2]).toMatchObject({completionPct: 12}));
});

// With 3 rows added above, the page at offset 3 starts with the first loaded row, so 3 + 0 - 0 = 3
// were added and 4 + 3 + 5 = 12 rows are reloaded. After a deletion above, the last loaded row
// isn't found where expected, which also causes a reload.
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
    // `loadMore` does nothing while a page is loading, so let the request finish first.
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
  fetchSpy.mockClear();
  await loadMore();
  await shows('8 favorites');
  // A second request would be a reload of all rows, which follows if the overlapping row isn't
  // found.
  expect(fetchSpy).toHaveBeenCalledTimes(1);
});

it.each([
  ['reload', () => pages.reload()],
  ['refetch', () => void refetch()],
])('keeps a change that was made during a %s', async (_, ask) => {
  const {workouts} = backend.store().clients[0]!;
  let send: () => void = () => undefined;
  const sent = new Promise<void>(resolve => {
    send = resolve;
  });
  // The answer is taken before the row is deleted and held until `send`, so it still contains that
  // row.
  fetchSpy.mockImplementationOnce(async request => {
    const answer = await respond(request);
    await sent;
    return answer;
  });
  act(ask);
  await waitFor(() => expect(fetchSpy).toHaveBeenCalled());
  // Deleted on the server and in the cache, as a mutation does it.
  const [gone] = workouts.splice(0, 1);
  await act(async () => {
    await client.mutate({mutation: UseResetNotificationsBadgeCount_ResetBadgeCountDocument});
    client.cache.evict({id: client.cache.identify({__typename: 'ClientWorkoutHistoryItem', id: gone!.id})});
  });
  await shows('3 workouts and more');
  act(send);
  // The list is already right before the old answer arrives. Without this wait, the check would
  // pass before the deleted row could come back.
  await waitMs(500);
  await waitFor(() => expect(pages.items[0]).toMatchObject({id: workouts[0]!.id}));
});

it('keeps all loaded pages after a failed refetch and its retry', async () => {
  await loadMore();
  await shows('8 workouts and more');
  backend.faults.add({match: 'ClientWorkoutHistory', message: 'No', times: 1});
  await act(async () => refetch().catch(() => undefined));
  await waitFor(() => expect(statuses.at(-1)).toBe(NetworkStatus.error));
  await shows('8 workouts and more');
  act(() => void refetchFailed(client));
  await waitFor(() => expect(statuses.at(-1)).toBe(NetworkStatus.ready));
  // A plain refetch would leave only the 4 rows of the first page.
  expect(pages.items).toHaveLength(8);
});
