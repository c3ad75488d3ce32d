import {useMutation} from '@apollo/client/react';

import {EmailNotificationSettingsScreen_UpdateDocument} from '@/api/operations/account/Settings.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {SettingsGroup} from './SettingsGroup';
import {SettingsScrollView} from './SettingsScrollView';
import {SwitchRow} from './SwitchRow';

export function EmailNotificationSettingsScreen() {
  const {profileId, settings} = useProfile();
  const {t} = useMobileTranslation();
  const [update, {loading}] = useMutation(EmailNotificationSettingsScreen_UpdateDocument, {
    context: {isRepeatable: true, inTurn: 'emailNotifications'},
  });
  const current = {
    sendNewMessageEmail: settings.sendNewMessageEmail ?? false,
    sendBroadcastEmail: settings.sendBroadcastEmail ?? false,
  };

  const change = (changed: Partial<typeof current>) => {
    const next = {...current, ...changed};
    update({
      variables: {settings: next},
      optimisticResponse: {
        profileUpdateSettings: {
          __typename: 'UpdateSettingsPayload',
          profile: {__typename: 'Profile', id: profileId, settings: {__typename: 'ProfileSettings', ...next}},
        },
      },
    }).catch(() => Toast.show({status: 'error', title: t('error.something_went_wrong')}));
  };

  return (
    <SettingsScrollView>
      <SettingsGroup>
        <SwitchRow
          title={t('profile.Settings.new_message_emails')}
          subtitle={t('profile.Settings.new_message_info')}
          checked={current.sendNewMessageEmail}
          // This switch waits for its answer, the one below doesn't. Greyed out meanwhile, it would flicker.
          onChange={() => loading || change({sendNewMessageEmail: !current.sendNewMessageEmail})}
        />
        <SwitchRow
          title={t('profile.Settings.campaign_emails')}
          subtitle={t('profile.Settings.campaign_info')}
          checked={current.sendBroadcastEmail}
          onChange={() => change({sendBroadcastEmail: !current.sendBroadcastEmail})}
        />
      </SettingsGroup>
    </SettingsScrollView>
  );
}
