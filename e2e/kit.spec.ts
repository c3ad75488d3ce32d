/*
 * Tries out the components of the UI kit on the pages of its gallery, without the app or its
 * backend. Each test opens the gallery page it needs and uses the components by mouse, wheel or
 * keyboard. Results are read from what assistive technology gets, such as names, values and focus,
 * and from positions on the screen where the layout matters. Steps within a test build on each
 * other: an overlay left open or a value already changed is the starting point of the next step.
 */
import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

/**
 * The exact match matters, because "Dialog" is also part of "Dialog with long words" and "Dialog,
 * then action sheet".
 */
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true});

async function dragDown(page: Page, handle: Locator, distance: number) {
  // Wait for the end of the opening animation.
  await handle.hover();
  const box = await handle.boundingBox();
  if (!box) throw new Error('What is to be dragged is not there');
  // The drag starts in the middle of the handle, so it begins on the element itself even if that
  // is a button.
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Ten small moves instead of one jump, so that the page sees a movement and not just a new
  // position.
  await page.mouse.move(x, y + distance, {steps: 10});
  await page.mouse.up();
}

test('a sheet can be closed in all the usual ways, and reopened at any time', async ({page}) => {
  await page.goto('/gallery?page=Overlays');
  const sheet = page.getByRole('dialog');
  const note = sheet.getByLabel('Note');
  const open = async (name: string) => {
    await button(page, `Sheet: ${name}`).click();
    // The note has to be in view completely, so a sheet that is still sliding in doesn't count as
    // open.
    await expect(note).toBeInViewport({ratio: 1});
  };

  await test.step('by dragging it down, even from a button, which isn’t pressed', async () => {
    await open('responsive');
    // If letting go pressed the button, its dialog would open and the count of dialogs below
    // wouldn't be 0.
    await dragDown(page, button(page, 'Ask in a dialog'), 250);
    await expect(sheet).toHaveCount(0);
  });

  await test.step('with the Escape key', async () => {
    await open('responsive');
    await page.keyboard.press('Escape');
    await expect(sheet).toHaveCount(0);
    // The focus returns to the button that opened the sheet, so keyboard users don't lose their
    // place.
    await expect(button(page, 'Sheet: responsive')).toBeFocused();
  });

  await test.step('by a tap outside, unless that only closes the keyboard', async () => {
    await open('responsive');
    await note.fill('Heavy, but good');
    // The first tap outside just takes the focus from the field, and the sheet stays open with its
    // text. The same tap again, now without a focused field, closes it.
    await page.mouse.click(200, 100);
    await expect(note).not.toBeFocused();
    await expect(note).toHaveValue('Heavy, but good');
    await page.mouse.click(200, 100);
    await expect(sheet).toHaveCount(0);
  });

  await test.step('and reopened during the closing animation', async () => {
    await open('fullscreen');
    await button(page, 'Done').click();
    // Click by script, because a real click would be too slow.
    await page.getByText('Sheet: fullscreen').dispatchEvent('click');
    await expect(note).toBeInViewport({ratio: 1});
    await button(page, 'Done').click();
    await expect(sheet).toHaveCount(0);
  });

  await test.step('with the back button', async () => {
    await open('responsive');
    await page.goBack();
    await expect(sheet).toHaveCount(0);
    // Going back must use up the history entry of the sheet and not leave the gallery page.
    await expect(page).toHaveURL(/Overlays/);
  });
});

test('overlays can open other overlays, and toasts are on top of them all', async ({page}) => {
  await page.goto('/gallery?page=Overlays');
  await button(page, 'Dialog, then action sheet').click();
  await button(page, 'What next?').click();
  await button(page, 'Delete').click();
  await expect(page.getByText('Delete this workout?')).toBeVisible();
  // The action sheet, which also has a "Cancel" button, is closed.
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await button(page, 'Cancel').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await button(page, 'Sheet: responsive').click();
  await button(page, 'Ask in a dialog').click();
  await button(page, 'Delete').click();
  // A trial click fails if another element covers the button.
  await page.getByRole('alert').getByText('Workout deleted').click({trial: true});
  await expect(page.getByRole('dialog').getByLabel('Note')).toBeVisible();
});

