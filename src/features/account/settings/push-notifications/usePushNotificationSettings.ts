import {useMutation, useQuery} from '@apollo/client/react';

import {
  NotificationSettingsScreen_UpdateDocument,
  UsePushNotificationSettings_SettingsDocument,
} from '@/api/operations/account/PushNotificationSettings.generated';
import type {PushNotificationSettingsInput} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** Which kinds of push notification the server sends to this client. */
export function usePushNotificationSettings() {
  const query = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  return {query, pushNotificationSettings: query.data?.me?.profile?.settings?.pushNotificationSettings};
}

/** `updateNotificationSettings` starts the change of some groups; their switches turn when the server has answered. */
export function useNotificationSettingsUpdateMutation() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  const [update] = useMutation(NotificationSettingsScreen_UpdateDocument, {context: {isRepeatable: true}});

  const updateNotificationSettings = (changes: PushNotificationSettingsInput) => {
    update({
      variables: {settings: {pushNotificationSettings: changes}},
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
