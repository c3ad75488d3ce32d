/*
 * Shows the main settings menu, with the logout button and the app version below it. Rows lead to
 * other screens, and some of them record an analytics event first. The profile decides which
 * optional rows appear: the AI row depends on a coach feature flag and the consent status, the
 * support row on the product type. Hidden rows evaluate to `false`, which `SettingsGroup` leaves
 * out together with their separator.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {ChatAiSuggestionsStatus, CoachProductType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {AppEnv, defaultBaseUrlEu, defaultBaseUrlUs} from '@/core/env';
import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {getRegion} from '@/core/region';
import {useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';
import {useSupport} from '@/shared/support';
import {Button, Text} from '@/ui';

import {SettingsGroup} from './SettingsGroup';
import {SettingsItem} from './SettingsItem';
import {SettingsScrollView} from './SettingsScrollView';

/**
 * Chosen once when the module loads, as the platform can't change while the app runs. Both names
 * must be registered routes.
 */
const INTEGRATIONS = IS_IOS ? 'AppleHealthScreen' : 'GoogleFitScreen';

export function SettingsScreen() {
  const {coachId, locale, coachFeatureFlags, settings, productType} = useProfile();
  const {openSupport} = useSupport();
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  // `Accepted` and `Rejected` both count as asked, so a client who refused can still find the row
  // and change the answer. With `NotSent` the row stays hidden, even if the coach has the feature.
  const wasAskedAboutAI = settings.chatAISuggestionsStatus !== ChatAiSuggestionsStatus.NotSent;

  // Fixes `pageOrScreen` so that the events sent from this menu can be grouped. The handlers call
  // it before they navigate.
  const track = (feature: string, action: string) => trackEvent({feature, action, pageOrScreen: 'SettingsScreen'});
  const openAISettings = () => {
    track('ChatAIAssistant', 'AISettingsOpened');
    navigation.navigate('ChatAISuggestionsSettingsScreen');
  };
  const openFeedback = () => {
    track('ClientFeedback', 'FeedbackFormOpened');
    navigation.navigate('SendFeedbackScreen');
  };
  const openGettingStarted = () => {
    track('OnboardingTasks', 'TaskListScreenOpened');
    navigation.navigate('OnboardingTaskListScreen');
  };
  // `getDataPolicyUrl` is a constant defined further down. Using it here works because the handler
  // runs on a tap, long after the module has been evaluated. For coach `c42` and locale `de`, the
  // result ends in `c42/data-policy?locale=de`; an undefined locale leaves the value after
  // `locale=` empty.
  const openDataPolicy = () =>
    navigation.navigate('WebViewScreen', {uri: getDataPolicyUrl(coachId, locale), uriType: 'pdf'});

  return (
    <SettingsScrollView>
      <SettingsGroup>
        <SettingsItem title={t('you.settings.membership')} onPress={() => navigation.navigate('MembershipScreen')} />
        <SettingsItem
          title={t('you.settings.personalDetails')}
          onPress={() => navigation.navigate('PersonalDetailsScreen')}
        />
        <SettingsItem title={t('integration.integrations')} onPress={() => navigation.navigate(INTEGRATIONS)} />
      </SettingsGroup>
      <SettingsGroup heading={t('you.settings.preferences')}>
        <SettingsItem
          title={t('you.settings.measurement_system')}
          onPress={() => navigation.navigate('MeasurementSystemSettingsScreen')}
        />
        <SettingsItem
          title={t('you.settings.email_notifications')}
          onPress={() => navigation.navigate('EmailNotificationSettingsScreen')}
        />
        <SettingsItem
          title={t('you.settings.push_notifications')}
          onPress={() => navigation.navigate('PushNotificationSettingsScreen')}
        />
        {coachFeatureFlags.chatAiAssistant && wasAskedAboutAI && (
          <SettingsItem title={t('you.settings.coaching_with_ai')} onPress={openAISettings} />
        )}
      </SettingsGroup>
      <SettingsGroup heading={t('profile.help')}>
        <SettingsItem title={t('you.settings.send_feedback')} onPress={openFeedback} />
        {productType !== CoachProductType.Free && (
          <SettingsItem title={t('profile.support')} onPress={() => void openSupport()} />
        )}
        <SettingsItem title={t('you.settings.getting_started')} onPress={openGettingStarted} />
        <SettingsItem title={t('common.privacy_policy')} onPress={openDataPolicy} />
      </SettingsGroup>
      <LogoutButton />
      <SettingsScreenVersionNumber />
    </SettingsScrollView>
  );
}

/**
 * Keeps the busy state in its own component, so a logout in progress re-renders the button and not
 * the whole menu.
 */
function LogoutButton() {
  const {logout} = useLogout();
  const {t} = useMobileTranslation({keyPrefix: 'profile'});
  const [isBusy, setIsBusy] = useState(false);

  const handlePress = async () => {
    // Set before the request starts, so the button shows its loading state for as long as `logout`
    // is pending.
    setIsBusy(true);
    await logout();
    setIsBusy(false); // only reached if it failed; `logout` has shown the error
  };

  return (
    <Button
      colorVariant="ghost"
      alignSelf="center"
      loading={isBusy}
      text={<Button.Text color="$textError">{t('logout')}</Button.Text>}
      onPress={() => void handlePress()}
    />
  );
}

function SettingsScreenVersionNumber() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Shortens the hash to its first seven characters: `0123456789ab` becomes `(0123456)`. A build
  // without a hash shows no parentheses. The text is `selectable`, so users can copy it.
  const commit = AppEnv.gitCommitSha ? `(${AppEnv.gitCommitSha.slice(0, 7)})` : '';
  return (
    <Text ta="center" color="$textTertiary" selectable>
      {t('version', {versionNumber: `${AppEnv.nativeVersion} ${commit}`})}
    </Text>
  );
}

/** By default, the web pages have the same URL as the backend. */
const webBaseUrls = {
  EU: process.env.EXPO_PUBLIC_WEB_URL_EU ?? defaultBaseUrlEu,
  US: process.env.EXPO_PUBLIC_WEB_URL_US ?? defaultBaseUrlUs,
};

/** The coach's privacy policy, in the client's language. */
const getDataPolicyUrl = (coachId: string, locale = '') =>
  `${webBaseUrls[getRegion()]}/${coachId}/data-policy?locale=${locale}`;
