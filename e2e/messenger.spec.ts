/*
 * Covers the chat between a client and a coach, including notifications, drafts, lost connections
 * and scrolling. Messages from the coach are written straight into the backend's store, and the
 * page hears of them through a push event or a simulated tap on a notification. What the client
 * sends is checked in the page and in the store, because a duplicate could show up in just one of
 * them. Loading the page with a notification restarts the app, whereas a tap reaches the running
 * one.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {generateMessages, writeAsCoach} from '../demo/features/messenger';
import {expect, test} from './fixtures';

// The browser logs the failed request.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|sendMessage/]});

/**
 * The tests that sign in without an address act as this client, so changes to this record show up
 * in their chat.
 */
const getClient = (backend: DemoBackend) => backend.store().clients[0]!;
// Covered screens stay in the page.
const field = (page: Page) => page.getByTestId('ChatTextInput').filter({visible: true});
const send = (page: Page) => page.getByTestId('ChatSendButton').click();
const list = (page: Page) => page.getByTestId('ChatList');

/** Opens the app from a notification. */
const openWith = (page: Page, data: object) => page.goto(`/?notification=${encodeURIComponent(JSON.stringify(data))}`);

/** Taps a notification while the app is open. */
const tap = (page: Page, data: object) =>
  page.evaluate(message => new BroadcastChannel('vexia-demo').postMessage(message), {
    type: 'notification',
    data,
  });

test('a notification opens the chat, where a reply is sent once', async ({page, backend, start}) => {
  const client = getClient(backend);
  await start();
  const tab = page.getByTestId('GroupOrChat');
  await expect(tab).toBeVisible();
  writeAsCoach(backend.store(), client, 'How was it?');
  await tap(page, {type: 'newMessage'});
  await expect(list(page).getByText('How was it?')).toBeInViewport();
  // Opening the chat must mark every message from the coach as read, not only the newest.
  await expect.poll(() => client.messages.some(({isFromCoach, readAt}) => isFromCoach && !readAt)).toBe(false);

  // New messages still scroll the list if it is close to the end.
  await list(page).evaluate(scroller => (scroller.scrollTop = 30));
  writeAsCoach(backend.store(), client, 'And your knee?');
  backend.store().pushService.notify([client.accountId], {type: 'newMessage'});
  await expect(list(page).getByText('And your knee?')).toBeInViewport({ratio: 1});

  await field(page).fill('Hard, and good!');
  await send(page);
  await expect(field(page)).toHaveValue('');
  await expect(list(page).getByText('Hard, and good!')).toHaveCount(1);
  // The page may show a message before the backend has it, so the store is polled as well.
  await expect.poll(() => client.messages.filter(({body}) => body === 'Hard, and good!')).toHaveLength(1);
  // After a restart the list comes from the backend alone, which would reveal a copy that the
  // running app had hidden.
  await openWith(page, {type: 'newMessage'});
  await expect(list(page).getByText('Hard, and good!')).toHaveCount(1);

  await start('coach@demo.test');
  await openWith(page, {type: 'newClientMessage', clientProfileId: client.id});
  await expect(list(page).getByText('Hard, and good!')).toBeInViewport();
  await expect(list(page).getByText(/^Read: Today/)).toBeVisible();
});

test('offline, a message stays in the text field and can be sent later', async ({page, context, backend, start}) => {
  const client = getClient(backend);
  await start();
  await openWith(page, {type: 'newMessage'});
  await field(page).fill('From the basement');
  // The connection is cut only after the chat has loaded, so that sending is the step that fails.
  await context.setOffline(true);
  await send(page);
  await expect(page.getByText(/message not sent/)).toBeVisible();
  await expect(field(page)).toHaveValue('From the basement');
  await context.setOffline(false);
  // Leaving the chat and returning shows that the unsent text outlives the screen.
  await page.getByRole('button', {name: 'back'}).click();
  await tap(page, {type: 'newMessage'});
  await expect(field(page)).toHaveValue('From the basement');
  await send(page);
  await expect(field(page)).toHaveValue('');
  // One copy in the store means that the failed attempt wasn't delivered in addition to the later
  // one.
  await expect.poll(() => client.messages.filter(({body}) => body === 'From the basement')).toHaveLength(1);
});

test('a notification about another client opens their conversation', async ({page, backend, start}) => {
  const [maja, ida] = backend.store().clients;
  await start('coach@demo.test');
  await openWith(page, {type: 'newClientMessage', clientProfileId: maja!.id});
  await field(page).fill('For Maja alone');
  await tap(page, {type: 'newClientMessage', clientProfileId: ida!.id});
  await expect(page.getByText('Ida Novak', {exact: true}).filter({visible: true})).toBeVisible();
  // The draft belongs to its conversation. It must not appear in the second client's field, and it
  // must still be there after going back.
  await expect(field(page)).toHaveValue('');
  await page.getByRole('button', {name: 'back'}).click();
  await expect(field(page)).toHaveValue('For Maja alone');
});

test('new messages don’t change the scroll position, and the list loads back to the first message', async ({
  page,
  backend,
  start,
}) => {
  const client = getClient(backend);
  // A long history is needed so that the first message isn't in view at the start and has to be
  // reached by scrolling.
  generateMessages(client, 60);
  await start();
  await openWith(page, {type: 'newMessage'});
  await expect(list(page)).toBeVisible();
  const first = list(page).getByText(/^1\. So/);
  // Older messages load while scrolling and make the list longer, so one jump to the end isn't
  // enough. Each round jumps to the current end and allows 300 ms for the first message to appear.
  await expect(async () => {
    await list(page).evaluate(element => (element.scrollTop = element.scrollHeight));
    await expect(first).toBeInViewport({timeout: 300});
  }).toPass();
  await expect(first).toHaveCount(1);

  const getTop = async () => Math.round((await first.boundingBox())!.y);
  const before = await getTop();
  writeAsCoach(backend.store(), client, 'Are you there?');
  // Set up before the push so that the response can't be missed. Without waiting for it, the two
  // checks below could pass simply because the message hasn't arrived yet.
  const answer = page.waitForResponse(async response => (await response.text()).includes('Are you there?'));
  backend.store().pushService.notify([client.accountId], {type: 'newMessage'});
  await answer;
  await expect(list(page).getByText('Are you there?')).not.toBeInViewport();
  // The message is added at the other end of the list, and the text being read must stay at the
  // same rounded pixel.
  expect(await getTop()).toBe(before);

  // Tapping the notification scrolls to the new message.
  await tap(page, {type: 'newMessage'});
  await expect(list(page).getByText('Are you there?')).toBeInViewport();
});
