/*
 * Renders the group feed against a demo backend and checks what the user sees as well as what the
 * backend stored. Tests prepare a situation by editing the store, adding faults or shifting the
 * clock, and then act through presses on the cards. Most go through openFeed, which returns the
 * backend and the group, and findCard, which limits queries to one post.
 */
import {act, fireEvent, screen, userEvent, waitFor, within} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {notifications} from '@/platform/notifications';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import {type FeedPost, withPinnedFirst} from './feedLists';
import {GroupFeedScreen} from './GroupFeedScreen';

// Keeps a clock that one test has changed from affecting the next.
afterEach(() => jest.useRealTimers());

// Tests have no native layout, so the list gets its measurements from a helper. Jest moves this
// call above the imports, which is why the factory loads the helper itself.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () =>
  (jest.requireActual('@testing/listLayout') as typeof import('@testing/listLayout')).listLayout(300),
);

const PINNED = /^Welcome to the group/;
const LATEST = /^Sunrise run/;

interface Options {
  account?: string;
  /** Removes all other posts. */
  only?: RegExp;
  /** Time of the latest comment. */
  newest?: string;
  /** A field that fails to load for every post. */
  failed?: string;
  backend?: DemoBackend;
}

/**
 * Faults and store changes come before rendering, because the first query starts with it. The
 * filter runs before the comment time is set, so `newest` applies to the first post that is left,
 * which must have a comment.
 */
async function openFeed({account, only, newest, failed, backend = createDemoBackend()}: Options = {}) {
  if (failed) backend.faults.add({match: 'GroupFeedScreen_ListPosts', field: failed});
  const [group] = backend.store().groups;
  if (only) group!.posts = group!.posts.filter(({body}) => only.test(body));
  if (newest) group!.posts[0]!.comments[0]!.createdAt = newest;
  await renderScreen(GroupFeedScreen, {
    params: {clientGroupId: group!.id, groupName: group!.name},
    backend,
    account,
    leadsTo: ['GroupPostScreen', 'GroupPostReactionsScreen', 'ChatConversationScreen', 'GroupPostCreateScreen'],
  });
  return {backend, group: group!};
}

/**
 * Waits until the text is on the screen, then returns queries for its card alone. Otherwise a
 * label such as "3 high fives" could match a different post.
 */
const findCard = async (text: RegExp) => {
  await screen.findByText(text);
  return within(screen.getAllByTestId('GroupPost').find(card => within(card).queryByText(text))!);
};

it('lists the pinned post only once if it is among the latest', () => {
  // Ids are enough here, so the posts are cast instead of built in full.
  const [latest, pinned] = [{id: 'latest'}, {id: 'pinned'}] as FeedPost[];
  expect(withPinnedFirst([latest!, pinned!], pinned)).toEqual([pinned, latest]);
});

it('shows the pinned post once, at the top, and the latest comments of each post', async () => {
  await openFeed();
  expect(await screen.findAllByText(PINNED)).toHaveLength(1);
  expect(within(screen.getAllByTestId('GroupPost')[0]!).getByText('Pinned')).toBeOnTheScreen();
  const commented = await findCard(/^Week three of the plan/);
  expect(commented.getByText('View previous comments')).toBeOnTheScreen();
  // The children of a comment are the author, a space and the body, so index 2 is the body. The
  // expected order also checks that the older comment comes first.
  expect(commented.getAllByText(/So never|We believe you/).map(({props}) => String(props.children[2]))).toEqual([
    'So never.',
    'We believe you anyway.',
  ]);
  expect((await findCard(LATEST)).queryByText('View previous comments')).toBeNull();
});

it('adds a high five immediately, and reverts it silently if the request fails', async () => {
  const {backend, group} = await openFeed();
  const latest = group.posts.find(({body}) => LATEST.test(body))!;
  const card = await findCard(LATEST);
  await userEvent.press(card.getByRole('button', {name: '3 high fives'}));
  expect(await card.findByRole('button', {name: 'You and 3 others gave a high five'})).toBeOnTheScreen();
  // Waits for the store, so that the first high five is complete before the fault for the second
  // tap is added.
  await waitFor(() => expect(latest.highFives).toHaveLength(4));

  backend.faults.add({match: 'GroupPostReaction_ReactOnPost', message: 'refused', times: 1});
  await userEvent.press(card.getByTestId('ReactionButton'));
  // The lower count is checked without waiting, to catch it before the refusal arrives. The next
  // line waits for the return from 3 to 4.
  expect(card.getByRole('button', {name: '3 high fives'})).toBeOnTheScreen();
  expect(await card.findByRole('button', {name: 'You and 3 others gave a high five'})).toBeOnTheScreen();
  expect(latest.highFives).toHaveLength(4);
  expect(screen.queryByText(/error/i)).toBeNull();
});

