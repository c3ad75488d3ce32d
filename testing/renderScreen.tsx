import {NavigationContainer} from '@react-navigation/native';
import {render, screen, waitFor} from '@testing-library/react-native';
import {type ComponentType, type ReactNode, useEffect, useState} from 'react';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';
import type {ReactTestInstance} from 'react-test-renderer';

import {Providers} from '@/app/Providers';
import {getBaseUrlForRegion} from '@/core/region';
import {LoginProvider} from '@/core/login/LoginProvider';
import {resetAppConfig} from '@/core/login/resetAppConfig';
import {setUserFromActiveMembership} from '@/core/login/setUserFromActiveMembership';
import {useSetUser} from '@/core/login/useSetUser';
import {useUser} from '@/core/login/UserContext';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {StorageContextManager} from '@/core/storage/StorageContext';
import {StackNavigator} from '@/shared/navigation';
import {ActionSheet, Dialog, Text, Toast} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';

import {FetchedRequest} from './fetchedRequest';

interface ScreenOptions {
  /** The route's parameters. */
  params?: object;
  /** A demo account's e-mail; null for nobody. */
  account?: string | null;
  /** One that the test has prepared: `backend.faults.add({match: 'FoodDiary', status: 500})`. */
  backend?: DemoBackend;
  /** Routes that the screen leads to. Each shows its name and its parameters. */
  leadsTo?: string[];
}

/** Everything that the app asks of the network goes to this backend from now on. */
export function answerWith(backend: DemoBackend) {
  // In tests each region has a host of its own; the backend tells them apart by the path.
  const toBackend = (url: string) => url.replace(/^https:\/\/(eu|us)\.test/, 'https://demo.test/$1');
  globalThis.fetch = async (input, init) =>
    backend.fetch(
      input instanceof Request ? new Request(toBackend(input.url), input) : new Request(toBackend(String(input)), init),
    );
  globalThis.XMLHttpRequest = FetchedRequest as never;
}

/** Signs in at the backend alone and gives the token. */
export async function logIn(email: string) {
  const response = await fetch(`${getBaseUrlForRegion()}/login/password`, {
    method: 'POST',
    body: JSON.stringify({email, password: 'coaching-demo'}),
  });
  if (!response.ok) throw new Error(`The demo backend refused ${email}: ${response.status}`);
  return ((await response.json()) as {token: string}).token;
}

interface SignedInProps {
  token: string | null;
  children: ReactNode;
}

/** Shows the screen as a user comes to it: signed in, with the profile there. */
function SignedIn({token, children}: SignedInProps) {
  const {setUser} = useSetUser();
  const {isAuthenticated} = useUser();
  const {loaded} = useProfile();
  const [wasSignedIn, setWasSignedIn] = useState(false);
  if (isAuthenticated && !wasSignedIn) setWasSignedIn(true);
  useEffect(() => {
    if (token) void setUserFromActiveMembership(token, setUser, () => undefined);
    // oxlint-disable-next-line react/exhaustive-deps -- one login
  }, []);
  if (wasSignedIn && !isAuthenticated) return <Text>Signed out</Text>;
  return loaded || !token ? children : null;
}

const OtherScreen = ({route: {name, params}}: {route: {name: string; params?: object}}) => (
  <Text>{`${name} ${JSON.stringify(params ?? {})}`}</Text>
);

/** What shows once the tested screen has closed. */
const ScreenBelow = () => null;

/**
 * Renders a screen in the app's own providers, signed in at the demo backend, which answers in the test's process.
 * Act and look as a person would, with `screen` and `userEvent` of the testing library.
 */
export async function renderScreen(
  Screen: ComponentType,
  {params, account = 'client@demo.test', backend = createDemoBackend(), leadsTo = []}: ScreenOptions = {},
) {
  answerWith(backend);
  await resetAppConfig();
  const token = account && (await logIn(account));
  // The tested screen stands under a name of its own, which the app's routes don't know.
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
 * What a failed expectation prints of an element. By itself it prints all that React knows, which takes seconds: `waitFor` then
 * gives up before it looks again.
 */
function nameElement(this: ReactTestInstance) {
  const {children, testID} = this.props as {children?: unknown; testID?: string};
  return `<${String(this.type)}> ${testID ?? (typeof children === 'string' ? children : '')}`;
}
