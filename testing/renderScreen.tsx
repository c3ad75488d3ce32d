import {NavigationContainer} from '@react-navigation/native';
import {render, screen, waitFor} from '@testing-library/react-native';
import {type ComponentType, type ReactNode, useEffect, useState} from 'react';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';
import type {ReactTestInstance} from 'react-test-renderer';

import {Providers} from '@/app/Providers';
import {LoginProvider} from '@/core/login/LoginProvider';
import {resetAppConfig} from '@/core/login/resetAppConfig';
import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useUser} from '@/core/login/UserContext';
import {useSetUser} from '@/core/login/useSetUser';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {getBaseUrlForRegion} from '@/core/region';
import {StorageContextManager} from '@/core/storage/StorageContext';
import {StackNavigator} from '@/shared/navigation';
import {ActionSheet, Dialog, Text, Toast} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';

import {FetchedRequest} from './FetchedRequest';

interface ScreenOptions {
  /** Route parameters. */
  params?: object;
  /** E-mail address of a demo account, or null to stay signed out. */
  account?: string | null;
  /** A prepared backend, for example with `backend.faults.add({match: 'FoodDiary', status: 500})`. */
  backend?: DemoBackend;
  /** Routes that the screen opens. Each one displays its name and parameters. */
  leadsTo?: string[];
}

/** Sends all network requests to this backend. */
export function connectBackend(backend: DemoBackend) {
  // In tests, each region has its own host, but the backend expects the region in the path.
  const toBackend = (url: string) => url.replace(/^https:\/\/(eu|us)\.test/, 'https://demo.test/$1');
  globalThis.fetch = async (input, init) =>
    backend.fetch(
      input instanceof Request ? new Request(toBackend(input.url), input) : new Request(toBackend(String(input)), init),
    );
  globalThis.XMLHttpRequest = FetchedRequest as never;
}

/** Signs in at the backend, but not in the app. Returns the token. */
export async function logIn(email: string) {
  const response = await fetch(`${getBaseUrlForRegion()}/login/password`, {
    method: 'POST',
    body: JSON.stringify({email, password: 'coaching-demo'}),
  });
  if (!response.ok) throw new Error(`The demo backend rejected the login of ${email}: ${response.status}`);
  return ((await response.json()) as {token: string}).token;
}

interface SignedInProps {
  token: string | null;
  children: ReactNode;
}

/** Renders the screen once the user is signed in and the profile is loaded. */
function SignedIn({token, children}: SignedInProps) {
  const {setUser} = useSetUser();
  const {isAuthenticated} = useUser();
  const {loaded} = useProfile();
  const [wasSignedIn, setWasSignedIn] = useState(false);
  if (isAuthenticated && !wasSignedIn) setWasSignedIn(true);
  useEffect(() => {
    if (token) void setUserFromActiveMembership(token, setUser, () => undefined);
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);
  if (wasSignedIn && !isAuthenticated) return <Text>Signed out</Text>;
  return loaded || !token ? children : null;
}

const OtherScreen = ({route: {name, params}}: {route: {name: string; params?: object}}) => (
  <Text>{`${name} ${JSON.stringify(params ?? {})}`}</Text>
);

/** Displayed after the tested screen has closed. */
const ScreenBelow = () => null;

/** Renders a screen with the app's providers, signed in at a demo backend that runs in the test's process. */
export async function renderScreen(
  Screen: ComponentType,
  {params, account = 'client@demo.test', backend = createDemoBackend(), leadsTo = []}: ScreenOptions = {},
) {
  connectBackend(backend);
  await resetAppConfig();
  const token = account && (await logIn(account));
  // Untyped, because "TestedScreen" isn't one of the app's routes.
  const Stack = StackNavigator() as unknown as Record<'Navigator' | 'Screen', ComponentType<Record<string, unknown>>>;

  render(
    <StorageContextManager>
      <LoginProvider>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <Providers>
            <NavigationContainer
              ref={navigationRef}
              initialState={{routes: [{name: 'ScreenBelow'}, {name: 'TestedScreen', params}]}}
            >
              <SignedIn token={token}>
                <Stack.Navigator initialRouteName="TestedScreen" screenOptions={{headerShown: false}}>
                  <Stack.Screen name="ScreenBelow" component={ScreenBelow} />
                  <Stack.Screen name="TestedScreen" component={Screen} initialParams={params} />
                  {leadsTo.map(name => (
                    <Stack.Screen key={name} name={name} component={OtherScreen} />
                  ))}
                </Stack.Navigator>
              </SignedIn>
              <Toast.Container />
              <ActionSheet.Container />
              <Dialog.Container />
            </NavigationContainer>
          </Providers>
        </SafeAreaProvider>
      </LoginProvider>
    </StorageContextManager>,
  );
  Object.assign(Object.getPrototypeOf(screen.root) as object, {toJSON: nameElement});
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  return {backend, screen};
}

/**
 * Shortens how failed expectations print an element. Printing the whole tree takes seconds, so that `waitFor` would time out before
 * its next attempt.
 */
function nameElement(this: ReactTestInstance) {
  const {children, testID} = this.props as {children?: unknown; testID?: string};
  return `<${String(this.type)}> ${testID ?? (typeof children === 'string' ? children : '')}`;
}
