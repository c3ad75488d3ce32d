/*
 * Tests writing, publishing and discarding group posts against a demo backend, mainly when
 * responses get lost or the user leaves early. Faults added to the backend make chosen requests
 * fail or wait, and the tests then compare the server's own list of posts with what it held at the
 * start. Unmounting the screen and opening it again with the same backend stands for a restart.
 * Several tests depend on the order in which faults are added and used up.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, waitFor} from '@testing-library/react-native';

import {UseGroupViewed_GroupMarkAsViewedDocument} from '@/api/operations/groups/GroupFeed.generated';
import {currentLogin} from '@/core/graphql/currentLogin';
import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {localFiles} from '@/platform/localFiles';
import {mediaPicker} from '@/platform/mediaPicker';
import {createDemoBackend} from '@demo/backend';
import type {Fault} from '@demo/faults';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {getFeedVariables, GROUP_FEED_QUERY} from '../feed/feedLists';
import {deleteDiscardedPosts} from './deleteDiscardedPosts';
import {useDeleteDiscardedPosts} from './discardedPosts';
import {GroupPostCreateScreen} from './GroupPostCreateScreen';
import {openPostDraft} from './postDraft';

// The phone's files don't exist here, so both functions are replaced and get their behaviour
// before each test.
jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn(), getSize: jest.fn()}}));

/**
 * It sends real bytes through `fetch`, so a successful upload reaches the given URL, and it
 * returns the status as the real function does.
 */
const sendFile: typeof localFiles.upload = async ({url, contentType}) => {
  const body = new TextEncoder().encode('a file');
  return (await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body})).status;
};

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // A size means that the file is still on the phone; one test returns null to say that it is
  // gone.
  jest.mocked(localFiles.getSize).mockResolvedValue(1000);
  jest.mocked(localFiles.upload).mockImplementation(sendFile);
});

/**
 * Pass the backend of an earlier call to keep its posts. Without it, each call starts with a new
 * server.
 */
async function openCreation(account?: string, backend = createDemoBackend()) {
  const [group] = backend.store().groups;
  const onPostCreated = jest.fn();
  await renderScreen(GroupPostCreateScreen, {
    params: {clientGroupId: group!.id, onPostCreated},
    backend,
    account,
    leadsTo: ['Elsewhere'],
  });
  await screen.findByLabelText('Write here...');
  const {posts} = group!;
  // `posts` is the server's live array, which changes as posts are created or deleted, while
  // `before` stays at the count from the opening.
  return {backend, posts, before: posts.length, onPostCreated};
}

const field = () => screen.getByLabelText('Write here...');
const create = () => press('Create post');

/** Saves the post, but loses the response and fails the check for it. */
async function createAndLoseResponse({
  backend,
  posts,
}: Pick<Awaited<ReturnType<typeof openCreation>>, 'backend' | 'posts'>) {
  backend.faults.add({match: 'GroupPostCreateScreen_CreatePost', status: 0, times: 1});
  // The fault for the check is added only once the post is being stored, so no earlier listing can
  // use it up. The original method is called through the prototype, which leaves the spy out of
  // it.
  jest.spyOn(posts, 'unshift').mockImplementationOnce(post => {
    backend.faults.add({match: 'GroupFeedScreen_ListPosts', message: 'broken', times: 1});
    return Array.prototype.unshift.call(posts, post);
  });
  await create();
  await screen.findByText('An error occurred. Please try again.');
}

async function pickPhoto() {
  const picked = {uri: 'file:///hill.jpg', type: 'image' as const, fileName: 'hill.jpg'};
  // The cast is needed because the object has only the fields that this test relies on.
  jest.spyOn(mediaPicker, 'openLibrary').mockResolvedValue(picked as never);
  await press('Add image or video');
  await press('Open gallery');
  await screen.findByRole('button', {name: 'Delete'});
}