test('long labels move buttons below each other, and overlays have accessible names', async ({page}) => {
  await page.goto('/gallery?page=Overlays');
  // The upper edge of a button. Equal values mean that two buttons are side by side, a smaller one
  // that a button is above the other.
  const top = async (name: string) => (await button(page, name).boundingBox())!.y;
  await button(page, 'Dialog').click();
  await expect(page.getByRole('dialog', {name: 'Delete this workout?'})).toBeVisible();
  expect(await top('Delete')).toBe(await top('Cancel'));
  await button(page, 'Cancel').click();

  await button(page, 'Dialog with long words').click();
  const submit = button(page, 'Trainingsplan löschen');
  await expect(submit).toBeVisible();
  // The long German labels don't fit next to each other, so the buttons are stacked, with the main
  // action on top.
  expect(await top('Trainingsplan löschen')).toBeLessThan(await top('Abbrechen'));
  await submit.click();
  const message = page.getByText('Der Trainingsplan wurde gelöscht.');
  await expect(message).toBeVisible();
  // The toast re-renders when the dialog closes, and briefly has no position.
  await expect(async () => {
    // Compares the upper edges: with the message at 700, the button has to start at 720 or lower,
    // which puts it below the first line of the message.
    expect((await top('Wiederherstellen')) - (await message.boundingBox())!.y).toBeGreaterThanOrEqual(20);
  }).toPass();

  await button(page, 'Action sheet').click();
  await expect(page.getByRole('dialog', {name: 'Tuesday, Upper body'})).toBeVisible();
  // In a small window, the menu scrolls.
  await page.setViewportSize({width: 320, height: 240});
  // The menu has to scroll inside the sheet, so that "Cancel" stays reachable in a window only 240
  // px high.
  await expect(button(page, 'Cancel')).toBeInViewport({ratio: 1});
  await button(page, 'Cancel').click();
  await page.setViewportSize({width: 390, height: 844});
  await button(page, 'Sheet: responsive').click();
  await expect(page.getByRole('dialog', {name: 'How did it go?'})).toBeVisible();
});

test('the screen behind a partly open sheet stays interactive', async ({page}) => {
  await page.goto('/gallery?page=Overlays');
  await button(page, 'Sheet: snippet').click();
  await expect(button(page, 'Done')).toBeInViewport({ratio: 1});
  // A real click, which would fail if the sheet or a backdrop covered the button.
  await button(page, 'Press behind').click();
  await expect(page.getByText('pressed 1 times')).toBeVisible();
  // Escape must close the sheet even after the user has pressed something behind it.
  await page.keyboard.press('Escape');
  await expect(button(page, 'Done')).toHaveCount(0);
});

test('the focus ring is visible on elements with rounded corners', async ({page}) => {
  /** A screenshot of an element and its surroundings. */
  const look = async (element: Locator) => {
    // The picture reaches 6 px beyond the element on each side, because a focus ring can lie
    // outside its edges. An element of 100 by 40 gives a picture of 112 by 52.
    const {x, y, width, height} = (await element.boundingBox())!;
    return page.screenshot({
      animations: 'disabled',
      clip: {x: x - 6, y: y - 6, width: width + 12, height: height + 12},
    });
  };
  // Focusing by script only sets the place from which the Tab key continues. Shift+Tab then leaves
  // the element for the picture without focus, and Tab comes back to it, so that the ring is the
  // one keyboard users get.
  const expectFocusToShow = async (element: Locator) => {
    await element.scrollIntoViewIfNeeded();
    await element.focus();
    await page.keyboard.press('Shift+Tab');
    const resting = await look(element);
    await page.keyboard.press('Tab');
    await expect(element).toBeFocused();
    // Compares the bytes of the two pictures, and repeats this because the ring may take a moment
    // to appear.
    await expect.poll(async () => resting.equals(await look(element))).toBe(false);
  };
  await page.goto('/gallery?page=Inputs');
  await expectFocusToShow(button(page, 'Save'));
  await page.goto('/gallery?page=Overlays');
  await button(page, 'Action sheet').click();
  await expect(button(page, 'Cancel')).toBeInViewport({ratio: 1});
  await expectFocusToShow(button(page, 'Cancel'));
});

