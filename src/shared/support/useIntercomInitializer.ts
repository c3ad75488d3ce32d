/*
 * Signs the current user in to the chat, then sends their name, email, locale and app version.
 * Profile fields come first, with those of the account as fallback.
 */
import {useQuery} from '@apollo/client/react';

import {UseSupport_AccountProfile_BasicInfoDocument} from '@/api/operations/account/Support.generated';
import {AppEnv} from '@/core/env';
import {i18n} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {customerMessenger} from '@/platform/customerMessenger';

/** `initializeIntercom` signs the user in to the support chat. Without an account, the chat is anonymous. */
export function useIntercomInitializer() {
  const {data} = useQuery(UseSupport_AccountProfile_BasicInfoDocument, {fetchPolicy: 'cache-first'});
  const me = data?.me;

  const initializeIntercom = async () => {
    // Also returns while the query has no data yet. That is no error, so the caller goes on to
    // open the chat.
    if (!me) return;
    const {profile, intercomUserHash} = me;
    const logIn = () => customerMessenger.login(profile?.id ?? me.id, intercomUserHash);
    try {
      // Any rejected login leads here, whatever its cause. If the second one fails as well, the
      // outer `catch` gets the error.
      await logIn().catch(async () => {
        // Another user may still be signed in.
        await customerMessenger.logout();
        await logIn();
      });
      await customerMessenger.updateUser({
        name: profile?.fullName ?? me.firstName ?? undefined,
        email: profile?.email ?? me.email ?? undefined,
        customAttributes: {
          locale: profile?.locale ?? me.locale ?? i18n.language,
          app_version: AppEnv.nativeVersion,
        },
      });
    } catch (error) {
      crashReports.captureException(error, {tags: {module: 'useIntercomInitializer.initializeIntercom'}});
      // `openSupport` needs the rejection to switch to the support screen.
      throw error;
    }
  };

  return {initializeIntercom};
}
