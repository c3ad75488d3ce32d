/*
 * Opens a form in a 320 by 568 window and checks that the "Add" button lies wholly below the
 * focused comment field.
 */
import {expect, showTabs, test} from './fixtures';

test('on a small phone, the button doesn’t cover the focused field', async ({page, backend, start}) => {
  showTabs(backend, {today: ['calendarStrip', 'todo']});
  await page.setViewportSize({width: 320, height: 568});
  await start();
  await page.getByRole('checkbox', {name: 'Easy run'}).click();
  const comment = page.getByRole('textbox', {name: 'Comment'});
  const button = page.getByRole('button', {name: 'Add', exact: true});

  // The form focuses this field when it opens.
  await expect(page.getByRole('textbox', {name: 'Duration'})).toBeFocused();
  await comment.focus();
  // Both boxes are measured again on each try, because the layout may still be moving after the
  // focus changed.
  await expect(async () => {
    const field = (await comment.boundingBox())!;
    expect(field.y + field.height).toBeLessThan((await button.boundingBox())!.y);
  }).toPass();
});
