import {useMobileTranslation} from '@/i18n';
import type {ListItemProps} from '@/ui/rows/ListItem';

import {SettingsItem} from '../SettingsItem';
import {SwitchRow} from '../SwitchRow';
import {
  type SwitchableGroup,
  useNotificationSettingsUpdateMutation,
  usePushNotificationSettings,
} from './usePushNotificationSettings';

interface PushNotificationSettingListItemProps extends Omit<ListItemProps, 'title'> {
  /** Makes the row a switch. Without it, the row leads somewhere. */
  notificationGroup?: SwitchableGroup;
  /** Of a row that leads somewhere; a group has its own. */
  title?: string;
}

export function PushNotificationSettingListItem({notificationGroup, ...row}: PushNotificationSettingListItemProps) {
  return notificationGroup ? <GroupSwitch {...row} group={notificationGroup} /> : <SettingsItem size="fit" {...row} />;
}

function GroupSwitch({group, title: _title, ...row}: Omit<ListItemProps, 'onPress'> & {group: SwitchableGroup}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.push_notifications_settings'});
  const {pushNotificationSettings} = usePushNotificationSettings();
  const {updateNotificationSettings} = useNotificationSettingsUpdateMutation();
  const isOn = pushNotificationSettings?.[group] ?? false;
  return (
    <SwitchRow
      {...row}
      title={t(`${group}.title`)}
      checked={isOn}
      onChange={() => updateNotificationSettings({[group]: !isOn})}
    />
  );
}
