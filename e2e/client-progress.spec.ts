/*
 * Tests the check-in graph of a client with a year of data, using swipes, arrows and taps. Each
 * test signs in as the coach and then calls `openClient`, which waits for the latest answers, so
 * that positions are read from a loaded graph. The scroll offset shows where the graph is: 0 is
 * the oldest end, and it grows towards newer check-ins.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

/** Has 60 check-ins in a year. */
const NAME = 'Liam O’Connor';

async function openClient(page: Page, backend: DemoBackend) {
  const {id} = backend.store().clients.find(({profile}) => profile.fullName === NAME)!;
  // The notification in the URL leads to this client without scrolling through the list. JSON has
  // quotes and braces, so it must be encoded.
  const data = JSON.stringify({type: 'newClientMessage', clientProfileId: id});
  await page.goto(`/?notification=${encodeURIComponent(data)}`);
  await page.getByRole('button', {name: NAME}).last().click();
  // The answers to the latest check-in
  await expect(page.getByText('How well did you sleep?')).toBeVisible();
}

const graph = (page: Page) => page.getByTestId('graphScroller');
const getOffset = (page: Page) => graph(page).evaluate(({scrollLeft}) => scrollLeft);
const status = (page: Page) => page.getByRole('tab', {name: 'Status'});
const previous = (page: Page) => page.getByRole('button', {name: 'Previous update'});
const next = (page: Page) => page.getByRole('button', {name: 'Next update'});

/** Counts the requests for the answers of a check-in. */
function watchRequests(page: Page) {
  // The caller gets this same array, which keeps growing with later requests, so its length must
  // be read at the end.
  const asked: string[] = [];
  page.on('request', request => {
    // Counts operations rather than requests: a batch with three of these queries adds three
    // entries. A request without a body adds none.
    asked.push(...(request.postData()?.match(/"operationName":"fetch_check_in_response_query"/g) ?? []));
  });
  return asked;
}

/** Swipes the graph horizontally, without lifting the finger. */
async function swipe(page: Page, distance: number) {
  const {x, y, width, height} = (await graph(page).boundingBox())!;
  // Starts 20 pixels inside the edge that the finger moves away from, which leaves room for the
  // distance: 270 runs from x + 20 to x + 290.
  const start = distance > 0 ? x + 20 : x + width - 20;
  // Raw touch events need a DevTools session, which Playwright offers only for Chromium.
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', moved: number) =>
    finger.send('Input.dispatchTouchEvent', {type, touchPoints: [{x: start + moved, y: y + height / 3}]});
  await touch('touchStart', 0);
  // Twelve moves make a gradual drag instead of a jump: a distance of 270 advances 22.5 pixels at
  // a time.
  for (let step = 1; step <= 12; step++) await touch('touchMove', (distance * step) / 12);
  await finger.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
  await finger.detach();
}

test('swiping through a year of check-ins doesn’t switch the tab, even at both ends', async ({
  page,
  backend,
  start,
}) => {
  await start('coach@demo.test');
  await openClient(page, backend);
  // Starts after the client was opened, so the requests for opening it aren't counted.
  const asked = watchRequests(page);
  // The latest check-in is already selected, so the graph has nowhere to go and the gesture could
  // reach the tabs instead.
  await swipe(page, -250);
  await expect(status(page)).toBeInViewport();
  await expect(next(page)).toBeDisabled();

  // Swipes follow each other without a pause until the oldest end is reached.
  await expect(async () => {
    await swipe(page, 270);
    expect(await getOffset(page)).toBe(0);
  }).toPass({intervals: [0]});
  await expect(previous(page)).toBeDisabled();
  // One more swipe in the same direction, now without any room left to scroll.
  await swipe(page, 270);
  await expect(page.getByText('Slept badly on Tuesday, fine otherwise.')).toBeVisible();
  // Not one request for each check-in on the way.
  expect(asked.length).toBeLessThan(20);
  await expect(page.getByText('How well did you sleep?')).toBeVisible();
  await expect(page.getByRole('tab', {name: 'Reminders'})).toHaveAttribute('aria-selected', 'false');
});

test('a swipe continues from the check-in that was selected with the arrows', async ({page, backend, start}) => {
  await start('coach@demo.test');
  await openClient(page, backend);
  const before = await getOffset(page);
  for (let count = 0; count < 20; count++) await previous(page).click();
  const offset = await getOffset(page);
  // Twenty steps must have moved the graph by more than 25 pixels each on average.
  expect(offset).toBeLessThan(before - 500);
  await swipe(page, 100);
  // A swipe that started from the earlier position would end near `before`, which is above
  // `offset`.
  await expect.poll(() => getOffset(page)).toBeLessThan(offset);
  await expect(next(page)).toBeEnabled();
});

test('a tap on the graph selects that check-in, or the one before it', async ({page, backend, start}) => {
  await start('coach@demo.test');
  await openClient(page, backend);
  await page.getByRole('button', {name: 'Month', exact: true}).click();
  const {x, y, width} = (await graph(page).boundingBox())!;

  const dot = page.getByTestId('selectedDot');
  // Compares centres: with a graph from 0 to 390 and a dot from 190 to 200, both are at 195 and
  // the distance is 0.
  const getDistanceFromMiddle = async () => {
    const box = (await dot.boundingBox())!;
    return Math.abs(box.x + box.width / 2 - (x + width / 2));
  };
  const offset = await getOffset(page);
  // A tap near the left edge picks an older check-in, which the graph then scrolls to its middle.
  await page.mouse.click(x + 30, y + 10);
  await expect.poll(() => getOffset(page)).toBeLessThan(offset);
  await expect.poll(getDistanceFromMiddle).toBeLessThan(3);

  // Neither the arrows nor a tap on a dot scroll the graph.
  const offsetNow = await getOffset(page);
  await next(page).click();
  await expect.poll(getDistanceFromMiddle).toBeGreaterThan(20);
  // Keeps the place of the newer dot, so that it can be tapped after the arrow has moved the
  // selection back.
  const {x: dotX, y: dotY} = (await dot.boundingBox())!;
  await previous(page).click();
  await expect.poll(getDistanceFromMiddle).toBeLessThan(3);
  await page.mouse.click(dotX + 10, dotY + 10);
  await expect.poll(getDistanceFromMiddle).toBeGreaterThan(20);
  expect(await getOffset(page)).toBe(offsetNow);
});
