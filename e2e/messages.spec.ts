/*
 * Reacts to a coach's message as the client, then signs in as the coach and looks for the reaction
 * in the same conversation. The long press is made of separate mouse steps. The backend's store
 * links the two sessions, so the reaction has to be saved there before the second start.
 */
import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

/** A long press. */
async function hold(page: Page, entry: Locator) {
  await entry.hover({position: {x: 20, y: 10}});
  await page.mouse.down();
  // The button stays down until the menu is there, so the press needs no fixed duration.
  await expect(page.getByTestId('hold-menu-backdrop')).toBeVisible();
  await page.mouse.up();
}

test('a client can react to a message with a long press', async ({page, backend, start}) => {
  const client = backend.store().clients[0]!;
  const newest = client.messages[0]!;
  await start();
  await page.goto(`/?notification=${encodeURIComponent('{"type":"newMessage"}')}`);
  const entry = page.getByTestId('ChatList').getByText(newest.body!);
  await expect(entry).toBeInViewport();
  // Measured before the menu opens, to compare with the position of its Copy button afterwards.
  const {y} = (await entry.boundingBox())!;

  await hold(page, entry);
  // The latest message moves up just enough to make space for its menu.
  const copy = page.getByRole('button', {name: 'Copy'});
  await expect(copy).toBeInViewport({ratio: 1});
  await expect.poll(async () => Math.abs((await copy.boundingBox())!.y - y)).toBeLessThan(150);
  await page.getByRole('button', {name: '💪'}).click();
  await expect(page.getByTestId('hold-menu-backdrop')).toBeHidden();
  await expect.poll(() => newest.reaction).toBe('💪');

  await start('coach@demo.test');
  const data = {type: 'newClientMessage', clientProfileId: client.id};
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify(data))}`);
  await expect(page.getByTestId('ChatList').getByLabel('💪').last()).toBeInViewport();
});
