/*
 * Checks the error components together, from the support link up to nested boundaries in a real
 * navigator. Crash reports, the email app, the alert and the debug log are replaced by mocks, so
 * the tests can read what would have been sent. Each captured error gets a predictable id, which
 * the tests then look for on the screen. The boundary tests throw during rendering on purpose.
 */
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {fireEvent, render, screen} from '@testing-library/react-native';
import {act, type ReactNode} from 'react';
import {z} from 'zod';

import {UserContext} from '@/core/login/UserContext';
import {userRecord} from '@/core/storage/userRecord';
import {LAST_CRASH_KEY} from '@/core/storageKeys';
import {updates} from '@/core/updates';
import {browser} from '@/platform/browser';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {nativeAlert} from '@/platform/nativeAlert';
import {Text} from '@/ui';

import {ErrorBoundary} from './ErrorBoundary';
import {ErrorScreen} from './ErrorScreen';
import {RestartScreen} from './RestartScreen';
import {ScreenBoundary} from './ScreenBoundary';
import {SilentErrorBoundary} from './SilentErrorBoundary';
import {supportMailLink} from './supportMail';

/**
 * Jest hoists `jest.mock` above this line and lets its factory refer to outer variables only if
 * their names start with `mock`. It is read inside the hook, when a component renders, so it is
 * initialized by then.
 */
const mockCreateDebugLog = jest.fn();
jest.mock('@/core/useMobileAppDebugLog', () => ({
  ...jest.requireActual('@/core/useMobileAppDebugLog'),
  useMobileAppDebugLog: () => ({createDebugLog: mockCreateDebugLog}),
}));
jest.mock('@/platform/nativeAlert', () => ({nativeAlert: jest.fn()}));

const capture = jest.spyOn(crashReports, 'captureException');
const openWithSystem = jest.spyOn(browser, 'openWithSystem');

beforeEach(() => {
  // The reset also drops ids that the previous test didn't use. The first report in each test is
  // therefore 'report-1' and the second 'report-2'.
  capture.mockReset().mockReturnValueOnce('report-1').mockReturnValueOnce('report-2');
  openWithSystem.mockReset().mockResolvedValue(undefined);
  mockCreateDebugLog.mockReset().mockResolvedValue(undefined);
});

const signedIn = {token: 'token', graphQLClient: {} as never};

/**
 * Renders inside the user and navigation contexts that the components need. `routes` is the
 * initial history, with the last name on top. The returned `rerender` wraps the new content in the
 * same tree, so components keep their state and effects compare old and new props.
 */
function renderApp(children: ReactNode, {isSignedIn = false, routes = ['Home']} = {}) {
  const user = {client: isSignedIn ? signedIn : ('UnAuthenticated' as const), role: null, setUser: jest.fn()};
  const tree = (content: ReactNode) => (
    <UserContext value={user}>
      <NavigationContainer initialState={{routes: routes.map(name => ({name}))}}>{content}</NavigationContainer>
    </UserContext>
  );
  const {rerender} = render(tree(children));
  return {rerender: (content: ReactNode) => rerender(tree(content))};
}

describe('supportMailLink', () => {
  it.each([
    [null, '', 'subject=Vexia%20App%20Support%20Request&body='],
    ['ab1', 'a & b\nc', 'subject=Vexia%20App%20Support%20Request%20(ab1)&body=a%20%26%20b%0D%0Ac'],
  ])('creates a mailto link for the report %s and the body %j', (exceptionId, body, fields) => {
    // The pattern accepts any address before the question mark. Parentheses from the subject are
    // escaped, or the regular expression would read them as a group.
    expect(supportMailLink(exceptionId, body)).toMatch(
      new RegExp(`^mailto:[^?]+\\?${fields.replace(/[()]/g, '\\$&')}$`),
    );
  });
});

