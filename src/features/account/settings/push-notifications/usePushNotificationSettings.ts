import {useQuery} from '@apollo/client/react';

import {
  NotificationSettingsScreen_UpdateDocument,
  UsePushNotificationSettings_SettingsDocument,
} from '@/api/operations/account/PushNotificationSettings.generated';
import type {ClientPushNotificationGroup} from '@/api/schemaTypes.generated';

import {useSettingsUpdate} from '../useSettingsUpdate';

/** The groups that a client can switch. */
export type SwitchableGroup = Exclude<ClientPushNotificationGroup, 'supportReply' | 'clientPlannerTask'>;

/** Which kinds of push notification the server sends to this client. */
export function usePushNotificationSettings() {
  const query = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  return {query, pushNotificationSettings: query.data?.me?.profile?.settings?.pushNotificationSettings};
}

/** `updateNotificationSettings` changes some groups. Their switches turn at once, and back if the server refuses. */
export function useNotificationSettingsUpdateMutation() {
  const {pushNotificationSettings: known} = usePushNotificationSettings();
  const {updateSettings} = useSettingsUpdate(NotificationSettingsScreen_UpdateDocument);
  const updateNotificationSettings = (changes: Partial<Record<SwitchableGroup, boolean>>) =>
    updateSettings(
      {pushNotificationSettings: changes},
      known ? {pushNotificationSettings: {...known, ...changes}} : null,
    );
  return {updateNotificationSettings};
}
