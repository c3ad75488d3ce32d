/*
 * Slows down the lists of the Activities tab to check that late data doesn't move what is already
 * on screen, then opens a new plan and requests its PDF. The delays are added once the prefetch
 * has finished, so that they hit the requests made while the tab is open.
 */
import {expect, showTabs, test} from './fixtures';

const WIDGETS = ['TrainingWidget_Sessions', 'WorkoutPlanWidget_WorkoutPlans', 'SharedWorkoutsWidget_Sessions'];

test('plans load without a layout shift, and a new one can be opened and requested as a PDF', async ({
  page,
  backend,
  start,
}) => {
  showTabs(backend, {today: [], activities: ['training', 'workoutPlan', 'trainingSessions']});
  await start();
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
  // Wait until the prefetch of the tabs is done.
  await page.waitForLoadState('networkidle');

  // Each delay applies to one request, so later loads run at normal speed.
  for (const match of WIDGETS) backend.faults.add({match, delay: 1500, times: 1});
  await page.getByRole('tab', {name: 'Activities'}).click();
  const card = page.getByRole('button', {name: /Mobility.*Updated/});
  await expect(card).toBeInViewport();
  const recommended = page.getByRole('heading', {name: 'Training'}).last();
  // Measured while the slow lists are still loading, and compared once the session that arrives
  // late is in the document.
  const place = await recommended.boundingBox();
  await expect(page.getByRole('button', {name: /Morning core/})).toBeAttached();
  expect(await recommended.boundingBox()).toEqual(place);

  await expect(card).toContainText('NEW');
  await card.click();
  await expect(page.getByRole('button', {name: /Morning core/}).last()).toBeInViewport();
  const pdf = page.getByRole('button', {name: 'PDF', exact: true});
  await pdf.click();
  await expect(pdf).toBeDisabled();
  await expect(page.getByText('Mobility.pdf')).toBeVisible();
  // Listen on the whole context, because the file may open in another tab, and do so before the
  // click.
  const opened = page.context().waitForEvent('request', request => request.url().includes('Mobility'));
  await page.getByRole('button', {name: 'Open in browser'}).click();
  await opened;

  await page.getByRole('button', {name: 'back', exact: true}).click();
  await expect(card).not.toContainText('NEW');
});
