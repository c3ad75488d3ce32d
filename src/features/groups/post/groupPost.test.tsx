/*
 * Runs the group post screen against a demo backend and compares what the user sees with what the
 * backend ends up holding. The tests open the screen through one helper, which also returns the
 * live post object, so a test can change the server's data behind the screen's back or count what
 * was saved. Much of the suite is about sending: faults queued on the backend lose or refuse a
 * response, and the tests then check that text is neither lost nor saved twice. Faults match by
 * operation name, so they must be added after the first load if they are meant for a later
 * request. The backend keeps its newest comment first while the screen shows the oldest first,
 * which decides most of the indexes used below.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {localFiles} from '@/platform/localFiles';
import {mediaPicker} from '@/platform/mediaPicker';
import {createDemoBackend} from '@demo/backend';
import {dropRequest} from '@testing/dropRequest';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {GroupPostScreen} from './GroupPostScreen';

// Jest hoists this call above the imports, so the screen gets these mocks as well. Without a
// configured result both functions return undefined, so a test that uploads has to set up the
// upload itself.
jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn(), getSize: jest.fn()}}));

/**
 * The same text is shown for failed sends and failed reports, so the tests wait for it to know
 * that an attempt has ended.
 */
const failure = 'An error occurred. Please try again.';

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Gives picked files a size, because the bare mock would return undefined instead of a promise.
  jest.mocked(localFiles.getSize).mockResolvedValue(1000);
});

interface Options {
  account?: string;
  /** Opens only the comment with this text. */
  only?: string;
  isReported?: boolean;
  /** Reuses the backend of an earlier screen. */
  backend?: ReturnType<typeof createDemoBackend>;
  /**
   * Runs after the post is looked up but before the screen renders, so faults added here hit the
   * first load.
   */
  prepare?: (backend: ReturnType<typeof createDemoBackend>) => void;
}

/**
 * The post and its comments are the backend's own objects, not copies. Later changes by the app
 * are therefore visible through them, and changes made by a test reach the app with its next
 * request.
 */
async function openPost({account, only, isReported, backend = createDemoBackend(), prepare}: Options = {}) {
  const [group] = backend.store().groups;
  const post = group!.posts.find(({body}) => body.startsWith('Week three'))!;
  const find = (text: string) => post.comments.find(({body}) => body.startsWith(text));
  // If the given text matches no comment, the id becomes "deleted", which opens the screen for a
  // comment that doesn't exist. Without a text the parameter is undefined and the screen loads the
  // whole list.
  const params = {
    clientGroupId: group!.id,
    postId: post.id,
    [isReported ? 'flaggedCommentId' : 'commentId']: only && (find(only)?.id ?? 'deleted'),
  };
  prepare?.(backend);
  await renderScreen(GroupPostScreen, {params, backend, account, leadsTo: ['GroupPostScreen', 'Elsewhere']});
  // Queried anew on each call, because the element found before a render may hold an old value.
  const getField = () => screen.getByTestId('GroupPostScreenCommentInput');
  return {
    backend,
    post,
    find,
    getField,
    // The server still handles the request and saves its data, but the app sees a network failure.
    // The fault is used up by one matching request, so the next attempt gets through.
    lose: (match: string) => backend.faults.add({match, status: 0, times: 1}),
    type: (text: string) => fireEvent.changeText(getField(), text),
    send: () => userEvent.press(screen.getByRole('button', {name: 'Send'})),
    // Counts exact matches among comments and replies together. A comment "Thanks" with a reply
    // "Thanks" gives 2.
    count: (text: string) =>
      post.comments.flatMap(comment => [comment, ...comment.replies]).filter(({body}) => body === text).length,
  };
}

