import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {generateMessages, writeAsCoach} from '../demo/features/messenger';
import {expect, test} from './fixtures';

// A message without a network is reported.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|sendMessage/]});

const getClient = (backend: DemoBackend) => backend.store().clients[0]!;
// A screen that another one covers stays in the page.
const field = (page: Page) => page.getByTestId('ChatTextInput').filter({visible: true});
const send = (page: Page) => page.getByTestId('ChatSendButton').click();
const list = (page: Page) => page.getByTestId('ChatList');

/** Starts the app with a tapped notification. */
const openWith = (page: Page, data: object) => page.goto(`/?notification=${encodeURIComponent(JSON.stringify(data))}`);

/** Sends to the open app, as the demo page does. */
const notify = (page: Page, data: object, isTapped: boolean) =>
  page.evaluate(message => new BroadcastChannel('vexia-demo').postMessage(message), {
    type: 'notification',
    data,
    isTapped,
  });

test('a notification opens the chat; the client reads and answers, once, and the coach has it', async ({
  page,
  backend,
  start,
}) => {
  const client = getClient(backend);
  await start();
  const tab = page.getByTestId('GroupOrChat');
  await expect(tab).toBeVisible();
  writeAsCoach(backend.store(), client, 'How was it?');
  await notify(page, {type: 'newMessage'}, true);
  await expect(list(page).getByText('How was it?')).toBeInViewport();
  await expect.poll(() => client.messages.some(({isFromCoach, readAt}) => isFromCoach && !readAt)).toBe(false);

  // A little further up the list still follows.
  await list(page).evaluate(scroller => (scroller.scrollTop = 30));
  writeAsCoach(backend.store(), client, 'And your knee?');
  await notify(page, {type: 'newMessage'}, false);
  await expect(list(page).getByText('And your knee?')).toBeInViewport({ratio: 1});

  await field(page).fill('Hard, and good!');
  await send(page);
  await expect(field(page)).toHaveValue('');
  await expect(list(page).getByText('Hard, and good!')).toHaveCount(1);
  await expect.poll(() => client.messages.filter(({body}) => body === 'Hard, and good!')).toHaveLength(1);
  await openWith(page, {type: 'newMessage'});
  await expect(list(page).getByText('Hard, and good!')).toHaveCount(1);

  await start('coach@demo.test');
  await openWith(page, {type: 'newClientMessage', clientProfileId: client.id});
  await expect(list(page).getByText('Hard, and good!')).toBeInViewport();
  await expect(list(page).getByText(/^Read: Today/)).toBeVisible();
});

test('without a network a message stays in the field, and is sent later', async ({page, context, backend, start}) => {
  const client = getClient(backend);
  await start();
  await openWith(page, {type: 'newMessage'});
  await field(page).fill('From the basement');
  await context.setOffline(true);
  await send(page);
  await expect(page.getByText(/message not sent/)).toBeVisible();
  await expect(field(page)).toHaveValue('From the basement');
  await context.setOffline(false);
  await page.getByRole('button', {name: 'back'}).click();
  await notify(page, {type: 'newMessage'}, true);
  await expect(field(page)).toHaveValue('From the basement');
  await send(page);
  await expect(field(page)).toHaveValue('');
  await expect.poll(() => client.messages.filter(({body}) => body === 'From the basement')).toHaveLength(1);
});

test('a coach’s notification of another client opens a conversation of its own', async ({page, backend, start}) => {
  const [maja, ida] = backend.store().clients;
  await start('coach@demo.test');
  await openWith(page, {type: 'newClientMessage', clientProfileId: maja!.id});
  await field(page).fill('For Maja alone');
  await notify(page, {type: 'newClientMessage', clientProfileId: ida!.id}, true);
  await expect(page.getByText('Ida Novak', {exact: true}).filter({visible: true})).toBeVisible();
  await expect(field(page)).toHaveValue('');
  await page.getByRole('button', {name: 'back'}).click();
  await expect(field(page)).toHaveValue('For Maja alone');
});

test('news don’t move the client away from an old message, and the first one is there', async ({
  page,
  backend,
  start,
}) => {
  const client = getClient(backend);
  generateMessages(client, 60);
  await start();
  await openWith(page, {type: 'newMessage'});
  await expect(list(page)).toBeVisible();
  const first = list(page).getByText(/^1\. So/);
  await expect(async () => {
    await list(page).evaluate(element => (element.scrollTop = element.scrollHeight));
    await expect(first).toBeInViewport({timeout: 300});
  }).toPass();
  await expect(first).toHaveCount(1);

  const getTop = async () => Math.round((await first.boundingBox())!.y);
  const before = await getTop();
  writeAsCoach(backend.store(), client, 'Are you there?');
  const answer = page.waitForResponse(async response => (await response.text()).includes('Are you there?'));
  await notify(page, {type: 'newMessage'}, false);
  await answer;
  await expect(list(page).getByText('Are you there?')).not.toBeInViewport();
  expect(await getTop()).toBe(before);

  // Who taps the notification wants to see it.
  await notify(page, {type: 'newMessage'}, true);
  await expect(list(page).getByText('Are you there?')).toBeInViewport();
});
