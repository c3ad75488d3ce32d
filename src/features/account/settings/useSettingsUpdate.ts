import type {TypedDocumentNode, Unmasked} from '@apollo/client';
import {useMutation} from '@apollo/client/react';

import type {InputProfileSettings} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** Changes some of the client's settings. They show before the server has answered, and as they were if it refuses. */
export function useSettingsUpdate<Data>(mutation: TypedDocumentNode<Data, {settings: InputProfileSettings}>) {
  const {profileId} = useProfile();
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  const [update, {loading}] = useMutation(mutation, {context: {canRetry: true, queueKey: 'settings'}});

  /** `answer` is what the server will answer with, where that is more than what changes; null where nobody knows. */
  const updateSettings = (settings: InputProfileSettings, answer: object | null = settings) => {
    const profile = {__typename: 'Profile', id: profileId, settings: {__typename: 'ProfileSettings', ...answer}};
    const expected = {profileUpdateSettings: {__typename: 'UpdateSettingsPayload', profile}};
    update({
      variables: {settings},
      optimisticResponse: answer ? (expected as Unmasked<Data>) : undefined,
    }).catch(() => Toast.show({status: 'error', title: t('something_went_wrong')}));
  };
  return {updateSettings, isUpdating: loading};
}
