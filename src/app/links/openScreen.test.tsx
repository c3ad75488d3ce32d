import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {act, render} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';

import {openScreen} from './openScreen';

const Stack = createNativeStackNavigator();
const Tab = createBottomTabNavigator();
const Nothing = () => null;

const Tabs = () => (
  <Tab.Navigator>
    <Tab.Screen name="TodayScreen" component={Nothing} />
    <Tab.Screen name="YouScreen" component={Nothing} />
  </Tab.Navigator>
);

it.each([
  ['a tab', 'YouScreen', 'YouScreen'],
  ['no tab that this client does not have', 'NutritionScreen', 'SettingsScreen'],
])('opens %s', (_, name, shown) => {
  render(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name="ClientTabNavigator" component={Tabs} />
        <Stack.Screen name="SettingsScreen" component={Nothing} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigationRef.navigate('SettingsScreen'));
  act(() => openScreen({name, tabs: 'ClientTabNavigator'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe(shown);
});
