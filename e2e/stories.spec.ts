import type {Page} from '@playwright/test';

import {expect, showTabs, test} from './fixtures';

// Without a network the view isn’t counted.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED/]});

test.beforeEach(({backend}) => {
  showTabs(backend, {today: ['coachStories', 'todo'], you: []});
});

const group = (page: Page, name: string) => page.getByRole('button', {name, exact: true});

/** The middle of the story's text, as a distance from the middle of the screen. */
async function placeOf(page: Page, text: string) {
  const {x, y, width, height} = (await page.getByText(text, {exact: true}).boundingBox())!;
  const screen = page.viewportSize()!;
  return {x: x + width / 2 - screen.width / 2, y: y + height / 2 - screen.height / 2};
}

test('a client looks through the stories: the next picture is there at the tap, the text where the coach has put it', async ({
  page,
  backend,
  start,
}) => {
  const {stories} = backend.store();
  for (const story of stories.filter(({file}) => file?.name?.startsWith('My lunch'))) {
    const textTransform = {position: {x: 0, y: 100}, rotation: Math.PI / 2, scale: 2};
    story.content = {text: 'x', textTransform};
  }
  await start();
  await group(page, 'Today').click();
  await expect(page.getByText('Monday mindset')).toBeVisible();
  // Long enough to load the next one too
  await page.waitForTimeout(1000);
  await page.context().setOffline(true);
  await page.mouse.click(300, 600);
  // Turned and made larger about its own middle, which lies half the box right of and below where the box was put
  const place = await placeOf(page, 'x');
  expect(place.x).toBeGreaterThan(10);
  expect(place.x).toBeLessThan(40);
  expect(place.y).toBeGreaterThan(110);
  expect(place.y).toBeLessThan(140);
  const picture = page.locator('img[src$="My-lunch-today"]');
  expect(await picture.evaluate((image: HTMLImageElement) => image.complete && image.naturalWidth)).toBeGreaterThan(0);
  await page.context().setOffline(false);
});

test('stories go on by themselves, stand still while they are held, and are remembered as seen', async ({
  page,
  start,
}) => {
  await start();
  const ring = () =>
    group(page, 'Today').evaluate(element => getComputedStyle(element.firstElementChild!).borderTopColor);
  await expect(group(page, 'Today')).toBeVisible();
  const unseen = await ring();
  await group(page, 'Today').click();
  const first = page.getByText('Monday mindset');
  await expect(first).toBeVisible();
  await page.mouse.move(300, 600);
  await page.mouse.down();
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
  await page.reload();
  await expect(group(page, 'Today')).toBeVisible();
  expect(await ring()).toBe(seen);
});

test('the keyboard stays with the story on show, and is back where it was after it', async ({page, start}) => {
  await start();
  await group(page, 'Today').press('Enter');
  await expect(page.getByText('Monday mindset')).toBeVisible();
  const reached = new Set<string | null>();
  for (let count = 0; count < 5; count++) {
    await page.keyboard.press('Tab');
    reached.add(await page.evaluate(() => document.activeElement!.getAttribute('aria-label')));
  }
  expect([...reached].filter(Boolean)).toEqual(['Close']);
  await page.keyboard.press('Escape');
  await expect(group(page, 'Today')).toBeFocused();
});

test('a coach makes a story, and a client sees the text where the coach has put it', async ({page, backend, start}) => {
  backend.store().stories.length = 0;
  await start('coach@demo.test');
  await page.getByTestId('LiveSession').click();
  await page.getByRole('button', {name: 'New', exact: true}).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByText('Open gallery').click();
  await (await choosing).setFiles('assets/icon.png');

  await page.getByRole('button', {name: 'Add text'}).last().click();
  await page.getByRole('textbox', {name: 'Add text'}).fill('Look at this');
  await page.getByRole('button', {name: 'Close'}).click();
  await expect(page.getByRole('textbox', {name: 'Add text'})).toBeHidden();
  // A slip of the thumb loses nothing.
  await page.getByRole('button', {name: 'back'}).click();
  await page.getByRole('button', {name: 'Cancel'}).click();
  const text = page.getByText('Look at this', {exact: true});
  // A script can be quicker than the gesture, which has yet to begin.
  await expect(async () => {
    await text.hover({force: true}); // the box around it takes the press
    await page.mouse.down();
    await page.mouse.move(200, 500);
    await page.waitForTimeout(50);
    await page.mouse.move(230, 600, {steps: 5});
    await page.waitForTimeout(50);
    await page.mouse.up();
    expect((await placeOf(page, 'Look at this')).y).toBeGreaterThan(100);
  }).toPass();
  const put = await placeOf(page, 'Look at this');
  await page.getByRole('button', {name: 'Next'}).click();
  await page.getByRole('button', {name: 'Publish'}).click();
  await expect(group(page, 'Today')).toBeVisible();

  await start();
  await group(page, 'Today').click();
  await expect(text).toBeVisible();
  const seen = await placeOf(page, 'Look at this');
  expect(Math.abs(seen.x - put.x)).toBeLessThan(2);
  expect(Math.abs(seen.y - put.y)).toBeLessThan(2);
});
