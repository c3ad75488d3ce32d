import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useSettingsScreens} from '@/features/account';
import {ClientTabNavigator} from '@/features/home';
import {StackNavigator} from '@/shared/navigation';

import {useShellScreens} from './shellScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ClientTabNavigator: undefined;
    }
  }
}

const Stack = StackNavigator();

/** Every screen of a signed-in client: the tabs first, then what each feature registers. */
export function ClientNavigator() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(() => {
    trackEvent({
      feature: 'Application',
      action: 'ClientAppLoaded',
      pageOrScreen: 'TodayScreen',
      customEventProperties: {
        testingNewCustomPropKey1: 'testingNewCustomPropValueString',
        testingNewCustomPropKey2: 1000,
        testingNewCustomPropKey3: true,
      },
    });
    // oxlint-disable-next-line react/exhaustive-deps -- once for each sign-in
  }, []);

  const shellScreens = useShellScreens({Stack});
  const settingsScreens = useSettingsScreens({Stack});
  return (
    <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
      <Stack.Screen
        name="ClientTabNavigator"
        component={ClientTabNavigator}
        options={{headerShown: false, presentation: 'modal'}}
      />
      {shellScreens}
      {settingsScreens}
    </Stack.Navigator>
  );
}
