/*
 * Exercises the Today tab from start to reload: cached data, the task list, the add menu,
 * interrupted workouts, weight goals, layout stability and code loading. Tests choose the visible
 * widgets in the backend before calling start, because the tabs are built from that configuration.
 * Most results are checked again after a reload, which separates stored state from what the page
 * still has in memory. Short waits precede several checks that something is absent, since such a
 * check would otherwise pass before the element had a chance to appear.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {features} from '../demo/features';
import type {ProfileAppWidgetName} from '../demo/resolverTypes.generated';
import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

// The introduction loads an external font, and Playwright tries to run scripts in its sandboxed frame.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|ERR_NAME_NOT_RESOLVED|^Blocked script/]});

/**
 * The parts of a layout shift's source that are read below. The node is null when the element has
 * left the document.
 */
interface Shift {
  node: Node | null;
  previousRect: DOMRect;
  currentRect: DOMRect;
}

declare global {
  interface Window {
    /**
     * Filled inside the page by the init script and read back by the test, so both sides need the
     * type.
     */
    jumps: string[];
  }
}

const showOnToday = (backend: DemoBackend, ...today: ProfileAppWidgetName[]) => showTabs(backend, {today, you: []});

const tab = (page: Page, name: string) => page.getByRole('tab', {name});
/**
 * Playwright ignores exact for a regular expression, so a pattern may match any part of the name
 * unless it is anchored.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true});
/**
 * Both locators must match the same element, so a Today tab that is present but not selected isn't
 * enough.
 */
const expectToday = (page: Page) => expect(tab(page, 'Today').and(page.locator('[aria-selected=true]'))).toBeVisible();

test('Today keeps its data when a refetch fails and offline', async ({page, backend, start}) => {
  showOnToday(backend, 'calendarStrip', 'todo', 'steps');
  // The fault has to be in place before the start, because the refetch follows the first load
  // without any action by the test.
  backend.faults.add({match: 'TodayScreenRefetch', message: 'broken'});
  await start();
  // Proves that the refetch really failed before the data is checked.
  await expect(page.getByText('An error occurred')).toBeVisible();
  const task = page.getByRole('checkbox', {name: 'Phone away'});
  await expect(task).toBeVisible();
  // Load the other tab's code before going offline.
  await tab(page, 'You').click();
  await expect(button(page, 'Settings')).toBeVisible();

  await page.context().setOffline(true);
  // Leaving and returning twice makes the screen show its data again with no connection to load it
  // from.
  await tab(page, 'Today').click();
  await tab(page, 'You').click();
  await tab(page, 'Today').click();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await expect(task).toBeVisible();
  await expect(button(page, /Steps today/)).toBeVisible();
});

test('the task list shows the selected day, and a completed task stays completed after a reload', async ({
  page,
  backend,
  start,
}) => {
  showOnToday(backend, 'calendarStrip', 'todo');
  await start();
  const task = page.getByRole('checkbox', {name: 'Easy run'});
  const evening = page.getByRole('checkbox', {name: 'Phone away'});
  await evening.click();
  await expect(evening).toBeChecked();
  const today = page.locator('[aria-current=true]').last();
  // The wheel acts on whatever is under the pointer, so move it onto the calendar strip first.
  await today.hover();
  await page.mouse.wheel(390, 0);
  await expect(task).toBeHidden();
  // The reload returns to the initial day, where both tasks are listed again.
  await page.reload();
  await expect(task).toBeVisible();
  await expect(evening).toBeChecked();
});

