/*
 * Tests the You screen against the demo backend: the name, the way to the settings, the tabs and
 * the change of the profile image. The photo picker and the file access are mocked as if a small
 * photo had been chosen, but the upload mock still sends a PUT request, so the flow reaches the
 * stored avatar. For most image tests, pick makes the whole selection, with a fault if needed, and
 * returns the old avatar and a way to read the current one.
 */
import {CommonActions} from '@react-navigation/native';
import {act, screen, userEvent, waitFor, within} from '@testing-library/react-native';

import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {localFiles} from '@/platform/localFiles';
import type {FileUpload} from '@/platform/localFiles.types';
import {mediaPicker} from '@/platform/mediaPicker';
import {createDemoBackend} from '@demo/backend';
import type {Fault} from '@demo/faults';
import {holdRequest} from '@testing/holdRequest';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {YouScreen} from './YouScreen';

jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn()}}));
jest.mock('@/platform/localFiles', () => ({localFiles: {getSize: jest.fn(), upload: jest.fn(), read: jest.fn()}}));

/**
 * The size, the content and the upload body all come from this, so the size that is announced
 * matches what is sent.
 */
const bytes = new TextEncoder().encode('a photo');

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: 'file:///cache/me.jpg', type: 'image'});
  jest.mocked(localFiles.getSize).mockResolvedValue(bytes.length);
  jest.mocked(localFiles.read).mockResolvedValue(bytes);
  jest.mocked(localFiles.upload).mockImplementation(async ({url, contentType}: FileUpload) => {
    // fetch also resolves for an error status, so the code under test receives the number and has
    // to judge it.
    const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: bytes});
    return status;
  });
});

/**
 * Puts these pages on the You tab in the given order. The image tests pass none, which leaves the
 * tab without pages.
 */
function backendWith(...pages: ProfileAppWidgetName[]) {
  const backend = createDemoBackend();
  for (const {profile} of backend.store().clients)
    profile.app = {navigationTabs: [{name: 'you', children: pages.map(name => ({name}))}]};
  return backend;
}

it('shows the client’s name, and opens the settings', async () => {
  await renderScreen(YouScreen, {leadsTo: ['SettingsScreen']});
  expect(await screen.findByText('Maja')).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: 'Settings'}));
  expect(screen.getByText(/^SettingsScreen/)).toBeVisible();
});

describe('the tabs', () => {
  const {ProgressTab, StreaksTab, LibraryTab, BenefitsTab, Steps} = ProfileAppWidgetName;
  const selected = () => screen.getByRole('tab', {selected: true});

  it('have the server’s order, without those that the app doesn’t know', async () => {
    // Steps is a widget but not a page of this screen, so only three of the four names become
    // tabs. Progress is last, to show that the order is the server's.
    await renderScreen(YouScreen, {backend: backendWith(BenefitsTab, Steps, LibraryTab, ProgressTab)});
    await screen.findByRole('tab', {name: 'Progress'});
    expect(screen.getAllByRole('tab').map(tab => within(tab).getByText(/./).props.children)).toEqual([
      'Benefits',
      'Library',
      'Progress',
    ]);
    expect(selected()).toHaveTextContent('Benefits');
  });

  it('can be selected by a link, also repeatedly; an unknown one selects the first', async () => {
    await renderScreen(YouScreen, {
      backend: backendWith(ProgressTab, StreaksTab, BenefitsTab),
      params: {initialTabKey: 'benefitsTab'},
    });
    await screen.findByRole('tab', {name: 'Streaks'});
    expect(selected()).toHaveTextContent('Benefits');
    await userEvent.press(screen.getByRole('tab', {name: 'Streaks'}));
    expect(selected()).toHaveTextContent('Streaks');
    // The route is already open, so navigating to it changes its params instead of adding a
    // screen.
    const open = (initialTabKey: string) =>
      act(() => navigationRef.dispatch(CommonActions.navigate('TestedScreen', {initialTabKey})));
    // The same key as at the start, after another tab was pressed. A screen that reacted only to a
    // different key would stay on Streaks.
    open('benefitsTab');
    expect(selected()).toHaveTextContent('Benefits');
    // The app knows this page, but it isn't configured here, so the first one, Progress, is
    // selected.
    open('libraryTab');
    expect(selected()).toHaveTextContent('Progress');
  });
});

describe('a new profile image', () => {
  const choose = async () => {
    await userEvent.press(await screen.findByRole('button', {name: 'Pick a photo'}));
    await userEvent.press(await screen.findByRole('button', {name: 'Open gallery'}));
  };
  async function pick(fault?: Fault) {
    const backend = backendWith();
    if (fault) backend.faults.add(fault);
    const {profile} = backend.store().clients[0]!;
    const before = profile.avatar;
    await renderScreen(YouScreen, {backend});
    await choose();
    // A function, because the avatar may still change after pick has returned.
    return {before, stored: () => profile.avatar};
  }
  // An image has no text to look for, so this searches the whole rendered tree for the address of
  // the local file.
  const isPreviewShown = () => JSON.stringify(screen.toJSON()).includes('file:///cache/me.jpg');

  it('is cropped to a square, saved and displayed', async () => {
    const {before, stored} = await pick();
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(mediaPicker.openLibrary).toHaveBeenCalledWith(
      expect.objectContaining({mediaTypes: 'images', aspect: [1, 1]}),
    );
    expect(stored()).not.toEqual(before);
    expect(isPreviewShown()).toBe(true);
  });

  it.each([
    ['on the same screen', () => {}],
    [
      'after the screen was reopened',
      () => {
        act(() => navigationRef.goBack());
        act(() => navigationRef.navigate('TestedScreen' as never));
      },
    ],
  ])('replaces an older one that is still uploading, if selected %s', async (_, reopen) => {
    const backend = backendWith();
    const {profile} = backend.store().clients[0]!;
    await renderScreen(YouScreen, {backend});
    // Stops the older upload at its first request until releaseOlder is called, so that the newer
    // one can overtake it.
    const releaseOlder = holdRequest('fileUploadStart');
    await choose();
    reopen();
    // Another file type makes the two images distinguishable: the stored one must end up as
    // image/png.
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue({uri: 'file:///cache/newer.png', type: 'image'});
    await choose();
    await waitMs(100);
    releaseOlder();
    // Gives the older upload time to finish. Otherwise the check could pass on the newer image
    // just before the older one replaced it.
    await waitMs(200);
    await waitFor(() => expect(profile.avatar?.mimeType).toBe('image/png'));
  });

  it('counts as saved if only the response was lost', async () => {
    // The fault applies once, so whatever the app sends next is answered normally.
    const {before, stored} = await pick({match: 'YouScreen_UpdateAvatar', status: 500, times: 1});
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(stored()).not.toEqual(before);
    expect(isPreviewShown()).toBe(true);
  });

  it.each([
    ['the upload', 'UseUpload_UploadStart', /Error while uploading/],
    ['saving', 'YouScreen_UpdateAvatar', 'An error occurred. Please try again.'],
  ])('is replaced by the old one if %s fails', async (_, match, message) => {
    // The fault hits either the start of the upload or the mutation that saves the avatar, and the
    // stored avatar must stay the same in both cases.
    const {before, stored} = await pick({match, message: 'No'});
    expect(await screen.findByText(message)).toBeVisible();
    // The preview may still be there when the message appears, so its removal is awaited.
    await waitFor(() => expect(isPreviewShown()).toBe(false));
    expect(screen.queryByText('Saved')).toBeNull();
    expect(stored()).toEqual(before);
  });
});
