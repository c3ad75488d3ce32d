import type {TypedDocumentNode, Unmasked} from '@apollo/client';
import {useMutation} from '@apollo/client/react';

import type {InputProfileSettings} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** Updates the UI immediately, and reverts it if the request fails. */
export function useSettingsUpdate<Data>(mutation: TypedDocumentNode<Data, {settings: InputProfileSettings}>) {
  const {profileId} = useProfile();
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  const [update, {loading}] = useMutation(mutation, {context: {canRetry: true, queueKey: 'settings'}});

  /**
   * `expectedSettings` are the settings in the response, if they differ from `settings`. Pass null if unknown, to skip
   * the optimistic update.
   */
  const updateSettings = (settings: InputProfileSettings, expectedSettings: object | null = settings) => {
    const profile = {
      __typename: 'Profile',
      id: profileId,
      settings: {__typename: 'ProfileSettings', ...expectedSettings},
    };
    const optimisticData = {profileUpdateSettings: {__typename: 'UpdateSettingsPayload', profile}};
    update({
      variables: {settings},
      optimisticResponse: expectedSettings ? (optimisticData as Unmasked<Data>) : undefined,
    }).catch(() => Toast.show({status: 'error', title: t('something_went_wrong')}));
  };
  return {updateSettings, isUpdating: loading};
}
