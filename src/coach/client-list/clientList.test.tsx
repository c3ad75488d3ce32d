/*
 * Tests the client list and its filter screen against the demo backend, from stored filters
 * through requests to visible rows. The backend's fetch is wrapped so that the variables of each
 * list request land in requestedVariables, which tests compare with what was stored or tapped.
 * Backend, storage and atoms are shared and are reset before each test. Some tests also wait for
 * pending requests, which could otherwise use up a fault meant for a later one.
 */
import {act, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import type {RefreshControlProps} from 'react-native';

import type {ClientList_ClientsQueryVariables} from '@/api/operations/clients/ClientList.generated';
import {currentLogin} from '@/core/graphql/currentLogin';
import {loginCleanup} from '@/core/login/loginCleanup';
import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ClientListScreenMobile} from './ClientListScreen';
import {ClientListFiltersScreen} from './filters/ClientListFiltersScreen';
import {
  excludeTagsAtom,
  filterAtom,
  followUpFiltersAtom,
  includeTagsAtom,
  resetFiltersAtom,
  searchStringAtom,
} from './listState';

// FlashList decides which rows to render from measured sizes, and there is no native layout to
// measure in a test. The helper is loaded inside the factory because jest moves mock calls above
// the imports.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () =>
  jest.requireActual('@testing/listLayout').listLayout(90),
);

interface Operation {
  operationName: string;
  variables: ClientList_ClientsQueryVariables;
}

const backend = createDemoBackend();
const atomStore = getDefaultStore();

/** The variables of each request for the list. */
const requestedVariables: ClientList_ClientsQueryVariables[] = [];
/**
 * Bound before fetch is replaced, so that the wrapper calls the backend and not itself.
 */
const answer = backend.fetch.bind(backend);
backend.fetch = async request => {
  if (request.url.includes('ClientList_Clients')) {
    // A request body can be read only once, so this reads a clone and leaves the original to the
    // backend. The body is an array because one request can carry several operations.
    const operations = (await request.clone().json()) as Operation[];
    requestedVariables.push(
      ...operations.filter(({operationName}) => operationName === 'ClientList_Clients').map(({variables}) => variables),
    );
  }
  return answer(request);
};

/**
 * Has to run before openList, because the screen reads the stored values when it mounts.
 */
const storeValues = (entries: Record<string, unknown>) => {
  for (const [key, value] of Object.entries(entries)) keyValueStore.set(key, JSON.stringify(value));
};
/**
 * A missing key reads as null, just like a stored null.
 */
const readStored = (key: string) => JSON.parse(keyValueStore.get(key) ?? 'null') as unknown;
const getTags = () => backend.store().coaches[0]!.tags!;

/**
 * The screens in leadsTo show their name and parameters as text, which tests look for after
 * navigating.
 */
const openList = () =>
  renderScreen(ClientListScreenMobile, {
    backend,
    account: 'coach@demo.test',
    leadsTo: ['ChatConversationScreen', 'ClientListFiltersScreen', 'LiveSessionScreen'],
  });
const tab = (name: RegExp) => screen.findByRole('tab', {name});
const findRows = () => screen.findAllByTestId('clientListItem');
/**
 * For checks that something doesn't happen, where there is no change to wait for, and for letting
 * requests finish.
 */
const settle = (ms = 100) => waitMs(ms);

beforeEach(() => {
  backend.reset();
  backend.faults.clear();
  keyValueStore.remove(...keyValueStore.keys());
  atomStore.set(resetFiltersAtom);
  // Emptied in place, because the fetch wrapper keeps pushing to this same array.
  requestedVariables.length = 0;
});

