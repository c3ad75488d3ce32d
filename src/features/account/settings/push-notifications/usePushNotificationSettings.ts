import {useMutation, useQuery} from '@apollo/client/react';

import {
  NotificationSettingsScreen_UpdateDocument,
  UsePushNotificationSettings_SettingsDocument,
} from '@/api/operations/account/PushNotificationSettings.generated';
import type {ClientPushNotificationGroup} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** The groups that a client can switch. */
export type SwitchableGroup = Exclude<ClientPushNotificationGroup, 'supportReply' | 'clientPlannerTask'>;

/** Which kinds of push notification the server sends to this client. */
export function usePushNotificationSettings() {
  const query = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  return {query, pushNotificationSettings: query.data?.me?.profile?.settings?.pushNotificationSettings};
}

/** `updateNotificationSettings` changes some groups. Their switches turn at once, and back if the server refuses. */
export function useNotificationSettingsUpdateMutation() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  const {profileId} = useProfile();
  const {pushNotificationSettings} = usePushNotificationSettings();
  const [update] = useMutation(NotificationSettingsScreen_UpdateDocument, {
    context: {isRepeatable: true, inTurn: 'pushNotificationSettings'},
  });

  const updateNotificationSettings = (changes: Partial<Record<SwitchableGroup, boolean>>) => {
    update({
      variables: {settings: {pushNotificationSettings: changes}},
      optimisticResponse: pushNotificationSettings
        ? {
            profileUpdateSettings: {
              __typename: 'UpdateSettingsPayload',
              profile: {
                __typename: 'Profile',
                id: profileId,
                settings: {
                  __typename: 'ProfileSettings',
                  pushNotificationSettings: {...pushNotificationSettings, ...changes},
                },
              },
            },
          }
        : undefined,
      update: (cache, {data}) => {
        const {groupInvites} = changes;
        const profile = data?.profileUpdateSettings?.profile;
        if (groupInvites === undefined || !profile) return;
        // The answer tells of every group but this one.
        cache.modify({
          id: cache.identify(profile),
          fields: {
            settings: settings => ({
              ...settings,
              pushNotificationSettings: {...settings.pushNotificationSettings, groupInvites},
            }),
          },
        });
      },
    }).catch(() => Toast.show({status: 'error', title: t('something_went_wrong')}));
  };

  return {updateNotificationSettings};
}
