import type {Page} from '@playwright/test';

import {expect, showTabs, test} from './fixtures';

// Offline, the request that counts the view fails.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED/]});

test.beforeEach(({backend}) => {
  showTabs(backend, {today: ['coachStories', 'todo'], you: []});
});

const group = (page: Page, name: string) => page.getByRole('button', {name, exact: true});

/** The distance between the centre of the story's text and the centre of the screen. */
async function getOffsetFromCentre(page: Page, text: string) {
  // The bounding box is the upright one around the text after all transforms, so its centre
  // doesn't move when the text is rotated. On a 400 by 800 screen, a 40 by 20 box at 200, 500 has
  // its centre at 220, 510 and gives 20, 110. Text that isn't visible has no box, and the
  // destructuring then throws.
  const {x, y, width, height} = (await page.getByText(text, {exact: true}).boundingBox())!;
  const screen = page.viewportSize()!;
  return {x: x + width / 2 - screen.width / 2, y: y + height / 2 - screen.height / 2};
}

test('the next story’s image is preloaded, and its text is where the coach has placed it', async ({
  page,
  backend,
  start,
}) => {
  const {stories} = backend.store();
  for (const story of stories.filter(({file}) => file?.name?.startsWith('My lunch'))) {
    // A quarter turn and double size, so that a mistake in the order or origin of the transforms
    // would move the text out of the ranges below.
    const textTransform = {position: {x: 0, y: 100}, rotation: Math.PI / 2, scale: 2};
    story.content = {text: 'x', textTransform};
  }
  await start();
  await group(page, 'Today').click();
  await expect(page.getByText('Monday mindset')).toBeVisible();
  // Wait until the next one is preloaded.
  await page.waitForTimeout(1000);
  // From here on the next image can't be fetched, so it can only appear if it was loaded while the
  // first story was showing.
  await page.context().setOffline(true);
  await page.mouse.click(300, 600);
  // Rotated and scaled around its centre, which is half the size of the box from its top left corner
  const place = await getOffsetFromCentre(page, 'x');
  // Neither range contains the stored position 0, 100 itself, because half of the unscaled box is
  // added on both axes. A box of 40 by 40 would have its centre at 20, 120.
  expect(place.x).toBeGreaterThan(10);
  expect(place.x).toBeLessThan(40);
  expect(place.y).toBeGreaterThan(110);
  expect(place.y).toBeLessThan(140);
  const picture = page.locator('img[src$="My-lunch-today"]');
  // A broken image also counts as complete, but its natural width is 0, so both are needed to show
  // that the picture was really decoded.
  expect(await picture.evaluate((image: HTMLImageElement) => image.complete && image.naturalWidth)).toBeGreaterThan(0);
  await page.context().setOffline(false);
});

test('stories advance automatically, pause while touched, and are marked as seen', async ({page, start}) => {
  await start();
  const ring = () =>
    group(page, 'Today').evaluate(element => getComputedStyle(element.firstElementChild!).borderTopColor);
  await expect(group(page, 'Today')).toBeVisible();
  // Colours are compared with each other instead of with fixed values, so the test doesn't depend
  // on the theme. This one has to be read before the stories are opened.
  const unseen = await ring();
  await group(page, 'Today').click();
  const first = page.getByText('Monday mindset');
  await expect(first).toBeVisible();
  await page.mouse.move(300, 600);
  await page.mouse.down();
  // The pointer stays down for six seconds and the first story must still be there. After the
  // release, the next one has to come by itself within seven seconds.
  await page.waitForTimeout(6000);
  await expect(first).toBeVisible();
  await page.mouse.up();
  await expect(page.getByText('My lunch today')).toBeVisible({timeout: 7000});
  await page.keyboard.press('ArrowLeft');
  await expect(first).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(first).toBeHidden();

  expect(await ring()).not.toBe(unseen);
  const seen = await ring();
  // Comparing again after a reload shows that the seen state was stored, and not just kept in the
  // memory of the page.
  await page.reload();
  await expect(group(page, 'Today')).toBeVisible();
  expect(await ring()).toBe(seen);
});

test('the keyboard focus stays within the open story, and returns to its button afterwards', async ({page, start}) => {
  await start();
  await group(page, 'Today').press('Enter');
  await expect(page.getByText('Monday mindset')).toBeVisible();
  const reached = new Set<string | null>();
  for (let count = 0; count < 5; count++) {
    await page.keyboard.press('Tab');
    // Elements without a label add null, which is filtered out below. Any labelled element outside
    // the story would add a second name and fail the comparison.
    reached.add(await page.evaluate(() => document.activeElement!.getAttribute('aria-label')));
  }
  expect([...reached].filter(Boolean)).toEqual(['Close']);
  await page.keyboard.press('Escape');
  await expect(group(page, 'Today')).toBeFocused();
});

test('a client sees the text of a story where the coach has placed it', async ({page, backend, start}) => {
  // Empties the store's own array, so that the story published below is the one that opens for the
  // client.
  backend.store().stories.length = 0;
  await start('coach@demo.test');
  await page.getByTestId('LiveSession').click();
  await page.getByRole('button', {name: 'New', exact: true}).click();
  // Start waiting before the click, or the event could fire before anyone listens.
  const choosing = page.waitForEvent('filechooser');
  await page.getByText('Open gallery').click();
  await (await choosing).setFiles('assets/icon.png');

  await page.getByRole('button', {name: 'Add text'}).last().click();
  await page.getByRole('textbox', {name: 'Add text'}).fill('Look at this');
  await page.getByRole('button', {name: 'Close'}).click();
  await expect(page.getByRole('textbox', {name: 'Add text'})).toBeHidden();
  // Discarding the story requires confirmation.
  await page.getByRole('button', {name: 'back'}).click();
  await page.getByRole('button', {name: 'Cancel'}).click();
  const text = page.getByText('Look at this', {exact: true});
  // Retry, because the gesture may not be ready yet.
  await expect(async () => {
    // A retry grabs the text wherever the previous attempt left it, since hover looks up its
    // current position.
    await text.hover({force: true}); // its container handles the gesture
    await page.mouse.down();
    await page.mouse.move(200, 500);
    await page.waitForTimeout(50);
    await page.mouse.move(230, 600, {steps: 5});
    await page.waitForTimeout(50);
    await page.mouse.up();
    expect((await getOffsetFromCentre(page, 'Look at this')).y).toBeGreaterThan(100);
  }).toPass();
  // Measured in the editor after the drag has settled, as the reference for what the client sees.
  const put = await getOffsetFromCentre(page, 'Look at this');
  await page.getByRole('button', {name: 'Next'}).click();
  await page.getByRole('button', {name: 'Publish'}).click();
  await expect(group(page, 'Today')).toBeVisible();

  await start();
  await group(page, 'Today').click();
  await expect(text).toBeVisible();
  const seen = await getOffsetFromCentre(page, 'Look at this');
  // Two pixels of tolerance absorb rounding between the two layouts.
  expect(Math.abs(seen.x - put.x)).toBeLessThan(2);
  expect(Math.abs(seen.y - put.y)).toBeLessThan(2);
});
