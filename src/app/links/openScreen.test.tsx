/*
 * Runs `openScreen` against real React Navigation navigators, because its result depends on the
 * state they keep. Each test starts with the settings on top of the tabs, opens screens through
 * the shared `navigationRef` and reads the outcome from the same ref.
 */
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {act, render} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';

import {openScreen} from './openScreen';

const Stack = createNativeStackNavigator<Record<string, {id?: string; onDone?: string} | undefined>>();
const Tab = createBottomTabNavigator();
const EmptyScreen = () => null;

const Tabs = () => (
  <Tab.Navigator>
    <Tab.Screen name="TodayScreen" component={EmptyScreen} />
    <Tab.Screen name="YouScreen" component={EmptyScreen} />
  </Tab.Navigator>
);

function openApp() {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="ClientTabNavigator" component={Tabs} />
        <Stack.Screen name="SettingsScreen" component={EmptyScreen} />
        <Stack.Screen name="TaskScreen" component={EmptyScreen} getId={({params}) => params?.id ?? 'new'} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // Leaves the tabs rendered below, so their names are known to `openScreen`. An ignored call is
  // recognized by the settings still being in front.
  act(() => navigationRef.navigate('SettingsScreen'));
}

it.each([
  ['opens a tab', 'YouScreen', 'YouScreen'],
  ['ignores a tab that the client doesn’t have', 'NutritionScreen', 'SettingsScreen'],
])('%s', (_, name, current) => {
  openApp();
  act(() => openScreen({name, tabs: 'ClientTabNavigator'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe(current);
});

it('opens a second screen of the same kind on top, and moves an routes one to the front with its parameters', () => {
  openApp();
  // `getId` tells the task screens apart, with "new" for those without an id. The first three
  // calls stack new, a, b. Opening "a" again gives new, b, a, and the last call brings "new" to
  // the front. It passes no parameters, so the merge keeps `onDone`.
  const openTask = (params?: {id?: string; onDone?: string}) => act(() => openScreen({name: 'TaskScreen', params}));
  openTask({onDone: 'continue'});
  openTask({id: 'a'});
  openTask({id: 'b'});
  openTask({id: 'a'});
  openTask();
  const routes = navigationRef.getRootState()?.routes.map(({name, params}) => [name, params]);
  expect(routes).toEqual([
    ['ClientTabNavigator', undefined],
    ['SettingsScreen', undefined],
    ['TaskScreen', {id: 'b'}],
    ['TaskScreen', {id: 'a'}],
    ['TaskScreen', {onDone: 'continue'}],
  ]);
});
