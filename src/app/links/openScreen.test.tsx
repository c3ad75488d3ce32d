import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {act, render} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';

import {openScreen} from './openScreen';

const Stack = createNativeStackNavigator<Record<string, {id?: string; onDone?: string} | undefined>>();
const Tab = createBottomTabNavigator();
const Nothing = () => null;

const Tabs = () => (
  <Tab.Navigator>
    <Tab.Screen name="TodayScreen" component={Nothing} />
    <Tab.Screen name="YouScreen" component={Nothing} />
  </Tab.Navigator>
);

function openApp() {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="ClientTabNavigator" component={Tabs} />
        <Stack.Screen name="SettingsScreen" component={Nothing} />
        <Stack.Screen name="TaskScreen" component={Nothing} getId={({params}) => params?.id ?? 'new'} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.navigate('SettingsScreen'));
}

it.each([
  ['a tab', 'YouScreen', 'YouScreen'],
  ['no tab that this client does not have', 'NutritionScreen', 'SettingsScreen'],
])('opens %s', (_, name, shown) => {
  openApp();
  act(() => openScreen({name, tabs: 'ClientTabNavigator'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe(shown);
});

it('closes nothing: another of the kind opens above, and one that is open comes to the front as it was', () => {
  openApp();
  const openTask = (params?: {id?: string; onDone?: string}) => act(() => openScreen({name: 'TaskScreen', params}));
  openTask({onDone: 'go on'});
  openTask({id: 'a'});
  openTask({id: 'b'});
  openTask({id: 'a'});
  openTask();
  const open = navigationRef.getRootState()?.routes.map(({name, params}) => [name, params]);
  expect(open).toEqual([
    ['ClientTabNavigator', undefined],
    ['SettingsScreen', undefined],
    ['TaskScreen', {id: 'b'}],
    ['TaskScreen', {id: 'a'}],
    ['TaskScreen', {onDone: 'go on'}],
  ]);
});
