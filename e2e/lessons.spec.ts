/*
 * Covers reading a lesson, sending feedback on it, playing its audio and opening it offline. The
 * tests go to the library through the You tab and use helpers that address the visible screen,
 * because lessons and the chat open on top of each other. Notifications are posted to the app over
 * a broadcast channel, and faults or an offline browser simulate a bad connection.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

// A lost response and a lost connection.
test.use({expectedErrors: [/Failed to (load|fetch)|ERR_/]});

/**
 * Of several visible matches the last one in the page is taken, which is the one on the screen
 * opened most recently. `exact` has no effect when the name is a regular expression.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).filter({visible: true}).last();
const card = (page: Page, name: string) => page.getByRole('button', {name: new RegExp(name)}).filter({visible: true});
async function openLibrary(page: Page) {
  await page.getByRole('tab', {name: /You/}).click();
  await page.getByText('Library', {exact: true}).filter({visible: true}).click();
  await button(page, 'View all').click();
}
const thoughts = (page: Page) => page.getByLabel(/^Share your thoughts/).filter({visible: true});

test('feedback on a lesson is sent to the chat once', async ({page, backend, start}) => {
  const client = backend.store().clients[0]!;
  await start();
  await openLibrary(page);
  const lesson = card(page, 'Why protein keeps you full');
  await expect(lesson).toContainText('NEW');
  await lesson.click();
  await thoughts(page).fill('Half-written');

  // Opening another lesson on top doesn't affect the draft.
  const sent = await page.request.post('/demo/notification', {form: {title: 'Your coach sends a lesson'}});
  // The demo backend answers with the notification's data, which the test then passes to the
  // running app itself.
  const notification: unknown = await sent.json();
  await page.evaluate(
    data => new BroadcastChannel('vexia-demo').postMessage({type: 'notification', data}),
    notification,
  );
  await expect(page.getByText('Drink before you are thirsty').filter({visible: true})).toBeVisible();
  // The lesson on top has a field of its own, which must not show the other lesson's draft.
  await expect(thoughts(page)).toHaveValue('');
  await button(page, 'close').click();
  await expect(thoughts(page)).toHaveValue('Half-written');

  // Breaks one request that sends the feedback. The message still has to arrive, and the count at
  // the end of the test shows that trying again didn't duplicate it.
  backend.faults.add({match: 'SendRichLessonFeedback_Message', status: 0, times: 1});
  await thoughts(page).fill('Beans for breakfast!');
  await button(page, 'Send').click();
  await expect(page.getByText('Chat message sent')).toBeVisible();
  // After a reload, the labels on the cards can't come from the state of the previous page.
  await page.reload();
  await openLibrary(page);
  await expect(card(page, 'Drink before you are thirsty')).toContainText('Today');
  await expect(lesson).toContainText('Today');
  expect(client.messages.filter(({body}) => body === 'Beans for breakfast!')).toHaveLength(1);
});

test('a lesson’s audio keeps playing in the chat, and its button updates when another sound pauses it', async ({
  page,
  start,
}) => {
  await start();
  await openLibrary(page);
  await card(page, 'Ninety seconds').click();
  await button(page, 'Play').click();
  // The sound has to be running before the chat opens, or there would be nothing to pause.
  await expect(page.getByText('00:02')).toBeVisible();
  await page.evaluate(() =>
    new BroadcastChannel('vexia-demo').postMessage({type: 'notification', data: {type: 'newMessage'}}),
  );
  await page.getByTestId('ChatList').getByRole('button', {name: 'Play', exact: true}).click();
  await button(page, 'back').click();
  // This click succeeds only if the lesson's button has gone back to "Play". If it had missed the
  // pause, it would still be labelled "Pause" and the click would time out.
  await button(page, 'Play').click();
  await expect(button(page, 'Pause')).toBeVisible();
});

test('all lessons of the library can be read offline', async ({page, start}) => {
  await start();
  await openLibrary(page);
  await card(page, 'Sleep like an athlete').click();
  await button(page, 'close').click();
  // The lesson opened next wasn't opened before in this test, so its content must have been stored
  // along with the library.
  await page.context().setOffline(true);
  await card(page, 'A plate that works every time').click();
  await expect(page.getByText(/Half vegetables/)).toBeVisible();
});
