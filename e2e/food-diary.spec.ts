/*
 * Tests the food diary with swipes on its calendar strip, its pages and an entry. Expected totals
 * are calculated from the backend's entries at the moment of each check, so they stay correct
 * after a deletion. The first test uses the mouse and its wheel; the second sends touch events,
 * because it has to tap while a page is still moving.
 */
import {addDays, startOfWeek, subWeeks} from 'date-fns';

import type {DemoBackend} from '../demo/backend';
import {getDemoClient} from '../testing/getDemoClient';
import {expect, test} from './fixtures';

const spoken = new Intl.DateTimeFormat('en-US', {weekday: 'long', month: 'long', day: 'numeric'});

/** The total of a day, as displayed. */
function countCalories(backend: DemoBackend, date: Date) {
  // Keeps the local calendar date. At 00:30 on 5 March in UTC+2 it is still 4 March in UTC, so
  // converting the date directly would give the wrong day.
  const day = new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())).toISOString().slice(0, 10);
  const entries = getDemoClient(backend).diary.filter(entry => entry.day === day);
  // Entries without calories count as 0, and only the sum is rounded. The result has a separator,
  // such as 1,234.
  return Math.round(entries.reduce((sum, {kcal}) => sum + (kcal ?? 0), 0)).toLocaleString('en-US');
}

test('swiping changes the day of the food diary, and deletes entries', async ({page, backend, start}) => {
  const today = new Date();
  await start();
  const card = page.getByRole('button', {name: /calories logged today/});
  await expect(card).toContainText(`${countCalories(backend, today)} calories`);
  await card.click();

  const selectedDay = page.locator('[aria-current=true]').last();
  const expectDay = async (date: Date) => {
    await expect(selectedDay).toHaveAccessibleName(spoken.format(date));
    // Pages of other days may exist outside the visible area, so the total must be in the
    // viewport.
    await expect(page.getByText(new RegExp(`^${countCalories(backend, date)} of`))).toBeInViewport();
  };
  await expectDay(today);

  // Swiping the calendar strip changes the week, swiping the page changes the day.
  await selectedDay.hover();
  await page.mouse.wheel(-390, 0);
  // Moving back a week selects the first day of that week, a Sunday by default in date-fns.
  await expectDay(startOfWeek(subWeeks(today, 1)));
  await page.mouse.wheel(390, 0);
  await expectDay(today);
  // The wheel acts on whatever is under the pointer, so it has to leave the calendar strip first.
  await page.getByRole('progressbar', {name: 'Protein'}).hover();
  await page.mouse.wheel(-390, 0);
  await expectDay(addDays(today, -1));
  await page.mouse.wheel(390, 0);
  await expectDay(today);

  const banana = page.getByRole('button', {name: /^Banana/});
  await banana.scrollIntoViewIfNeeded();
  const {x, y} = (await banana.boundingBox())!;
  await page.mouse.move(x + 200, y + 30);
  await page.mouse.down();
  // Drags 120 pixels to the left in small steps, which reveals the delete button.
  await page.mouse.move(x + 80, y + 30, {steps: 5});
  await page.mouse.up();
  // Must be read before the deletion, as the store changes afterwards.
  const before = countCalories(backend, today);
  await page.getByRole('button', {name: 'Delete, Banana'}).click();
  await expect(banana).toBeHidden();
  await expect.poll(() => countCalories(backend, today)).not.toBe(before);
  await expectDay(today);

  await page.reload();
  await expect(card).toContainText(`${countCalories(backend, today)} calories`);
});

test('each swipe changes one day, and a day that is tapped during the animation stays selected', async ({
  page,
  start,
}) => {
  await start();
  await page.getByRole('button', {name: /calories logged today/}).click();
  const selectedDay = page.locator('[aria-current=true]').last();
  const {y} = (await page.getByRole('progressbar', {name: 'Protein'}).boundingBox())!;
  const finger = await page.context().newCDPSession(page);
  const swipe = async (from: number, to: number) => {
    const touch = (type: 'touchStart' | 'touchMove', x: number) =>
      finger.send('Input.dispatchTouchEvent', {type, touchPoints: [{x, y}]});
    await touch('touchStart', from);
    for (let step = 1; step <= 6; step++) await touch('touchMove', from + ((to - from) * step) / 6);
    await finger.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
  };
  const yesterday = addDays(new Date(), -1);
  await swipe(40, 350);
  await expect(selectedDay).toHaveAccessibleName(spoken.format(yesterday));
  await swipe(350, 40);
  await expect(selectedDay).toHaveAccessibleName(spoken.format(new Date()));

  const week = startOfWeek(new Date());
  // Picks a day of this week well away from today: Sunday from Wednesday on, otherwise Saturday.
  // On a Tuesday, that is four days ahead.
  const farOff = addDays(week, new Date().getDay() > 2 ? 0 : 6);
  // Measured before the swipe, so that the tap can follow while the page is still moving.
  const day = (await page.getByRole('img', {name: spoken.format(farOff)}).boundingBox())!;
  await swipe(40, 350);
  await page.touchscreen.tap(day.x + 10, day.y + 10);
  await expect(selectedDay).toHaveAccessibleName(spoken.format(farOff));
  // Wait until the page has stopped moving.
  await page.waitForTimeout(500);
  // The end of the animation could still select the day that was swiped to, so the first check
  // isn't enough.
  await expect(selectedDay).toHaveAccessibleName(spoken.format(farOff));
});
