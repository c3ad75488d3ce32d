import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';
import {openGallery} from './gallery';

test.use({build: {isDevelopment: true}});

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true});

async function dragDown(page: Page, handle: Locator, distance: number) {
  const box = await handle.boundingBox();
  if (!box) throw new Error('What is to be dragged is not there');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y + distance, {steps: 10});
  await page.mouse.up();
}

test('a sheet closes in every way that a person expects, and comes back at any moment', async ({page}) => {
  await openGallery(page, 'Overlays');
  const sheet = page.getByRole('dialog');
  const note = sheet.getByLabel('Note');
  const open = async (name: string) => {
    await button(page, `Sheet: ${name}`).click();
    await expect(note).toBeInViewport({ratio: 1});
  };

  await test.step('by a drag, which presses no button that it starts on', async () => {
    await open('responsive');
    await dragDown(page, button(page, 'Ask in a dialog'), 250);
    await expect(sheet).toHaveCount(0);
  });

  await test.step('by Escape', async () => {
    await open('responsive');
    await page.keyboard.press('Escape');
    await expect(sheet).toHaveCount(0);
    await expect(button(page, 'Sheet: responsive')).toBeFocused();
  });

  await test.step('by a press beside it, unless that only ends the writing', async () => {
    await open('responsive');
    await note.fill('Heavy, but good');
    await page.mouse.click(200, 100);
    await expect(note).not.toBeFocused();
    await expect(note).toHaveValue('Heavy, but good');
    await page.mouse.click(200, 100);
    await expect(sheet).toHaveCount(0);
  });

  await test.step('and comes back when it is opened again while it closes', async () => {
    await open('fullscreen');
    await button(page, 'Done').click();
    // No finger is that fast: what lies under the sheet takes presses only when the sheet has gone.
    await page.getByText('Sheet: fullscreen').dispatchEvent('click');
    await expect(note).toBeInViewport({ratio: 1});
    await button(page, 'Done').click();
    await expect(sheet).toHaveCount(0);
  });

  await test.step('by the back button of a phone', async () => {
    // It reaches the page as Escape does where no script takes the key.
    await page.evaluate(() => window.addEventListener('keydown', event => event.stopImmediatePropagation(), true));
    await open('responsive');
    await page.keyboard.press('Escape');
    await expect(sheet).toHaveCount(0);
    await expect(page).toHaveURL(/Overlays/);
  });
});

test('overlays open from one another, and a toast lies over them all', async ({page}) => {
  await openGallery(page, 'Overlays');
  await button(page, 'Dialog, then action sheet').click();
  await button(page, 'What next?').click();
  await button(page, 'Delete').click();
  await expect(page.getByText('Delete this workout?')).toBeVisible();
  // The action sheet has gone, with its own "Cancel".
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await button(page, 'Cancel').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await button(page, 'Sheet: responsive').click();
  await button(page, 'Ask in a dialog').click();
  await button(page, 'Delete').click();
  // A trial click fails where something else covers the place.
  await page.getByRole('alert').getByText('Workout deleted').click({trial: true});
  await expect(page.getByRole('dialog').getByLabel('Note')).toBeVisible();
});

test('controls and tabs work by keyboard', async ({page}) => {
  await openGallery(page, 'Controls');
  const slider = page.getByRole('slider', {name: 'Not at all likely'});
  await slider.focus();
  for (const [key, value] of [
    ['ArrowRight', '1'],
    ['End', '10'],
    ['ArrowDown', '9'],
  ] as const) {
    await page.keyboard.press(key);
    await expect(slider).toHaveAttribute('aria-valuenow', value);
  }

  await page.getByRole('radio', {name: 'I have no time'}).focus();
  await page.keyboard.press('ArrowDown');
  await expect(page.getByRole('radio', {name: 'It is too expensive'})).toBeChecked();

  // The list of a select closes when something is chosen, so the arrows only look through it.
  await button(page, 'Unit, None').press('Enter');
  await page.getByRole('radio', {name: 'Gram'}).focus();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Space');
  await expect(button(page, 'Unit, Piece')).toBeFocused();

  await openGallery(page, 'Rows');
  await page.getByRole('tab', {name: 'Week'}).focus();
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('tab', {name: 'Month'})).toBeFocused();
  await expect(page.getByText('Page 2')).toBeInViewport();

  await page.getByText('Page 2').hover();
  await page.mouse.wheel(300, 0);
  await expect(page.getByRole('tab', {name: 'Year', selected: true})).toBeVisible();
});
