/*
 * Shows one switch for the AI consent and stores each change through a mutation. The switch has no
 * state of its own: it follows the status in the profile, so it moves once the profile holds the
 * new value.
 */
import {useMutation} from '@apollo/client/react';

import {ChatAiSuggestionsSettingsScreen_Profile_Update_SetiingsDocument as UpdateDocument} from '@/api/operations/account/Settings.generated';
import {ChatAiSuggestionsStatus} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Text, Toast} from '@/ui';

import {SettingsGroup} from './SettingsGroup';
import {SettingsScrollView} from './SettingsScrollView';
import {SwitchRow} from './SwitchRow';

/** Consent to the coach using AI in the chat. */
export function ChatAISuggestionsSettingsScreen() {
  const {chatAISuggestionsStatus} = useProfile().settings;
  const {t} = useMobileTranslation({keyPrefix: 'chat_ai_suggestions_settings_screen'});
  const [update, {loading}] = useMutation(UpdateDocument, {context: {canRetry: true}});
  // Any status other than `Accepted` shows as off, including `NotSent`. The first tap from there
  // therefore sends `Accepted`.
  const isAccepted = chatAISuggestionsStatus === ChatAiSuggestionsStatus.Accepted;

  // The next status is derived from the one on screen. `disabled={loading}` blocks further taps
  // meanwhile, so a second request can't be computed from the outdated status. After a failure
  // there is nothing to roll back, and the toast is enough.
  const change = () => {
    const next = isAccepted ? ChatAiSuggestionsStatus.Rejected : ChatAiSuggestionsStatus.Accepted;
    // No optimistic update: show the consent only after the server has stored it.
    update({variables: {settings: {chatAISuggestionsStatus: next}}}).catch(() =>
      Toast.show({status: 'error', title: t('error')}),
    );
  };

  return (
    <SettingsScrollView>
      <Text>{t('description')}</Text>
      <SettingsGroup>
        <SwitchRow
          title={t('consent_title')}
          titleVariant="subtitle1Bold"
          subtitle={t('consent_disclaimer')}
          checked={isAccepted}
          disabled={loading}
          onChange={change}
        />
      </SettingsGroup>
    </SettingsScrollView>
  );
}
