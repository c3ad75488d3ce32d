import './routes';

import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {useEffect} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ProfileAppNavigationTabName as TabName} from '@/api/schemaTypes.generated';
import {useProfileApp, useProfileSettings} from '@/core/profile/useProfile';
import {getYouScreen} from '@/features/account';
import {TinyHabitsStreaksBottomSheet} from '@/features/habits';
import {RequiredOnboarding} from '@/features/onboarding';
import {GoalCelebrationBottomSheet} from '@/features/streaks';
import {useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';
import {type AppRoutes, getTabBarLabel, lazyScreen, NavigationTopHeader} from '@/shared/navigation';
import {CenteredActivityIndicator, StatusBar} from '@/shared/screen';
import {BottomBar, IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {useCommunicationTitle} from './communication/useCommunicationTitle';
import {
  ClientTabNavigatorActivitiesTabIcon,
  ClientTabNavigatorCommunicationTabIcon,
  ClientTabNavigatorNutritionTabIcon,
  ClientTabNavigatorTodayTabIcon,
  ClientTabNavigatorYouTabIcon,
} from './tab-bar/tabIcons';
import {TodayScreen} from './today/TodayScreen';
import {WeightGoalCelebrationSheet} from './weight-goal/WeightGoalCelebrationSheet';
import {prefetchWidgets} from './widgets/prefetchWidgets';

const Tab = createBottomTabNavigator<AppRoutes>();

const getCommunicationScreen = lazyScreen(
  async () => (await import('./communication/CommunicationScreen')).CommunicationScreen,
);
const getActivitiesScreen = lazyScreen(async () => (await import('./activities/ActivitiesScreen')).ActivitiesScreen);
const getNutritionScreen = lazyScreen(async () => (await import('./nutrition/NutritionScreen')).NutritionScreen);

const otherTabs = [getCommunicationScreen, getActivitiesScreen, getNutritionScreen, getYouScreen];
/** Leaves the first tab the time to draw and to ask for its data. */
const OTHER_TABS_AFTER_MS = 500;

/** Fetches the other tabs' code while the user looks at the first one. */
function usePreloadedTabs() {
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const {preload} of otherTabs) preload().catch(() => undefined); // it tries again when the tab is opened
    }, OTHER_TABS_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
}

/** Fetches what the widgets of all tabs need, and again when the server sends other tabs. */
function usePrefetchWidgetsData() {
  const {navigationTabs} = useProfileApp();
  useEffect(() => void prefetchWidgets(navigationTabs), [navigationTabs]);
}

/** The client's home, and what opens over it by itself. */
export function ClientTabNavigator() {
  const {navigationTabs, getNavigationTabByName} = useProfileApp();
  usePrefetchWidgetsData();
  usePreloadedTabs();
  return (
    <>
      <RequiredOnboarding />
      {navigationTabs.length === 0 ? (
        <CenteredActivityIndicator />
      ) : (
        <>
          {getNavigationTabByName(TabName.You) && <TinyHabitsStreaksBottomSheet />}
          <GoalCelebrationBottomSheet />
          {getNavigationTabByName(TabName.Today) && <WeightGoalCelebrationSheet />}
          <StatusBar />
          <Tabs />
        </>
      )}
    </>
  );
}

/** The tabs that the server has configured, always in this order. */
function Tabs() {
  const {getNavigationTabByName} = useProfileApp();
  const {canUpdateDailyIntake} = useProfileSettings().profileSettings;
  const communicationTitle = useCommunicationTitle();
  const {bottom} = useSafeAreaInsets();
  const {t} = useMobileTranslation();
  return (
    <Tab.Navigator
      screenOptions={({navigation}) => ({
        headerShown: false,
        tabBarLabelPosition: 'below-icon',
        tabBarStyle: {height: bottom + (IS_IOS ? 50 : 65), paddingTop: 12},
        tabBarBackground: () => <BottomBar backgroundColor="$white" />,
        sceneStyle: [styles.scene, !navigation.isFocused() && styles.behind],
      })}
    >
      {getNavigationTabByName(TabName.Today) && (
        <Tab.Screen
          name="TodayScreen"
          component={TodayScreen}
          options={{tabBarIcon: ClientTabNavigatorTodayTabIcon, tabBarLabel: getTabBarLabel(t('today.label'))}}
        />
      )}
      {getNavigationTabByName(TabName.Communication) && (
        <Tab.Screen
          name="CommunicationScreen"
          getComponent={getCommunicationScreen}
          options={{
            tabBarButtonTestID: 'GroupOrChat',
            tabBarIcon: ClientTabNavigatorCommunicationTabIcon,
            tabBarLabel: getTabBarLabel(communicationTitle),
            headerShown: true,
            header: () => <NavigationTopHeader title={communicationTitle} />,
          }}
        />
      )}
      {getNavigationTabByName(TabName.Activities) && (
        <Tab.Screen
          name="ActivitiesScreen"
          getComponent={getActivitiesScreen}
          options={{
            tabBarIcon: ClientTabNavigatorActivitiesTabIcon,
            tabBarLabel: getTabBarLabel(t('activities.label')),
            headerShown: true,
            header: () => <NavigationTopHeader title={t('activities.label')} />,
          }}
        />
      )}
      {getNavigationTabByName(TabName.Nutrition) && (
        <Tab.Screen
          name="NutritionScreen"
          getComponent={getNutritionScreen}
          options={({navigation}) => ({
            tabBarIcon: ClientTabNavigatorNutritionTabIcon,
            tabBarLabel: getTabBarLabel(t('nutrition.label')),
            headerShown: true,
            header: () => (
              <NavigationTopHeader
                title={t('nutrition.label')}
                Button={
                  canUpdateDailyIntake && (
                    <IconButton
                      size="sm"
                      icon="EditIcon"
                      onPress={() => navigation.navigate('CalorieIntakeScreen')}
                      {...getAccessibilityProps('button', t('nutrition.calorie_intake.title'))}
                    />
                  )
                }
              />
            ),
          })}
        />
      )}
      {getNavigationTabByName(TabName.You) && (
        <Tab.Screen
          name="YouScreen"
          getComponent={getYouScreen}
          options={{tabBarIcon: ClientTabNavigatorYouTabIcon, tabBarLabel: getTabBarLabel(t('you.label'))}}
        />
      )}
    </Tab.Navigator>
  );
}

const styles = StyleSheet.create({
  scene: {backgroundColor: 'white'},
  // Tabs stay alive. In a browser this keeps the keyboard out of those that don't show, and their layout ready for the way back; a
  // phone takes them off the screen itself.
  behind: {contentVisibility: 'hidden'} as ViewStyle,
});