test('everything can be added with two taps, and the back button returns to Today', async ({page, backend, start}) => {
  showOnToday(backend, 'calendarStrip');
  await start();
  const back = () => page.goBack();
  const leaveForm = async () => {
    await back();
    await button(page, 'Confirm').click();
  };
  // Each entry has the name of its button, a check that its screen has arrived, and the way back.
  // The last two are functions, so that nothing runs before its turn in the loop.
  const entries: [string, () => Promise<unknown>, () => Promise<unknown>][] = [
    ['Add check-in', () => expect(button(page, /^(Continue|Start check-in)$/)).toBeVisible(), leaveForm],
    ['Running', () => expect(page.getByText('Use your location')).toBeVisible(), back],
    ['Log other activity', () => expect(page.getByText('Choose activity')).toBeVisible(), back],
    [
      'Start workout',
      () => expect(button(page, /^Lower body/).first()).toBeVisible(),
      () => page.keyboard.press('Escape'),
    ],
    ['Schedule task', () => expect(button(page, 'Sleep')).toBeVisible(), () => button(page, 'Cancel').click()],
    ['Log food', () => expect(button(page, 'Breakfast')).toBeVisible(), () => page.keyboard.press('Escape')],
  ];
  for (const [entry, arrive, leave] of entries) {
    await test.step(entry, async () => {
      await button(page, 'Add').click();
      // The second click must not open the screen twice, otherwise leaving once wouldn't be enough
      // to get back to Today.
      await button(page, entry).dblclick();
      await arrive();
      await leave();
      await expect(page.getByRole('dialog')).toHaveCount(0);
      await expectToday(page);
    });
  }
});

test('a workout is fully restored after a reload, and only deleted by “Discard”', async ({page, start}) => {
  // This coach uses the classic player.
  await start('two-coaches@demo.test', {coach: 1});
  await button(page, 'Add').click();
  await button(page, 'Start workout').click();
  // Today may also show a session with that name, behind the sheet.
  await page
    .getByRole('dialog')
    .getByRole('button', {name: /^Lower body/})
    .click();
  await button(page, 'Start session').click();
  await button(page, 'Ok').click();
  const squat = page.getByRole('checkbox', {name: 'Back squat'});
  await squat.first().click();
  await expect(squat.first()).toBeChecked();

  await page.reload();
  const question = page.getByRole('heading', {name: 'Unfinished workout'});
  await expect(question).toBeVisible();
  // A tap outside the question must not dismiss it, because the workout would then be neither
  // resumed nor discarded.
  await page.mouse.click(200, 60);
  await expect(question).toBeVisible();
  await page.reload();
  await button(page, 'Resume').dblclick();
  await expect(squat.first()).toBeChecked();

  await page.reload();
  await button(page, 'Discard').click();
  await expect(question).toHaveCount(0);
  await page.reload();
  await expectToday(page);
  // The question is asked after startup, so wait before concluding that it no longer comes.
  await page.waitForTimeout(2000);
  await expect(question).toHaveCount(0);
});

test('a logged weight updates the card, and a completed goal is celebrated once', async ({page, backend, start}) => {
  showOnToday(backend, 'weightGoal');
  // The test reads the result from this same object after the page has saved.
  const client = getDemoClient(backend);
  // Logging exactly the target of the latest goal is enough to complete it.
  const target = client.weightGoals.at(-1)!.targetInKilograms!;
  await start();
  await button(page, 'Log weight').click();
  await page.getByRole('textbox', {name: 'Weight'}).fill(String(target));
  await button(page, 'Save').dblclick();
  // Filtering by text keeps other dialogs out of the count of zero below.
  const celebration = page.getByRole('dialog').filter({hasText: 'Weight goal reached!'});
  await expect(celebration).toContainText(`${target}kg`);
  await button(page, 'Complete').dblclick();
  await expect(celebration).toHaveCount(0);
  await expect(page.getByText(`${target} kg`).first()).toBeVisible();
  expect(client.weightGoals.at(-1)?.celebratedAt).toBeTruthy();

  await page.reload();
  await expect(page.getByText(`${target} kg`).first()).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(celebration).toHaveCount(0);
});

test('the dot of a new meal plan disappears permanently after the plan was opened', async ({page, backend, start}) => {
  showTabs(backend, {today: [], nutrition: ['mealPlan']});
  await start();
  const dot = tab(page, 'Nutrition').getByRole('img', {name: 'New'});
  await expect(dot).toBeVisible();
  await tab(page, 'Nutrition').click();
  await button(page, /Lean and strong/).click();
  await expect(button(page, 'Go to meal plan')).toBeVisible();
  // The mark has to survive a reload, so that opening the plan once is enough.
  await page.reload();
  await expect(tab(page, 'Nutrition')).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(dot).toHaveCount(0);
});

