/*
 * Runs one scenario against several forms: save, leave while the save is still pending, and open
 * the form again. The reopened form has to wait for the pending save instead of offering a second
 * one, and afterwards a deliberate repeat has to be stored. The table `forms` supplies what
 * differs between the forms, and the loop at the end turns each entry into a test.
 */
import type {Page} from '@playwright/test';

import {getDemoClient} from '../testing/getDemoClient';
import {expect, showTabs, test} from './fixtures';

const email = 'bootcamp@demo.test';
type Client = ReturnType<typeof getDemoClient>;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true});

interface Form {
  mutation: string;
  /** Opens the screen from which the form is opened. */
  goTo?: (page: Page) => Promise<void>;
  /**
   * Runs three times per test, so it has to work again from the screen to which going back or
   * saving returns.
   */
  open: (page: Page) => Promise<void>;
  fill: (page: Page) => Promise<void>;
  submit: string;
  /**
   * Only the difference from the count at the start matters, so existing items may be included.
   */
  getItems: (client: Client) => readonly unknown[];
}

const forms: Record<string, Form> = {
  weight: {
    mutation: 'CreateMeasurement',
    open: page => button(page, 'Log weight').click(),
    fill: page => page.getByRole('textbox', {name: 'Weight'}).fill('77.3'),
    submit: 'Save',
    getItems: ({measurements}) => measurements,
  },
  task: {
    mutation: 'TaskCreate',
    open: async page => {
      await button(page, 'Add task').click();
      await button(page, 'Sleep').click();
    },
    fill: page => page.getByPlaceholder('Title').fill('Nap'),
    submit: 'Create',
    getItems: ({tasks}) => tasks.filter(({title}) => title === 'Nap'),
  },
  steps: {
    mutation: 'TrackingStepLogCreate',
    goTo: async page => {
      await page.getByRole('tab', {name: 'Activities'}).click();
      await button(page, /Steps today/).click();
    },
    open: async page => {
      await button(page, 'Steps actions').click();
      await button(page, 'Log steps').click();
    },
    fill: page => page.getByRole('textbox', {name: 'Steps'}).fill('4321'),
    submit: 'Add',
    getItems: ({steps}) => steps.filter(({count}) => count === 4321),
  },
};

for (const [name, {mutation, goTo, open, fill, submit, getItems}] of Object.entries(forms)) {
  test(`${name}: reopening the form during its save doesn’t store it twice`, async ({page, backend, start}) => {
    showTabs(backend, {today: ['weightGoal', 'todo'], activities: ['steps'], you: []});
    const count = () => getItems(getDemoClient(backend, email)).length;
    const submitButton = button(page, submit);
    const before = count();
    await start(email);
    await goTo?.(page);
    await open(page);
    await fill(page);
    // Holds up the first save alone, which leaves time to go back and reopen the form before it
    // ends.
    backend.faults.add({match: mutation, delay: 3000, times: 1});
    await submitButton.click();
    await page.goBack();
    await open(page);
    // While the first save is pending the button is disabled; then the form closes without another
    // press.
    await expect(submitButton).toBeDisabled();
    await expect(submitButton).toBeHidden();
    expect(count()).toBe(before + 1);

    // Intentionally create the same item again.
    await open(page);
    await fill(page);
    await submitButton.click();
    await expect(submitButton).toBeHidden();
    expect(count()).toBe(before + 2);
  });
}
