import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {UseAppLifecycleEffects_Update_AccountMetadataDocument} from '@/api/operations/session/AppStart.generated';
import {DEVICE_INFO} from '@/core/deviceInfo';
import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {getAppliedUpdateTime} from '@/core/updates';

const accountMetadata = {
  mobileVersion: AppEnv.nativeVersion,
  mobileCommitSha: AppEnv.gitCommitSha ?? '(dev)',
  mobileAppliedOtaCreatedAt: getAppliedUpdateTime()?.toISOString() ?? '',
  mobileModelName: DEVICE_INFO.modelName ?? '',
  mobileOsVersion: DEVICE_INFO.osVersion ?? '',
};

/** After every sign-in the server learns which build on which phone the account uses, for support. */
export function useAppRootLifecycleEffects() {
  const {isAuthenticated} = useUser();
  const client = useApolloClient();
  useEffect(() => {
    if (!isAuthenticated) return;
    const request = {variables: {input: accountMetadata}, context: {isRepeatable: true}};
    client.mutate({mutation: UseAppLifecycleEffects_Update_AccountMetadataDocument, ...request}).catch(() => undefined);
  }, [client, isAuthenticated]);
}
