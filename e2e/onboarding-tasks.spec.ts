/*
 * Follows clients through the tasks, assessments and surveys that the app offers after sign-in.
 * Requests are made to fail by a fault in the backend or by going offline, and are then repeated,
 * to show that nothing is saved twice or lost. Postponed screens are tested by changing the dates
 * in the browser's storage and reloading, as the app has to read them again. Since covered screens
 * stay in the page, the helpers look only at elements outside inert ones.
 */
import type {Page} from '@playwright/test';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, test} from './fixtures';

/** Excludes covered screens. */
const within = (page: Page) => page.locator(':not([inert] *)');
/**
 * Several matches can remain even without the covered screens, and the last one is used.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).and(within(page)).last();
const press = (page: Page, name: string | RegExp) => button(page, name).click();

/** Moves the time of the last "Later" back. */
const letDaysPass = (page: Page, days: number) =>
  page.evaluate(count => {
    // Shifts every postponed screen at once and keeps the record's other fields. With a count of
    // 6, a date of the 10th becomes the 4th, and setDate also handles the change of month.
    for (const key of Object.keys(localStorage).filter(name => name.includes('SnoozedAt'))) {
      const record = JSON.parse(localStorage.getItem(key)!) as {value: string};
      const at = new Date(record.value);
      at.setDate(at.getDate() - count);
      localStorage.setItem(key, JSON.stringify({...record, value: at.toString()}));
    }
  }, days);

async function expectNothingOpens(page: Page) {
  await expect(page.getByRole('tab', {name: 'Today'}).and(within(page))).toBeVisible();
  // An absence can't be awaited, so this leaves time for a late screen. One that opened would
  // cover the Today tab and make the second check fail.
  await page.waitForTimeout(2500);
  await expect(page.getByRole('tab', {name: 'Today'}).and(within(page))).toBeVisible();
}

test.use({expectedErrors: [/Failed to load resource|Failed to fetch|broken/]});

test('completing the last task of “Getting started” is celebrated once', async ({page, backend, start}) => {
  const client = getDemoClient(backend, 'first-steps@demo.test');
  const now = new Date().toISOString();
  // Leaves the food diary as the only open task, which gives the "8 of 9 completed" pressed below.
  for (const one of client.onboardingTasks) one.completedAt = one.task === 'foodDiary' ? null : now;
  // Fails only the first completion, after the meal itself has been logged.
  backend.faults.add({match: 'OnboardingTaskScreen_Complete', message: 'broken', times: 1});
  await start('first-steps@demo.test');
  await press(page, '8 of 9 completed');
  await press(page, /^Food diary/);

  await test.step('if only the completion of the task fails, the meal isn’t logged twice', async () => {
    await press(page, 'Log a meal');
    const entries = client.diary.length;
    await press(page, 'Log, Dinner');
    await press(page, '+ Banana');
    await press(page, 'Log');
    await expect(page.getByText('Unable to update task status')).toBeVisible();
    // The retry completes the task without logging again. The double click also checks that a
    // second tap does no harm, and the diary grows by exactly one entry.
    await button(page, 'Mark as completed').dblclick();
    await expect(page.getByText('All steps completed')).toBeVisible();
    expect(client.diary).toHaveLength(entries + 1);
  });

  await press(page, "Let's go!");
  await expect(page.getByText('All steps completed')).toBeHidden();
  await press(page, 'Food diary, Completed');
  await expect(page.getByRole('button', {name: 'Completed', exact: true, disabled: true})).toBeVisible();
  await press(page, 'back');
  await press(page, 'back');
  await page.reload();
  await press(page, 'Completed');
  await expect(button(page, 'Food diary, Completed')).toBeVisible();
  // Gives the celebration time to reappear after the reload before its absence is checked.
  await page.waitForTimeout(1500);
  await expect(page.getByText('All steps completed')).toBeHidden();
});