// First only the response to the new comment is lost, and the app finds out by itself that it was
// saved. For the reply, the follow-up check is lost too, so the user sees an error and has to send
// again.
it('sends a comment and a reply once after a lost response', async () => {
  const {post, find, getField, lose, type, send, count} = await openPost();
  await screen.findByText('So never.');
  lose('GroupPostScreenCommentInput_CreateComment');
  type('Lost and found');
  await send();
  expect(await screen.findByText('Lost and found')).toBeOnTheScreen();
  expect(getField().props.value).toBe('');
  // The post starts with eight comments, so nine means that the comment was saved once.
  expect(post.comments).toHaveLength(9);

  lose('GroupPostScreenCommentInput_CreateReply');
  // Makes the check for the saved reply fail as well. Otherwise the app would find the reply and
  // clear the field without an error.
  lose('useCommentReplies_PostCommentReply');
  // The last button belongs to the newest comment, here "Lost and found", which is why the final
  // check looks for the reply there.
  await userEvent.press(screen.getAllByRole('button', {name: 'Reply'}).at(-1)!);
  type('Answered');
  await send();
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  expect(getField().props.value).toBe('Answered');
  // The text is unchanged since the failed attempt, so this must recognise the saved reply rather
  // than create a second one.
  await send();
  expect(await screen.findByText('Answered')).toBeOnTheScreen();
  expect([count('Lost and found'), count('Answered'), find('Lost and found')!.replies.length]).toEqual([1, 1, 1]);
});

// Clearing the field marks what follows as a new message, even if its text is the same. The first
// attempt was saved although its response was lost, so with the second there are two.
it.each([
  ['comment', 'GroupPostScreenCommentInput_CreateComment', 'GroupPostScreen_PostDetails'],
  ['reply', 'GroupPostScreenCommentInput_CreateReply', 'useCommentReplies_PostCommentReply'],
])(
  'sends the same %s again after a lost response if the field was cleared in between',
  async (target, create, list) => {
    const {getField, lose, type, send, count} = await openPost();
    await screen.findByText('So never.');
    if (target === 'reply') {
      // Loads the replies beforehand, so that the fault for the reply list is left for the check
      // after sending.
      await press('View 6 previous replies');
      await screen.findByText('Will do tomorrow.');
      await userEvent.press(screen.getAllByRole('button', {name: 'Reply'})[0]!);
    }
    lose(create);
    lose(list);
    type('Yes');
    await send();
    expect(await screen.findByText(failure)).toBeOnTheScreen();
    type('');
    type('Yes');
    await send();
    await waitFor(() => expect(getField().props.value).toBe(''));
    expect(count('Yes')).toBe(2);
  },
);

// The check for a delivered reply must not mistake a comment with the same text for it, or the
// field would be cleared and the reply lost.
it('keeps a failed reply if the user has written a comment with the same text', async () => {
  const {getField, type, send, count} = await openPost();
  await screen.findByText('So never.');
  type('Thanks');
  await send();
  await waitFor(() => expect(getField().props.value).toBe(''));
  await userEvent.press(screen.getAllByRole('button', {name: 'Reply'})[0]!);
  type('Thanks');
  // Unlike a lost response, the reply doesn't get saved here: after the next send there are two
  // "Thanks", the comment and one reply.
  dropRequest('clientGroupPostCommentReplyCreate');
  await send();
  await screen.findByText(failure);
  act(triggerRetry);
  // The test expects that nothing changes, so there is no event to wait for. The pause gives the
  // retry time to clear the field wrongly.
  await waitMs(100);
  expect(getField().props.value).toBe('Thanks');
  await send();
  await waitFor(() => expect(count('Thanks')).toBe(2));
});

// Holds the request open to press Reply in the middle of sending. The press has no effect until
// the response has arrived and the field is empty.
it('can’t start a reply while a comment is being sent, because the next text would become a comment', async () => {
  const {getField, type, send} = await openPost();
  await screen.findByText('So never.');
  type('Thanks');
  const release = holdRequest('GroupPostScreenCommentInput_CreateComment');
  await send();
  // Looks up the button on each call, since the list renders again between the two presses.
  const reply = () => userEvent.press(screen.getAllByRole('button', {name: 'Reply'})[0]!);
  await reply();
  expect(screen.queryByText(/^Replying to/)).toBeNull();
  release();
  await waitFor(() => expect(getField().props.value).toBe(''));
  await reply();
  expect(screen.getByText(/^Replying to/)).toBeVisible();
});