it('loads the list once with the stored filters, without another coach’s tags', async () => {
  const [tag] = getTags();
  // The first tag id belongs to no tag of this coach, so it must vanish from both the request and
  // the storage.
  storeValues({
    filter: 'active',
    tabsFilter: 'dueReminder',
    orderBy: 'remind_at',
    orderRecentFirst: true,
    includeTags: ['of another coach', tag!.id],
  });
  await openList();
  await findRows();
  // Leaves time for a second request, which would follow if filters reached the atoms only after
  // the list had mounted.
  await settle(700);
  expect(requestedVariables).toHaveLength(1);
  // Status and tab filter end up in one array. Although orderRecentFirst is true, reminders are
  // requested in ascending order.
  expect(requestedVariables[0]).toMatchObject({
    filters: ['active', 'dueReminder'],
    tagsFilter: [tag!.id],
    withMessages: false,
    withReminders: true,
    orderBy: 'remind_at',
    orderBySort: 'asc',
    first: 20,
  });
  expect(readStored('includeTags')).toEqual([tag!.id]);
});

it('keeps the filter when switching tabs and clears it when the selected tab is tapped', async () => {
  await openList();
  await findRows();
  await userEvent.press(screen.getByRole('checkbox', {name: 'Only unread'}));
  // The checkbox has a different name on each tab, but it stays checked, and the filter sent
  // changes to the one for measurements.
  await userEvent.press(await tab(/^Check-ins/));
  expect(screen.getByRole('checkbox', {name: 'Only unseen'})).toBeChecked();
  // Only the last request counts, as earlier ones still belong to the messages tab.
  await waitFor(() =>
    expect(requestedVariables.at(-1)).toMatchObject({filters: ['newMeasurement'], orderBy: 'latest_measurement_at'}),
  );
  // The second tap clears the filter of the tab but leaves its sort order stored.
  await userEvent.press(await tab(/^Check-ins/));
  expect(screen.getByRole('checkbox', {name: 'Only unseen'})).not.toBeChecked();
  expect(readStored('orderBy')).toBe('latest_measurement_at');
  expect(readStored('tabsFilter')).toBeNull();
});

it('sends the stored excluded tags and shows them above the list', async () => {
  const [tag] = getTags();
  storeValues({excludeTags: [tag!.id]});
  await openList();
  await findRows();
  // Looks at the first request, not the last: the list must not load without the excluded tag even
  // once.
  expect(requestedVariables[0]).toMatchObject({tagsFilter: [], excludeTags: [tag!.id]});
  expect(screen.getByRole('button', {name: new RegExp(`^${tag!.shortName}: Clear`)})).toBeVisible();
});

it('keeps a client in the unread list until the server has marked the messages as read', async () => {
  const client = backend.store().clients.find(({profile}) => profile.firstName === 'Alma')!;
  await openList();
  await userEvent.press(await screen.findByRole('checkbox', {name: 'Only unread'}));
  // The label ends in a colon and the count, so the second part is the total, still as a string.
  const [, total] = (await screen.findByRole('tab', {name: /^Messages .*: \d/})).props.accessibilityLabel.split(': ');
  const findTotal = (count: number) => screen.findByRole('tab', {name: new RegExp(`^Messages .*: ${count}$`)});
  await waitFor(() => expect(requestedVariables.at(-1)).toMatchObject({filters: ['unreadMessage']}));
  // Holds the read request back for 3 seconds, so the coach is in the list again before the server
  // has marked anything.
  backend.faults.add({match: 'ClientListMessagesRead', delay: 3000, times: 1});
  await userEvent.press(await screen.findByText('Alma Lindqvist'));
  act(() => navigationRef.goBack());
  await settle(400);
  // Confirms the premise first: the server still has an unread message from this client, so the
  // row has to stay.
  expect(client.messages.some(({isFromCoach, readAt}) => !isFromCoach && !readAt)).toBe(true);
  expect(screen.getByText('Alma Lindqvist')).toBeVisible();
  // The response to the read request can update the cache after the list has been refetched.
  const {cache} = currentLogin.graphQLClient!;
  const id = cache.identify({__typename: 'Profile', id: client.id});
  // Sets the cached count to 0 as the response would. The row must then leave the list and the
  // total drop by one, for instance from 3 to 2.
  act(() => void cache.modify({id, fields: {unreadMessageCount: () => 0}}));
  await waitFor(() => expect(screen.queryByText('Alma Lindqvist')).toBeNull());
  expect(await findTotal(Number(total) - 1)).toBeVisible();
});

