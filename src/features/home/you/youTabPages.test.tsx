/*
 * Tests the pages for benefits, library and streaks by rendering the whole `YouScreen` on a chosen
 * tab against a demo backend. Tests change the backend's store or add faults before they open the
 * page, then press what a user would press. The clipboard, the browser and the share sheet are
 * replaced, so the tests check what these were called with.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';
import {setStringAsync} from 'expo-clipboard';
import {startActivityAsync} from 'expo-intent-launcher';
import {Share} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {browser} from '@/platform/browser';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {YouScreen} from './YouScreen';

// The mock returns nothing by itself. Its result is set before each test.
jest.mock('expo-clipboard', () => ({setStringAsync: jest.fn()}));

/**
 * `SettingsScreen` is included because the last test leaves the page for it and comes back.
 */
const openPage = async (initialTabKey: string, backend: DemoBackend = createDemoBackend()) =>
  renderScreen(YouScreen, {params: {initialTabKey}, backend, leadsTo: ['SettingsScreen']});

/**
 * Shared by all tests here, so its calls are cleared before each one. `mockClear` keeps the
 * resolved value.
 */
const inBrowser = jest.spyOn(browser, 'open').mockResolvedValue();

beforeEach(() => {
  // Keeps expected warnings out of the output. The last test also reads the calls of this spy.
  jest.spyOn(console, 'warn').mockImplementation();
  inBrowser.mockClear();
  // A full reset, because one test makes copying fail and that result would otherwise carry over
  // to the next.
  jest.mocked(setStringAsync).mockReset().mockResolvedValue(true);
});

describe('a benefit', () => {
  it('has a "New" badge until it’s opened, lets the user copy the code, and opens the shop', async () => {
    await openPage('benefitsTab');
    await userEvent.press(await screen.findByText('15 % off running shoes'));
    await userEvent.press(await screen.findByRole('button', {name: 'Copy code'}));
    expect(setStringAsync).toHaveBeenCalledWith('STRONG15');
    expect(await screen.findByText('Code copied')).toBeVisible();
    await userEvent.press(screen.getByRole('button', {name: 'Shop'}));
    // The benefit's title is URL-encoded: a space becomes "%20" and the percent sign "%25".
    expect(inBrowser).toHaveBeenCalledWith(expect.stringMatching(/utm_campaign=15%20%25%20off%20running%20shoes$/));
    // One badge is left, that of a benefit that hasn't been opened.
    expect(screen.getAllByText('New')).toHaveLength(1);
  });

  it('doesn’t show "Code copied" if copying failed', async () => {
    jest.mocked(setStringAsync).mockRejectedValue(new Error('refused'));
    await openPage('benefitsTab');
    await userEvent.press(await screen.findByText('First meal box free'));
    await userEvent.press(await screen.findByRole('button', {name: 'Copy code'}));
    // The button still has its old name, so the failure wasn't presented as a success.
    expect(screen.getByRole('button', {name: 'Copy code'})).toBeVisible();
  });

  it('can be loaded again after an error', async () => {
    const backend = createDemoBackend();
    // Limited to one failure, so that the second attempt gets through.
    backend.faults.add({match: 'ActiveCoachBenefits', message: 'broken', times: 1});
    await openPage('benefitsTab', backend);
    await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('First meal box free')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Try again'})).toBeNull();
  });
});

it('shows an empty state if the coach has no benefits', async () => {
  const backend = createDemoBackend();
  // Turning off the referral is needed too, as its card is on the same tab and would keep the page
  // from being empty.
  for (const client of backend.store().clients) client.benefits = [];
  for (const coach of backend.store().coaches) coach.featureFlagMap = {coachReferral: false};
  await openPage('benefitsTab', backend);
  expect(await screen.findByText('No benefits yet')).toBeVisible();
});

it('copies and shares the referral link', async () => {
  // Resolves at once instead of opening the share sheet.
  const share = jest.spyOn(Share, 'share').mockResolvedValue({action: 'sharedAction'});
  await openPage('benefitsTab');
  await userEvent.press(await screen.findByText('Train with a friend'));
  await userEvent.press(await screen.findByRole('button', {name: 'Copy link'}));
  const link = 'https://join.example.test/friend';
  expect(setStringAsync).toHaveBeenCalledWith(link);
  expect(share).toHaveBeenCalledWith({message: link});
  expect(await screen.findByText('Link copied')).toBeVisible();
});

describe('the library', () => {
  it('opens files in the phone’s PDF app, or in the browser if there is none', async () => {
    const backend = createDemoBackend();
    // Lesson cards have a "NEW" badge as well. Without lessons, the badges counted below can only
    // belong to files.
    for (const client of backend.store().clients) client.lessons = [];
    await openPage('libraryTab', backend);
    await userEvent.press(await screen.findByText('Welcome guide.pdf'));
    const address = expect.stringContaining('/files/document.Welcome-guide') as string;
    expect(startActivityAsync).toHaveBeenCalledWith('android.intent.action.VIEW', {
      data: address,
      type: 'application/pdf',
    });
    expect(screen.getAllByText('NEW')).toHaveLength(1);
    expect(inBrowser).not.toHaveBeenCalled();

    // Rejects only the next call, like a phone without an app for PDFs. The file's address is then
    // passed on, encoded, in the `file` parameter of a page for the browser.
    jest.mocked(startActivityAsync).mockRejectedValueOnce(new Error('no app'));
    await userEvent.press(screen.getByText('Travel workouts.pdf'));
    // The browser is only opened after the rejection has been handled, so this has to wait.
    await waitFor(() =>
      expect(inBrowser).toHaveBeenCalledWith(expect.stringMatching(/\?file=https%3A%2F%2F.*Travel-workouts/)),
    );
    // Both files have been opened by now, even though the second one went to the browser.
    expect(screen.queryByText('NEW')).toBeNull();
  });

  it('shows an empty state without lessons and files', async () => {
    const backend = createDemoBackend();
    for (const client of backend.store().clients) Object.assign(client, {lessons: [], files: []});
    await openPage('libraryTab', backend);
    expect(await screen.findByText('No content yet')).toBeVisible();
  });
});

// Each row names a field that fails and a text from another part of the same tab. If the habits
// fail, for example, the "Steps" goal must still be there.
it.each([
  ['streakTab', 'tinyHabits', 'Steps'],
  ['streakTab', 'trackingGoalsWithLogs', 'Drink a glass of water'],
  ['libraryTab', 'files', 'Why protein keeps you full'],
  ['benefitsTab', 'benefits', 'Train with a friend'],
])('"%s" shows an error and the rest of the content if "%s" fails to load', async (tab, field, known) => {
  const backend = createDemoBackend();
  backend.faults.add({match: '*', field});
  await openPage(tab, backend);
  expect(await screen.findByText('Try again')).toBeVisible();
  expect(await screen.findByText(known)).toBeVisible();
});

it('keeps the old streaks if a refresh fails', async () => {
  const {backend} = await openPage('streakTab');
  const water = await screen.findByText('Drink a glass of water');
  // Added only after the first load has succeeded, so that just the refresh fails.
  backend.faults.add({match: 'YouScreenStreaks_Streaks', message: 'broken'});
  // Leaving the page and returning to it is what starts the refresh.
  act(() => navigationRef.navigate('SettingsScreen'));
  act(() => navigationRef.goBack());
  // Without waiting for the warning, the check below would pass before the refresh had even
  // failed.
  await waitFor(() => expect(console.warn).toHaveBeenCalledWith(expect.stringContaining('YouScreenStreaks_Streaks')));
  expect(water).toBeVisible();
});