// A failed reply to one comment must not count as delivered for another. The three answers go to
// the newest comment, to the oldest one shown, and to the newest again. All three are saved,
// including the one with the lost response, so the count is 3.
it('sends the same reply to another comment after a lost response', async () => {
  const {getField, lose, type, send, count} = await openPost();
  await screen.findByText('So never.');
  const answer = async (place: number) => {
    await userEvent.press(screen.getAllByRole('button', {name: 'Reply'}).at(place)!);
    type('Thanks');
    await send();
  };
  // An empty field is the sign that sending succeeded, as a failed send keeps the text.
  const isSent = () => waitFor(() => expect(getField().props.value).toBe(''));
  await answer(-1);
  await isSent();
  // Load the replies first, so that only the check for the sent reply fails.
  await userEvent.press(screen.getAllByText(/^View \d+ previous/)[0]!);
  await screen.findByText('Will do tomorrow.');
  lose('GroupPostScreenCommentInput_CreateReply');
  lose('useCommentReplies_PostCommentReply');
  await answer(0);
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  await answer(-1);
  await isSent();
  expect(count('Thanks')).toBe(3);
});

// The missing field depends on how the screen was opened: "comments" for the list, "comment" for a
// single one. The fault applies once, so the retry succeeds.
it.each([undefined, 'So never.'])(
  'shows a retry button if the comments fail to load (single comment: %s)',
  async only => {
    const prepare: Options['prepare'] = ({faults}) =>
      faults.add({match: 'GroupPostScreen_PostDetails', field: only ? 'comment' : 'comments', times: 1});
    await openPost({only, prepare});
    await press('Try again');
    expect(await screen.findByText('So never.')).toBeOnTheScreen();
  },
);

// The draft outlives the screen, and after a restart the loaded comments decide whether it is
// still needed. "On its way" was saved, so it goes away. "Not yet" was refused, so it stays and
// can be sent.
it('clears the draft after a restart only if the comment was delivered', async () => {
  const {backend, lose, type, send, count} = await openPost();
  await screen.findByText('So never.');
  lose('GroupPostScreenCommentInput_CreateComment');
  // Added after the first load, or that load would use it up. It hits the check that follows the
  // lost response, which leaves the draft undecided when the screen unmounts.
  lose('GroupPostScreen_PostDetails');
  type('On its way');
  await send();
  await screen.findByText(failure);
  screen.unmount();
  const next = await openPost({backend});
  // The draft is shown at once and disappears only when the comments have loaded and contain it.
  expect(next.getField().props.value).toBe('On its way');
  await waitFor(() => expect(next.getField().props.value).toBe(''));
  expect(count('On its way')).toBe(1);

  backend.faults.add({match: 'GroupPostScreenCommentInput_CreateComment', message: 'refused', times: 1});
  next.type('Not yet');
  await next.send();
  await screen.findByText(failure);
  screen.unmount();
  const last = await openPost({backend});
  // Waits until the comments are there. Before that, a kept draft would prove nothing.
  expect(await screen.findByText('On its way')).toBeOnTheScreen();
  expect(last.getField().props.value).toBe('Not yet');
  await last.send();
  await waitFor(() => expect(last.getField().props.value).toBe(''));
  expect(count('Not yet')).toBe(1);
});

// Older comments are inserted above the target, so a target remembered by its position would now
// point to another comment. The reply must still reach "Flat and hard".
it('keeps the reply target and the loaded comments when older comments are loaded', async () => {
  const {find, type, send} = await openPost();
  await screen.findByText('So never.');
  await userEvent.press(screen.getAllByRole('button', {name: 'Reply'})[0]!);
  await press('Show older comments');
  expect(await screen.findByText('None. Socks!')).toBeOnTheScreen();
  type('Thanks!');
  await send();
  await waitFor(() => expect(find('Flat and hard')!.replies[0]?.body).toBe('Thanks!'));
  expect(await screen.findByText('Thanks!')).toBeOnTheScreen();
  expect(screen.getByText('View 3 previous replies')).toBeOnTheScreen();
  expect(screen.getByText('None. Socks!')).toBeOnTheScreen();
});

// With an unknown count, a full page is taken as a sign that there is more. If the reply count is
// missing, the replies get a button of their own.
it.each([
  ['commentsCount', 1, 'Which shoes do you lift in'],
  ['repliesCount', 2, 'Mine turns out a lot'],
])('can load all older comments even if "%s" fails to load', async (field, buttons, oldest) => {
  await openPost({prepare: ({faults}) => faults.add({match: 'GroupPostScreen_PostDetails', field})});
  // One for the comments, and one for the replies that fill a page.
  await waitFor(() => expect(screen.getAllByText('Show older comments')).toHaveLength(buttons));
  // With two buttons, the last one belongs to the replies. With one, it is the button for the
  // comments.
  await userEvent.press(screen.getAllByText('Show older comments').at(-1)!);
  expect(await screen.findByText(new RegExp(oldest))).toBeOnTheScreen();
});

