import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';

import {expect, test} from './fixtures';

/** The history stands on a tab of its own that not every client has: here it follows the banner. */
function showHistoryOnToday(backend: DemoBackend) {
  for (const {profile} of backend.store().clients) {
    profile.app = {
      navigationTabs: [
        {name: 'today', children: [{name: 'checkInReminder'}, {name: 'checkIn'}]},
        {name: 'you', children: []},
      ],
    };
  }
}

const goOn = (page: Page) => page.getByRole('button', {name: 'Continue'}).click();
/** A step that is on its way out still has its heading. */
const step = (page: Page, name: string) => expect(page.getByRole('heading', {name})).toBeVisible();
const rowOf = (page: Page, weight: string) => page.getByText(weight);

test.use({expectedErrors: [/Failed to load resource|Failed to fetch|Failed to upload/]});

test('a client sends the check-in that is due, after a first try without reception', async ({
  page,
  backend,
  signIn,
}) => {
  showHistoryOnToday(backend);
  await page.goto('/');
  await signIn('check-in@demo.test');
  await page.getByRole('button', {name: 'Start check-in'}).click();

  await step(page, 'Hi Sara');
  await goOn(page);
  await step(page, 'Your weight');
  await page.getByRole('textbox', {name: 'Weight'}).fill('71,4');
  await goOn(page);
  await step(page, 'Your measurements');
  await page.getByRole('textbox', {name: 'Waist'}).fill('80');
  await goOn(page);
  await step(page, 'Progress pictures');
  for (const picture of await page.getByRole('button', {name: 'upload progress picture'}).all()) {
    await picture.click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', {name: 'Open gallery'}).click();
    await (await chooser).setFiles('assets/icon.png');
    await expect(picture.locator('img')).toBeVisible();
  }
  await goOn(page);
  await step(page, 'How hard was the training?');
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
    await goOn(page);
    await step(page, name);
  }
  await goOn(page);
  await step(page, 'Anything your coach should know?');
  const note = page.getByRole('textbox', {name: 'Anything your coach should know?'});
  await note.fill('A good week');

  await page.context().setOffline(true);
  await page.getByRole('button', {name: 'Submit'}).click();
  // It offers to go without the pictures; they wait for the next try.
  await page.getByRole('dialog').getByRole('button', {name: 'Cancel'}).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.context().setOffline(false);
  await expect(note).toHaveValue('A good week');
  await page.getByRole('button', {name: 'Submit'}).click();
  await expect(page.getByText('Completed')).toBeVisible();
  await page.getByRole('button', {name: 'Close'}).click();

  const expectNewRow = async () => {
    await expect(rowOf(page, '71.4 kg 80 cm')).toHaveCount(1);
    await expect(page.getByRole('button', {name: 'Start check-in'})).toHaveCount(0);
  };
  await expectNewRow();
  await page.reload();
  await expectNewRow();

  await test.step('and corrects the weight later', async () => {
    await rowOf(page, '71.4 kg 80 cm').click();
    await expect(page.getByText('A good week')).toBeVisible();
    await page.getByRole('button', {name: 'Edit'}).click();
    await step(page, 'Hi Sara');
    await goOn(page);
    await page.getByRole('textbox', {name: 'Weight'}).fill('71.9');
    for (let left = 12; left > 0; left--) await goOn(page);
    await page.getByRole('button', {name: 'Submit'}).click();
    await page.getByRole('button', {name: 'Close'}).click();

    await rowOf(page, '71.9 kg 80 cm').click();
    await expect(page.getByText('A good week')).toBeVisible();
    await expect(page.getByRole('img', {name: /^(Front|Side|Back)$/})).toHaveCount(3);
  });
});