describe('ErrorScreen', () => {
  it('reports each error once and shows the report’s id', () => {
    const first = new Error('first');
    const {rerender} = renderApp(<ErrorScreen error={first} module="Groups" />);
    expect(screen.getByText('report-1')).toBeTruthy();
    expect(capture).toHaveBeenCalledWith(first, {tags: {module: 'Groups'}});

    // The changed body forces a new render, but the error is the same object, so the count must
    // stay at one.
    rerender(<ErrorScreen error={first} module="Groups" body="again" />);
    expect(capture).toHaveBeenCalledTimes(1);
    rerender(<ErrorScreen error={new Error('second')} module="Groups" />);
    expect(screen.getByText('report-2')).toBeTruthy();
  });

  it('calls onPressRetry, and reports nothing without an error', () => {
    const retry = jest.fn();
    renderApp(<ErrorScreen onPressRetry={retry} showGoBackButton={false} />);
    fireEvent.press(screen.getByRole('button', {name: 'Try again'}));
    // Expects a call without arguments: the press event must not leak into the caller's retry.
    expect(retry).toHaveBeenCalledWith();
    expect(screen.queryByText('Go back')).toBeNull();
    expect(capture).not.toHaveBeenCalled();
  });
});

describe('RestartScreen', () => {
  const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});
  // The time must be stored before rendering, because the screen reads it once, for its initial
  // state, and then overwrites it. The limit is 10 minutes, so 1 counts as a repeated crash and 60
  // doesn't.
  const openAfter = (minutes: number) => {
    keyValueStore.set(LAST_CRASH_KEY, String(Date.now() - minutes * 60_000));
    renderApp(<RestartScreen exceptionId="report-1" />);
  };

  it('offers to delete unfinished entries if the last restart didn’t help', () => {
    const reload = jest.spyOn(updates, 'reloadApp').mockReturnValue();
    draft().write('Hello');
    openAfter(1);
    fireEvent.press(screen.getByRole('button', {name: 'Delete unfinished entries'}));
    expect(draft().read()).toBe('');
    expect(reload).toHaveBeenCalledTimes(1);
  });

  it('offers only a restart after the first crash, and stores its time', () => {
    openAfter(60);
    expect(screen.queryByText(/unfinished/)).toBeNull();
    // The value written by `openAfter` is an hour old, so this passes only if the screen has
    // stored a newer one.
    expect(Number(keyValueStore.get(LAST_CRASH_KEY))).toBeGreaterThan(Date.now() - 60_000);
  });
});

describe('contact support', () => {
  // The async `act` lets the promises in the press handler settle before the test goes on.
  const press = () => act(async () => fireEvent.press(screen.getByText('Contact Support')));

  it('opens the email immediately if the user is signed out', async () => {
    renderApp(<ErrorScreen />);
    await press();
    expect(openWithSystem).toHaveBeenCalledWith(supportMailLink());
    expect(mockCreateDebugLog).not.toHaveBeenCalled();
  });

  it('opens the email even if sending the log hangs', async () => {
    jest.useFakeTimers();
    // This promise never settles, so only the timeout can end the wait.
    mockCreateDebugLog.mockReturnValue(new Promise(() => undefined));
    renderApp(<ErrorScreen error={new Error('x')} />, {isSignedIn: true});
    await press();
    expect(openWithSystem).not.toHaveBeenCalled();
    // Goes past the button's limit of 3000 ms.
    await act(() => jest.advanceTimersByTimeAsync(5000));
    expect(openWithSystem).toHaveBeenCalledWith(supportMailLink('report-1'));
    jest.useRealTimers();
  });

  it('shows the email address if there is no email app', async () => {
    openWithSystem.mockRejectedValue(new Error('none'));
    renderApp(<ErrorScreen />);
    await press();
    expect(nativeAlert).toHaveBeenCalledWith('Could not access email app', expect.stringContaining('@'));
  });
});

