import {expect, test} from './fixtures';

test('every page of the kit’s gallery opens without an error', async ({page}) => {
  const elements = () => page.locator('body *').count();

  // A page that doesn't exist shows the rows of choices alone: the pages, then the brands from "None" on.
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
