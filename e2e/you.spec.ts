/*
 * Checks the You tab in the browser for three situations: a client with progress, a client who has
 * not started, and links that lead straight to the benefits. The first test walks through the
 * pages in turn and checks that the "new" labels go away once a file or benefit has been opened.
 * The link test uses two pages, one for the app and one that sends the links, and changes the
 * backend's data in between.
 */
import {triggerNotification} from '../demo/pages';
import {expect, test} from './fixtures';

// The test reads the copied code back from the clipboard, which needs the browser's permission.
test.use({permissions: ['clipboard-read', 'clipboard-write']});

test('the You tab shows the client’s progress, files and benefits', async ({page, context, start}) => {
  await start();
  const openYou = () => page.getByRole('tab', {name: 'You'}).click();
  const openPage = (name: string) => page.getByRole('tab', {name}).click();
  await openYou();
  await expect(page.getByText('Check-ins', {exact: true})).toBeVisible();
  await openPage('Streaks');
  await expect(page.getByRole('img', {name: /-day streak$/}).first()).toBeInViewport();

  await openPage('Library');
  const file = page.getByRole('button', {name: /Welcome guide/});
  await expect(file).toContainText('NEW');
  await file.click();
  await expect(page.getByRole('button', {name: 'download'})).toBeVisible();
  await page.getByRole('button', {name: 'back', exact: true}).click();
  await expect(file).not.toContainText('NEW');

  await openPage('Benefits');
  const benefit = page.getByRole('button', {name: /First meal box free/});
  await benefit.click();
  await page.getByRole('button', {name: 'Copy code'}).click();
  await expect(page.getByRole('button', {name: 'Code copied'})).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('DINNER3');
  // Set on the context, because the shop opens in a new page that a route on this page wouldn't
  // cover.
  await context.route('https://meals.example.test/**', route => route.fulfill({body: 'The shop'}));
  // Starts waiting before the click, or the new page could open unnoticed.
  const shop = context.waitForEvent('page');
  await page.getByRole('button', {name: 'Shop'}).click();
  await expect(await shop).toHaveURL(/utm_campaign=First%20meal%20box%20free$/);

  await page.reload();
  await openYou();
  await openPage('Benefits');
  await expect(benefit).toBeInViewport();
  await expect(benefit).not.toContainText('New');
});

test('each link to the benefits opens them with the latest data', async ({page, context, backend, start}) => {
  await start();
  const phone = await context.newPage();
  const openLink = async () => {
    await phone.goto('/demo');
    await phone.getByLabel('Link', {exact: true}).fill('vexia://?type=benefits');
    await phone.getByRole('button', {name: 'Open link'}).click();
  };
  const benefits = page.getByRole('tab', {name: 'Benefits', selected: true});
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await openLink();
  await expect(benefits).toBeVisible();
  await page.getByRole('tab', {name: 'Streaks'}).click();
  await expect(benefits).toBeHidden();
  // Changes the data between the two links, so the second one has to load it again to show the
  // massage.
  triggerNotification('New benefits for you', backend.store());
  await openLink();
  await expect(benefits).toBeVisible();
  await expect(page.getByText('Your Benefits')).toBeInViewport();
  await expect(page.getByText('A massage after the race')).toBeInViewport();
});

test('a client without progress sees a link to the first check-in', async ({page, start}) => {
  await start('not-started@demo.test');
  await page.getByRole('tab', {name: 'You'}).click();
  await page.getByRole('button', {name: 'Complete a check-in'}).click();
  await expect(page.getByText(/how was your week/i)).toBeInViewport();
});
