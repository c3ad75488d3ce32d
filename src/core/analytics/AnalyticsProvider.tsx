/*
 * Keeps the analytics user in step with the login. Once the user is signed in, `AnalyticsProvider`
 * queries the account, and its effect passes the result through `getUserProperties` to the
 * analytics platform. The effect also runs before there is an account, and then sends just the
 * properties of the build and the health integration.
 */
import {useQuery} from '@apollo/client/react';
import {type ReactNode, useEffect, useState} from 'react';

import {
  AnalyticsProvider_DataDocument,
  type AnalyticsProvider_DataQuery,
} from '@/api/operations/session/Analytics.generated';
import {AppEnv} from '@/core/env';
import {getIsIntegrationEnabled} from '@/core/healthIntegration';
import {useUser} from '@/core/login/UserContext';
import {analytics} from '@/platform/analytics';

/** Sends `null` values, but omits `undefined` ones. */
export function getUserProperties(me: AnalyticsProvider_DataQuery['me'] | undefined, healthIntegration: boolean) {
  // The remaining account fields are passed on as they are, so a field added to the query's
  // `analyticsData` becomes a user property without a change here.
  const {__typename, isTestCoach, ...account} = me?.analyticsData ?? {};
  const properties: Record<string, string | null | undefined> = {
    ...account,
    isTestCoach: isTestCoach?.toString(),
    healthIntegration: String(healthIntegration),
    gitCommitSha: AppEnv.gitCommitSha?.slice(0, 7),
    gitCommitDate: AppEnv.gitCommitDate,
    nativeApplicationVersion: AppEnv.nativeVersion,
    subscriptionStatus: me?.profile?.subscriptionStatus,
  };
  return Object.fromEntries(
    Object.entries(properties).filter((entry): entry is [string, string | null] => entry[1] !== undefined),
  );
}

export function AnalyticsProvider({children}: {children: ReactNode}) {
  const {isAuthenticated} = useUser();
  const {data} = useQuery(AnalyticsProvider_DataDocument, {fetchPolicy: 'no-cache', skip: !isAuthenticated});
  // Read once, on mount. A later change of the integration is not reported until the provider
  // mounts again.
  const [healthIntegration] = useState(getIsIntegrationEnabled);
  const me = data?.me;

  useEffect(() => {
    if (AppEnv.isTesting) return;
    const updates = [analytics.setUserProperties(getUserProperties(me, healthIntegration))];
    if (me?.id) updates.push(analytics.setUserId(me.id));
    // A failed update is logged and not retried until `me` changes.
    Promise.all(updates).catch((error: unknown) => console.warn(error));
  }, [me, healthIntegration]);

  return children;
}