// Removes the oldest two of eight comments after they were counted. The button must not stay just
// because the old count promises more.
it('hides "Show older comments" if the server has fewer comments than counted', async () => {
  const {post} = await openPost();
  await screen.findByText('So never.');
  post.comments.splice(6);
  await press('Show older comments');
  await waitFor(() => expect(screen.queryByRole('button', {name: 'Show older comments'})).toBeNull());
});

// New comments shift the offsets of the older ones, so a page requested by offset overlaps with
// what is already loaded, or leaves a gap.
it.each([6, 20])('loads older comments in order and without duplicates after %s new ones', async newCommentCount => {
  const {post} = await openPost();
  await screen.findByText('So never.');
  const [latest] = post.comments;
  const written = Array.from({length: newCommentCount}, (_, index) => ({
    ...latest!,
    id: `new ${index}`,
    body: `News ${index}`,
    replies: [],
  }));
  post.comments.unshift(...written);
  await press('Show older comments');
  expect(await screen.findByText('None. Socks!')).toBeOnTheScreen();
  const shown = screen.getAllByText(/^(News \d+|So never\.|None\. Socks!)$/);
  // "News 0" is the newest because it comes first in the backend's list. On the screen it is last,
  // hence the reversed order. With six new comments, eight texts are expected.
  const expected = ['None. Socks!', 'So never.', ...written.map(({body}) => body).toReversed()];
  expect(shown).toHaveLength(expected.length);
  for (const [place, body] of expected.entries()) expect(shown[place]).toHaveTextContent(body);
  expect(screen.queryByRole('button', {name: 'Show older comments'})).toBeNull();
});

// The upload comes before the comment is created, so after a failed upload the post still has
// eight comments.
it('keeps the text and photo if the upload fails, and sends them together on retry', async () => {
  const {post, getField, type, send} = await openPost();
  await screen.findByText('So never.');
  const picked = {uri: 'file:///squat.jpg', type: 'image' as const, fileName: 'squat.jpg'};
  jest.spyOn(mediaPicker, 'openLibrary').mockResolvedValue(picked as never);
  await press('Add image or video');
  await press('Open gallery');
  // The button disappears once the photo is attached. Typing and sending earlier could leave the
  // photo out.
  await waitFor(() => expect(screen.queryByRole('button', {name: 'Add image or video'})).toBeNull());
  type('Like this?');
  // The upload resolves to an HTTP status instead of throwing, so 403 has to be treated as a
  // failure.
  jest.mocked(localFiles.upload).mockResolvedValueOnce(403);
  await send();
  expect(await screen.findAllByText(failure)).toHaveLength(1);
  expect(getField().props.value).toBe('Like this?');
  expect(post.comments).toHaveLength(8);

  // Performs the upload against the URL the app was given, and returns the real status of the
  // response.
  jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}) => {
    const body = new TextEncoder().encode('a file');
    return (await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body})).status;
  });
  await send();
  await waitFor(() => expect(post.comments).toHaveLength(9));
  expect(post.comments[0]).toMatchObject({body: 'Like this?', attachments: [{kind: 'image'}]});
  await waitFor(() => expect(getField().props.value).toBe(''));
});

it('can’t be sent while a photo is being picked, and offers no mentions while it is sent', async () => {
  const {getField, type, send} = await openPost();
  await screen.findByText('So never.');
  // Starts as an empty function because TypeScript can't see that the promise below assigns it.
  let cancelPicker = () => {};
  jest.spyOn(mediaPicker, 'openLibrary').mockReturnValue(new Promise(resolve => (cancelPicker = () => resolve(null))));
  type('Ask @ida');
  await press('Add image or video');
  await press('Open gallery');
  expect(screen.getByRole('button', {name: 'Send'})).toBeDisabled();
  // The async callback lets the promise settle and the screen render before the test goes on.
  await act(async () => cancelPicker());

  const getSuggestion = () => screen.queryByRole('button', {name: /Ida Novak/});
  await waitFor(() => expect(getSuggestion()).toBeVisible());
  const release = holdRequest('GroupPostScreenCommentInput_CreateComment');
  await send();
  expect(getSuggestion()).toBeNull();
  release();
  await waitFor(() => expect(getField().props.value).toBe(''));
});

