/*
 * Checks which header buttons an opened screen gets, and that pressing one leaves it. The table
 * tests go through `openWith`, which mounts two screens and opens the second with the options
 * under test, then look for a button by its accessible name. The last test uses `renderScreen`
 * with a component that throws, to check the way back from the error screen.
 */
import {NavigationContainer} from '@react-navigation/native';
import {render, screen, userEvent} from '@testing-library/react-native';
import type {ComponentType} from 'react';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {navigationRef} from '@/core/navigation';
import {Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import type {StackScreenOptions} from './headerOptions';
import {StackNavigator} from './StackNavigator';

/**
 * The real type only accepts the routes in `AppRoutes`; the cast allows these made-up names.
 */
const Stack = StackNavigator() as unknown as Record<'Navigator' | 'Screen', ComponentType<Record<string, unknown>>>;

const First = ({navigation}: {navigation: {navigate: (route: string) => void}}) => (
  <Text onPress={() => navigation.navigate('Second')}>Open</Text>
);
const Second = () => <Text>Second screen</Text>;

/**
 * "Second" is opened from "First" because `goBack` needs a screen below it. The final check
 * matters too: without it, a later "text is gone" could pass for a screen that never opened.
 */
async function openWith(options: StackScreenOptions) {
  render(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="First" component={First} />
          <Stack.Screen name="Second" component={Second} options={options} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );
  await userEvent.press(screen.getByText('Open'));
  expect(screen.getByText('Second screen')).toBeVisible();
}

// The label is what a screen reader announces, not the icon: a secondary modal is "back" unless
// its `headerLeft` renders something, which makes it "close".
it.each<[string, StackScreenOptions]>([
  ['back', {headerVariant: 'primary', title: 'Food'}],
  ['back', {headerVariant: 'primary', presentation: 'modal'}],
  ['back', {headerVariant: 'secondary'}],
  ['back', {headerVariant: 'secondary', presentation: 'modal', headerColorVariant: 'dark'}],
  ['close', {headerVariant: 'secondary', presentation: 'modal', headerLeft: () => <Text>Step back</Text>}],
  ['close', {headerVariant: 'transparent-close'}],
])('shows a “%s” button that leaves the screen, with %j', async (label, options) => {
  await openWith(options);
  await userEvent.press(screen.getByRole('button', {name: label}));
  expect(screen.queryByText('Second screen')).toBeNull();
});

// In the last row, the screen's `headerRight` replaces the variant's close button, because its own
// options are spread last.
it.each<[string, StackScreenOptions]>([
  ['a screen without a variant', {}],
  ['a screen that hides its header', {headerVariant: 'transparent-close', headerShown: false}],
  ['a modal with its own `headerRight`', {headerVariant: 'secondary', presentation: 'modal', headerRight: () => null}],
])('shows no header button for %s', async (_, options) => {
  await openWith(options);
  expect(screen.queryByRole('button')).toBeNull();
});

it('lets the user go back from a screen that fails to render', async () => {
  // React logs errors thrown while rendering, which would clutter the output of a passing test.
  const logged = jest.spyOn(console, 'error').mockImplementation();
  await renderScreen(() => {
    throw new Error('Invalid date');
  });
  await userEvent.press(await screen.findByRole('button', {name: 'Go back'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
  logged.mockRestore();
});
