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

it('waits for the first navigator, which comes after the splash', async () => {
  const routes: (string | undefined)[] = [];
  const noteRoute = () => routes.push(navigationRef.getCurrentRoute()?.name);
  void assureNavigationIsReady().then(noteRoute);

  const {rerender} = render(<App isSplashOver={false} />);
  await act(async () => undefined);
  expect(routes).toEqual([]);

  rerender(<App isSplashOver />);
  await act(async () => undefined);
  await assureNavigationIsReady().then(noteRoute);
  expect(routes).toEqual(['First', 'First']);
});
