/*
 * Fills in a check-in form from start to end, with a reload and two failed submissions on the way,
 * and then corrects the weight of check-ins that were already sent. The tests compare the screens
 * with the client object in the backend, which prepare returns. It has to be called before the app
 * starts, because it also changes the tabs.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

const CLIENT = 'check-in@demo.test';

/** Adds the check-in history and the weight, which this client's tabs don't have. */
function prepare(backend: DemoBackend) {
  showTabs(backend, {today: ['checkInReminder', 'checkIn', 'weightGoal'], you: []});
  return getDemoClient(backend, CLIENT);
}

const pressContinue = (page: Page) => page.getByRole('button', {name: 'Continue'}).click();
const step = (page: Page, name: string) => expect(page.getByRole('heading', {name})).toBeVisible();

/**
 * Expects a sent check-in to be open. The form starts from its first step again, so the function
 * has to walk through all of it to submit.
 */
async function correctWeight(page: Page, kilograms: string) {
  await page.getByRole('button', {name: 'Edit'}).click();
  await step(page, 'Hi Sara');
  await pressContinue(page);
  await page.getByRole('textbox', {name: 'Weight'}).fill(kilograms);
  // Twelve steps follow the weight: the measurements, the pictures, the training question, eight
  // more questions and the final note. Twelve presses therefore end at the note, where the form
  // can be submitted. Adding or removing a step of the form changes this number.
  for (let left = 12; left > 0; left--) await pressContinue(page);
  await page.getByRole('button', {name: 'Submit'}).click();
  await page.getByRole('button', {name: 'Close'}).click();
}

test.use({expectedErrors: [/Failed to load resource|Failed to fetch|Failed to upload|broken/]});

test('a check-in is sent once after two failed attempts', async ({page, backend, start}) => {
  test.slow();
  const client = prepare(backend);
  // Read before the app starts, as the base for the count at the end.
  const sent = client.responses.length;
  await start(CLIENT);
  await page.getByRole('button', {name: 'Start check-in'}).click();

  await step(page, 'Hi Sara');
  await pressContinue(page);
  await step(page, 'Your weight');
  // Entered with a decimal comma, and expected as 74.4 kg in the lists later.
  await page.getByRole('textbox', {name: 'Weight'}).fill('74,4');
  await pressContinue(page);
  await step(page, 'Your measurements');
  await page.getByRole('textbox', {name: 'Waist'}).fill('80');
  await pressContinue(page);
  await step(page, 'Progress pictures');
  // After a restart, the form continues at the same step.
  await page.reload();
  await page.getByRole('button', {name: 'Start check-in'}).click();
  await step(page, 'Progress pictures');
  for (const picture of await page.getByRole('button', {name: 'upload progress picture'}).all()) {
    await picture.click();
    // Starts listening before the click that opens the chooser, or the event could be missed. It
    // isn't awaited yet, because the chooser only appears after that click.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', {name: 'Open gallery'}).click();
    await (await chooser).setFiles('assets/icon.png');
    await expect(picture.locator('img')).toBeVisible();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
  await pressContinue(page);
  await step(page, 'How hard was the training?');
  // Counts from zero, so this selects the fourth option.
  await page.getByRole('radio').nth(3).click();
  for (const name of [
    'How much did you enjoy it?',
    'How long did you sleep',
    'How well did you sleep?',
    'How often did you follow the meal plan?',
    'Which meal would you like more often?',
    'What helped you this week?',
    'Did anything get in your way?',
    'How do you like the app?',
  ]) {
    await pressContinue(page);
    await step(page, name);
  }
  await pressContinue(page);
  await step(page, 'Anything your coach should know?');
  const note = page.getByRole('textbox', {name: 'Anything your coach should know?'});
  await note.fill('A good week');

  const submit = page.getByRole('button', {name: 'Submit'});
  // The first failure: no request can get through, neither for the pictures nor for the answers.
  await page.context().setOffline(true);
  await submit.click();
  // Decline to send the check-in without its pictures. The next attempt includes them.
  await page.getByRole('dialog').getByRole('button', {name: 'Cancel'}).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.context().setOffline(false);
  await expect(note).toHaveValue('A good week');

  // The second failure: the app is online again, but the backend rejects the form once. The
  // attempt after that can succeed.
  backend.faults.add({match: 'CheckInForm_submitForm', message: 'broken', times: 1});
  await submit.click();
  // An empty list shows that the fault has been used up, so the second attempt did reach the
  // backend.
  await expect.poll(() => backend.faults.list).toHaveLength(0);
  await expect(page.getByText('Could not send data').last()).toBeVisible();
  await expect(note).toHaveValue('A good week');
  // A double click on the attempt that succeeds must not send the form twice either.
  await submit.dblclick();
  await expect(page.getByText('Completed')).toBeVisible();
  await page.getByRole('button', {name: 'Close'}).click();

  // Checked before and after a reload, since the first result could come from the app's memory
  // alone.
  const expectCheckIn = async () => {
    await expect(page.getByText('74.4 kg 80 cm')).toHaveCount(1);
    await expect(page.getByRole('button', {name: 'Start check-in'})).toHaveCount(0);
    await expect(page.getByRole('button', {name: /Current/})).toContainText('74.4 kg');
  };
  await expectCheckIn();
  await page.reload();
  await expectCheckIn();
  // Three attempts, one of them with a double click, may add only one response.
  expect(client.responses).toHaveLength(sent + 1);

  await page.getByText('74.4 kg 80 cm').click();
  await expect(page.getByText('A good week')).toBeVisible();
  await expect(page.getByRole('img', {name: /^(Front|Side|Back)$/})).toHaveCount(3);
});

test('editing the weight of a sent check-in doesn’t change its other answers', async ({page, backend, start}) => {
  const client = prepare(backend);
  const [checkIn] = client.responses;
  // Reads the answers again on each call, so the same function gives the state before and after
  // the edit. Sorting makes the order irrelevant.
  const answers = () => checkIn!.answers.map(({question, value}) => `${question?.id}: ${value}`).sort();
  const weight = checkIn!.answers.find(({question}) => question?.metricType === 'weight')!;
  // Matches a row from start to end, such as “75.9 kg 80 cm”.
  const rowOf = (kilograms: string) => page.getByText(new RegExp(`^${kilograms} kg .* cm$`));
  // Worked out before the edit: the line of the weight question gets the new value, and all others
  // stay as they are.
  const expected = answers().map(answer =>
    answer.startsWith(weight.question!.id) ? `${weight.question!.id}: 75.9` : answer,
  );

  await start(CLIENT);
  await rowOf(weight.value!).click();
  await correctWeight(page, '75.9');
  await rowOf('75.9').click();
  // The three pictures must survive an edit that only touched the weight.
  await expect(page.getByRole('img', {name: /^(Front|Side|Back)$/})).toHaveCount(3);
  expect(answers()).toEqual(expected);
  await page.getByRole('button', {name: 'back', exact: true}).click();

  await test.step('from the list of all weights', async () => {
    await page.getByRole('button', {name: /Current/}).click();
    const logs = page.getByRole('button', {name: /From/});
    await logs.first().click();
    // Uses a different value from the first edit, so the checks below can't pass on the old one.
    await correctWeight(page, '75.4');
    await expect(logs.first()).toContainText('75.4');
    await page.getByRole('button', {name: 'back', exact: true}).click();
    await expect(rowOf('75.4')).toBeVisible();
  });
});