it('keeps the post with its mention and photo if the upload fails', async () => {
  const {posts, before, onPostCreated} = await openCreation();
  fireEvent.changeText(field(), 'Look, @ida');
  await press(/Ida Novak/);
  await pickPhoto();
  // Only the first upload is refused; the second attempt falls back to `sendFile`.
  jest.mocked(localFiles.upload).mockResolvedValueOnce(403);
  await create();
  expect(await screen.findAllByText('An error occurred. Please try again.')).toHaveLength(1);
  expect(field()).toHaveTextContent('Look, @Ida Novak');
  expect(posts).toHaveLength(before);

  await create();
  await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(1));
  // The field shows the mention as a name, but the stored body also has the person's id: `@[Ida
  // Novak](id)`.
  expect(posts[0]!.body).toMatch(/^Look, @\[Ida Novak\]\([\w-]+\)$/);
  expect(posts[0]!.attachments).toMatchObject([{kind: 'image'}]);
});

describe('leaving while the post is being published', () => {
  const leave = () => act(() => navigationRef.goBack());
  const reopen = () => act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
  // Kept from the first opening, so that the reopened form has the same group and the same
  // `onPostCreated`.
  let params: object | undefined;

  async function publishAndLeave(fault: Partial<Fault>) {
    const opened = await openCreation();
    ({params} = navigationRef.getCurrentRoute()!);
    fireEvent.changeText(field(), 'Once');
    // The delay keeps the request running while the user leaves. `fault` is spread last, so a case
    // can override these values.
    opened.backend.faults.add({match: 'GroupPostCreateScreen_CreatePost', delay: 300, times: 1, ...fault});
    await create();
    leave();
    expect(screen.queryByText('Discard post')).toBeNull();
    expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
    return opened;
  }

  it.each([
    ['the response arrives', {}],
    ['the response is lost', {status: 0}],
  ])('publishes the post and closes the reopened form if %s', async (_, fault) => {
    const {posts, before, onPostCreated} = await publishAndLeave(fault);
    reopen();
    expect(field().props.value).toBe('Once');
    // The new instance of the form knows that the post is still being published, although another
    // instance has started it.
    expect(screen.getByRole('button', {name: 'Create post'})).toBeDisabled();
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    expect(posts).toHaveLength(before + 1);
    expect(onPostCreated).toHaveBeenCalledTimes(1);
    reopen();
    expect(field().props.value).toBe('');
  });

  it('doesn’t scroll the feed if the user is reading it when the response arrives', async () => {
    const {backend, posts, before, onPostCreated} = await publishAndLeave({});
    await waitFor(() => expect(posts).toHaveLength(before + 1));
    // The post on the server doesn't prove that the app has handled the response. The emptied
    // draft does, so only then is it meaningful to check that the callback wasn't called.
    await waitFor(() => expect(openPostDraft(backend.store().groups[0]!.id).record.read().text).toBe(''));
    expect(onPostCreated).not.toHaveBeenCalled();
  });

  it('keeps the draft if the server rejects the post', async () => {
    const {posts, before} = await publishAndLeave({message: 'refused'});
    // The form is closed at this point, so the error has to appear outside it.
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    reopen();
    expect(field().props.value).toBe('Once');
    expect(posts).toHaveLength(before);
    // The fault was limited to one request, so this attempt succeeds.
    await create();
    await waitFor(() => expect(posts).toHaveLength(before + 1));
  });
});

it('shows that the phone has deleted a draft’s photo', async () => {
  const {backend} = await openCreation();
  fireEvent.changeText(field(), 'What a hill');
  await pickPhoto();
  screen.unmount();
  // Set before the second opening, since the draft's file is looked up again when the form opens.
  jest.mocked(localFiles.getSize).mockResolvedValue(null);
  await openCreation(undefined, backend);
  expect(await screen.findByText(/^The photo you had added is no longer on this phone/)).toBeOnTheScreen();
  expect(screen.getByText('Add image or video')).toBeOnTheScreen();
  expect(field().props.value).toBe('What a hill');
});

it('restores the draft after a restart, unless it was published or discarded', async () => {
  const first = await openCreation();
  const {backend, posts, before} = first;
  fireEvent.changeText(field(), 'Half a post');
  screen.unmount();
  await openCreation(undefined, backend);
  expect(field().props.value).toBe('Half a post');

  // The server now has the post but the app doesn't know. Reopening finds it there and closes the
  // form instead of offering the text again.
  await createAndLoseResponse(first);
  screen.unmount();
  await openCreation(undefined, backend);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
  expect(posts).toHaveLength(before + 1);

  screen.unmount();
  await openCreation(undefined, backend);
  fireEvent.changeText(field(), 'Never mind');
  // Replacing the screen also removes it, so the question about discarding appears here as well.
  act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
  await press('Discard');
  await screen.findByText(/^Elsewhere/);
  screen.unmount();
  await openCreation(undefined, backend);
  expect(field().props.value).toBe('');
});

