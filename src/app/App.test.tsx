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
import {answerWith, logIn} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {App} from './App';

let backend: ReturnType<typeof createDemoBackend>;

/** Leaves on the phone what an earlier run of the app would have. */
async function storeLogin(email = 'client@demo.test', role = 'Client', coachId = '') {
  await secureStore.set(TOKEN_STORAGE_KEY, await logIn(email));
  keyValueStore.set(TOKEN_ROLE_STORAGE_KEY, role);
  keyValueStore.set(COACH_ID_KEY, coachId);
}

beforeEach(async () => {
  backend = createDemoBackend();
  answerWith(backend);
  keyValueStore.remove(...keyValueStore.keys());
  await secureStore.remove(TOKEN_STORAGE_KEY);
  currentLogin.token = null;
  traffic.isStopped = false;
});

it.each<[string, () => Promise<void>, string | RegExp]>([
  ['a client', () => storeLogin(), 'Hey Maja!'],
  ['a coach, whose role was stored in lower case', () => storeLogin('coach@demo.test', 'coach'), 'Messages'],
  ['nobody', async () => undefined, 'Forgot password?'],
  [
    'a login that can’t be restored',
    () => storeLogin('client@demo.test', 'Client', 'coach-7'),
    /login is no longer valid/,
  ],
])('opens for %s', async (_, prepare, greeting) => {
  await prepare();
  render(<App />);
  expect(await screen.findByText(greeting)).toBeVisible();
});

it('opens what a tapped notification is about, also when the profile, which allows the chat, comes late', async () => {
  await storeLogin();
  backend.faults.add({match: 'UseProfile_Settings', delay: 2500, times: 1});
  const tap = jest.spyOn(notifications, 'onTapped').mockImplementation((_, listener) => {
    listener({type: 'newMessage'});
    return () => undefined;
  });
  render(<App />);
  expect(await screen.findByTestId('ChatTextInput')).toBeVisible();
  tap.mockRestore();
});

describe('when a link started it', () => {
  function startBy(token: string) {
    let link: string | null = `vexia://auth?region=EU&access_token=${token}`;
    jest.spyOn(appLinks, 'getLaunchLink').mockImplementation(() => link);
    jest.spyOn(appLinks, 'consumeLaunchLink').mockImplementation(() => {
      const taken = link;
      link = null;
      return taken;
    });
  }
  const startByLinkOf = (name: string) => {
    const store = backend.store();
    startBy(store.createAccessToken(store.accounts.find(({email}) => email === name)!));
  };

  it.each([
    ['nobody is', async () => undefined],
    ['the last login has run out', () => storeLogin('coach@demo.test', 'Coach', 'coach-7')],
  ])('signs in whom the link names when %s signed in', async (_, prepare) => {
    await prepare();
    startByLinkOf('client@demo.test');
    render(<App />);
    // The offer of notifications, which follows a login, may lie over it by then.
    expect(await screen.findByText('Hey Maja!')).toBeOnTheScreen();
    expect(screen.queryByText(/login is no longer valid/)).toBeNull();
  });

  it('asks whoever is signed in', async () => {
    await storeLogin();
    startByLinkOf('payment@demo.test');
    render(<App />);
    await userEvent.press(await screen.findByRole('button', {name: 'Cancel'}));
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
  });

  it('says that the link no longer works, and starts signed out', async () => {
    startBy('0'.repeat(36));
    render(<App />);
    expect(await screen.findByText('Forgot password?')).toBeVisible();
    expect(await screen.findByText(/link no longer works/)).toBeVisible();
  });
});

describe('when the server wants a newer version', () => {
  const store = jest.spyOn(browser, 'openWithSystem').mockResolvedValue();

  function answerVersionCheck(status: string) {
    const answer = globalThis.fetch;
    globalThis.fetch = async (...request) => {
      const response = await answer(...request);
      return new Response((await response.text()).replace('"updated"', `"${status}"`), response);
    };
  }

  beforeAll(() => {
    AppEnv.isRelease = true;
  });
  afterAll(() => {
    AppEnv.isRelease = false;
  });

  it('asks once a day, and again after each visit to the store', async () => {
    await storeLogin();
    answerVersionCheck('recommended');
    const {unmount} = render(<App />);
    await userEvent.press(await screen.findByRole('button', {name: 'Update now'}));
    expect(store).toHaveBeenCalledWith('market://details?id=test.vexia');
    await userEvent.press(await screen.findByRole('button', {name: 'Later'}));
    expect(await screen.findByText('Hey Maja!')).toBeVisible();

    unmount();
    render(<App />);
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
  });

  it('lets nobody in with a version that it refuses', async () => {
    await storeLogin();
    answerVersionCheck('required');
    const uncover = jest.spyOn(splashScreen, 'hide').mockClear();
    render(<App />);
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    // The launch picture would lie over the question.
    expect(uncover).toHaveBeenCalled();
    await userEvent.press(await screen.findByRole('button', {name: 'Update now'}));
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    expect(screen.queryByRole('button', {name: 'Later'})).toBeNull();
    expect(currentLogin.token).toBeNull();
  });

  it('closes the screens and sends nothing more when the refusal comes late', async () => {
    await storeLogin();
    answerVersionCheck('required');
    const answer = globalThis.fetch;
    let refuse = () => {};
    const isSeen = new Promise<void>(resolve => {
      refuse = resolve;
    });
    globalThis.fetch = async (url, options) => {
      if (String(url).includes('mobileVersionStatus')) await isSeen;
      return answer(url, options);
    };
    render(<App />);
    expect(await screen.findByText('Hey Maja!')).toBeVisible();
    refuse();
    expect(await screen.findByRole('button', {name: 'Update now'})).toBeOnTheScreen();
    expect(screen.queryByText('Hey Maja!')).toBeNull();

    const send = jest.spyOn(globalThis, 'fetch');
    // What the app does each time it comes back, from the store for example.
    setAppState('active');
    await waitMs(100);
    expect(send).not.toHaveBeenCalled();
  });
});

it('does not wait for a network that never answers', async () => {
  await storeLogin();
  backend.faults.add({match: 'mobileVersionStatus', delay: 3000});
  render(<App />);
  expect(await screen.findByText('Hey Maja!')).toBeVisible();
});