it('resets filters that aren’t stored after a logout', () => {
  atomStore.set(followUpFiltersAtom, {meals: false, workouts: false});
  atomStore.set(searchStringAtom, 'Alma');
  // No screen is mounted here, so the event alone has to restore the defaults.
  loginCleanup.emit('wipe');
  expect([atomStore.get(followUpFiltersAtom), atomStore.get(searchStringAtom)]).toEqual([
    {meals: true, workouts: true},
    '',
  ]);
});

it('opens the chat and marks its messages as read', async () => {
  const client = backend.store().clients.find(({profile}) => profile.firstName === 'Alma')!;
  await openList();
  await screen.findByText('Alma Lindqvist');
  // Searches again on each call, so that it sees the current row. Two messages are unread at the
  // start.
  const getBadge = () => within(screen.getByRole('button', {name: /Alma Lindqvist/})).queryByText('2');
  expect(getBadge()).toBeVisible();
  await userEvent.press(screen.getByText('Alma Lindqvist'));
  expect(await screen.findByText(`ChatConversationScreen ${JSON.stringify({profileId: client.id})}`)).toBeVisible();
  // The coach's own messages pass without a read date; only those from the client need one.
  await waitFor(() => expect(client.messages.every(({isFromCoach, readAt}) => isFromCoach || readAt)).toBe(true));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(getBadge()).toBeNull());
  await settle(300); // let the refetch finish, so it doesn't use up the next test's fault
});

it('ignores notifications while a chat is open and refetches when the coach returns', async () => {
  let notify = () => {};
  // Must be in place before the screen subscribes. Each new listener wraps the earlier ones, so a
  // single notify reaches them all in the order they were added.
  jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
    const earlier = notify;
    notify = () => {
      earlier();
      listener({type: 'newClientMessage'});
    };
    return () => {};
  });
  await openList();
  await userEvent.press(await screen.findByText('Alma Lindqvist'));
  await settle(300);
  // Forgets the requests made on opening, so the counts below start from zero.
  requestedVariables.length = 0;
  act(notify);
  await settle(300);
  expect(requestedVariables).toHaveLength(0);
  act(() => navigationRef.goBack());
  // Returning causes one refetch, and a notification while the list is visible causes the second.
  await waitFor(() => expect(requestedVariables).toHaveLength(1));
  await settle(300);
  act(notify);
  await waitFor(() => expect(requestedVariables).toHaveLength(2));
});

it('keeps the menu and the search usable when the list fails to load', async () => {
  // Only the first request fails, so pressing the button gets a normal answer.
  backend.faults.add({match: 'ClientList_Clients', message: 'broken', times: 1});
  await openList();
  const again = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.getByRole('button', {name: 'More'})).toBeVisible();
  expect(screen.getByPlaceholderText('Search clients')).toBeVisible();
  await userEvent.press(again);
  expect(await findRows()).not.toHaveLength(0);
});

it('keeps the list and shows an error when pull-to-refresh fails', async () => {
  await openList();
  await findRows();
  // The fault hits the next matching request, so earlier ones have to be finished before it is
  // added.
  await settle(300);
  backend.faults.add({match: 'ClientList_Clients', message: 'broken', times: 1});
  const {refreshControl} = screen.getByTestId('ClientList').props as {refreshControl: {props: RefreshControlProps}};
  // Calls the handler from the list's props in place of a pull gesture.
  act(() => refreshControl.props.onRefresh?.());
  expect(await screen.findByText('Couldn’t load the page. Please try again')).toBeVisible();
  expect(await findRows()).not.toHaveLength(0);
});

