import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';
import {AppState} from 'react-native';

import {UseAppLifecycleEffects_Update_AccountMetadataDocument} from '@/api/operations/session/AppStart.generated';
import {DEVICE_INFO} from '@/core/deviceInfo';
import {AppEnv} from '@/core/env';
import {refetchAll} from '@/core/graphql/refetchActive';
import {useUser} from '@/core/login/UserContext';
import {getAppliedUpdateTime} from '@/core/updates';

const accountMetadata = {
  mobileVersion: AppEnv.nativeVersion,
  mobileCommitSha: AppEnv.gitCommitSha ?? '(dev)',
  mobileAppliedOtaCreatedAt: getAppliedUpdateTime()?.toISOString() ?? '',
  mobileModelName: DEVICE_INFO.modelName ?? '',
  mobileOsVersion: DEVICE_INFO.osVersion ?? '',
};

/** After a longer absence, everything on screen is refetched. Apps can stay open for days. */
const LONG_ABSENCE_MS = 5 * 60_000;

function useRefreshAfterAbsence() {
  const client = useApolloClient();
  useEffect(() => {
    let leftAt = Infinity;
    const subscription = AppState.addEventListener('change', state => {
      if (state === 'background') leftAt = Date.now();
      if (state !== 'active') return;
      // Refetch after the screens have updated the current day.
      if (Date.now() - leftAt > LONG_ABSENCE_MS) setTimeout(refetchAll, 0, client);
      leftAt = Infinity;
    });
    return () => subscription.remove();
  }, [client]);
}

/** Also sends the app version and device to the server after each login, for support. */
export function useAppRootLifecycleEffects() {
  useRefreshAfterAbsence();
  const {isAuthenticated} = useUser();
  const client = useApolloClient();
  useEffect(() => {
    if (!isAuthenticated) return;
    const request = {variables: {input: accountMetadata}, context: {canRetry: true}};
    client.mutate({mutation: UseAppLifecycleEffects_Update_AccountMetadataDocument, ...request}).catch(() => undefined);
  }, [client, isAuthenticated]);
}
