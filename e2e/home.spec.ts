/*
 * Covers the main tabs: what Today remembers, how logged steps get there, and how tabs react to
 * taps, scrolling and the Tab key. Several tests scroll with the mouse wheel, which first needs
 * the mouse over the right element. Screens that are out of sight can stay in the page, so the
 * tests check for visibility or position and not just for existence.
 */
import {expect, showTabs, test} from './fixtures';

test('Today keeps the selected week after a switch to another tab', async ({page, backend, start}) => {
  showTabs(backend, {today: ['calendarStrip'], you: []});
  await start();
  const selectedDay = page.locator('[aria-current=true]');
  await expect(selectedDay).toBeInViewport();
  // Reads the name anew at each call, because the selection moves with the week.
  const nameOfDay = async () => (await selectedDay.getByRole('img').getAttribute('aria-label')) ?? '';
  const today = await nameOfDay();

  await selectedDay.hover();
  await page.mouse.wheel(390, 0);
  await expect(selectedDay).not.toHaveAccessibleName(today);
  const firstDay = await nameOfDay();
  // Scrolling on by a week selects its first day, which is a Sunday here, whatever day today is.
  expect(firstDay).toMatch(/^Sunday/);
  await expect(page.getByText(firstDay, {exact: true})).toBeVisible();

  await page.getByRole('tab', {name: 'You'}).click();
  await expect(page.getByText(firstDay, {exact: true})).toBeHidden();
  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(selectedDay).toHaveAccessibleName(firstDay);
  await expect(selectedDay).toBeInViewport();
});

test('logged steps appear on Today', async ({page, backend, start}) => {
  // Without earlier steps, the total after logging is exactly the 8,250 entered below.
  for (const client of backend.store().clients) client.steps = [];
  await start();
  await page.getByRole('button', {name: /^[\d,]+ Steps today/}).click();
  await page.getByRole('button', {name: 'Steps actions'}).click();
  await page.getByRole('button', {name: 'Log steps'}).click();
  // The keyboard types into whatever has the focus, so typing has to wait for this.
  await expect(page.getByRole('textbox', {name: 'Steps'})).toBeFocused();
  await page.keyboard.type('8250');
  await page.getByRole('button', {name: 'Add'}).click();
  await expect(page.getByText('Steps saved')).toBeVisible();
  await expect(page.getByRole('slider', {name: 'Steps'}).first()).toHaveAttribute(
    'aria-valuetext',
    'Today: 8,250 steps',
  );
  await page.getByRole('button', {name: 'back', exact: true}).click();
  await expect(page.getByRole('button', {name: /^[\d,]+ Steps today/})).toContainText('8,250');
});

test('tapping the active tab scrolls it to the top', async ({page, start}) => {
  await start();
  // Leaves out a button of the same name inside an inert part of the page, which can't be used.
  const diary = page.getByRole('button', {name: 'Food diary'}).and(page.locator(':not([inert] *)'));
  const tab = page.getByRole('tab', {name: 'Nutrition'});
  await tab.click();
  await diary.hover();
  await page.mouse.wheel(0, 600);
  await expect(diary).not.toBeInViewport();
  // The first tap opened the tab. This one hits the tab that is already active, and so scrolls it
  // up.
  await tab.click();
  await expect(diary).toBeInViewport();
});

test('the Tab key skips the hidden weeks on Today and the hidden pages on You', async ({page, start}) => {
  await start();
  for (const tab of ['Today', 'You']) {
    await page.getByRole('tab', {name: tab}).click();
    await expect(page.getByText('Log weight').filter({visible: true}).first()).toBeVisible();
    // The check follows every press, since the focus could pass through a hidden part and be out
    // of it again by the end.
    for (let press = 0; press < 30; press++) {
      await page.keyboard.press('Tab');
      await expect(page.locator('[aria-hidden=true] :focus')).toHaveCount(0);
    }
  }
});
