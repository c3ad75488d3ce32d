import {expect, test} from './fixtures';

test('a client swipes to another week on Today and finds it there after a look at another tab', async ({page, signIn}) => {
  await page.goto('/');
  await signIn();
  const selectedDay = page.locator('[aria-selected=true][role=button]');
  await expect(selectedDay).toBeInViewport();
  const today = (await selectedDay.getAttribute('aria-label')) ?? '';

  await selectedDay.hover();
  await page.mouse.wheel(390, 0);
  await expect(selectedDay).not.toHaveAccessibleName(today);
  const firstDay = (await selectedDay.getAttribute('aria-label')) ?? '';
  expect(firstDay).toMatch(/^Sunday/);
  await expect(page.getByText(firstDay, {exact: true})).toBeVisible();

  await page.getByRole('tab', {name: 'Nutrition'}).click();
  await expect(page.getByText(firstDay, {exact: true})).toBeHidden();
  await page.getByRole('tab', {name: 'Today'}).click();
  await expect(selectedDay).toHaveAccessibleName(firstDay);
  await expect(selectedDay).toBeInViewport();
});
