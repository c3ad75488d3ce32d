import {useEffect} from 'react';

import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {IS_ANDROID} from '@/platform/target';

/** The channel ids that the server uses, with the translation keys of their names. */
const channelToChannelName = {
  message: 'channel_messages',
  measurement: 'channel_reminders',
  document: 'channel_documents',
  lesson: 'channel_lessons',
  planner: 'channel_planner',
} as const;

/** Translates the names of Android's notification channels. */
export function useNotificationChannelsInitializer() {
  const {t} = useMobileTranslation({keyPrefix: 'notification'});
  useEffect(() => {
    if (!IS_ANDROID) return;
    for (const [id, nameKey] of Object.entries(channelToChannelName)) {
      notifications.setChannel({id, name: t(nameKey)}).catch(() => undefined);
    }
  }, [t]);
}
