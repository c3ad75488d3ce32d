/*
 * Checks how an open app behaves when midnight passes: a view that follows today has to move on,
 * while a day picked by the user has to stay. The tests start from a fixed evening on a fake
 * clock, jump it forward with `wait`, and compare what the page shows with dates computed by
 * `day`. The clock has to be installed before the app starts, so that the app and the expectations
 * share the same starting moment.
 */
import type {Page} from '@playwright/test';
import {addDays, isSameDay, set} from 'date-fns';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

const spoken = new Intl.DateTimeFormat('en-US', {weekday: 'long', month: 'long', day: 'numeric'});
/** Ten minutes before midnight. */
const evening = set(new Date(), {hours: 23, minutes: 50, seconds: 0});
/**
 * Nights count from the starting evening: after waits of 12 and 24 hours the clock reads about
 * 11:50 two days later, which is `day(2)`.
 */
const day = (nights: number) => addDays(evening, nights);

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name});
/** Excludes hidden pages and covered screens. */
const within = (page: Page) => page.locator(':not([inert] *, [aria-hidden=true] *)');
const selectedDay = (page: Page) => page.locator('[aria-current=true]').and(within(page)).last();
/** Moves the clock while the app stays open. */
const wait = (page: Page, hours: number) => page.clock.fastForward(hours * 60 * 60 * 1000);

// The gesture library logs an error if a gesture is recreated within one frame, which lasts long with a fake clock.
test.use({expectedErrors: [/No handler for tag/]});

test.beforeEach(async ({page, backend, start}) => {
  showTabs(backend, {today: ['liveSession', 'calendarStrip'], activities: ['steps'], nutrition: ['foodDiary']});
  // Avoid celebrations, which would cover the screen.
  getDemoClient(backend).goals = [];
  await page.clock.install({time: evening});
  await start();
});

test('after midnight, “today” changes to the new day, but a day selected by the user stays', async ({page}) => {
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

  // Swiping the page selects the previous day.
  await page.getByRole('progressbar', {name: 'Protein'}).and(within(page)).hover();
  // The wheel event goes to wherever the mouse is, hence the hover before it. A negative distance
  // moves to the previous day, so `day(2)` becomes `day(1)`.
  await page.mouse.wheel(-390, 0);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));
  // The clock now reaches `day(3)`, but the diary has to keep `day(1)`, because the user swiped to
  // it.
  await wait(page, 24);
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(1)));

  await button(page, 'back').click();
  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(selectedDay(page)).toHaveAccessibleName(spoken.format(day(3)));
  await expect(liveSession).toBeHidden();
});

test('after midnight, steps are logged for the new day, and the chart moves on with the calendar', async ({
  page,
  backend,
}) => {
  await page.getByRole('tab', {name: 'Activities'}).click();
  await button(page, /Steps today/).click();
  const chart = page.getByRole('slider', {name: 'Steps'}).first();
  // Requires a count above zero before midnight; otherwise the exact totals below wouldn't show
  // that a new day has begun.
  await expect(chart).toHaveAttribute('aria-valuetext', /^Today: [1-9]/);

  await button(page, 'Steps actions').click();
  await button(page, 'Log steps').click();
  const count = page.getByRole('textbox', {name: 'Steps'});
  // The form stays open across midnight, so the entry has to get the day on which it is saved, not
  // the one on which the form was opened.
  await wait(page, 12);
  await count.fill('1234');
  await button(page, 'Add').click();
  await expect(count).toBeHidden();
  await expect(chart).toHaveAttribute('aria-valuetext', 'Today: 1,234 steps');
  const {trackedAt} = getDemoClient(backend).steps.find(log => log.count === 1234)!;
  expect(isSameDay(trackedAt!, day(1))).toBe(true);

  // A week after `day(1)` is `day(8)`, the same weekday, so one step back brings the chart to the
  // day with 1,234 steps.
  await wait(page, 7 * 24);
  await expect(chart).toHaveAttribute('aria-valuetext', 'Today: 0 steps');
  await expect(page.getByText('This week').first()).toBeVisible();
  await button(page, 'Previous').first().click();
  await expect(chart).toHaveAttribute('aria-valuetext', /: 1,234 steps$/);
});