// Without a count, the label has no number, and the first tap can only say that the user reacted.
// The answer to the mutation then brings the other 3.
it.each(['data.reactions', 'reactions.count'])(
  'shows no count if "%s" fails to load, but can still add a high five',
  async failed => {
    jest.spyOn(console, 'warn').mockImplementation();
    const {group} = await openFeed({failed});
    const latest = group.posts.find(({body}) => LATEST.test(body))!;
    const card = await findCard(LATEST);
    await userEvent.press(card.getByRole('button', {name: 'High fives'}));
    expect(card.getByRole('button', {name: 'You gave a high five'})).toBeOnTheScreen();
    expect(await card.findByRole('button', {name: 'You and 3 others gave a high five'})).toBeOnTheScreen();
    expect(latest.highFives).toHaveLength(4);
  },
);

// Covers the case in which the preview has comments but no count, where checking the count alone
// would hide them.
it('shows the latest comments of a post even if their count fails to load', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await openFeed({failed: 'commentsCount'});
  expect((await findCard(/^Week three of the plan/)).getByText(/So never/)).toBeOnTheScreen();
});

it('applies the last tap on a high five even if an earlier request is retried', async () => {
  const {backend, group} = await openFeed();
  const latest = group.posts.find(({body}) => LATEST.test(body))!;
  const card = await findCard(LATEST);
  backend.faults.add({match: 'GroupPostReaction_ReactOnPost', status: 0, times: 1});
  await userEvent.press(card.getByRole('button', {name: '3 high fives'}));
  // The fault disappears from the list once it is used, so the second tap comes after the first
  // request has failed.
  await waitFor(() => expect(backend.faults.list).toEqual([]));
  await userEvent.press(card.getByRole('button', {name: 'You and 3 others gave a high five'}));
  // Seeing 4 first proves that the retried request arrived. The following 3 proves that the
  // removal was applied after it, and not before.
  await waitFor(() => expect(latest.highFives).toHaveLength(4));
  await waitFor(() => expect(latest.highFives).toHaveLength(3));
  expect(card.getByRole('button', {name: '3 high fives'})).toBeOnTheScreen();
});

it('removes a deleted post from the feed when reacting to it fails', async () => {
  const {group} = await openFeed();
  const card = await findCard(LATEST);
  // Deletes the post only on the backend. The feed still shows it until the reaction fails.
  group.posts = group.posts.filter(({body}) => !LATEST.test(body));
  await userEvent.press(card.getByRole('button', {name: '3 high fives'}));
  await waitFor(() => expect(screen.queryByText(LATEST)).toBeNull());
  expect(screen.getByText(PINNED)).toBeOnTheScreen();
});

it('marks all visible posts as seen if the device clock is behind', async () => {
  // Ten minutes ahead of the device, as if its clock were behind. The stored time must be that of
  // the comment, not of the device.
  const written = new Date(Date.now() + 600_000).toISOString();
  const {backend, group} = await openFeed({newest: written});
  const me = backend.store().accounts.find(({email}) => email === 'client@demo.test')!;
  await waitFor(() => expect(group.viewedAt[me.id]).toBe(written));
});

it('doesn’t mark future posts as seen if the device clock is ahead', async () => {
  const now = Date.now();
  // The device runs ten minutes ahead, while the date header of the responses gives the real time.
  setClock(now + 600_000);
  const backend = createDemoBackend();
  // Bound before fetch is replaced, so the wrapper calls the real method and not itself.
  const answer = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const response = await answer(request);
    response.headers.set('date', new Date(now).toUTCString());
    return response;
  };
  const {group} = await openFeed({backend});
  const me = backend.store().accounts.find(({email}) => email === 'client@demo.test')!;
  await waitFor(() => expect(group.viewedAt[me.id]).toBeDefined());
  // Allows one minute for the test to run. A time taken from the device would be at least ten
  // minutes after now and fail.
  expect(new Date(group.viewedAt[me.id]!).getTime()).toBeLessThan(now + 60_000);
});

