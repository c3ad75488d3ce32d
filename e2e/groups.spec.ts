/*
 * Tests the feed of a group: writing a post with a mention and a photo, and returning to the place
 * where a post was opened. The first test lets an upload fail and sends the same form again, then
 * checks both tabs, the store and the view of a coach. Posts are looked up through `posts`, which
 * leaves out those of the inactive tab.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

// The browser logs the failed upload.
test.use({expectedErrors: [/ERR_FAILED|Failed to (fetch|load)|The upload failed/]});

const getGroup = (backend: DemoBackend) => backend.store().groups[0]!;
// The posts of the other tab are also in the page.
const posts = (page: Page) =>
  page.locator('[data-testid=GroupPost]:not([inert] *, [aria-hidden=true] *)').filter({visible: true});
/**
 * The feed and the form both have a button of this name. While the form is open, the last one is
 * the form's, so the same helper opens the form and sends it.
 */
const createButton = (page: Page) => page.getByRole('button', {name: 'Create post'}).last();

async function openGroup(page: Page, tab: string) {
  await page.getByRole('tab', {name: tab}).click();
  await page.getByText('Strong together').click();
  await expect(posts(page).first()).toBeVisible();
}

/**
 * Attaches a screenshot of the current page, so no image file is needed.
 */
async function pickPhoto(page: Page) {
  const photo = await page.screenshot();
  await page.getByRole('button', {name: 'Add image or video'}).click();
  // The wait has to begin before the tap that opens the chooser, or the event could be missed.
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('Open gallery').click();
  await (await chooser).setFiles({name: 'photo.png', mimeType: 'image/png', buffer: photo});
}

test('a post with a mention and a photo survives a failed upload, and appears at the top of both tabs', async ({
  page,
  backend,
  start,
}) => {
  await start();
  await openGroup(page, 'Chat');
  await page.getByRole('tab', {name: 'Your conversations'}).click();
  await expect(posts(page).first()).toContainText('Sunrise run');

  await createButton(page).click();
  const field = page.getByRole('textbox', {name: 'Write here...'});
  await field.pressSequentially('Found the way up, @elin');
  await page
    .getByRole('button', {name: /Elin Dahl/})
    .last()
    .click();
  await expect(field).toHaveValue('Found the way up, @Elin Dahl ');
  await pickPhoto(page);
  // Only requests for uploads are aborted. Once the route is removed, the second tap on the same
  // button can succeed.
  await page.route(/\/uploads\//, route => route.abort());
  await createButton(page).click();
  await expect(page.getByText('An error occurred. Please try again.')).toBeVisible();
  await expect(field).toHaveValue('Found the way up, @Elin Dahl ');
  await page.unroute(/\/uploads\//);
  await createButton(page).click();

  // The feed shows the mention without the "@" of the field.
  const post = posts(page).filter({hasText: 'Found the way up, Elin Dahl'});
  await expect(post).toBeInViewport();
  await page.getByRole('tab', {name: 'Your conversations'}).click();
  await expect(post).toBeInViewport();
  // The list has to match in length as well, so the failed attempt must not have left a second
  // post.
  expect(getGroup(backend).posts.filter(({body}) => body.startsWith('Found the way up'))).toMatchObject([
    {attachments: [{kind: 'image'}]},
  ]);

  await start('coach@demo.test');
  await openGroup(page, 'Groups');
  await post.getByTestId('ReactionButton').click();
  await expect(post.getByRole('button', {name: 'You gave a high five'})).toBeVisible();
  await expect.poll(() => getGroup(backend).posts[0]!.highFives).toHaveLength(1);
});

test('the feed keeps its scroll position after a post was opened', async ({page, start}) => {
  await start();
  await openGroup(page, 'Chat');
  // Wheel events go to whatever is under the mouse, so it has to be over the feed.
  await page.mouse.move(200, 500);
  const onSecondPage = posts(page).filter({hasText: 'The hill behind our house'});
  // Each try scrolls 500 px further and gives the post 300 ms to appear.
  await expect(async () => {
    await page.mouse.wheel(0, 500);
    await expect(onSecondPage.getByTestId('CommentButton')).toBeInViewport({timeout: 300});
  }).toPass();
  await onSecondPage.getByTestId('CommentButton').click();
  await expect(page.getByTestId('GroupPostScreenCommentInput')).toBeVisible();
  await page.getByRole('button', {name: 'back'}).last().click();
  await expect(onSecondPage.getByTestId('CommentButton')).toBeInViewport();
});
