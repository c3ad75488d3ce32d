import type {Page} from '@playwright/test';
import {addDays, isSameDay, set} from 'date-fns';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

const spoken = new Intl.DateTimeFormat('en-US', {weekday: 'long', month: 'long', day: 'numeric'});
/** Ten minutes before midnight. */
const evening = set(new Date(), {hours: 23, minutes: 50, seconds: 0});
const day = (nights: number) => addDays(evening, nights);

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name});
/** Pages beside the shown one, and screens under an open one, can't be reached. */
const within = (page: Page) => page.locator(':not([inert] *, [aria-hidden=true] *)');
const selectedDay = (page: Page) => page.locator('[aria-current=true]').and(within(page)).last();
/** The app stays open, and its user comes back at ten to midnight, or in the morning. */
const wait = (page: Page, hours: number) => page.clock.fastForward(hours * 60 * 60 * 1000);

// A gesture that is set up anew within one frame says so. With the clock in a test's hands a frame lasts long.
test.use({expectedErrors: [/No handler for tag/]});

test.beforeEach(async ({page, backend, start}) => {
  showTabs(backend, {today: ['liveSession', 'calendarStrip'], activities: ['steps'], nutrition: ['foodDiary']});
  // Nothing is celebrated over what these walks look at.
  getDemoClient(backend).goals = [];
  await page.clock.install({time: evening});
  await start();
});

test('what was today is the new day in the morning, and a picked day stays', async ({page}) => {
  const liveSession = page.getByText(/Live session/);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(0)));
  await expect(liveSession).toContainText(/ on /);
  await wait(page, 12);
  await expect(liveSession).toContainText('today');
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));

  await page.getByRole('tab', {name: 'Nutrition'}).click();
  await button(page, /calories logged today/).click();
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));
  await wait(page, 24);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(2)));
  await expect(page.getByText(/^0 of/).and(within(page))).toBeVisible();

  // Over the day lies the way to the one before.
  await page.getByRole('progressbar', {name: 'Protein'}).and(within(page)).hover();
  await page.mouse.wheel(-390, 0);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));
  await wait(page, 24);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));

  await button(page, 'back').click();
  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(3)));
  await expect(liveSession).toBeHidden();
});

test('steps are those of today, count for today, and the week goes on with the calendar', async ({page, backend}) => {
  await page.getByRole('tab', {name: 'Activities'}).click();
  await button(page, /Steps today/).click();
  const chart = page.getByRole('slider', {name: 'Steps'}).first();
  await expect(chart).toHaveAttribute('aria-valuetext', /^Today: [1-9]/);

  await button(page, 'Steps actions').click();
  await button(page, 'Log steps').click();
  const count = page.getByRole('textbox', {name: 'Steps'});
  await wait(page, 12);
  await count.fill('1234');
  await button(page, 'Add').click();
  await expect(count).toBeHidden();
  await expect(chart).toHaveAttribute('aria-valuetext', 'Today: 1,234 steps');
  const {trackedAt} = getDemoClient(backend).steps.find(log => log.count === 1234)!;
  expect(isSameDay(trackedAt!, day(1))).toBe(true);

  await wait(page, 7 * 24);
  await expect(chart).toHaveAttribute('aria-valuetext', 'Today: 0 steps');
  await expect(page.getByText('This week').first()).toBeVisible();
  await button(page, 'Previous').first().click();
  await expect(chart).toHaveAttribute('aria-valuetext', /: 1,234 steps$/);
});
