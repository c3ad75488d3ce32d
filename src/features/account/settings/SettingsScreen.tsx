import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {ChatAiSuggestionsStatus, CoachProductType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';

import {useSupport} from '@/shared/support';
import {Button} from '@/ui';

import {getDataPolicyUrl} from './getDataPolicyUrl';
import {SettingsGroup} from './SettingsGroup';
import {SettingsItem} from './SettingsItem';
import {SettingsScreenVersionNumber} from './SettingsScreenVersionNumber';
import {SettingsScrollView} from './SettingsScrollView';

const INTEGRATIONS = IS_IOS ? 'AppleHealthScreen' : 'GoogleFitScreen';

/** Everything that a client can set, look up or ask for. */
export function SettingsScreen() {
  const {coachId, locale, coachFeatureFlags, settings, productType} = useProfile();
  const {openSupport} = useSupport();
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const hasAnsweredAboutAI = settings.chatAISuggestionsStatus !== ChatAiSuggestionsStatus.NotSent;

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
        {coachFeatureFlags.chatAiAssistant && hasAnsweredAboutAI && (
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

function LogoutButton() {
  const {logout} = useLogout();
  const {t} = useMobileTranslation({keyPrefix: 'profile'});
  const [isBusy, setIsBusy] = useState(false);

  const handlePress = async () => {
    setIsBusy(true);
    await logout();
    setIsBusy(false); // it failed: the user is still here, and has been told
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
