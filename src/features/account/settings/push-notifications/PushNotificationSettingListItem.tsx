/*
 * Chooses between two kinds of row: a switch bound to one notification group, or a link to another
 * screen. Switch rows read and update the notification settings themselves, so callers pass a
 * group name and no value.
 */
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
  /** Shows a switch for this group. Without it, the row opens another screen. */
  notificationGroup?: SwitchableGroup;
  /** Only for rows without `notificationGroup`. */
  title?: string;
}

/**
 * Rows with a group must come without `onPress`: `SwitchRow` spreads its remaining props last, so
 * a passed handler would replace the toggle.
 */
export function PushNotificationSettingListItem({notificationGroup, ...row}: PushNotificationSettingListItemProps) {
  return notificationGroup ? <GroupSwitch {...row} group={notificationGroup} /> : <SettingsItem size="fit" {...row} />;
}

function GroupSwitch({group, title: _title, ...row}: Omit<ListItemProps, 'onPress'> & {group: SwitchableGroup}) {
  const {t} = useMobileTranslation({keyPrefix: 'you.push_notifications_settings'});
  const {pushNotificationSettings} = usePushNotificationSettings();
  const {updateNotificationSettings} = useNotificationSettingsUpdateMutation();
  // Missing settings count as off, so the first tap sends `true`. The update names just this
  // group; for `live` being on, it is `{live: false}`.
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
