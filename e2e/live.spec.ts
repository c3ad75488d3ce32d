/*
 * Runs a live session from scheduling to its end, with the coach on one page and a client on a
 * second phone, and checks that a coach can return to a running session. Both sides are observed
 * on screen and in the store's session object, which the tests also change to skip waiting or
 * preparation. Such changes have to happen before the page that should see them is opened.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect, openOnSecondPhone, showTabs, test} from './fixtures';

test.use({permissions: ['camera', 'microphone']});

const getSessions = (backend: DemoBackend) => backend.store().liveSessions;

const microphone = (page: Page) => page.getByRole('switch', {name: 'Microphone'});
/**
 * Closing asks for confirmation, so ending a session takes two clicks.
 */
const endSession = async (page: Page) => {
  await page.getByRole('button', {name: 'Close'}).click();
  await page.getByRole('button', {name: 'End', exact: true}).click();
};

test('a client who is waiting joins when the coach starts the live session, can chat, and sees the end', async ({
  page: coach,
  browser,
  backend,
  start,
}) => {
  test.slow(); // without the video service, the client polls every 10 seconds for the end
  showTabs(backend, {today: ['liveSession'], you: []});
  // Empties the store's array in place, so that the session scheduled below is the first and only
  // one.
  getSessions(backend).length = 0;
  await start('coach@demo.test');
  await coach.getByTestId('LiveSession').click();
  await coach.getByRole('button', {name: 'Schedule Live'}).click();
  await coach.getByLabel('Live session name').fill('Ask me anything');
  await coach.getByRole('button', {name: 'Schedule for'}).click();
  await coach.getByRole('dialog').getByRole('button', {name: 'Confirm'}).click();
  // The form behind the dialog has a "Confirm" button too. Waiting for the dialog to close makes
  // the next click unambiguous.
  await expect(coach.getByRole('dialog')).toBeHidden();
  await coach.getByRole('button', {name: 'Confirm'}).click();
  await expect(coach.getByText('Upcoming')).toBeInViewport();
  const [session] = getSessions(backend);
  expect(session!.startAt).toBeFalsy();
  // Moves the session to the present, so that the client finds it about to start. The session is
  // the store's own object, so the client gets the new time when it loads.
  session!.scheduledAt = new Date().toISOString();
  const client = await openOnSecondPhone(browser, 'client@demo.test');
  await client.getByText('Ask me anything').click();
  await expect(client.getByText('Live session starting soon')).toBeVisible();

  await coach.getByRole('button', {name: 'Start Live'}).click();
  // The first click opens a confirmation with a button of the same name, which comes later in the
  // page.
  await coach.getByRole('button', {name: 'Start Live'}).last().click();
  await expect(microphone(coach)).toBeChecked();
  // The microphone switch can appear before the backend has recorded the start, hence the polling.
  await expect.poll(() => session!.startAt).toBeTruthy();
  await client.getByPlaceholder('Type here...').click();
  await client.keyboard.type('Good evening!');
  await client.getByRole('button', {name: 'Send'}).click();
  await expect(coach.getByText('Good evening!')).toBeInViewport();
  await expect(client.getByText('Good evening!')).toBeInViewport();

  await endSession(coach);
  await expect(coach.getByText('No upcoming Live sessions')).toBeInViewport();
  // Longer than the 10 seconds between two polls, with some time left for the answer and the
  // display.
  await expect(client.getByText('Live session ended')).toBeVisible({timeout: 15_000});
  await client.getByRole('button', {name: 'Close'}).click();
  await expect(client.getByText('Ask me anything')).toBeHidden();
  await client.close();
});

test('the coach rejoins the live session after a reload, with the microphone still muted', async ({
  page,
  backend,
  start,
}) => {
  const [session] = getSessions(backend);
  // Turns the prepared session into one that is already running, which lets the test skip
  // scheduling and starting it.
  Object.assign(session!, {startAt: new Date().toISOString(), token: 'demo', channelName: 'demo'});
  await start('coach@demo.test');
  await expect(microphone(page)).toBeChecked();
  await microphone(page).click();
  await page.reload();
  // The microphone is on by default, as seen above, so it can be off here only if the choice
  // outlived the reload.
  await expect(microphone(page)).toBeChecked({checked: false});
  // The back button doesn't end the session.
  await page.goBack();
  await expect(microphone(page)).toBeVisible();
  await endSession(page);
  await expect(microphone(page)).toBeHidden();
  // Shows that the session was ended in the backend too, not just closed on this screen.
  expect(session!.endAt).toBeTruthy();
});
