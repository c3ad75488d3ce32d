/*
 * Sends a photo and a video through the browser's file chooser and records a voice memo with the
 * browser's microphone. Uploads are checked in the backend's store, while playback and decoding
 * are checked in the page. Conversations and posts are opened by loading the app with a
 * notification in the URL, which also serves as the restart after the photo is sent.
 */
import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

test.use({permissions: ['microphone', 'camera']});

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
);

const openWith = (page: Page, data: object) => page.goto(`/?notification=${encodeURIComponent(JSON.stringify(data))}`);
/**
 * Exact names matter here, as "Record" would otherwise match "Record a voice memo" too.
 */
const press = (place: Page | Locator, name: string) => place.getByRole('button', {name, exact: true}).click();

/** Whether the browser has loaded the image. */
const isDecoded = (picture: Locator) => picture.evaluate((image: HTMLImageElement) => image.naturalWidth > 0);

test('a selected photo is uploaded, and still displayed after a restart', async ({page, backend, start}) => {
  const {messages} = backend.store().clients[0]!;
  await start();
  await openWith(page, {type: 'newMessage'});
  // Waiting has to begin before the click that opens the chooser, or the event could be missed.
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Attach photo or video');
  await press(page, 'Open gallery');
  await (await chooser).setFiles({name: 'progress.PNG', mimeType: 'image/png', buffer: PIXEL});
  // A blob address means that the preview comes from the browser's memory, before anything is
  // sent.
  await expect.poll(() => isDecoded(page.locator('img[src^="blob:"]'))).toBe(true);

  await page.getByTestId('ChatSendButton').click();
  await expect.poll(() => messages[0]!.attachments?.map(({kind}) => kind)).toEqual(['image']);
  // The id exists only once the store has the attachment, so this locator can't be built before
  // the poll above succeeds.
  const sent = page.getByTestId('ChatList').locator(`img[src*="${messages[0]!.attachments![0]!.id}"]`);
  await expect.poll(() => isDecoded(sent)).toBe(true);
  // Loading the page anew drops the blob preview, so the picture now has to come from its stored
  // attachment.
  await openWith(page, {type: 'newMessage'});
  await expect.poll(() => isDecoded(sent)).toBe(true);
});

test('a video can be played in full screen and uploaded', async ({page, backend, start}) => {
  const [group] = backend.store().groups;
  const post = group!.posts[0]!;
  await start();
  await openWith(page, {clientGroupId: group!.id, postId: post.id});
  await press(page, 'Add image or video');
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Record a video');
  await (await chooser).setFiles('demo/assets/exercise.mp4');

  const playButton = page.getByRole('button', {name: 'play video'}).last();
  await playButton.click();
  // Yields 0 while nothing is in full screen, so exceeding 0.3 shows both that the video fills the
  // screen and that it is running.
  const fullscreenVideo = () =>
    page.evaluate(() => (document.fullscreenElement as HTMLVideoElement | null)?.currentTime ?? 0);
  await expect.poll(fullscreenVideo).toBeGreaterThan(0.3);
  // The full-screen player closes at the end of the video.
  await expect(playButton).toBeVisible();
  expect(await page.evaluate(() => document.fullscreenElement)).toBeNull();

  await press(page, 'Send');
  await expect.poll(() => post.comments[0]?.attachments?.map(({kind}) => kind)).toEqual(['video']);
});

test('a voice memo can be recorded, and playing it pauses the previous sound', async ({page, start}) => {
  await start();
  await openWith(page, {type: 'newMessage'});
  await press(page, 'Record a voice memo');
  await press(page, 'Record');
  await page.waitForTimeout(1500); // the length of the recording
  await press(page, 'Stop recording');

  // The coach's voice note is in the conversation, the recorded memo below the text field.
  const [note, memo] = [page.getByTestId('ChatList'), page].map(place => ({
    play: place.getByRole('button', {name: 'Play', exact: true}).last(),
    pause: place.getByRole('button', {name: 'Pause', exact: true}),
  }));
  await note!.play.click();
  await expect(note!.pause).toBeVisible();
  await memo!.play.click();
  // This has to come before the next check. The memo's locator covers the whole page, and two
  // matching Pause buttons would make it fail as ambiguous.
  await expect(note!.pause).toBeHidden();
  await expect(memo!.pause).toBeVisible();
  // The memo lasts about 1.5 seconds, and its Pause button disappears by itself when playback
  // ends.
  await expect(memo!.pause).toBeHidden();
});
