/*
 * Lets a coach and a client chat live in two browser contexts, then changes the user on the
 * client's side. Events that arrive there afterwards are recorded through the browser's debugging
 * protocol. The new user must get their own events and none meant for the previous one.
 */
import type {Page} from '@playwright/test';

import {expect, openOnSecondPhone, signIn, test} from './fixtures';

const list = (page: Page) => page.getByTestId('ChatList');

async function write(page: Page, text: string) {
  await page.getByTestId('ChatTextInput').fill(text);
  await page.getByTestId('ChatSendButton').click();
}

test('a client and a coach see each other’s messages immediately, but not those of the previous user', async ({
  page: coach,
  browser,
  backend,
  start,
}) => {
  const {id: clientProfileId} = backend.store().clients[0]!;
  const notification = JSON.stringify({type: 'newClientMessage', clientProfileId});
  await start('coach@demo.test');
  await coach.goto(`/?notification=${encodeURIComponent(notification)}`);
  const client = await openOnSecondPhone(browser, 'client@demo.test');
  await client.getByTestId('GroupOrChat').click();
  await client.getByRole('button', {name: /^Elin Dahl/}).click();
  await write(client, 'Are you there?');
  await expect(list(coach).getByText('Are you there?')).toBeVisible();
  await write(coach, 'Always');
  await expect(list(client).getByText('Always')).toBeVisible();

  await client.getByRole('button', {name: 'back'}).click();
  await client.getByRole('tab', {name: 'You'}).click();
  await client.getByRole('button', {name: 'Settings'}).click();
  await client.getByText('Log out').click();
  await signIn(client, 'check-in@demo.test');
  await expect(client.getByText('Hey Sara!')).toBeVisible();

  // Recording begins after the new sign-in, so events from the first conversation aren't counted.
  const received: string[] = [];
  const session = await client.context().newCDPSession(client);
  session.on('Network.eventSourceMessageReceived', ({data}) => received.push(data));
  await session.send('Network.enable');
  await write(coach, 'Good night');
  // The message has to be stored before the marker event below is sent, or its absence would prove
  // nothing.
  await expect.poll(() => backend.store().clients[0]!.messages[0]!.body).toBe('Good night');
  const sara = backend.store().accounts.find(({email}) => email === 'check-in@demo.test')!;
  // The event stream may not be connected yet, so the push is repeated until one arrives. Once it
  // has, the missing newMessage event can't be explained by a dead stream.
  await expect(() => {
    backend.store().pushService.notify([sara.id], {type: 'benefits'});
    expect(received).toContain('{"type":"benefits"}');
  }).toPass();
  expect(received).not.toContain('{"type":"newMessage"}');
  await client.close();
});