// The new reply is written straight to the backend, so it can only appear through a refetch.
it('refetches the comment and its replies when its notification is tapped again', async () => {
  const {find} = await openPost({only: 'Flat and hard'});
  expect(await screen.findByText('Will do tomorrow.')).toBeOnTheScreen();
  const {replies} = find('Flat and hard')!;
  replies.unshift({...replies[0]!, id: 'new', body: 'Done!', createdAt: new Date().toISOString()});
  // Dates are compared by identity, so a new object triggers the refetch even within the same
  // millisecond.
  act(() => navigationRef.setParams({notificationPressedAt: new Date()} as never));
  expect(await screen.findByText('Done!')).toBeOnTheScreen();
  expect(await screen.findByText('View 3 previous replies')).toBeOnTheScreen();
});

it('refetches comments and replies when the user returns to the screen', async () => {
  const {post, find} = await openPost();
  await screen.findByText('So never.');
  await press('View 6 previous replies');
  await screen.findByText('Will do tomorrow.');
  const comment = find('So never.')!;
  // Uses the text as the id, so that the copy isn't merged with the original comment in the cache.
  const write = (body: string) => ({...comment, id: body, body, createdAt: new Date().toISOString(), replies: []});
  // The change happens between leaving and returning, so the screen can't have loaded it before.
  const changeWhileAway = async (change: () => void) => {
    act(() => navigationRef.navigate('Elsewhere' as never));
    change();
    act(() => navigationRef.goBack());
  };
  await changeWhileAway(() => {
    post.comments.unshift(write('News'));
    // Removes a comment as well, to show that the refetch replaces the list and doesn't just add
    // to it.
    post.comments.splice(post.comments.indexOf(comment), 1);
    find('Flat and hard')!.replies.unshift(write('A new reply'));
  });
  expect(await screen.findByText('News')).toBeOnTheScreen();
  expect(await screen.findByText('A new reply')).toBeOnTheScreen();
  expect(screen.queryByText('So never.')).toBeNull();
});

it.each(['post', 'comment'])('keeps the text and shows an error if the %s was deleted', async target => {
  const {backend, post, find, getField, type, send} = await openPost();
  await screen.findByText('So never.');
  const {posts} = backend.store().groups[0]!;
  if (target === 'comment') await userEvent.press(screen.getAllByRole('button', {name: 'Reply'}).at(-1)!);
  type('A long answer');
  if (target === 'post') posts.splice(posts.indexOf(post), 1);
  else post.comments.splice(post.comments.indexOf(find('We believe you')!), 1);
  await send();
  const expectedText = target === 'post' ? /^Post not found/ : /^Comment not found/;
  // For a deleted post, the screen shows the message as well.
  await waitFor(() => expect(screen.getAllByText(expectedText)).toHaveLength(target === 'post' ? 2 : 1));
  if (target === 'comment') await waitFor(() => expect(screen.queryByText('We believe you anyway.')).toBeNull());
  expect(getField().props.value).toBe('A long answer');
  // There is nothing left to send to after the post is gone. After a deleted comment, the same
  // text can still be sent, and it becomes a comment.
  if (target === 'post') return;
  await send();
  await waitFor(() => expect(post.comments[0]!.body).toBe('A long answer'));
});

// Reply is never pressed here: with a single comment on the screen, the text goes to it as a
// reply.
it('sends a reply as a comment if the only comment on the screen was deleted', async () => {
  const {post, find, type, send} = await openPost({only: 'So never.'});
  await screen.findByText('So never.');
  type('A long answer');
  post.comments.splice(post.comments.indexOf(find('So never.')!), 1);
  await send();
  await screen.findAllByText(/^Comment not found/);
  // The second send becomes a comment only after the deleted one has left the screen, so this wait
  // must come first.
  await waitFor(() => expect(screen.queryByText('So never.')).toBeNull());
  await send();
  await waitFor(() => expect(post.comments[0]!.body).toBe('A long answer'));
});

