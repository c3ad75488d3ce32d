/*
 * Renders the whole app against a demo backend and checks what the user meets first, depending on
 * the stored login, a tapped notification, a magic link or the answer about the app's version.
 * Each test prepares the stores, spies and fetch before it renders, because the app reads them
 * while it starts. The demo backend is replaced before each test, and the module-level stores and
 * login state, which outlive a test, are reset with it.
 */
import {render, screen, userEvent} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';
import {currentLogin} from '@/core/graphql/currentLogin';
import {traffic} from '@/core/graphql/links';
import {COACH_ID_KEY, TOKEN_ROLE_STORAGE_KEY, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {appLinks} from '@/platform/appLinks';
import {browser} from '@/platform/browser';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {secureStore} from '@/platform/secureStore';
import {splashScreen} from '@/platform/splashScreen';
import {createDemoBackend} from '@demo/backend';
import {connectBackend, logIn} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {App} from './App';

let backend: ReturnType<typeof createDemoBackend>;

/** Stores a login as an earlier run of the app would have. */
async function storeLogin(email = 'client@demo.test', role = 'Client', coachId = '') {
  // The token goes to the secure store, the role and the coach's id to the key-value store. A test
  // can therefore lose the one and keep the others.
  await secureStore.set(TOKEN_STORAGE_KEY, await logIn(email));
  keyValueStore.set(TOKEN_ROLE_STORAGE_KEY, role);
  keyValueStore.set(COACH_ID_KEY, coachId);
}

// These objects are shared by the tests of this file: without the reset, a token or a stop of the
// traffic left by one test would reach the next.
beforeEach(async () => {
  backend = createDemoBackend();
  connectBackend(backend);
  keyValueStore.remove(...keyValueStore.keys());
  await secureStore.remove(TOKEN_STORAGE_KEY);
  currentLogin.token = null;
  traffic.isStopped = false;
});

// Each row holds a name, what to do before the start, and a text that must become visible. The
// rows about a login that is no longer valid differ in what is broken: the coach id, the reading
// of the token, or its presence.
it.each<[string, () => Promise<void>, string | RegExp]>([
  ['a client', () => storeLogin(), 'Hey Maja!'],
  ['a coach whose role was stored in lower case', () => storeLogin('coach@demo.test', 'coach'), 'Messages'],
  ['a signed-out user', async () => undefined, 'Forgot password?'],
  [
    'a user whose login can’t be restored',
    () => storeLogin('client@demo.test', 'Client', 'coach-7'),
    /login is no longer valid/,
  ],
  [
    'a user whose token can’t be decrypted',
    async () => {
      await storeLogin();
      // Reads keep failing until something calls `remove`: its replacement below deletes nothing
      // but gives `get` its real behaviour back. It serves a single call, and later ones reach the
      // real store again.
      const get = jest.spyOn(secureStore, 'get').mockRejectedValue(new Error('Could not decrypt'));
      jest.spyOn(secureStore, 'remove').mockImplementationOnce(async () => get.mockRestore());
    },
    /login is no longer valid/,
  ],
  [
    'a user whose token the keystore has lost',
    async () => {
      await storeLogin();
      // Only the token goes. The role and the coach id stay behind, which is what sets this user
      // apart from a signed-out one.
      await secureStore.remove(TOKEN_STORAGE_KEY);
    },
    /login is no longer valid/,
  ],
])('starts for %s', async (_, prepare, greeting) => {
  await prepare();
  render(<App />);
  expect(await screen.findByText(greeting)).toBeVisible();
});

it('opens the screen of a tapped notification, even if the profile loads slowly', async () => {
  await storeLogin();
  backend.faults.add({match: 'UseProfile_Settings', delay: 2500, times: 1});
  // Calls the listener at the moment it is registered, so the tap arrives during the start. The
  // returned function takes the place of the one that unsubscribes.
  const tap = jest.spyOn(notifications, 'onTapped').mockImplementation((_, listener) => {
    listener({type: 'newMessage'});
    return () => undefined;
  });
  render(<App />);
  expect(await screen.findByTestId('ChatTextInput')).toBeVisible();
  // Otherwise the apps rendered by later tests would be told of a tap too.
  tap.mockRestore();
});

describe('started by a magic link', () => {
  // Both mocks share `link`: looking at it leaves it in place, while consuming it returns it once
  // and then null, so a link can't sign in twice.
  function startWithToken(token: string) {
    let link: string | null = `vexia://auth?region=EU&access_token=${token}`;
    jest.spyOn(appLinks, 'getLaunchLink').mockImplementation(() => link);
    jest.spyOn(appLinks, 'consumeLaunchLink').mockImplementation(() => {
      const currentLink = link;
      link = null;
      return currentLink;
    });
  }
  // The argument is compared with the accounts' email addresses. The token comes from the backend
  // of the running test, so this must be called inside a test.
  const startWithLinkFor = (name: string) => {
    const store = backend.store();
    startWithToken(store.createAccessToken(store.accounts.find(({email}) => email === name)!));
  };

  // In the second row the stored login belongs to a coach and the link to a client. No
  // confirmation is expected all the same, since that login can't be restored.
  it.each([
    ['nobody is signed in', async () => undefined],
    ['the stored login has expired', () => storeLogin('coach@demo.test', 'Coach', 'coach-7')],
  ])('signs the user in if %s', async (_, prepare) => {
    await prepare();
    startWithLinkFor('client@demo.test');
    render(<App />);
    // The push permission screen may already cover it.
    expect(await screen.findByText('Hey Maja!')).toBeOnTheScreen();
    expect(screen.queryByText(/login is no longer valid/)).toBeNull();
  });

  it('asks for confirmation if another user is signed in', async () => {
    await storeLogin();
    startWithLinkFor('payment@demo.test');
    render(<App />);
    await userEvent.press(await screen.findByRole('button', {name: 'Cancel'}));
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
  });

  it('shows an error if the link is invalid, and starts signed out', async () => {
    startWithToken('0'.repeat(36));
    render(<App />);
    expect(await screen.findByText('Forgot password?')).toBeVisible();
    expect(await screen.findByText(/link no longer works/)).toBeVisible();
  });
});

describe('version check', () => {
  const store = jest.spyOn(browser, 'openWithSystem').mockResolvedValue();

  // Wraps the fetch that is installed when this is called, so the backend must be connected
  // before. In each response the first `"updated"` is replaced: with 'required' it becomes
  // `"required"`. A body without that word keeps its text, and the status and headers are taken
  // over from the original response.
  function mockVersionCheck(status: string) {
    const answer = globalThis.fetch;
    globalThis.fetch = async (...request) => {
      const response = await answer(...request);
      return new Response((await response.text()).replace('"updated"', `"${status}"`), response);
    };
  }

  beforeAll(() => {
    AppEnv.isRelease = true;
  });
  // The flag sits on a shared object and would otherwise stay on for the tests after this block.
  afterAll(() => {
    AppEnv.isRelease = false;
  });

  it('offers an optional update once a day, and again after a visit to the store', async () => {
    await storeLogin();
    mockVersionCheck('recommended');
    const {unmount} = render(<App />);
    await userEvent.press(await screen.findByRole('button', {name: 'Update now'}));
    expect(store).toHaveBeenCalledWith('market://details?id=test.vexia');
    // The visit to the store doesn't end the offer: the dialog has to be there again to be put
    // off.
    await userEvent.press(await screen.findByRole('button', {name: 'Later'}));
    expect(await screen.findByText('Hey Maja!')).toBeVisible();

    // Imitates a second start on the same day. Nothing is reset in between, so what the first run
    // stored still counts.
    unmount();
    render(<App />);
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
  });

  it('doesn’t sign the user in if an update is required', async () => {
    await storeLogin();
    mockVersionCheck('required');
    // Spying on a method that is already spied on returns the same spy, so calls from earlier
    // tests have to be cleared.
    const hideSplash = jest.spyOn(splashScreen, 'hide').mockClear();
    render(<App />);
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    // The splash screen would cover the dialog.
    expect(hideSplash).toHaveBeenCalled();
    // A required update has no way out: the dialog stays after the button was pressed.
    await userEvent.press(await screen.findByRole('button', {name: 'Update now'}));
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    expect(screen.queryByRole('button', {name: 'Later'})).toBeNull();
    // The stored token is valid, yet it must not have been taken into use.
    expect(currentLogin.token).toBeNull();
  });

  it('closes the app’s screens and stops all requests if the response about a required update is late', async () => {
    await storeLogin();
    mockVersionCheck('required');
    const answer = globalThis.fetch;
    let rejectVersion = () => {};
    // The executor runs at once, so `rejectVersion` is set before the first request. Despite its
    // name it resolves the promise: the held request then goes on and brings the answer
    // 'required', not an error.
    const isRejected = new Promise<void>(resolve => {
      rejectVersion = resolve;
    });
    // Wraps the fetch that already changes the status. Only the version request waits here; the
    // others pass straight through, so the app can show its home screen first.
    globalThis.fetch = async (url, options) => {
      if (String(url).includes('mobileVersionStatus')) await isRejected;
      return answer(url, options);
    };
    render(<App />);
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
    rejectVersion();
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    expect(screen.queryByText('Hey Maja!')).toBeNull();

    // Spied on only now, so that the requests of the start don't count.
    const send = jest.spyOn(globalThis, 'fetch');
    // Returning to the app, for example from the store, normally triggers requests.
    setAppState('active');
    // Gives a request that shouldn't happen the time to be sent.
    await waitMs(100);
    expect(send).not.toHaveBeenCalled();
  });
});

it('starts without waiting for a slow server', async () => {
  await storeLogin();
  // Only the version request is slow; the others are answered as usual.
  backend.faults.add({match: 'mobileVersionStatus', delay: 3000});
  render(<App />);
  expect(await screen.findByText('Hey Maja!')).toBeVisible();
});
