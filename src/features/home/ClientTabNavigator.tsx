/*
 * Builds the bottom tabs from the configuration that useProfileApp provides, together with the
 * onboarding and the celebration sheets around them. A spinner stands in until the configuration
 * holds at least one tab. ClientTabs then looks up each tab name it knows and adds the matching
 * screen. The same configuration drives the prefetching of widget data, while the code of the lazy
 * screens is handed to usePreloadedTabs. Onboarding and sheets each have their own error boundary,
 * so that a crash in one of them doesn't take the tabs down.
 */
import './routes';

import {useNavigation} from '@react-navigation/native';
import {useEffect} from 'react';

import {ProfileAppNavigationTabName as TabName} from '@/api/schemaTypes.generated';
import {useProfileApp, useProfileSettings} from '@/core/profile/useProfile';
import {TinyHabitsStreaksBottomSheet} from '@/features/habits';
import {ClientTabNavigatorCommunicationTabIcon, getCommunicationScreen, useIsChatAvailable} from '@/features/messenger';
import {RequiredOnboarding} from '@/features/onboarding';
import {GoalCelebrationBottomSheet} from '@/features/streaks';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {SilentErrorBoundary} from '@/shared/errors';
import {lazyScreen} from '@/shared/navigation';
import {Tabs, topHeader, usePreloadedTabs} from '@/shared/navigation/tabs';
import {CenteredActivityIndicator, StatusBar} from '@/shared/screen';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {
  ClientTabNavigatorActivitiesTabIcon,
  ClientTabNavigatorNutritionTabIcon,
  ClientTabNavigatorTodayTabIcon,
  ClientTabNavigatorYouTabIcon,
} from './tab-bar/tabIcons';
import {TodayScreen} from './today/TodayScreen';
import {WeightGoalCelebrationSheet} from './weight-goal/WeightGoalCelebrationSheet';
import {prefetchWidgets} from './widgets/prefetchWidgets';

/**
 * The dynamic imports keep the code of these screens out of the startup path. Each getter is a
 * module constant because preloading and getComponent must use the same loader.
 */
const getActivitiesScreen = lazyScreen(async () => (await import('./activities/ActivitiesScreen')).ActivitiesScreen);
const getNutritionScreen = lazyScreen(async () => (await import('./nutrition/NutritionScreen')).NutritionScreen);
const getYouScreen = lazyScreen(async () => (await import('./you/YouScreen')).YouScreen);

/**
 * TodayScreen isn't in the list: it is imported statically and needs no preloading.
 */
const otherTabs = [getCommunicationScreen, getActivitiesScreen, getNutritionScreen, getYouScreen];

/** Refetches if the server changes the configured tabs. */
function usePrefetchWidgetsData() {
  const {navigationTabs} = useProfileApp();
  // void makes the effect return undefined, since React would treat any other return value as a
  // cleanup function. The effect runs again when the list changes, for example from empty to the
  // loaded tabs.
  useEffect(() => void prefetchWidgets(navigationTabs), [navigationTabs]);
}

/**
 * RequiredOnboarding stays outside the check for tabs, so it can appear while they load and isn't
 * remounted when they arrive. Two of the sheets depend on a tab: the habit streaks on You and the
 * weight goal on Today. The other goal celebration shows with any configuration.
 */
export function ClientTabNavigator() {
  const {navigationTabs, getNavigationTabByName} = useProfileApp();
  usePrefetchWidgetsData();
  usePreloadedTabs(otherTabs);
  return (
    <>
      <SilentErrorBoundary module="RequiredOnboarding">
        <RequiredOnboarding />
      </SilentErrorBoundary>
      {navigationTabs.length === 0 ? (
        <CenteredActivityIndicator />
      ) : (
        <>
          <SilentErrorBoundary module="TinyHabitsStreaksBottomSheet">
            {getNavigationTabByName(TabName.You) && <TinyHabitsStreaksBottomSheet />}
          </SilentErrorBoundary>
          <SilentErrorBoundary module="GoalCelebrationBottomSheet">
            <GoalCelebrationBottomSheet />
          </SilentErrorBoundary>
          <SilentErrorBoundary module="WeightGoalCelebrationSheet">
            {getNavigationTabByName(TabName.Today) && <WeightGoalCelebrationSheet />}
          </SilentErrorBoundary>
          <StatusBar />
          <ClientTabs />
        </>
      )}
    </>
  );
}

/** The server decides which tabs exist, but not their order. */
function ClientTabs() {
  // A tab that isn't configured gets no screen at all, so no route of that name exists in the
  // navigator. A configured name that isn't looked up below has no effect.
  const {getNavigationTabByName} = useProfileApp();
  // Affects only the Nutrition tab, whose header gets the edit button if the client may change the
  // daily intake.
  const {canUpdateDailyIntake} = useProfileSettings().profileSettings;
  const communicationTitle = useCommunicationTitle();
  const {t} = useMobileTranslation();
  return (
    <Tabs.Navigator>
      {getNavigationTabByName(TabName.Today) && (
        <Tabs.Screen
          name="TodayScreen"
          component={TodayScreen}
          options={{title: t('today.label'), tabBarIcon: ClientTabNavigatorTodayTabIcon}}
        />
      )}
      {getNavigationTabByName(TabName.Communication) && (
        <Tabs.Screen
          name="CommunicationScreen"
          getComponent={getCommunicationScreen}
          options={{
            ...topHeader,
            title: communicationTitle,
            tabBarIcon: ClientTabNavigatorCommunicationTabIcon,
            tabBarButtonTestID: 'GroupOrChat',
          }}
        />
      )}
      {getNavigationTabByName(TabName.Activities) && (
        <Tabs.Screen
          name="ActivitiesScreen"
          getComponent={getActivitiesScreen}
          options={{...topHeader, title: t('activities.label'), tabBarIcon: ClientTabNavigatorActivitiesTabIcon}}
        />
      )}
      {getNavigationTabByName(TabName.Nutrition) && (
        <Tabs.Screen
          name="NutritionScreen"
          getComponent={getNutritionScreen}
          options={{
            ...topHeader,
            title: t('nutrition.label'),
            headerRight: canUpdateDailyIntake ? renderEditIntakeButton : undefined,
            tabBarIcon: ClientTabNavigatorNutritionTabIcon,
          }}
        />
      )}
      {getNavigationTabByName(TabName.You) && (
        <Tabs.Screen
          name="YouScreen"
          getComponent={getYouScreen}
          options={{title: t('you.label'), tabBarIcon: ClientTabNavigatorYouTabIcon}}
        />
      )}
    </Tabs.Navigator>
  );
}

/** "Chat", or "Groups" if the client has no chat. */
function useCommunicationTitle() {
  // The two titles come from different translation namespaces, hence the two translation
  // functions.
  const isChatAvailable = useIsChatAvailable();
  const {t: tMessenger} = useMessengerTranslation();
  const {t} = useMobileTranslation();
  return isChatAvailable ? tMessenger('conversation.chat.navigation_title') : t('chat_screen.groups');
}

/**
 * The button consists of an icon alone, so the accessibility props give screen readers its role
 * and name.
 */
function EditIntakeButton() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  return (
    <IconButton
      size="sm"
      icon="EditIcon"
      onPress={() => navigation.navigate('CalorieIntakeScreen')}
      {...getAccessibilityProps('button', t('nutrition.calorie_intake.title'))}
    />
  );
}
/**
 * The navigator calls headerRight as a plain function, while the button uses hooks and must be a
 * component of its own. As a module constant, the function also stays the same between renders.
 */
const renderEditIntakeButton = () => <EditIntakeButton />;
