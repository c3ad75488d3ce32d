/*
 * Two settings screens, one for groups and one for streaks, share a layout and differ only in the
 * translated description and the list of notification groups they pass to it. The layout renders
 * one list item per entry and hands it just the group's name.
 */
import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {SettingsGroup} from '../SettingsGroup';
import {SettingsScrollView} from '../SettingsScrollView';
import {PushNotificationSettingListItem} from './PushNotificationSettingListItem';
import type {SwitchableGroup} from './usePushNotificationSettings';

interface TopicProps {
  description: string;
  groups: SwitchableGroup[];
}

const TopicSettings = ({description, groups}: TopicProps) => (
  <SettingsScrollView>
    <Text color="$textSecondary">{description}</Text>
    <SettingsGroup>
      {groups.map(group => (
        <PushNotificationSettingListItem key={group} notificationGroup={group} />
      ))}
    </SettingsGroup>
  </SettingsScrollView>
);

/**
 * Array order is the order on screen. Each entry is also the React key of its row, so it may
 * appear only once in a list.
 */
const GROUPS_SETTINGS: SwitchableGroup[] = [
  'groupComments',
  'groupReactions',
  'groupNewPostFromCoach',
  'groupNewPostFromClient',
  'groupMentions',
  'groupInvites',
];

export function GroupsPushNotificationsSettingsScreen() {
  const {t} = useMobileTranslation();
  return (
    <TopicSettings description={t('you.push_notifications_settings.groups.description')} groups={GROUPS_SETTINGS} />
  );
}

const STREAKS_SETTINGS: SwitchableGroup[] = ['habitStreaks', 'goalStreaks'];

export function StreaksPushNotificationSettingsScreen() {
  const {t} = useMobileTranslation();
  return <TopicSettings description={t('goals.streaks.streak_notifications_description')} groups={STREAKS_SETTINGS} />;
}
