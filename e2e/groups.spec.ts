import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

// A failed upload is reported.
test.use({expectedErrors: [/ERR_FAILED|Failed to (fetch|load)/]});

const getGroup = (backend: DemoBackend) => backend.store().groups[0]!;
const posts = (page: Page) => page.getByTestId('GroupPost').filter({visible: true});
const createButton = (page: Page) => page.getByRole('button', {name: 'Create post'}).last();

async function openGroup(page: Page, tab: string) {
  await page.getByRole('tab', {name: tab}).click();
  await page.getByText('Strong together').click();
  await expect(posts(page).first()).toBeVisible();
}

async function pickPhoto(page: Page) {
  const photo = await page.screenshot();
  await page.getByRole('button', {name: 'Add image or video'}).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('Open gallery').click();
  await (await chooser).setFiles({name: 'photo.png', mimeType: 'image/png', buffer: photo});
}

test('a post with a mention and a photo outlives a failed upload, and stands on top of both tabs', async ({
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
  await page.route(/\/uploads\//, route => route.abort(), {times: 1});
  await createButton(page).click();
  await expect(page.getByText('An error occurred. Please try again.')).toBeVisible();
  await expect(field).toHaveValue('Found the way up, @Elin Dahl ');
  await createButton(page).click();

  // The pinned post keeps its place above.
  await expect(posts(page).nth(1)).toContainText('Found the way up, Elin Dahl');
  await expect(posts(page).nth(1).getByRole('imagebutton').or(posts(page).nth(1).locator('img'))).not.toHaveCount(0);
  await page.getByRole('tab', {name: 'Your conversations'}).click();
  await expect(posts(page).filter({hasText: 'Found the way up'}).last()).toBeInViewport();
  expect(getGroup(backend).posts.filter(({body}) => body.startsWith('Found the way up'))).toHaveLength(1);

  await start('coach@demo.test');
  await openGroup(page, 'Groups');
  const post = posts(page).filter({hasText: 'Found the way up'});
  await post.getByTestId('ReactionButton').click();
  await expect(post.getByRole('button', {name: 'You gave a high five'})).toBeVisible();
  await expect.poll(() => getGroup(backend).posts[0]!.highFives).toHaveLength(1);
});

test('the feed of a group with 1,000 posts keeps its place when somebody comes back to it', async ({
  page,
  backend,
  start,
}) => {
  backend.store().inventPosts(1000);
  await start();
  await openGroup(page, 'Chat');
  await page.mouse.move(200, 500);
  const far = posts(page).filter({hasText: /#30$|#30\D/});
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(far.first()).toBeInViewport({timeout: 200});
  }).toPass();
  await far.first().getByTestId('CommentButton').click();
  await expect(page.getByTestId('GroupPostScreenCommentInput')).toBeVisible();
  await page.getByRole('button', {name: 'back'}).last().click();
  await expect(far.first()).toBeInViewport();
});
