/*
 * Runs axe on the main screens during one session, from the login to the personal details, and
 * separately checks that an error toast leaves the “Save” button free. A check examines whatever
 * the page shows at that moment, so the steps before it must have brought up the right screen.
 */
import type {Page} from '@playwright/test';
import axe from 'axe-core';

import {expect, test} from './fixtures';

/** The accessibility problems that axe finds on the current screen. */
async function findAccessibilityProblems(page: Page) {
  // Defines window.axe inside the page. Loading a new document, as page.goto does, discards it, so
  // it is injected again for each check.
  await page.evaluate(axe.source);
  const {violations} = await page.evaluate(() => (window as unknown as {axe: typeof axe}).axe.run());
  return violations
    .filter(({impact}) => impact === 'serious' || impact === 'critical')
    .flatMap(({id, nodes}) => nodes.map(({html, failureSummary}) => `${id}: ${failureSummary}\n${html}`));
}

test('the main screens have no accessibility problems', async ({page, signIn}) => {
  // Triples the timeout, because this single test scans eight screens.
  test.slow();
  const check = (screen: string) =>
    test.step(screen, async () => {
      // A soft failure lets the test go on to the remaining screens, and comparing with an empty
      // list prints the problems found.
      expect.soft(await findAccessibilityProblems(page), screen).toEqual([]);
    });
  const tab = (name: string) => page.getByRole('tab', {name}).click();
  const press = (name: string) => page.getByRole('button', {name}).first().click();

  await page.goto('/');
  await expect(page.getByTestId('loginButton')).toBeVisible();
  await check('login');

  await signIn();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await check('Today');

  await press('Steps today');
  await expect(page.getByRole('button', {name: 'Steps actions'})).toBeVisible();
  await check('steps overview');
  await press('Steps actions');
  await press('Log steps');
  await expect(page.getByRole('textbox', {name: 'Steps'})).toBeFocused();
  await check('log steps');
  await page.goto('/');

  await tab('Activities');
  await check('Activities');
  await tab('You');
  await check('You');
  await press('Settings');
  await check('settings');
  await press('Personal details');
  await expect(page.getByText('Date of birth')).toBeVisible();
  await check('personal details');
});

test.describe('after a failed save', () => {
  test.use({expectedErrors: [/status (of|code) 500/]});

  test('the error toast doesn’t cover the “Save” button', async ({page, backend, start}) => {
    await start();
    await page.getByRole('tab', {name: 'You'}).click();
    await page.getByRole('button', {name: 'Settings'}).click();
    await page.getByRole('button', {name: 'Personal details'}).click();
    await page.getByRole('button', {name: 'Edit'}).first().click();
    const save = page.getByRole('button', {name: 'Save'});
    await page.getByRole('textbox', {name: 'First name'}).fill('Marja');
    // Added just before saving, so that the form opens normally and only the mutation fails.
    backend.faults.add({match: 'UpdateNameMutation', status: 500});
    await save.click();
    const notice = page.getByRole('alert');
    await expect(notice).toBeInViewport({ratio: 1});
    // Polled because the toast may still be moving. Coordinates grow downwards: a toast at y 600
    // with a height of 60 ends at 660, so the button has to start at 660 or lower.
    const isFree = async () => {
      const [above, below] = [await notice.boundingBox(), await save.boundingBox()];
      return above!.y + above!.height <= below!.y;
    };
    await expect.poll(isFree).toBe(true);
  });
});
