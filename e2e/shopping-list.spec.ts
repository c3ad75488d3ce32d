/*
 * Takes one meal from the meal plan to the shopping list, changes the list offline, and checks it
 * after a reload and after removing and restoring the meal. Each step builds on the state left by
 * the one before.
 */
import type {Locator} from '@playwright/test';

import {expect, showTabs, test} from './fixtures';

// The introduction loads an external font, and Playwright tries to run scripts in its sandboxed frame.
test.use({expectedErrors: [/ERR_NAME_NOT_RESOLVED|ERR_INTERNET_DISCONNECTED|^Blocked script/]});

/** A long press by touch, after which browsers may also send a click. */
async function holdDown(target: Locator) {
  const {x, y} = (await target.boundingBox())!;
  // Touches are sent through the DevTools protocol, so this helper needs a Chromium browser.
  const finger = await target.page().context().newCDPSession(target.page());
  await finger.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x: x + 20, y: y + 20}]});
  // The finger stays down until the dialog appears, so no holding time has to be guessed; lifting
  // it must then leave the dialog open.
  await expect(target.page().getByRole('dialog')).toBeVisible();
  await finger.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
}

test('the shopping list of a meal works offline and keeps its state', async ({page, context, backend, start}) => {
  showTabs(backend, {nutrition: ['mealPlan', 'shoppingList']});
  const button = (name: string | RegExp) => page.getByRole('button', {name});
  const item = (name: string) => page.getByRole('checkbox', {name});

  await start();
  await button(/Lean and strong/).click();
  await button('Go to meal plan').click();
  await button(/^Overnight oats/).click();

  // The amounts depend on the servings.
  await button('1').click();
  // Two steps raise the servings from 1 to 3, which the later "3 servings" and "3x" rely on.
  await page.getByRole('slider').press('ArrowUp');
  await page.getByRole('slider').press('ArrowUp');
  await button('Save').click();
  await expect(page.getByText('150 g', {exact: true})).toBeVisible();
  await button('Add to list').dblclick();
  await expect(page.getByText('3 servings added to shopping list')).toBeVisible();
  await button('Open list').last().click();
  await expect(button(/Overnight oats.*3x/)).toBeVisible();

  await context.setOffline(true);
  // The second click of the double click must not undo the first: one item has to end up checked.
  await item('150g Rolled oats').dblclick();
  await expect(page.getByRole('checkbox', {checked: true})).toHaveCount(1);
  await button('Add your own item').click();
  await page.keyboard.type('Dish soap');
  await page.keyboard.press('Enter');
  await item('Dish soap').click();
  // The reload needs the network for the page itself; what was changed offline has to be there
  // afterwards.
  await context.setOffline(false);

  await page.reload();
  await expect(button(/Shopping list/)).toContainText('3 items');
  await button(/Shopping list/).click();
  await expect(button(/Overnight oats.*3x/)).toBeVisible();
  await expect(item('150g Rolled oats')).toBeChecked();
  await expect(item('Dish soap')).toBeChecked();
  await expect(item('450g Greek yoghurt')).not.toBeChecked();

  // A long press removes a meal. A double tap on "Undo" only undoes one step.
  await holdDown(button(/Overnight oats/));
  await button('Remove from list').click();
  // The client's own item belongs to no meal, so it stays when the meal goes.
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await button('Undo').dblclick();
  await expect(button(/Overnight oats.*3x/)).toBeVisible();
  await expect(item('150g Rolled oats')).toBeChecked();
});
