/*
 * Tests that drafts, recordings and photos in the chat input are sent exactly once and to the
 * right conversation, even with failed uploads, slow requests and reloads. The tests add faults to
 * the backend, act while a request or recording is still going on, and then compare the stored
 * messages. `watchMessages` must be called before the first message is sent, since it counts from
 * that moment.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

// A rejected upload, and a reload during a request.
test.use({permissions: ['microphone', 'camera'], expectedErrors: [/status of 500|failed with status 500/]});

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
);

const field = (page: Page) => page.getByTestId('ChatTextInput').filter({visible: true});
const send = (page: Page) => page.getByTestId('ChatSendButton').filter({visible: true}).click();
const openChat = (page: Page) => page.goto(`/?notification=${encodeURIComponent('{"type":"newMessage"}')}`);

const getClient = (backend: DemoBackend) => backend.store().clients[0]!;

/** Returns the text and file types of new messages, newest first. */
function watchMessages(backend: DemoBackend) {
  // Relies on the backend adding new messages to the front of this same array. With 10 messages
  // before and 12 now, the first 2 are returned.
  const {messages} = getClient(backend);
  const before = messages.length;
  return () =>
    messages
      .slice(0, messages.length - before)
      .map(({body, attachments}) => [body, ...(attachments ?? []).map(({kind}) => kind)].join(' ').trim());
}

async function pickPhoto(page: Page) {
  // Starts waiting before the clicks, because the event could otherwise fire before anyone
  // listens.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', {name: 'Attach photo or video'}).click();
  await page.getByRole('button', {name: 'Open gallery'}).click();
  await (await chooser).setFiles({name: 'squat.png', mimeType: 'image/png', buffer: PIXEL});
}

test('a voice memo is sent without the draft; photo and text are sent once after a failed upload', async ({
  page,
  backend,
  start,
}) => {
  const getSent = watchMessages(backend);
  await start();
  await openChat(page);
  await pickPhoto(page);
  await field(page).fill('Deep enough?');
  await field(page).blur();
  await page.getByRole('button', {name: 'Record a voice memo'}).click();
  await page.getByRole('button', {name: 'Record', exact: true}).click();
  await page.waitForTimeout(1500); // the length of the memo
  await page.getByRole('button', {name: 'Stop recording'}).click();
  await page.getByRole('button', {name: 'Send', exact: true}).last().click();
  // Only the memo may have been sent; the photo and the text stay behind as a draft.
  await expect.poll(getSent).toEqual(['audio']);
  await expect(field(page)).toHaveValue('Deep enough?');

  // Two failures: the app uploads the local file, then retries with its content.
  backend.faults.add({match: '/uploads/', status: 500, times: 2});
  await send(page);
  await expect(page.getByText(/Error while uploading/)).toBeVisible();
  await expect(field(page)).toHaveValue('Deep enough?');

  // This upload is only slow, not rejected. The delay leaves time to type the next text and leave
  // the chat while the photo is still under way.
  backend.faults.add({match: '/uploads/', delay: 1500, times: 1});
  await send(page);
  await field(page).fill('And the next set');
  await page.getByRole('button', {name: 'back'}).click();
  // Returns to the chat through a message inside the page. Loading a URL instead would restart the
  // app and interrupt the upload.
  await page.evaluate(() =>
    new BroadcastChannel('vexia-demo').postMessage({
      type: 'notification',
      data: {type: 'newMessage'},
    }),
  );
  await expect(field(page)).toHaveValue('And the next set');
  await expect.poll(getSent).toEqual(['Deep enough? image', 'audio']);
  await expect(page.getByRole('button', {name: 'Attach photo or video'})).toBeAttached();
  await send(page);
  // The new text has no “image” after it, so the photo wasn't attached a second time.
  await expect.poll(getSent).toEqual(['And the next set', 'Deep enough? image', 'audio']);
});

test('opening another conversation keeps the voice memo in its own, and waits until a video is finished', async ({
  page,
  backend,
  start,
}) => {
  const [maja, ida] = backend.store().clients;
  // Acts like a tap on a notification while the app keeps running, so a recording isn't ended by a
  // page load.
  const tapMessageOf = (clientProfileId: string) =>
    page.evaluate(data => new BroadcastChannel('vexia-demo').postMessage({type: 'notification', data}), {
      type: 'newClientMessage',
      clientProfileId,
    });
  const press = (name: string) => page.getByRole('button', {name, exact: true}).filter({visible: true}).last().click();
  const idaIsOpen = () => expect(page.getByText('Ida Novak', {exact: true}).filter({visible: true})).toBeVisible();
  await start('coach@demo.test');
  await page.goto(
    `/?notification=${encodeURIComponent(JSON.stringify({type: 'newClientMessage', clientProfileId: maja!.id}))}`,
  );
  await press('Record a voice memo');
  await press('Record');
  await page.waitForTimeout(1500); // the length of the memo
  // A voice memo doesn't hold up the other conversation. Going back finds the memo where it was
  // recorded, and “Cancel” is pressed there.
  await tapMessageOf(ida!.id);
  await idaIsOpen();
  await press('back');
  await press('Cancel');

  await press('Record a video');
  await press('Record');
  await page.waitForTimeout(1000); // the length of the video
  // During a video, the tap has to wait: the recording can still be stopped and sent, and only
  // then does the other conversation open.
  await tapMessageOf(ida!.id);
  await press('Stop recording');
  await press('Send');
  await idaIsOpen();
  // The video must belong to the client it was recorded for, not to the one whose notification was
  // tapped.
  await expect.poll(() => maja!.messages[0]!.attachments?.map(({kind}) => kind)).toEqual(['video']);
});

test('a message is neither lost nor duplicated by a reload during the request', async ({page, backend, start}) => {
  const getSent = watchMessages(backend);
  await start();
  await openChat(page);
  // Keeps the request open for a second, so that the reload happens before the response.
  backend.faults.add({match: 'ChatInputSharedMessageSend', delay: 1000, times: 1});
  await field(page).fill('On the train');
  // Created before sending, so that a fast request isn't missed. Awaiting it later makes sure that
  // the reload doesn't come before the request.
  const request = page.waitForRequest(/ChatInputSharedMessageSend/);
  await send(page);
  await field(page).fill('In a tunnel');
  await request;
  await page.reload();
  await expect.poll(getSent).toEqual(['On the train']);

  await openChat(page);
  await expect(field(page)).toHaveValue('In a tunnel');
  await send(page);
  await expect(field(page)).toHaveValue('');
  // Checked again after the chat was reopened, when a message that was still queued could have
  // been sent a second time.
  await expect.poll(getSent).toEqual(['In a tunnel', 'On the train']);
});