it('closes the form once the post is found on the server, and publishes the next one separately', async () => {
  const {backend, posts, before, onPostCreated} = await openCreation();
  fireEvent.changeText(field(), 'First');
  await createAndLoseResponse({backend, posts});
  const {params} = navigationRef.getCurrentRoute()!;
  // This repeats the check that failed before. Its fault has been used up, so the post is now
  // found.
  act(triggerRetry);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
  expect(screen.queryByText('An error occurred. Please try again.')).toBeNull();
  expect(onPostCreated).toHaveBeenCalledTimes(1);
  act(() => navigationRef.dispatch(StackActions.push('TestedScreen', params)));
  fireEvent.changeText(field(), 'Second');
  await create();
  await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(2));
  // New posts go to the front, so the slice holds just those added since the opening: with two
  // more than `before`, it takes the first two.
  expect(posts.slice(0, posts.length - before).map(({body}) => body)).toEqual(['Second', 'First']);
});

it('keeps a discarded post if the check for it failed, as others may have commented', async () => {
  const {backend, posts, before} = await openCreation();
  fireEvent.changeText(field(), 'First');
  await createAndLoseResponse({backend, posts});
  // Another single fault, this time for the check that discarding makes.
  backend.faults.add({match: 'GroupFeedScreen_ListPosts', message: 'broken', times: 1});
  act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
  await press('Discard');
  // The list becomes empty once the fault has been used, which shows that the check has run and
  // failed.
  await waitFor(() => expect(backend.faults.list).toHaveLength(0));
  screen.unmount();
  const {onPostCreated} = await openCreation(undefined, backend);
  fireEvent.changeText(field(), 'Second');
  await create();
  await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(1));
  expect(posts.slice(0, posts.length - before).map(({body}) => body)).toEqual(['Second', 'First']);
});

describe('discarding a post offline after a lost response', () => {
  // Runs only the hook, as if the app had started without opening the form.
  const Start = () => {
    useDeleteDiscardedPosts();
    return null;
  };

  async function discardOffline() {
    const opened = await openCreation();
    fireEvent.changeText(field(), 'Once');
    await createAndLoseResponse(opened);
    // Unlike the other faults it has no `times`, so listing keeps failing until the faults are
    // cleared.
    opened.backend.faults.add({match: 'GroupFeedScreen_ListPosts', status: 0});
    act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
    await press('Discard');
    await screen.findByText(/^Elsewhere/);
    screen.unmount();
    return opened;
  }

  it('deletes it when the network returns, even after a restart', async () => {
    const {backend, posts, before} = await discardOffline();
    await renderScreen(Start, {backend});
    // Gives a wrong deletion time to happen before the count is checked.
    await waitMs(100);
    expect(posts).toHaveLength(before + 1);
    backend.faults.clear();
    act(triggerRetry);
    await waitFor(() => expect(posts).toHaveLength(before));
  });

  it('keeps an equal post that is written later', async () => {
    const {backend, posts, before} = await discardOffline();
    // The first request never arrived.
    posts.shift();
    const {onPostCreated} = await openCreation(undefined, backend);
    fireEvent.changeText(field(), 'Once');
    // Listing still fails, so this attempt ends with an error; the next one succeeds after the
    // faults are cleared.
    await create();
    await screen.findByText('An error occurred. Please try again.');
    backend.faults.clear();
    await create();
    await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(1));
    screen.unmount();
    // The discarded post and the new one have the same text. Starting the hook must not delete the
    // new one on account of the old.
    await renderScreen(Start, {backend});
    await waitMs(100);
    expect(posts.slice(0, posts.length - before).map(({body}) => body)).toEqual(['Once']);
  });

  it('keeps an equal post that is written during a slow retry', async () => {
    const {backend, posts, before} = await discardOffline();
    // Kept as an object, because its text can't tell it apart from the equal post written later.
    const [discarded] = posts;
    const {onPostCreated} = await openCreation(undefined, backend);
    backend.faults.clear();
    const client = currentLogin.graphQLClient!;
    const release = holdRequest('GroupFeedScreen_ListPosts');
    // Not awaited, because its listing is held back until `release`. The new post is written and
    // published in between.
    const retry = deleteDiscardedPosts(client);
    await waitMs(100);
    // The feed does this when it opens. Later queries don't share the slow response.
    const input = {clientGroupId: backend.store().groups[0]!.id, viewedAt: new Date().toISOString()};
    await client.mutate({mutation: UseGroupViewed_GroupMarkAsViewedDocument, variables: {input}});
    fireEvent.changeText(field(), 'Once');
    await create();
    await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(1));
    release();
    await act(() => retry);
    expect(posts).toHaveLength(before + 1);
    // The count alone would also fit if the wrong one of the two had been deleted, so this checks
    // which object is left.
    expect(posts).not.toContain(discarded);
  });
});