test('a hidden “Getting started” banner stays hidden, but the tasks remain in the settings', async ({page, start}) => {
  await start('first-steps@demo.test');
  const hide = async () => {
    await press(page, 'Close');
    await press(page, 'Hide');
  };
  await expect(button(page, '8 of 9 completed')).toBeVisible();
  // The first attempt fails, so the banner has to remain and offer the same two steps again.
  await page.context().setOffline(true);
  await hide();
  await expect(page.getByText('An error occurred')).toBeVisible();
  await page.context().setOffline(false);
  await hide();
  await expect(page.getByText('8 of 9 completed')).toHaveCount(0);
  await page.getByRole('tab', {name: 'You'}).click();
  await press(page, 'Settings');
  await press(page, /^Getting started/);
  await expect(button(page, /^Shopping list/)).toBeVisible();
  await page.reload();
  await expect(page.getByText('Hey Theo!')).toBeVisible();
  await expect(page.getByText('8 of 9 completed')).toHaveCount(0);
});

test('a health assessment and a survey open one after the other, and both can be postponed', async ({page, start}) => {
  test.slow();
  const assessment = page.getByText(/time for your Holistic Health assessment/);
  const survey = page.getByText(/How likely are you to recommend/);
  await start('assessment@demo.test');

  await expect(assessment).toBeVisible();
  await expect(survey).toBeHidden();
  // Going back asks for confirmation, and Cancel keeps the assessment open. Closing and confirming
  // then postpones it.
  await page.goBack();
  await press(page, 'Cancel');
  await press(page, 'close');
  await press(page, 'Confirm');

  await expect(survey).toBeVisible();
  await press(page, 'close');
  await press(page, 'Cancel');
  await expect(survey).toBeVisible();
  await press(page, 'close');
  await press(page, 'Remind me tomorrow');
  await expectNothingOpens(page);
  await page.reload();
  await expectNothingOpens(page);

  await test.step('the survey opens again the next day, until it is declined', async () => {
    // Both dates move back by one day, but only the survey is due again by then.
    await letDaysPass(page, 1);
    await page.reload();
    await expect(survey).toBeVisible();
    await page.context().setOffline(true);
    await press(page, 'close');
    await press(page, 'Dismiss');
    await expect(page.getByText('An error occurred')).toBeVisible();
    await page.context().setOffline(false);
    // The failed attempt must leave the survey open, otherwise there would be nothing to close
    // here.
    await press(page, 'close');
    await press(page, 'Dismiss');
    await expectNothingOpens(page);
  });

  await test.step('the health assessment opens again after a week', async () => {
    // Together with the day above this makes 1 + 6 = 7 days. The survey stays away because it was
    // declined, not postponed.
    await letDaysPass(page, 6);
    await page.reload();
    await expect(assessment).toBeVisible();
    await expect(survey).toBeHidden();
  });
});

test('the survey can be submitted after a failed attempt offline', async ({page, backend, start}) => {
  const client = getDemoClient(backend, 'survey@demo.test');
  const sent = client.responses.length;
  // The form's first query fails, which brings up the "Try again" button pressed below.
  backend.faults.add({match: 'NpsSurveyScreen_SurveyFormDataQuery', message: 'broken', times: 1});
  await start('survey@demo.test');
  await press(page, 'Try again');
  await page.getByRole('slider').press('ArrowRight');
  await press(page, 'Continue');
  await page.getByPlaceholder('Your answer').fill('More squats');

  await page.context().setOffline(true);
  await press(page, 'Submit');
  await expect(page.getByText('Could not send data').last()).toBeVisible();
  await page.context().setOffline(false);
  await button(page, 'Submit').dblclick();
  await expect(page.getByText("You're done!")).toBeVisible();
  await press(page, 'Close');
  await expectNothingOpens(page);
  // Neither the offline attempt nor the double click may add a response of its own.
  expect(client.responses).toHaveLength(sent + 1);
  await page.reload();
  await expectNothingOpens(page);
});
