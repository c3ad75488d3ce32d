/*
 * Checks that `assureNavigationIsReady` stays pending while the container has no navigator, and
 * resolves once one is mounted. The splash phase is imitated by a `NavigationContainer` without
 * children.
 */
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {act, render} from '@testing-library/react-native';

import {assureNavigationIsReady, navigationRef} from './navigation';

const Stack = createNativeStackNavigator<{First: undefined}>();

const App = ({isSplashOver}: {isSplashOver: boolean}) => (
  <NavigationContainer ref={navigationRef}>
    {isSplashOver && (
      <Stack.Navigator>
        <Stack.Screen name="First">{() => null}</Stack.Screen>
      </Stack.Navigator>
    )}
  </NavigationContainer>
);

it('assureNavigationIsReady waits until the first navigator is mounted', async () => {
  const routes: (string | undefined)[] = [];
  const saveRoute = () => routes.push(navigationRef.getCurrentRoute()?.name);
  void assureNavigationIsReady().then(saveRoute);

  const {rerender} = render(<App isSplashOver={false} />);
  // Lets pending promises settle, so a promise that resolved too early would already have saved a
  // route.
  await act(async () => undefined);
  expect(routes).toEqual([]);

  rerender(<App isSplashOver />);
  await act(async () => undefined);
  // This second call finds the navigator mounted and resolves without waiting for a state event.
  await assureNavigationIsReady().then(saveRoute);
  expect(routes).toEqual(['First', 'First']);
});
