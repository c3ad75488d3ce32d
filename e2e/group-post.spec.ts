/*
 * Follows group posts through comments, replies, high fives, pins, invitations and drafts, with
 * one user's view often checked against the store or a second account. A test gets to a post by
 * notification data: `openWith` loads the app anew with the data in the URL, while `tap` sends it
 * to the running app, so that the new screen opens above the current one. Since screens stack up
 * like this, the helpers look for visible elements, and the draft tests check what is left on the
 * screen below.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

// The browser logs a rejected comment.
test.use({expectedErrors: [/GroupPostScreenCommentInput|Failed to load resource/]});

const getGroup = (backend: DemoBackend) => backend.store().groups[0]!;
/**
 * Found by the start of its text, so the tests don't depend on the order of the posts, which
 * changes when one is added.
 */
const getTalkedAbout = (backend: DemoBackend) =>
  getGroup(backend).posts.find(({body}) => body.startsWith('Week three'))!;

// Covered screens stay in the page.
const visible = (page: Page, id: string) => page.getByTestId(id).filter({visible: true});
const field = (page: Page) => visible(page, 'GroupPostScreenCommentInput');
const comment = (page: Page, text: string) => visible(page, 'PostComment').filter({hasText: text});
const reply = (page: Page, text: string) => visible(page, 'CommentReply').filter({hasText: text});
const goBack = (page: Page) => page.getByRole('button', {name: 'back'}).filter({visible: true}).click();

/**
 * Returns once the field is empty again. Without this wait, a caller could go on while the sent
 * text is still in the field.
 */
async function send(page: Page, text: string) {
  await field(page).fill(text);
  await page.getByRole('button', {name: 'Send'}).filter({visible: true}).click();
  await expect(field(page)).toHaveValue('');
}

/** Opens the app from a notification. */
const openWith = (page: Page, data: object) => page.goto(`/?notification=${encodeURIComponent(JSON.stringify(data))}`);

/** Taps a notification while the app is open. */
const tap = (page: Page, data: object) =>
  page.evaluate(message => new BroadcastChannel('vexia-demo').postMessage(message), {
    type: 'notification',
    data,
  });

const postOf = (backend: DemoBackend) => ({
  clientGroupId: getGroup(backend).id,
  postId: getTalkedAbout(backend).id,
});

test('older comments load above; a comment, a reply and a high five are saved once', async ({page, backend, start}) => {
  const post = getTalkedAbout(backend);
  await start();
  await openWith(page, postOf(backend));
  await page.getByRole('button', {name: 'Show older comments'}).click();
  // The exact count also fails if loading the older comments shows one of them twice.
  await expect(comment(page, 'Which shoes do you lift in?')).toHaveCount(1);
  await expect(page.getByRole('button', {name: 'Show older comments'})).toHaveCount(0);

  await send(page, 'Well done, Tom!');
  await expect(comment(page, 'Well done, Tom!')).toBeInViewport();
  await comment(page, 'Saving this one.').getByRole('button', {name: 'Reply'}).click();
  await expect(page.getByText('Replying to')).toBeVisible();
  await send(page, 'Me too');
  await expect(reply(page, 'Me too')).toHaveCount(1);
  await comment(page, 'So never.').getByTestId('ReactionButton').click();
  await expect(comment(page, 'So never.').getByTestId('ReactionButton')).toHaveText('2');
  // The page can show the new number before the backend has stored it, so the store is polled.
  await expect.poll(() => post.comments.find(({body}) => body === 'So never.')!.highFives).toHaveLength(2);

  // Continues as another user, for whom the comment, the reply and the high five have to come from
  // the backend.
  await start('coach@demo.test');
  await openWith(page, postOf(backend));
  await expect(comment(page, 'Well done, Tom!')).toHaveCount(1);
  await expect(comment(page, 'So never.').getByTestId('ReactionButton')).toHaveText('2');
  await page.getByRole('button', {name: 'View 1 previous reply'}).click();
  await expect(reply(page, 'Me too')).toHaveCount(1);
  // Replies are stored inside their comment, so "Me too" doesn't count here. There were 8
  // comments, and "Well done, Tom!" is the ninth.
  expect(post.comments).toHaveLength(9);
});