describe('ErrorBoundary', () => {
  const Broken = () => {
    throw new Error('broken');
  };
  // React logs errors even if a boundary catches them, which would clutter the test output.
  beforeEach(() => jest.spyOn(console, 'error').mockImplementation());
  afterEach(() => jest.mocked(console.error).mockRestore());

  // The second boundary has a sibling that fails, yet its text must stay. The component stack in
  // the report comes from React's error info.
  it('replaces only its own children with an error message and the report’s id', () => {
    renderApp(
      <>
        <ErrorBoundary tags={{module: 'Widget'}} level="error">
          <Broken />
        </ErrorBoundary>
        <ErrorBoundary>
          <Text>still there</Text>
        </ErrorBoundary>
      </>,
    );
    expect(screen.getByText('Something went wrong')).toBeTruthy();
    expect(screen.getByText('ID: report-1')).toBeTruthy();
    expect(screen.getByText('still there')).toBeTruthy();
    expect(capture).toHaveBeenCalledWith(expect.objectContaining({message: 'broken'}), {
      tags: {module: 'Widget'},
      level: 'error',
      extra: {componentStack: expect.stringContaining('Broken')},
    });
  });

  it('SilentErrorBoundary renders nothing if its children fail', () => {
    renderApp(
      <>
        <SilentErrorBoundary module="Celebration">
          <Broken />
        </SilentErrorBoundary>
        <Text>The tabs</Text>
      </>,
    );
    // The pattern matches any text that isn't empty, so an error message or a report id would make
    // the list longer.
    expect(screen.getAllByText(/./)).toEqual([screen.getByText('The tabs')]);
    expect(capture.mock.calls[0]![1]).toMatchObject({tags: {module: 'Celebration'}});
  });
});

describe('ScreenBoundary', () => {
  const Stack = createNativeStackNavigator();
  // Says which pages throw. Pages read it on each render, so a test can break or repair one while
  // it is displayed.
  const broken = {Home: false, Lesson: true};
  const Page = ({route: {name}}: {route: {name: string}}) => {
    if (broken[name as keyof typeof broken]) throw new Error(`${name} is broken`);
    return <Text>{`The ${name}`}</Text>;
  };
  // Starts with Lesson on top of Home. The outer boundary stands for the one around the whole app.
  const openLesson = () =>
    renderApp(
      <ErrorBoundary fallback={<Text>Restart app</Text>}>
        <Stack.Navigator
          screenLayout={({children, route}) => <ScreenBoundary module={route.name}>{children}</ScreenBoundary>}
        >
          <Stack.Screen name="Home" component={Page} />
          <Stack.Screen name="Lesson" component={Page} />
        </Stack.Navigator>
      </ErrorBoundary>,
      {routes: ['Home', 'Lesson']},
    );
  beforeEach(() => {
    // The tests change this object, so each one starts again with only Lesson broken.
    Object.assign(broken, {Home: false, Lesson: true});
    jest.spyOn(console, 'error').mockImplementation();
  });
  afterEach(() => jest.mocked(console.error).mockRestore());

  it('lets the user retry a screen that fails to render, or go back', () => {
    openLesson();
    // Comparing the whole list also proves that the outer boundary reported nothing.
    expect(capture.mock.calls).toEqual([[expect.anything(), expect.objectContaining({tags: {module: 'Lesson'}})]]);
    expect(screen.getByText('report-1')).toBeVisible();
    // Repaired before the press, since the retry renders the same page again.
    broken.Lesson = false;
    fireEvent.press(screen.getByRole('button', {name: 'Try again'}));
    expect(screen.getByText('The Lesson')).toBeVisible();
  });

  it('passes the error to the outer boundary if there is no screen to go back to', () => {
    // Both pages fail now. Home isn't focused, so its fallback doesn't throw yet. Going back
    // removes Lesson and focuses Home, which has nothing below it: BrokenScreen throws the error
    // again, and the outer boundary takes over.
    broken.Home = true;
    openLesson();
    fireEvent.press(screen.getByRole('button', {name: 'Go back'}));
    expect(screen.getByText('Restart app')).toBeVisible();
  });
});
