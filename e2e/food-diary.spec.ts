import {addDays, startOfWeek, subWeeks} from 'date-fns';

import type {DemoBackend} from '../demo/backend';
import {ownRecords} from '../testing/ownRecords';
import {expect, test} from './fixtures';

const spoken = new Intl.DateTimeFormat('en-US', {weekday: 'long', month: 'long', day: 'numeric'});

/** What a day adds up to, for the eye. */
function countCalories(backend: DemoBackend, date: Date) {
  const day = new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())).toISOString().slice(0, 10);
  const entries = ownRecords(backend).diary.filter(entry => entry.day === day);
  return Math.round(entries.reduce((sum, {kcal}) => sum + (kcal ?? 0), 0)).toLocaleString('en-US');
}

test('a client looks through the days of the food diary, and swipes away what was not eaten', async ({
  page,
  backend,
  start,
}) => {
  const today = new Date();
  await start();
  const card = page.getByRole('button', {name: /calories logged today/});
  await expect(card).toContainText(`${countCalories(backend, today)} calories`);
  await card.click();

  const selectedDay = page.locator('[aria-current=true]').last();
  const expectDay = async (date: Date) => {
    await expect(selectedDay).toHaveAccessibleName(spoken.format(date));
    await expect(page.getByText(new RegExp(`^${countCalories(backend, date)} of`))).toBeInViewport();
  };
  await expectDay(today);

  // A swipe over the strip leads to another week, one over the day to the day beside it.
  await selectedDay.hover();
  await page.mouse.wheel(-390, 0);
  await expectDay(startOfWeek(subWeeks(today, 1)));
  await page.mouse.wheel(390, 0);
  await expectDay(today);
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
  await page.mouse.move(x + 80, y + 30, {steps: 5});
  await page.mouse.up();
  const before = countCalories(backend, today);
  await page.getByRole('button', {name: 'Delete, Banana'}).click();
  await expect(banana).toBeHidden();
  expect(countCalories(backend, today)).not.toBe(before);
  await expectDay(today);

  await page.reload();
  await expect(card).toContainText(`${countCalories(backend, today)} calories`);
});