it('replaces the post instead of publishing it twice after a lost response', async () => {
  const {backend, posts, before, onPostCreated} = await openCreation();
  fireEvent.changeText(field(), 'Once');
  await createAndLoseResponse({backend, posts});
  const client = currentLogin.graphQLClient!;
  const feed = {query: GROUP_FEED_QUERY, variables: getFeedVariables(backend.store().groups[0]!.id)};
  // Puts the first version into the cached feed, so that the test can see whether replacing it
  // also removes it there.
  await client.query(feed);
  fireEvent.changeText(field(), 'Only once');
  await create();
  await waitFor(() => expect(onPostCreated).toHaveBeenCalledTimes(1));
  expect(posts.slice(0, posts.length - before).map(({body}) => body)).toEqual(['Only once']);
  const shown = client.readQuery(feed)!.clientGroup!.posts!.map(({id}) => id);
  // Each post in the cached feed must exist on the server, so a leftover of the replaced one would
  // fail here. The server may have more posts than the feed shows.
  expect(posts.map(({id}) => id)).toEqual(expect.arrayContaining(shown));
});

it.each(['corrects', 'discards'])(
  'keeps a post with comments if its author %s it after a lost response',
  async action => {
    const {backend, posts, before} = await openCreation();
    fireEvent.changeText(field(), 'Frist');
    await createAndLoseResponse({backend, posts});
    const post = posts[0]!;
    // Borrows a comment from another post, as if someone had answered before the author came back.
    post.comments.push(posts.find(({comments}) => comments.length > 0)!.comments[0]!);
    fireEvent.changeText(field(), 'First');
    // Set up after the lost response, so it records only the requests that follow the correction
    // or the discarding.
    const checks = jest.spyOn(globalThis, 'fetch');
    if (action === 'corrects') await create();
    else {
      act(() => navigationRef.goBack());
      await press('Discard');
    }
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    // The last request has to be the one that reads the post's details. The wait after it leaves
    // time for a deletion, which must not follow.
    await waitFor(() => expect(String(checks.mock.calls.at(-1)?.[1]?.body)).toContain('GroupPostScreen_PostDetails'));
    await waitMs(100);
    expect(posts[0]).toBe(post);
    expect(posts).toHaveLength(before + 1);
  },
);

// Spaces alone count as nothing and can't be published. The other two cases lie on either side of
// the limit: 1000 is accepted and 1001 is not.
it.each([
  ['   ', '0 / 1000', false],
  ['x'.repeat(1000), '1000 / 1000', true],
  ['x'.repeat(1001), '1001 / 1000', false],
])('counts the characters and limits the length (case %#)', async (text, counter, canCreate) => {
  await openCreation();
  fireEvent.changeText(field(), text);
  expect(screen.getByText(counter)).toBeOnTheScreen();
  // An enabled button may have no `disabled` state at all, which counts as false.
  expect(screen.getByRole('button', {name: 'Create post'}).props.accessibilityState?.disabled ?? false).toBe(
    !canCreate,
  );
});

// The default account is not a coach; the second opening logs in as one.
it('offers audio notes only to coaches', async () => {
  await openCreation();
  expect(screen.queryByRole('button', {name: 'Add audio note'})).toBeNull();
  screen.unmount();
  await openCreation('coach@demo.test');
  expect(screen.getByRole('button', {name: 'Add audio note'})).toBeOnTheScreen();
});