/** All widgets of all features, without the pages of the You tab. */
const everyWidget = features
  .flatMap(({widgets = []}) => widgets)
  .filter((name): name is ProfileAppWidgetName => name !== 'communication' && !name.endsWith('Tab'));

test('with all widgets on one tab, loading data causes no layout shift and scrolling drops no frames', async ({
  page,
  backend,
  start,
}) => {
  showOnToday(backend, ...everyWidget);
  await start();
  await expect(page.getByText('Things to do')).toBeVisible();

  // An init script runs in documents loaded from now on, before their own scripts. That is why the
  // page is reloaded below, and why the first load isn't measured.
  await page.addInitScript(() => {
    window.jumps = [];
    new PerformanceObserver(list => {
      for (const {sources = []} of list.getEntries() as (PerformanceEntry & {sources?: Shift[]})[]) {
        for (const {node, previousRect, currentRect} of sources) {
          // Counts an element with text that already had a height and then moved vertically.
          // Content that appears for the first time, or that changes its width in place, is
          // ignored. A move from 300 to 340 is recorded with the element's text, so a failure
          // names the card.
          const isCard = node?.textContent && previousRect.height > 0 && previousRect.top !== currentRect.top;
          if (isCard) window.jumps.push(`${node.textContent} ${previousRect.top} ${currentRect.top}`);
        }
      }
    }).observe({type: 'layout-shift', buffered: true});
  });
  await page.reload();
  await expect(page.getByText('Things to do')).toBeVisible();
  await page.waitForTimeout(2000);
  expect(await page.evaluate(() => window.jumps)).toEqual([]);

  const frames = await page.evaluate(async () => {
    // Picks the last matching div, which has to be over 500 pixels high with content more than
    // twice that: a height of 700 needs more than 1400 pixels of content.
    const scroller = [...document.querySelectorAll('div')].findLast(
      ({scrollHeight, clientHeight}) => clientHeight > 500 && scrollHeight > 2 * clientHeight,
    )!;
    const times: number[] = [];
    let last = await new Promise(requestAnimationFrame);
    // One step of 25 pixels per frame. The height is read again on each round, so content that
    // grows while scrolling is included.
    for (let top = 0; top < scroller.scrollHeight; top += 25) {
      scroller.scrollTop = top;
      const now = await new Promise(requestAnimationFrame);
      times.push(now - last);
      last = now;
    }
    // Sorted as numbers, since the default order compares text. With 200 times, the check below
    // looks at index 180, so up to 19 slower frames are tolerated. Its limit of 34 ms is about two
    // frames at 60 Hz.
    return times.sort((one, other) => one - other);
  });
  // More than 100 steps need over 2500 pixels of content, which guards against measuring a nearly
  // empty page.
  expect(frames.length).toBeGreaterThan(100);
  // Allow a few, in case the computer is busy.
  expect(frames[Math.floor(frames.length * 0.9)]).toBeLessThan(34);
});

test('widgets that aren’t on any tab aren’t loaded at startup', async ({page, backend, start}) => {
  showOnToday(backend, 'calendarStrip', 'steps');
  const files: string[] = [];
  // Listen before the start, or the first requests would be missed.
  page.on('request', request => files.push(request.url()));
  await start();
  await expect(button(page, /Steps today/)).toBeVisible();
  await page.waitForTimeout(2000);
  // A path such as /StepsWidget-a1b2.js yields StepsWidget, and other addresses yield nothing. The
  // comparison below therefore also fails if a widget is requested twice.
  const widgets = files.flatMap(file => /\/(\w+Widget)-\w+\.js/.exec(file)?.[1] ?? []);
  expect(widgets).toEqual(['StepsWidget']);
});
