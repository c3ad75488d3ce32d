/*
 * Turns the user data into the options for the messenger's boot call and wraps them in a script
 * for the web page. The script registers its hide handler before booting, and shows the
 * conversations last; until the messenger has loaded, the page's queue keeps the calls in that
 * order.
 */
import type {SupportWebView_UserInfoQuery} from '@/api/operations/account/Support.generated';
import {AppEnv} from '@/core/env';
import {getRegion} from '@/core/region';

import {intercomAppId} from './supportMessengerPage';

type SupportedUser = NonNullable<SupportWebView_UserInfoQuery['me']>;

const NO_SUBSCRIPTION = 'No subscription';

/** User data for the support team. Intercom defines the field names. */
export function createBootOptions({profile, coach, role, intercomUserHash}: SupportedUser, isHalvikApp: boolean) {
  // This brand gets the short record: "Maja" and not "Maja Holm", and no role, locale or company.
  if (!isHalvikApp) {
    return {
      app_id: intercomAppId,
      user_id: profile?.id,
      name: profile?.firstName,
      email: profile?.email,
      hide_default_launcher: true,
      app_version: AppEnv.nativeVersion,
      user_hash: intercomUserHash,
    };
  }
  // Undefined if the coach, the subscription or the plan is missing. Plan name and id then both
  // become "No subscription", so the fields are still sent.
  const plan = coach?.coachSubscription?.coachSubscriptionPlan;
  return {
    app_id: intercomAppId,
    hide_default_launcher: true,
    app_version: AppEnv.nativeVersion,
    user_hash: intercomUserHash,
    user_id: profile?.id,
    name: `${profile?.firstName} ${profile?.lastName}`,
    email: profile?.email,
    systemRole: role,
    locale: profile?.locale,
    halvikVersion: 'Halvik 2.0',
    company: {
      company_id: coach?.id,
      company_name: coach?.name,
      subscriptionPlanName: plan?.name ?? NO_SUBSCRIPTION,
      subscriptionPlanId: plan?.id ?? NO_SUBSCRIPTION,
      paymentWallEnabled: coach?.paymentWallEnabled ?? false,
      region: getRegion().toLowerCase(),
    },
  };
}

/**
 * Opens the user's conversations. Also runs on the blank page that `onHide` navigates to, where `window.Intercom`
 * doesn't exist.
 */
export const createBootScript = (user: SupportedUser, isHalvikApp: boolean) => `
if (window.Intercom) {
  window.Intercom('onHide', function () { window.location.href = 'about:blank'; });
  window.Intercom('boot', ${JSON.stringify(createBootOptions(user, isHalvikApp))});
  window.Intercom('showMessages');
}
true;`;
