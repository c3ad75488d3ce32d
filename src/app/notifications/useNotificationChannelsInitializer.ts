import {useEffect} from 'react';

import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {IS_ANDROID} from '@/platform/target';

/** Each channel's id, as the server's notifications name it, and the key of its name. */
const channelToChannelName = {
  message: 'channel_messages',
  measurement: 'channel_reminders',
  document: 'channel_documents',
  lesson: 'channel_lessons',
  planner: 'channel_planner',
} as const;

/** Keeps Android's notification channels named in the user's language. */
export function useNotificationChannelsInitializer() {
  const {t} = useMobileTranslation({keyPrefix: 'notification'});
  useEffect(() => {
    if (!IS_ANDROID) return;
    for (const [id, nameKey] of Object.entries(channelToChannelName)) {
      notifications.setChannel({id, name: t(nameKey)}).catch(() => undefined);
    }
  }, [t]);
}