// First closes the screen without a restart, then deletes the post while several screens show it.
it('keeps the draft when the screen closes, and closes all screens of a deleted post', async () => {
  const {backend, post, type} = await openPost({account: 'coach@demo.test'});
  await screen.findByText('So never.');
  type('Half a thought');
  act(() => navigationRef.dispatch(StackActions.replace('Elsewhere')));
  await screen.findByText(/^Elsewhere/);
  screen.unmount();
  const next = await openPost({backend, account: 'coach@demo.test'});
  expect(next.getField().props.value).toBe('Half a thought');

  const open = (name: string, params?: object) => act(() => navigationRef.dispatch(StackActions.push(name, params)));
  // The pushed screens get the same parameters, because deleting finds the screens to close by
  // their postId.
  const {params} = navigationRef.getCurrentRoute()!;
  open('Elsewhere');
  open('GroupPostScreen', params);
  open('TestedScreen', params);
  // The post's text is found on several mounted screens. The last match is on the top one.
  await userEvent.longPress((await screen.findAllByText(/^Week three/)).at(-1)!);
  await press('Delete post');
  await press('Delete');
  expect(await screen.findByText('Post deleted')).toBeOnTheScreen();
  // The three screens with this postId are gone. "Elsewhere" was pushed without parameters and
  // stays.
  expect(navigationRef.getRootState()?.routes.map(({name}) => name)).toEqual(['ScreenBelow', 'Elsewhere']);
  expect(backend.store().groups[0]!.posts).not.toContain(post);
});

it('shows that a comment was deleted, with a button to show all comments', async () => {
  await openPost({only: 'Deleted since'});
  expect(await screen.findByText(/^Comment not found/)).toBeOnTheScreen();
  expect(screen.queryByTestId('GroupPostScreenCommentInput')).toBeNull();
  await press('Show all comments');
  // The text starts with the route name, so this matches the newly opened screen and not the
  // tested one.
  expect(await screen.findByText(/^GroupPostScreen \{/)).toBeOnTheScreen();
});

it.each(['an error', 'no post'])('says that a post was deleted if the server responds with %s', async response => {
  const backend = createDemoBackend();
  // Keeps the original method before it is replaced, or the new function would call itself.
  // Binding preserves its backend.
  const answer = backend.fetch.bind(backend);
  backend.fetch = async request => {
    const isPost = request.url.includes('GroupPostScreen_PostDetails');
    return isPost && response === 'no post' ? Response.json([{data: {clientGroupPost: null}}]) : answer(request);
  };
  // The post is looked up before this runs, so the screen still gets a valid id for a post that no
  // longer exists.
  await openPost({backend, prepare: () => backend.store().groups[0]!.posts.splice(0)});
  expect(await screen.findByText(/^Post not found/)).toBeOnTheScreen();
});

it('shows a retry button instead of an empty state if the post fails to load', async () => {
  const {backend} = await openPost({
    prepare: ({faults}) => faults.add({match: 'GroupPostScreen_PostDetails', message: 'broken'}),
  });
  const retry = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.queryByText('No comments yet')).toBeNull();
  // The fault has no limit and would fail the retry too, so it is removed first.
  backend.faults.clear();
  await userEvent.press(retry);
  expect(await screen.findByText('So never.')).toBeOnTheScreen();
});

const offers = {
  own: ['Copy', 'Delete comment'],
  'of others': ['Copy', 'Report comment'],
};

it.each([
  ['client@demo.test', 'We believe you anyway.', offers.own],
  ['client@demo.test', 'So never.', offers['of others']],
  ['coach@demo.test', 'So never.', offers.own],
])('shows %s the allowed actions for "%s"', async (account, text, expected) => {
  await openPost({account});
  await userEvent.longPress(await screen.findByText(text));
  // Waits for the sheet to open. The queries below don't wait and would otherwise find nothing.
  await screen.findByRole('button', {name: 'Copy'});
  const actions = ['Copy', 'Pin post', 'Delete comment', 'Report comment'];
  // The filter keeps the order of the list above, so the expected names must be in that order too.
  expect(actions.filter(name => screen.queryByRole('button', {name}))).toEqual(expected);
});

it('reports a comment to the coach, and shows an error if it fails', async () => {
  const {backend} = await openPost();
  backend.faults.add({match: 'GroupPostScreen_FlagComment', message: 'refused', times: 1});
  const report = async () => {
    await userEvent.longPress(await screen.findByText('So never.'));
    await press('Report comment');
    await press('Report');
  };
  await report();
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  // The report is saved, but the response is lost.
  backend.faults.add({match: 'GroupPostScreen_FlagComment', status: 0, times: 1});
  await report();
  expect(await screen.findByText('Your coach has been notified')).toBeOnTheScreen();
});
