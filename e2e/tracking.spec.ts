/*
 * Records runs with a simulated position and follows them through reloads, a lost connection,
 * saving and discarding. The helpers start a run in the page and then move the browser's location
 * step by step, while the result is read from the backend's store. A run has to be started before
 * the location changes, because the movement is what it records.
 */
import type {BrowserContext, Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, test} from './fixtures';

const HOME = {latitude: 60.17, longitude: 24.94};

test.use({
  permissions: ['geolocation'],
  geolocation: HOME,
  expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch/],
});

/**
 * Searches all clients, so the count would also reveal a run saved to the wrong one.
 */
const getRuns = (backend: DemoBackend) =>
  backend.store().clients.flatMap(({activities}) => activities.filter(({source}) => source === 'gps'));

async function startRun(page: Page) {
  await page.getByRole('button', {name: /^Active time/}).click();
  await page.getByRole('button', {name: 'Start running'}).click();
  await page.getByRole('button', {name: 'Start', exact: true}).dblclick();
  // Two seconds on the clock show that the recording is under way, so the moves that follow are
  // part of the run.
  await expect(page.getByText('0:00:02')).toBeVisible();
}

/** Moves about 30 metres per step. */
async function run(context: BrowserContext, page: Page, steps: number, from = HOME) {
  // The first place is already one step away from the start, so consecutive legs don't repeat a
  // point. Four steps from 60.17 go from 60.1703 to 60.1712, and 0.0003 degrees of latitude are
  // about 33 metres.
  const places = Array.from({length: steps}, (_, step) => ({...from, latitude: from.latitude + (step + 1) * 0.0003}));
  for (const place of places) {
    await context.setGeolocation(place);
    // Gives the page time to receive this position before the next one replaces it.
    await page.waitForTimeout(200);
  }
  // The next leg can continue from here. With zero steps there would be no last place, so callers
  // pass at least one.
  return places.at(-1)!;
}

test('a run survives a reload and a lost connection, and is saved once', async ({page, context, backend, start}) => {
  // The demo data may already contain runs, so the test compares with this count.
  const before = getRuns(backend).length;
  await start();
  await startRun(page);
  const half = await run(context, page, 4);
  await expect(page.getByText('0.10')).toBeVisible();

  await page.reload();
  await expect(page.getByText(/^0\.1\d$/)).toBeVisible();
  await page.waitForTimeout(1000);
  // Continues where the first leg ended. Starting from home again would add a jump back to the
  // distance.
  await run(context, page, 4, half);
  await page.getByRole('button', {name: 'Pause'}).click();
  await page.getByRole('button', {name: 'Finish'}).click();
  await page.getByRole('radio', {name: 'Good'}).click();
  await page.getByRole('textbox').fill('Along the river');

  await context.setOffline(true);
  await page.getByRole('button', {name: 'Save'}).click();
  await expect(page.getByText('The activity was not saved.')).toBeVisible();
  // After a failed save, going back must still ask before the run is lost, and Cancel returns to
  // the form.
  await page.goBack();
  await expect(page.getByText('Are you sure you want to discard this activity?')).toBeVisible();
  await page.getByRole('button', {name: 'Cancel'}).click();

  await context.setOffline(false);
  await page.reload();
  await expect(page.getByRole('textbox')).toHaveValue('Along the river');
  // The double click checks that saving twice in a row stores a single run.
  await page.getByRole('button', {name: 'Save'}).dblclick();
  await expect(page.getByText('Activity saved')).toBeVisible();
  const runs = getRuns(backend);
  expect(runs).toHaveLength(before + 1);
  const saved = runs.find(({comment}) => comment === 'Along the river')!;
  expect(saved).toMatchObject({type: 'running', rating: 4});
  // The two legs visit 4 + 4 = 8 places, and one may be missed. The coordinates are nested lists,
  // so they are joined before counting.
  expect(saved.coordinates!.flat().length).toBeGreaterThanOrEqual(7);

  await page.reload();
  await expect(page.getByRole('button', {name: /^Active time/})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Save'})).toBeHidden();
});

test('discarding a run requires confirmation', async ({page, start}) => {
  await start();
  await startRun(page);
  // Asked for the first time while the run is active. Cancel must leave it running, which the
  // Pause button then shows.
  await page.goBack();
  await page.getByRole('button', {name: 'Cancel'}).click();
  await page.getByRole('button', {name: 'Pause'}).click();
  await page.goBack();
  await page.getByRole('button', {name: 'Discard'}).click();
  await expect(page.getByRole('button', {name: 'Start', exact: true})).toBeVisible();
  // After the reload nothing may offer to resume the run, so discarding has to clear the stored
  // copy too.
  await page.reload();
  await expect(page.getByRole('button', {name: /^Active time/})).toBeVisible();
  await expect(page.getByRole('button', {name: 'Resume'})).toBeHidden();
});