test('a row can be deleted by swipe or keyboard, and the delete button names the row', async ({page}) => {
  await page.goto('/gallery?page=Rows');
  const row = page.getByRole('button', {name: /^Swipe me/});
  const {x, y, width, height} = (await row.boundingBox())!;
  // Swipes from 20 px inside the right edge to 100 px from the left edge of the row's box. On a
  // row 390 px wide, that is 270 px to the left.
  await page.mouse.move(x + width - 20, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + 100, y + height / 2, {steps: 10});
  await page.mouse.up();
  // The name of the button contains the text of the row, including its counter, so it changes with
  // each deletion: 0 here, 1 below.
  await button(page, 'Delete, Swipe me to the left (0 deleted)').click();
  await expect(row).toHaveText(/1 deleted/);

  await row.focus();
  // The delete button comes right after its row in the tab order, and can be reached without a
  // swipe.
  await page.keyboard.press('Tab');
  await expect(button(page, 'Delete, Swipe me to the left (1 deleted)')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(row).toHaveText(/2 deleted/);
});

test('fields keep the focus, and date fields reject invalid dates', async ({page}) => {
  await page.goto('/gallery?page=Inputs');
  const search = page.getByRole('searchbox', {name: 'Search'});
  await button(page, 'Clear').click();
  await expect(search).toHaveValue('');
  // Clearing removes the text but leaves the user in the field, ready to type again.
  await expect(search).toBeFocused();

  const field = page.getByRole('button', {name: /^Date of birth/});
  const date = page.getByRole('dialog').getByRole('textbox');
  await field.click();
  await date.fill('1990-05-12');
  await button(page, 'Confirm').click();
  // The input takes year, month and day, while the field shows the month first: 1990-05-12 becomes
  // 5/12/1990.
  await expect(field).toHaveAccessibleName(/5\/12\/1990/);
  await field.click();
  await date.fill('');
  await button(page, 'Confirm').click();
  // An empty date isn't accepted: the dialog stays open and the focus goes back to the input.
  // Cancelling then keeps the earlier date.
  await expect(date).toBeFocused();
  await button(page, 'Cancel').last().click();
  await expect(field).toHaveAccessibleName(/5\/12\/1990/);
});

test('tapping the text field of an option doesn’t change the option', async ({page}) => {
  await page.goto('/gallery?page=Controls');
  const other = page.getByRole('checkbox', {name: 'Other'});
  await other.click();
  const answer = page.getByRole('textbox', {name: 'Other'});
  await expect(answer).toBeFocused();
  await expect(answer).toHaveCSS('outline-width', '0px');
  // The text field belongs to the option, so a tap that also reached the option would untick it
  // and remove the field.
  await answer.click();
  await answer.fill('Rowing');
  await expect(other).toBeChecked();
  // Pressed on the option itself, Space does untick it, and the text field disappears.
  await other.press('Space');
  await expect(answer).toHaveCount(0);
});

test('a wheel picker can be changed by scrolling, tapping and keyboard', async ({page}) => {
  await page.goto('/gallery?page=Inputs');
  const wheel = page.getByRole('slider', {name: 'Weight'});
  await wheel.scrollIntoViewIfNeeded();
  const expectValue = (value: string) => expect(wheel).toHaveAttribute('aria-valuenow', value);
  // Taps a number next to the selected one, which the wheel then moves to.
  await wheel.getByText('501').click();
  await expectValue('501');
  await wheel.hover();
  await page.mouse.wheel(0, 400);
  // A step is 40 px high, so scrolling by 400 px moves the wheel by 10, from 501 to 511.
  await expectValue('511');
  await wheel.press('ArrowUp');
  await expectValue('512');
  await wheel.press('End');
  // End jumps to the highest value, however far away it is.
  await expectValue('1500');
});

test('an animation only runs after `play`, or if it loops', async ({page}) => {
  await page.goto('/gallery?page=Illustrations');
  // The markup of the SVG stands for the current frame, as it changes while an animation runs.
  const frame = (id: string) => page.getByTestId(id).locator('svg').innerHTML();
  const first = await frame('waiting');
  const looping = await frame('covering');
  // Once the looping animation has moved on, enough time has passed for the waiting one to have
  // moved too, if it ran by itself. Without this, the next check would prove nothing.
  await expect.poll(() => frame('covering')).not.toBe(looping);
  expect(await frame('waiting')).toBe(first);
  await button(page, 'Play').click();
  await expect.poll(() => frame('waiting')).not.toBe(first);
});

test('controls and tabs can be used with the keyboard', async ({page}) => {
  await page.goto('/gallery?page=Controls');
  const slider = page.getByRole('slider', {name: 'Not at all likely'});
  await slider.focus();
  // Each key continues from the value before: one step up to 1, then to the end at 10, then one
  // step down to 9.
  for (const [key, value] of [
    ['ArrowRight', '1'],
    ['End', '10'],
    ['ArrowDown', '9'],
  ] as const) {
    await page.keyboard.press(key);
    await expect(slider).toHaveAttribute('aria-valuenow', value);
  }

  await page.getByRole('radio', {name: 'I have no time'}).focus();
  // In a group of radio buttons, the arrow key moves the focus and selects the next option at
  // once.
  await page.keyboard.press('ArrowDown');
  await expect(page.getByRole('radio', {name: 'It is too expensive'})).toBeChecked();

  // A select closes when an option is chosen, so the arrow keys only move the focus.
  await button(page, 'Unit, None').press('Enter');
  await page.getByRole('radio', {name: 'Gram'}).focus();
  await page.keyboard.press('ArrowDown');
  // Chooses "Piece", to which the arrow key has moved. The select closes, and its button gets the
  // focus back with the new value in its name.
  await page.keyboard.press('Space');
  await expect(button(page, 'Unit, Piece')).toBeFocused();

  await page.goto('/gallery?page=Rows');
  await page.getByRole('tab', {name: 'Week'}).focus();
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('tab', {name: 'Month'})).toBeFocused();
  // The arrow key doesn't just move the focus to "Month": the page that belongs to the tab has to
  // come into view as well.
  await expect(page.getByText('Page 2')).toBeInViewport();

  await page.getByRole('tab', {name: 'Year'}).click();
  await expect(page.getByRole('tab', {name: 'Year', selected: true})).toBeVisible();
  await expect(page.getByText('Page 3')).toBeInViewport();
});