it('shows a new post when its notification arrives, and marks it as seen', async () => {
  // The spy has to exist before the screen renders, as it records the listeners that are
  // registered. Calling them later acts as an arriving notification.
  const onReceived = jest.spyOn(notifications, 'onReceived');
  const {backend, group} = await openFeed();
  await findCard(LATEST);
  const createdAt = new Date(Date.now() + 600_000).toISOString();
  // Copies the first post under a new id. Its later creation time makes it the newest content,
  // which is the time expected in viewedAt.
  group.posts.unshift({...group.posts[0]!, id: 'new', body: 'Who joins me?', createdAt});
  act(() => onReceived.mock.calls.forEach(([listener]) => listener({})));
  expect(await screen.findByText('Who joins me?')).toBeOnTheScreen();
  const me = backend.store().accounts.find(({email}) => email === 'client@demo.test')!;
  await waitFor(() => expect(group.viewedAt[me.id]).toBe(createdAt));
});

it('opens the chat with an author or a mentioned member for coaches', async () => {
  const {group} = await openFeed({account: 'coach@demo.test', only: /sleep better/});
  const ida = group.members[2];
  // The target screen is represented by its name and params as text, so this checks which profile
  // was opened.
  const opened = (profileId: string | null | undefined) =>
    screen.findByText(`ChatConversationScreen ${JSON.stringify({profileId})}`);
  await userEvent.press((await findCard(/sleep better/)).getAllByText('Ida Novak')[0]!);
  expect(await opened(ida?.profileId)).toBeOnTheScreen();
  // Returns to the feed, where the second name has to be pressed.
  act(() => navigationRef.goBack());
  await userEvent.press(screen.getByText(group.posts[0]!.author.name!));
  expect(await opened(group.posts[0]!.author.profileId)).toBeOnTheScreen();
});

// Each row gives the account, the post to press and the exact actions its menu should offer.
it.each([
  ['client@demo.test', PINNED, ['Copy']],
  ['coach@demo.test', PINNED, ['Copy', 'Unpin post']],
  ['coach@demo.test', LATEST, ['Copy', 'Pin post']],
])('on a long press, %s can use these actions for %s: %j', async (account, text, expected) => {
  await openFeed({account});
  await userEvent.longPress(await screen.findByText(text));
  await screen.findByRole('button', {name: 'Copy'});
  // Filters a fixed list of names, so a missing action fails the test just as an extra one does.
  expect(['Copy', 'Pin post', 'Unpin post'].filter(name => screen.queryByRole('button', {name}))).toEqual(expected);
});

it('moves the "Pinned" badge immediately when the coach pins another post', async () => {
  await openFeed({account: 'coach@demo.test'});
  await userEvent.longPress(await screen.findByText(LATEST));
  await press('Pin post');
  await press('Confirm');
  expect(await (await findCard(LATEST)).findByText('Pinned')).toBeOnTheScreen();
  // A single badge shows that the previously pinned post has lost its own.
  expect(screen.getAllByText('Pinned')).toHaveLength(1);
});

it('loads the conversations when their tab is opened, and shows an empty state', async () => {
  // Matches no post, which leaves the feed empty.
  await openFeed({only: /^nothing$/});
  expect(await screen.findByText('No posts yet')).toBeOnTheScreen();
  // The text of the second tab must be absent until it is opened, which shows that its list wasn't
  // rendered early.
  expect(screen.queryByText('Follow your posts')).toBeNull();
  fireEvent.press(screen.getByRole('tab', {name: /Your conversations/}));
  expect(await screen.findByText('Follow your posts')).toBeOnTheScreen();
});

it('shows a retry button if the feed fails to load', async () => {
  const backend = createDemoBackend();
  const [group] = backend.store().groups;
  // Affects one request only, so the first load fails and the retry succeeds.
  backend.faults.add({match: 'GroupFeedScreen_ListPosts', message: 'broken', times: 1});
  await renderScreen(GroupFeedScreen, {params: {clientGroupId: group!.id, groupName: group!.name}, backend});
  await press('Try again');
  expect(await screen.findByText(LATEST)).toBeOnTheScreen();
});