test('a comment’s notification opens only that comment for a reply, and keeps the draft of the screen below', async ({
  page,
  backend,
  start,
}) => {
  const post = getTalkedAbout(backend);
  // Picked by its six replies, on which the numbers below depend: 4 are shown at first, 6 after
  // the button for the other 2, and 7 after the new reply.
  const asked = post.comments.find(({replies}) => replies.length === 6)!;
  await start();
  await openWith(page, postOf(backend));
  await field(page).fill('Half a thought');
  await tap(page, {...postOf(backend), commentId: asked.id});
  await expect(visible(page, 'PostComment')).toHaveCount(1);
  await expect(visible(page, 'CommentReply')).toHaveCount(4);
  await page.getByRole('button', {name: 'View 2 previous replies'}).click();
  await expect(visible(page, 'CommentReply')).toHaveCount(6);
  // The screen of a single comment has its own draft. The text typed for the whole post must not
  // turn up here, or it would be sent as a reply.
  await expect(field(page)).toHaveValue('');
  await send(page, 'Heels down');
  await expect(reply(page, 'Heels down')).toHaveCount(1);
  await expect(visible(page, 'CommentReply')).toHaveCount(7);
  // The new reply is at index 0, so the stored order is newest first.
  expect(asked.replies.map(({body}) => body)[0]).toBe('Heels down');

  await page.getByRole('button', {name: 'Show all comments'}).click();
  await expect(field(page)).toHaveValue('Half a thought');
  // After a reload nothing is left in memory, so the draft has to come from storage that outlives
  // the page.
  await page.reload();
  await openWith(page, postOf(backend));
  await expect(field(page)).toHaveValue('Half a thought');
  await goBack(page);
  // This time the screen is closed and opened again without a reload.
  await tap(page, postOf(backend));
  await expect(comment(page, 'So never.')).toBeVisible();
  await expect(field(page)).toHaveValue('Half a thought');
});

test('a coach can pin another post and delete a reported comment', async ({page, backend, start}) => {
  const post = getTalkedAbout(backend);
  const reported = post.comments[0]!;
  await start('coach@demo.test');
  // The flagged ids, instead of `postId` and `commentId`, lead to the reported comment.
  await openWith(page, {
    clientGroupId: getGroup(backend).id,
    flaggedClientGroupPostId: post.id,
    flaggedClientGroupPostCommentId: reported.id,
  });
  await expect(comment(page, reported.body)).toBeVisible();
  const more = page.getByRole('button', {name: 'More'}).filter({visible: true});
  await more.click();
  await page.getByRole('button', {name: 'Pin post'}).click();
  await page.getByRole('button', {name: 'Confirm'}).click();
  await expect(page.getByText('Post pinned')).toBeVisible();
  // Comparing with a list of one post also proves that no other post is still pinned.
  await expect.poll(() => getGroup(backend).posts.filter(({pinnedAt}) => pinnedAt)).toEqual([post]);

  // Holding the button down for 800 ms makes this a long press, which brings up "Delete comment".
  await comment(page, reported.body).getByText(reported.body).click({delay: 800});
  await page.getByRole('button', {name: 'Delete comment'}).click();
  await page.getByRole('button', {name: 'Delete', exact: true}).click();
  await expect(page.getByText('Comment deleted')).toBeVisible();
  // With its comment gone, the screen closes too, so no comment field is visible any more.
  await expect(field(page)).toHaveCount(0);
  expect(post.comments).not.toContain(reported);
});

test('joining and leaving a group from an invitation keeps the draft of a post on the screen below', async ({
  page,
  backend,
  start,
}) => {
  await start();
  // The second group, which the user joins by the invitation below. The draft is written in the
  // first one.
  const club = backend.store().groups[1]!;
  await page.getByRole('tab', {name: 'Chat'}).click();
  await page.getByText(getGroup(backend).name).click();
  await page.getByRole('button', {name: 'Create post'}).last().click();
  const post = page.getByRole('textbox', {name: 'Write here...'});
  await post.fill('Half a post');
  await tap(page, {type: 'clientGroupInvite', clientGroupId: club.id});
  await page.getByRole('button', {name: 'Accept invitation'}).click();
  await expect(page.getByText('No posts yet').filter({visible: true})).toBeVisible();
  await page.getByRole('button', {name: 'Group info'}).click();
  await page.getByRole('button', {name: 'Leave group'}).click();
  await page.getByRole('button', {name: 'Leave', exact: true}).click();
  await expect(page.getByText('You left the group')).toBeVisible();
  // Leaving closes the screens of the club, which uncovers the unfinished post.
  await expect(post).toHaveValue('Half a post');
  await page.reload();
  await page.getByRole('tab', {name: 'Chat'}).click();
  await expect(page.getByText(club.name)).toHaveCount(0);
});
