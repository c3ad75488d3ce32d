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

const Topic = ({description, groups}: TopicProps) => (
  <SettingsScrollView>
    <Text color="$textSecondary">{description}</Text>
    <SettingsGroup>
      {groups.map(group => (
        <PushNotificationSettingListItem key={group} notificationGroup={group} />
      ))}
    </SettingsGroup>
  </SettingsScrollView>
);

const COMMUNITY: SwitchableGroup[] = [
  'groupComments',
  'groupReactions',
  'groupNewPostFromCoach',
  'groupNewPostFromClient',
  'groupMentions',
  'groupInvites',
];

export function GroupsPushNotificationsSettingsScreen() {
  const {t} = useMobileTranslation();
  return <Topic description={t('you.push_notifications_settings.groups.description')} groups={COMMUNITY} />;
}

const STREAKS: SwitchableGroup[] = ['habitStreaks', 'goalStreaks'];

export function StreaksPushNotificationSettingsScreen() {
  const {t} = useMobileTranslation();
  return <Topic description={t('goals.streaks.streak_notifications_description')} groups={STREAKS} />;
}
