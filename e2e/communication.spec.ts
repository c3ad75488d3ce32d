/*
 * Tests the chat from both sides: the client's overview cards after visiting a conversation, and
 * the coach's suggestions and pending lesson. Both tests keep a reference to the first client in
 * the store, so what the screen shows can be compared with the messages that the backend holds.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

/**
 * Screens that are covered can stay in the page, and Playwright refuses to act on several matches,
 * so only the visible one is used.
 */
const field = (page: Page) => page.getByTestId('ChatTextInput').filter({visible: true});
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name}).filter({visible: true});

test('the cards on the chat tab are updated after a visit to the chat and to an invitation', async ({
  page,
  backend,
  start,
}) => {
  const client = backend.store().clients[0]!;
  await start();
  await page.getByTestId('GroupOrChat').click();
  // The name of the card ends with the number of unread messages. After the visit it must end with
  // the reply itself, which proves that the badge is gone.
  const coach = button(page, /Elin Dahl.*And you finished it!.*1$/);
  await expect(button(page, /Run club.*Invitation sent/)).toBeVisible();
  expect(client.messages.filter(({isFromCoach, readAt}) => isFromCoach && !readAt)).toHaveLength(1);

  await coach.click();
  await field(page).fill('Sore, but happy');
  await page.getByTestId('ChatSendButton').filter({visible: true}).click();
  await expect(page.getByTestId('ChatList').getByText('Sore, but happy')).toBeVisible();
  await button(page, 'back').click();
  await expect(button(page, /Elin Dahl.*Sore, but happy$/)).toBeVisible();

  // Opening the invitation and going back, without answering it, must leave its card unchanged.
  await button(page, /Run club/).click();
  await button(page, 'back').click();
  await expect(button(page, /Run club.*Invitation sent/)).toBeVisible();
});

test('an edited suggestion is sent, and the pending lesson is sent once', async ({page, backend, start}) => {
  const client = backend.store().clients[0]!;
  const notification = {type: 'newClientMessage', clientProfileId: client.id};
  await start('coach@demo.test');
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify(notification))}`);
  await page.getByRole('button', {name: 'New smart suggestion'}).click();
  await page.getByRole('button', {name: 'Copy', exact: true}).click();
  await expect(field(page)).toHaveValue('Great week, Maja! What helped you most?');
  await field(page).fill('Great week, Maja! Same again?');
  await page.getByTestId('ChatSendButton').click();
  await expect(page.getByTestId('ChatList').getByText('Great week, Maja! Same again?')).toBeVisible();
  await expect(page.getByText('New smart suggestion')).toHaveCount(0);

  // The second click comes before the button can be relied on to have disappeared.
  await page.getByRole('button', {name: 'Send now'}).dblclick();
  await expect(page.getByTestId('ChatList').getByText('Eating out without stress', {exact: true})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Send now'})).toHaveCount(0);
  // Newest first, with the type standing in for an empty body. A lesson sent twice would fill both
  // places with 'lessonLink'.
  const bodies = client.messages.slice(0, 2).map(({type, body}) => body || type);
  expect(bodies).toEqual(['lessonLink', 'Great week, Maja! Same again?']);
});
