/*
 * Registers the account screens with the app's stack navigator and declares their route parameters
 * in React Navigation's global types. Each loader wraps a dynamic import, so a screen's module is
 * evaluated when its loader runs, not when this module does. The hook ties route names, loaders
 * and header options together in one fragment. Which routes exist depends on the user: the push
 * permission modal is registered for everyone, the others only when `isClient` is true. A route
 * name has to be spelled the same in its parameter entry, its `Stack.Screen` and the `navigate`
 * calls that use it.
 */
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import {FeedbackType} from './feedback/feedbackType';

declare global {
  namespace ReactNavigation {
    // Merges with React Navigation's own `RootParamList`, which is what makes
    // `useNavigation().navigate(...)` check route names and parameters without a type argument.
    // `undefined` means that the route takes no parameters.
    interface RootParamList {
      /** `onClose` runs whenever the screen is removed. */
      PushPermissionsScreen: {onClose: () => void};
      SettingsScreen: undefined;
      PersonalDetailsScreen: undefined;
      /**
       * The ID is required, so callers can't open the form without saying which record it is for.
       * `onSave` returns `unknown` so that async callbacks fit too; their result has no promised
       * meaning.
       */
      UpdateDateOfBirthScreen: {fitnessPackageId: string; defaultBirthDate?: Date; onSave?: () => unknown};
      UpdateEmailScreen: {accountId: string; defaultEmail?: string; onSave?: () => unknown};
      UpdateNameScreen: {
        profileId: string;
        defaultFirstName?: string;
        defaultLastName?: string;
        onSave?: () => unknown;
      };
      MembershipScreen: undefined;
      /** `minEndAt` is the last day of the membership. */
      CancelSubscriptionScreen: {minEndAt: string; isInTrialPeriod?: boolean};
      /**
       * The union with `undefined` lets `SettingsScreen` navigate here without parameters. That is
       * why the `options` callback below reads `route.params?.feedbackType` with optional
       * chaining.
       */
      SendFeedbackScreen: {feedbackType?: FeedbackType} | undefined;
      PushNotificationSettingsScreen: undefined;
      GroupsPushNotificationsSettingsScreen: undefined;
      StreaksPushNotificationSettingsScreen: undefined;
      ChatAISuggestionsSettingsScreen: undefined;
      EmailNotificationSettingsScreen: undefined;
      MeasurementSystemSettingsScreen: undefined;
    }
  }
}

/**
 * Exported because `usePushPermissionOffer` calls `preload()` on it before navigating. It must be
 * the same loader that is registered below, or the preloading would not help the screen that
 * opens.
 */
export const getPushPermissionsScreen = lazyScreen(
  async () => (await import('./push-permission/PushPermissionsScreen')).PushPermissionsScreen,
);
/**
 * The loaders are created at module level, so each render of the hook passes the same functions to
 * the navigator.
 */
const getSettingsScreen = lazyScreen(async () => (await import('./settings/SettingsScreen')).SettingsScreen);
const getPersonalDetailsScreen = lazyScreen(
  async () => (await import('./personal-details/PersonalDetailsScreen')).PersonalDetailsScreen,
);
const getUpdateDateOfBirthScreen = lazyScreen(
  async () => (await import('./personal-details/UpdateDateOfBirthScreen')).UpdateDateOfBirthScreen,
);
const getUpdateEmailScreen = lazyScreen(
  async () => (await import('./personal-details/UpdateEmailScreen')).UpdateEmailScreen,
);
const getUpdateNameScreen = lazyScreen(
  async () => (await import('./personal-details/UpdateNameScreen')).UpdateNameScreen,
);
const getMembershipScreen = lazyScreen(async () => (await import('./membership/MembershipScreen')).MembershipScreen);
const getCancelSubscriptionScreen = lazyScreen(
  async () => (await import('./membership/CancelSubscriptionScreen')).CancelSubscriptionScreen,
);
/**
 * `FeedbackType` is imported statically from its own small module, because the header options
 * compare against it without waiting for this screen to load.
 */
const getSendFeedbackScreen = lazyScreen(
  async () => (await import('./feedback/SendFeedbackScreen')).SendFeedbackScreen,
);
const getPushNotificationSettingsScreen = lazyScreen(
  async () =>
    (await import('./settings/push-notifications/PushNotificationSettingsScreen')).PushNotificationSettingsScreen,
);
/**
 * This loader and the next one import the same module and pick different exports. Once either has
 * run, the other import resolves to the module that is already loaded.
 */
const getGroupsPushNotificationsSettingsScreen = lazyScreen(
  async () => (await import('./settings/push-notifications/topicScreens')).GroupsPushNotificationsSettingsScreen,
);
const getStreaksPushNotificationSettingsScreen = lazyScreen(
  async () => (await import('./settings/push-notifications/topicScreens')).StreaksPushNotificationSettingsScreen,
);
const getChatAISuggestionsSettingsScreen = lazyScreen(
  async () => (await import('./settings/ChatAISuggestionsSettingsScreen')).ChatAISuggestionsSettingsScreen,
);
const getEmailNotificationSettingsScreen = lazyScreen(
  async () => (await import('./settings/EmailNotificationSettingsScreen')).EmailNotificationSettingsScreen,
);
const getMeasurementSystemSettingsScreen = lazyScreen(
  async () => (await import('./settings/MeasurementSystemSettingsScreen')).MeasurementSystemSettingsScreen,
);
const getSupportScreen = lazyScreen(async () => (await import('./support/SupportScreen')).SupportScreen);

