import {expect, test} from './fixtures';

test('all pages of the UI kit’s gallery open without errors', async ({page}) => {
  const elements = () => page.locator('body *').count();

  // An unknown page only shows the two menus: the pages, then the brands, which start with "None".
  await page.goto('/gallery?page=-');
  await expect(page.getByRole('button', {name: 'None'})).toBeVisible();
  const empty = await elements();
  const names = await page.getByRole('button').allTextContents();
  const pages = names.slice(0, names.indexOf('None'));
  expect(pages).toContain('Buttons');

  for (const name of pages) {
    await page.goto(`/gallery?page=${name}`);
    await expect.poll(elements, {message: `${name} shows something`}).toBeGreaterThan(empty + 5);
  }
});
