/*
 * Drives a client's weight screens in the browser against the demo backend: logs a weight, checks
 * it, sets a new goal, then checks both. The expected loss is worked out from the client's stored
 * measurements before the app starts. One helper repeats the weight checks after the goal has
 * changed and the page has reloaded, so a goal that disturbs the log would fail.
 */
import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

test('a logged weight and a new weight goal are saved', async ({page, backend, start}) => {
  // Bootcamp clients set their own goal.
  const email = 'bootcamp@demo.test';
  const {measurements} = getDemoClient(backend, email);
  showTabs(backend, {today: ['weightGoal'], you: []});
  // Uses metric 1 of the last measurement, before the new weight is added: from 80 kg it would
  // give "2.7 kg".
  const lost = `${(measurements.at(-1)!.metrics![1]! - 77.3).toFixed(1)} kg`;
  await start(email);
  const card = page.getByRole('button', {name: /Start/});

  await page.getByRole('button', {name: 'Log weight'}).click();
  await page.getByRole('textbox', {name: 'Weight'}).fill('77,3');
  // A double click must still save one entry; `expectWeight` counts the logs with 77.3.
  await page.getByRole('button', {name: 'Save'}).dblclick();
  await expect(page.getByText('Weight created successfully')).toBeVisible();

  const expectWeight = async () => {
    await expect(card).toContainText('77.3 kg');
    await expect(card).toContainText(`Total weight lost: ${lost}`);
    await card.click();
    const logs = page.getByRole('button', {name: /From/});
    await expect(logs.first()).toContainText('77.3');
    await expect(logs.filter({hasText: '77.3'})).toHaveCount(1);
    await expect(page.getByText(lost).last()).toBeVisible();
  };
  await expectWeight();
  await page.getByRole('button', {name: 'more menu'}).click();
  await page.getByRole('button', {name: 'Edit weight goal'}).click();
  await page.getByRole('textbox', {name: 'What is your target weight?'}).fill('72,5');
  await page.getByRole('button', {name: 'Next'}).click();
  await expect(page.getByText('Weight projection')).toBeVisible();
  await page.getByRole('button', {name: 'Save'}).click();
  await expect(page.getByRole('tab', {name: 'You', selected: true})).toBeVisible();

  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(card).toContainText('72.5 kg');
  await page.reload();
  await expect(card).toContainText('72.5 kg');
  await expectWeight();
});
