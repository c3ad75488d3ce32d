/*
 * Logs food in the diary in four ways: from the recent foods, from the search, as a custom food
 * and by scanning a barcode. The usual path is to open the diary, open a meal, select foods and
 * press "Log", and the helpers cover these steps. Earlier screens stay in the page below the
 * current one, so many lookups are limited to what isn't covered. The camera is replaced by a
 * drawn barcode.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

/** Excludes hidden pages and covered screens. */
const within = (page: Page) => page.locator(':not([inert] *, [aria-hidden=true] *)');

const openDiary = (page: Page) => page.getByRole('button', {name: /calories logged today/}).click();
const openMeal = (page: Page, meal: string) =>
  page
    .getByRole('button', {name: `Log, ${meal}`})
    .and(within(page))
    .click();
const pick = (page: Page, food: string) =>
  page
    .getByRole('button', {name: `+ ${food}`, exact: true})
    .and(within(page))
    .click();
const log = (page: Page) => page.getByRole('button', {name: 'Log', exact: true}).click();
const search = (page: Page) => page.getByPlaceholder('Search food or recipe');

test('a food from the search and a recent one can be logged together', async ({page, start}) => {
  await start();
  await openDiary(page);
  await openMeal(page, 'Dinner');
  await pick(page, 'Banana');

  await search(page).click();
  // While the search is open, the selected foods can't be logged, so the food found has to be
  // added first.
  await expect(page.getByRole('button', {name: 'Log', exact: true})).toBeHidden();
  // The pause between keys imitates a person, so the search sees the text grow letter by letter.
  await page.keyboard.type('rice', {delay: 30});
  await page.getByText('Brown rice, cooked').click();
  await page.getByRole('textbox', {name: 'Serving size'}).fill('150');
  await page.getByRole('button', {name: 'Add', exact: true}).click();
  await expect(page.getByText(/^150 grams • \d+ calories$/)).toBeVisible();

  // Leaving with selected foods requires confirmation.
  await page.getByText('Cancel', {exact: true}).click();
  await page.getByRole('button', {name: 'back', exact: true}).click();
  // Cancelling the dialog stays on the screen and keeps both selected foods, which the next line
  // logs.
  await page.getByRole('dialog').getByRole('button', {name: 'Cancel'}).click();
  await log(page);

  // The first entry is the rice from the search, the second the banana from the recent foods. Both
  // have to be there before and after the reload.
  const entries = [/^150 grams • \d+ calories$/, /^1 piece • 107 calories$/];
  for (const entry of entries) await expect(page.getByText(entry).and(within(page)).first()).toBeVisible();
  await page.reload();
  await openDiary(page);
  for (const entry of entries) await expect(page.getByText(entry).and(within(page)).first()).toBeVisible();
});

test('the Tab key reaches all elements below the search field', async ({page, start}) => {
  await start();
  await openDiary(page);
  await openMeal(page, 'Breakfast');
  await page.getByRole('button', {name: 'Quick add'}).focus();
  for (const next of [
    search(page),
    page.getByRole('button', {name: 'Scan a barcode'}),
    page.getByRole('tab', {name: 'Recents'}),
    // Around noon, lunch is the latest meal.
    page.getByRole('button', {name: /•/}).and(within(page)).first(),
  ]) {
    // The loop follows the expected order from the "Quick add" button on, and each press has to
    // move the focus by exactly one element.
    await page.keyboard.press('Tab');
    await expect(next).toBeFocused();
  }
});

test('a custom food can be added, and appears in the recent foods', async ({page, start}) => {
  await start();
  await openDiary(page);
  await openMeal(page, 'Lunch');
  await search(page).click();
  await page.keyboard.type('grandma’s secret');
  await expect(page.getByText('Item not found').and(within(page))).toBeVisible();
  await page.getByRole('button', {name: 'Quick add'}).and(within(page)).click();
  await page.getByRole('textbox', {name: 'Name'}).fill('Grandma’s secret');
  // The comma is read as a decimal separator: 312.5 is rounded to the 313 calories expected below.
  await page.getByRole('textbox', {name: 'Calories'}).fill('312,5');
  await page.getByRole('button', {name: 'Add', exact: true}).click();
  // "Log" replaces "Add" in the same place, where taps are ignored for a moment.
  await expect(page.getByText('1 serving • 313 calories')).toBeVisible();
  await expect(page.getByTestId('second-press')).toHaveCount(0);
  await log(page);
  await expect(page.getByText('Grandma’s secret').and(within(page))).toHaveCount(1);

  await openMeal(page, 'Snacks');
  await pick(page, 'Grandma’s secret');
  await log(page);
  // One entry is from lunch and the other from the snacks, so selecting the food again adds an
  // entry instead of moving the first one.
  await expect(page.getByText('Grandma’s secret').and(within(page))).toHaveCount(2);
});

/** The barcode 2000000000114: 1 is a dark bar, 0 a gap. */
const BARS = '10100011010001101010011101001110001101010011101010111001011100101110010110011011001101011100101';

/** Replaces the camera with an image of a barcode. Runs in the page. */
function showBarcode(bars: string) {
  // The function is sent to the browser as source text and can't see BARS, which is why the bars
  // are a parameter.
  const canvas = document.createElement('canvas');
  canvas.width = 640;
  canvas.height = 480;
  const context = canvas.getContext('2d')!;
  // The stream only has frames while the canvas changes.
  setInterval(() => {
    context.fillStyle = 'white';
    context.fillRect(0, 0, 640, 480);
    context.fillStyle = 'black';
    // Each digit is 4 pixels wide. The 95 digits take up 380 pixels, from 130 to 510, which leaves
    // a white margin of 130 on both sides.
    for (let bar = 0; bar < bars.length; bar++) if (bars[bar] === '1') context.fillRect(130 + bar * 4, 120, 4, 240);
  }, 100);
  // The app gets this stream whatever constraints it asks for. Up to 10 frames per second match
  // the redrawing every 100 milliseconds.
  navigator.mediaDevices.getUserMedia = () => Promise.resolve(canvas.captureStream(10));
}

test('a scanned product can be logged', async ({page, start}) => {
  // Has to be registered before the page loads, so that the replacement is in place before the
  // app's own scripts run.
  await page.addInitScript(showBarcode, BARS);
  await start();
  await openDiary(page);
  await openMeal(page, 'Breakfast');
  await page.getByRole('button', {name: 'Scan a barcode'}).click();
  await expect(page.getByRole('heading', {name: 'Crunchy hazelnut muesli'})).toBeVisible();
  await page.getByRole('button', {name: 'Add', exact: true}).click();
  await log(page);
  await expect(page.getByRole('button', {name: /^Crunchy hazelnut muesli/}).and(within(page))).toBeVisible();
});
