/*
 * Reads the client's push settings and sends changes to them through the shared settings update.
 * The value is undefined until the query has delivered every level down to the settings.
 */
import {useQuery} from '@apollo/client/react';

import {
  NotificationSettingsScreen_UpdateDocument,
  UsePushNotificationSettings_SettingsDocument,
} from '@/api/operations/account/PushNotificationSettings.generated';
import type {ClientPushNotificationGroup} from '@/api/schemaTypes.generated';

import {useSettingsUpdate} from '../useSettingsUpdate';

/** Excludes groups that can't be turned off. */
export type SwitchableGroup = Exclude<ClientPushNotificationGroup, 'supportReply' | 'clientPlannerTask'>;

export function usePushNotificationSettings() {
  const query = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  return {query, pushNotificationSettings: query.data?.me?.profile?.settings?.pushNotificationSettings};
}

export function useNotificationSettingsUpdateMutation() {
  const {pushNotificationSettings: current} = usePushNotificationSettings();
  const {updateSettings} = useSettingsUpdate(NotificationSettingsScreen_UpdateDocument);
  // Only the changed switches are sent, but the expected response holds them all, so changes are
  // laid over the current values. Before those have loaded, null skips the optimistic update.
  const updateNotificationSettings = (changes: Partial<Record<SwitchableGroup, boolean>>) =>
    updateSettings(
      {pushNotificationSettings: changes},
      current ? {pushNotificationSettings: {...current, ...changes}} : null,
    );
  return {updateNotificationSettings};
}
