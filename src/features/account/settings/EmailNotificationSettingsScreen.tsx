/*
 * Shows switches for two kinds of email and saves changes through the shared settings hook. Both
 * switches read from `current`, which is rebuilt from the profile on every render, so no copy of
 * the settings is kept here.
 */
import {EmailNotificationSettingsScreen_UpdateDocument} from '@/api/operations/account/Settings.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';

import {SettingsGroup} from './SettingsGroup';
import {SettingsScrollView} from './SettingsScrollView';
import {SwitchRow} from './SwitchRow';
import {useSettingsUpdate} from './useSettingsUpdate';

export function EmailNotificationSettingsScreen() {
  const {settings} = useProfile();
  const {t} = useMobileTranslation({keyPrefix: 'profile.Settings'});
  const {updateSettings, isUpdating} = useSettingsUpdate(EmailNotificationSettingsScreen_UpdateDocument);
  // A setting that is null or undefined counts as off, which gives the switches and the mutation
  // real booleans.
  const current = {
    sendNewMessageEmail: settings.sendNewMessageEmail ?? false,
    sendBroadcastEmail: settings.sendBroadcastEmail ?? false,
  };
  // Sends both settings, with the changed one laid over the current ones. With messages on and
  // campaigns off, tapping campaigns sends `true` for both.
  const change = (changed: Partial<typeof current>) => updateSettings({...current, ...changed});

  return (
    <SettingsScrollView>
      <SettingsGroup>
        <SwitchRow
          title={t('new_message_emails')}
          subtitle={t('new_message_info')}
          checked={current.sendNewMessageEmail}
          // Ignores taps during an update. `disabled` would make the switch flicker.
          onChange={() => isUpdating || change({sendNewMessageEmail: !current.sendNewMessageEmail})}
        />
        <SwitchRow
          title={t('campaign_emails')}
          subtitle={t('campaign_info')}
          checked={current.sendBroadcastEmail}
          onChange={() => change({sendBroadcastEmail: !current.sendBroadcastEmail})}
        />
      </SettingsGroup>
    </SettingsScrollView>
  );
}