/** Coaches only get the push permission screen. */
export function useSettingsScreens({Stack}: {Stack: AppStack}) {
  // When this is false, the group below renders as `false` and its routes are not registered, so
  // code running for such a user must not navigate to them.
  const {isClient} = useUser();
  // No `keyPrefix` here, since the titles come from several sections, such as `common`, `you`,
  // `goals` and `client_feedback`. Keys must be written in full.
  const {t} = useMobileTranslation();
  // Returns elements from a hook because a navigator accepts only screens, groups and fragments as
  // children; a wrapper component around them would be rejected. In the group, a screen's own
  // options win over `screenOptions`: `UpdateEmailScreen` replaces `card` with `modal` but keeps
  // the `primary` header. An explicit `undefined` also wins, which is how
  // `CancelSubscriptionScreen` drops the group's `headerVariant`. `SendFeedbackScreen` computes
  // its options from the route: the training tracker type gives a modal with its own title, while
  // any other type, or no parameters, gives the general title on a card.
  return (
    <>
      <Stack.Screen
        name="PushPermissionsScreen"
        getComponent={getPushPermissionsScreen}
        options={{title: t('common.push_permission_title'), headerVariant: 'secondary', presentation: 'modal'}}
      />
      {isClient && (
        <Stack.Group screenOptions={{headerVariant: 'primary', presentation: 'card'}}>
          <Stack.Screen
            name="SettingsScreen"
            getComponent={getSettingsScreen}
            options={{title: t('common.settings')}}
          />
          <Stack.Screen
            name="PersonalDetailsScreen"
            getComponent={getPersonalDetailsScreen}
            options={{title: t('you.settings.personalDetails')}}
          />
          <Stack.Screen
            name="UpdateDateOfBirthScreen"
            getComponent={getUpdateDateOfBirthScreen}
            options={{title: t('you.update_date_of_birth.screen_title'), presentation: 'modal'}}
          />
          <Stack.Screen
            name="UpdateEmailScreen"
            getComponent={getUpdateEmailScreen}
            options={{title: t('you.update_email.screen_title'), presentation: 'modal'}}
          />
          <Stack.Screen
            name="UpdateNameScreen"
            getComponent={getUpdateNameScreen}
            options={{title: t('you.update_name.screen_title'), presentation: 'modal'}}
          />
          <Stack.Screen
            name="MembershipScreen"
            getComponent={getMembershipScreen}
            options={{title: t('you.settings.membership')}}
          />
          <Stack.Screen
            name="PushNotificationSettingsScreen"
            getComponent={getPushNotificationSettingsScreen}
            options={{title: t('you.settings.push_notifications')}}
          />
          <Stack.Screen
            name="ChatAISuggestionsSettingsScreen"
            getComponent={getChatAISuggestionsSettingsScreen}
            options={{title: t('you.settings.coaching_with_ai')}}
          />
          <Stack.Screen
            name="EmailNotificationSettingsScreen"
            getComponent={getEmailNotificationSettingsScreen}
            options={{title: t('you.settings.email_notifications')}}
          />
          <Stack.Screen
            name="SendFeedbackScreen"
            getComponent={getSendFeedbackScreen}
            options={({route}) =>
              route.params?.feedbackType === FeedbackType.BetaTrainingTrackerFeedback
                ? {title: t('client_feedback.trainingTracker.title'), presentation: 'modal'}
                : {title: t('client_feedback.app_feedback')}
            }
          />
          <Stack.Screen
            name="GroupsPushNotificationsSettingsScreen"
            getComponent={getGroupsPushNotificationsSettingsScreen}
            options={{title: t('you.push_notifications_settings.groups.title'), headerVariant: 'secondary'}}
          />
          <Stack.Screen
            name="StreaksPushNotificationSettingsScreen"
            getComponent={getStreaksPushNotificationSettingsScreen}
            options={{title: t('goals.streaks.streaks'), headerVariant: 'secondary'}}
          />
          <Stack.Screen
            name="CancelSubscriptionScreen"
            getComponent={getCancelSubscriptionScreen}
            options={{headerVariant: undefined, title: '', presentation: 'modal', headerShadowVisible: false}}
          />
          <Stack.Screen
            name="MeasurementSystemSettingsScreen"
            getComponent={getMeasurementSystemSettingsScreen}
            options={{title: t('you.settings.measurement_system')}}
          />
          <Stack.Screen
            name="SupportScreen"
            getComponent={getSupportScreen}
            options={{headerShown: false, presentation: 'modal'}}
          />
        </Stack.Group>
      )}
    </>
  );
}
