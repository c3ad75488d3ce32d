import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

// One of the page's videos is missing on purpose.
test.use({expectedErrors: [/status of 404/]});

test.beforeEach(async ({page}) => {
  await page.goto('/gallery/media');
});

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
);

async function openMenuAndChoose(page: Page, source: string) {
  await page.getByRole('button', {name: 'Add a picture or video'}).click();
  await page.getByRole('button', {name: source}).click();
}

const upload = (page: Page) => page.getByRole('button', {name: 'Upload', exact: true}).click();

/** Whether the browser has really decoded what the element shows. */
const hasPicture = (page: Page, place: string) =>
  page
    .getByTestId(place)
    .locator('img, video')
    .first()
    .evaluate((element: HTMLImageElement | HTMLVideoElement) =>
      'naturalWidth' in element ? element.naturalWidth > 0 : element.videoWidth > 0,
    );

test('a picked picture is uploaded, and is there again after a reload', async ({page}) => {
  const chooser = page.waitForEvent('filechooser');
  await openMenuAndChoose(page, 'Open gallery');
  await (await chooser).setFiles({name: 'progress.PNG', mimeType: 'image/png', buffer: PIXEL});
  await expect.poll(() => hasPicture(page, 'PICKED')).toBe(true);

  await upload(page);
  await expect.poll(() => hasPicture(page, 'UPLOADED')).toBe(true);
  await page.reload();
  await expect.poll(() => hasPicture(page, 'UPLOADED')).toBe(true);
});

test('a video is recorded with the camera, uploaded, and played in full screen', async ({page}) => {
  await openMenuAndChoose(page, 'Record a video');
  const camera = page.getByRole('dialog');
  await camera.getByRole('button', {name: 'Record a video'}).click();
  await page.waitForTimeout(1500); // the length of the video
  await camera.getByRole('button', {name: 'Stop'}).click();
  await camera.getByRole('button', {name: 'Ok'}).click();
  await upload(page);

  const uploaded = page.getByTestId('UPLOADED');
  await uploaded.getByRole('button', {name: 'play video'}).click();
  const fullscreenVideo = () =>
    page.evaluate(() => (document.fullscreenElement as HTMLVideoElement | null)?.currentTime ?? 0);
  await expect.poll(fullscreenVideo).toBeGreaterThan(0.3);
  // At its end the full-screen player closes by itself.
  await expect(uploaded.getByRole('button', {name: 'play video'})).toBeVisible();
  expect(await page.evaluate(() => document.fullscreenElement)).toBeNull();
});

test('a sound is recorded and played, one at a time', async ({page}) => {
  await page.getByRole('button', {name: 'Record', exact: true}).click();
  await page.waitForTimeout(1500); // the length of the recording
  await page.getByRole('button', {name: 'Stop recording'}).click();

  await page.getByRole('button', {name: 'Play voice note'}).click();
  await expect(page.getByRole('button', {name: 'Pause voice note'})).toBeVisible();
  await page.getByRole('button', {name: 'Play recording'}).click();
  await expect(page.getByRole('button', {name: 'Pause recording'})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Play voice note'})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Play recording'})).toBeVisible();
});