// Here the request is answered but one field in it fails, which must not look like a coach without
// clients.
it.each(['clients.edges', 'edges.node'])(
  'shows an error, not an empty list, if only "%s" fails to load',
  async field => {
    backend.faults.add({match: 'ClientList_Clients', field, times: 1});
    await openList();
    await press('Try again');
    expect(await findRows()).not.toHaveLength(0);
  },
);

it('resets the search from the empty list', async () => {
  await openList();
  await findRows();
  await userEvent.type(screen.getByPlaceholderText('Search clients'), 'Majja');
  expect(await screen.findByText('No clients found')).toBeVisible();
  // Partial input such as Maj must not reach the server. The set ignores repeated requests with
  // the same text.
  expect(new Set(requestedVariables.map(({searchString}) => searchString))).toEqual(new Set(['', 'Majja']));
  await press('Reset filters');
  expect(await findRows()).not.toHaveLength(0);
});

describe('a live session that was interrupted', () => {
  // Returns the changed session itself, which lets a test set endAt on the result.
  const start = () =>
    Object.assign(backend.store().liveSessions[0]!, {startAt: new Date().toISOString(), token: 't', channelName: 'c'});

  it('is reopened once if it is still running', async () => {
    start();
    await openList();
    expect(await screen.findByText(/^LiveSessionScreen/)).toBeVisible();
    act(() => navigationRef.goBack());
    await findRows();
    await settle(300);
    // The session is still running at this point, so only the fact that it was already reopened
    // keeps it closed.
    expect(screen.queryByText(/^LiveSessionScreen/)).toBeNull();
  });

  it('isn’t reopened if it has ended', async () => {
    start().endAt = new Date().toISOString();
    await openList();
    await findRows();
    await settle(300);
    expect(screen.queryByText(/^LiveSessionScreen/)).toBeNull();
  });
});

describe('filter screen', () => {
  const openFilters = async () => {
    // The filter screen gets its tags from the route parameters, so the test has to pass them in.
    const coach = {tags: getTags()};
    await renderScreen(ClientListFiltersScreen, {backend, account: 'coach@demo.test', params: {coach}});
    await screen.findByText('Client status');
  };
  const getTag = (name: string) => getTags().find(tag => tag.name === name)!.id;

  it('applies status and tags with "Apply", but follow-up filters immediately', async () => {
    await openFilters();
    await press('Follow-up');
    await press('Workout plan');
    // Both types start as true, so one press turns workouts off, even before Apply.
    expect(atomStore.get(followUpFiltersAtom)).toEqual({meals: true, workouts: false});
    expect(atomStore.get(filterAtom)).toBeNull();
    // Each tag appears twice, first among the tags to include and then among those to exclude.
    const [included, excluded] = screen.getAllByRole('button', {name: 'Runner'});
    await userEvent.press(included!);
    // Excluding Runner also removes it from the included tags, which leaves only Strength there.
    await userEvent.press(excluded!);
    await userEvent.press(screen.getAllByRole('button', {name: 'Strength'})[0]!);
    expect(atomStore.get(includeTagsAtom)).toEqual([]);
    await press('Apply');
    expect(atomStore.get(filterAtom)).toBe('newFollowUp');
    expect(atomStore.get(includeTagsAtom)).toEqual([getTag('Strength')]);
    expect(atomStore.get(excludeTagsAtom)).toEqual([getTag('Runner')]);
  });

  it('resets all filters, including tags that are collapsed', async () => {
    atomStore.set(filterAtom, 'pending');
    atomStore.set(includeTagsAtom, [getTag('Vegetarian')]);
    await openFilters();
    expect(screen.queryByRole('button', {name: 'Vegetarian'})).toBeNull();
    // The first of these buttons belongs to the tags to include, where Vegetarian was selected.
    await userEvent.press(screen.getAllByRole('button', {name: 'See more tags'})[0]!);
    expect(screen.getByRole('button', {name: 'Vegetarian'})).toBeSelected();
    await press('Reset filters');
    expect([atomStore.get(filterAtom), atomStore.get(includeTagsAtom)]).toEqual([null, []]);
  });
});
