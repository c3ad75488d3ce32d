import {useApolloClient} from '@apollo/client/react';
import {isToday} from 'date-fns';
import {useState} from 'react';

import {MobileVersionStatusDocument} from '@/api/operations/session/AppStart.generated';
import {MobilePlatform, MobileVersionUpdateStatus} from '@/api/schemaTypes.generated';
import {AppEnv} from '@/core/env';
import {traffic} from '@/core/graphql/links';
import {useMobileTranslation} from '@/i18n';
import {browser} from '@/platform/browser';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {splashScreen} from '@/platform/splashScreen';
import {IS_ANDROID, IS_IOS} from '@/platform/target';
import {useConfirmationDialog} from '@/shared/confirmation';
import {Text} from '@/ui';

import {runStartupStep} from './runStartupStep';

/** An optional update is offered once a day. */
const LAST_TIME_VERSION_CHECK = 'lastTimeVersionCheck';

const appStoreId = AppEnv.buildService.iosSubmit?.ascAppId;

function getStoreLink() {
  if (IS_ANDROID) return `market://details?id=${AppEnv.appId}`;
  return IS_IOS && appStoreId ? `itms-apps://apps.apple.com/app/id${appStoreId}` : undefined;
}

/** Undefined in a browser. */
const storeLink = getStoreLink();

/** Checks with the server whether this app version is still supported, and asks the user to update if necessary. */
export function useAppVersion() {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'force_update_modal'});
  const {showConfirmationDialog} = useConfirmationDialog();
  const [isVersionRejected, setIsVersionRejected] = useState(false);

  async function getUpdateStatus() {
    try {
      const {data} = await client.query({
        query: MobileVersionStatusDocument,
        variables: {
          input: {
            version: AppEnv.nativeVersion,
            slug: AppEnv.slug,
            platform: IS_IOS ? MobilePlatform.Ios : MobilePlatform.Android,
          },
        },
        context: {region: 'EU', asUnauthenticated: true},
      });
      return data?.mobileVersionStatus?.versionUpdateStatus;
    } catch (error) {
      crashReports.captureMessage('Check user mobile query error', {extra: {error}});
      return undefined;
    }
  }

  /** Shows the dialog again if the user returns from the store without updating. */
  async function askToUpdate(kind: 'optional' | 'required') {
    const wantsToUpdate = () =>
      new Promise<boolean>(resolve => {
        const dismiss = () => resolve(false);
        showConfirmationDialog({
          headerText: t(`${kind}_header_update`),
          children: <Text variant="body2">{t(`${kind}_body_update`)}</Text>,
          confirmButtonText: t('update_now'),
          onConfirm: () => resolve(true),
          ...(kind === 'required'
            ? {canDismiss: false}
            : {cancelButtonText: t('later'), onCancel: dismiss, onDismiss: dismiss}),
        });
      });
    // The splash screen would cover the dialog. It normally stays until startup has finished, and that waits for the user here.
    splashScreen.hide().catch(console.warn);
    while (await wantsToUpdate()) {
      await browser.openWithSystem(storeLink ?? '').catch((error: unknown) => crashReports.captureException(error));
    }
  }

  async function offerUpdate(status: MobileVersionUpdateStatus | null | undefined) {
    if (!AppEnv.isRelease || !storeLink) return;
    if (status === MobileVersionUpdateStatus.Required) {
      traffic.isStopped = true;
      setIsVersionRejected(true);
      await askToUpdate('required');
    }
    if (status === MobileVersionUpdateStatus.Recommended) {
      const lastTime = keyValueStore.get(LAST_TIME_VERSION_CHECK);
      if (lastTime && isToday(new Date(lastTime))) return;
      keyValueStore.set(LAST_TIME_VERSION_CHECK, new Date().toISOString());
      await askToUpdate('optional');
    }
  }

  /**
   * Resolves when startup can continue, which is never if the server rejects this version. If the response is late, startup
   * continues, and `isVersionRejected` closes the app's screens again.
   */
  async function checkUserAppVersion() {
    const status = getUpdateStatus();
    const offer = status.then(offerUpdate);
    if (await runStartupStep('version check', status)) await offer;
  }

  return {checkUserAppVersion, isVersionRejected};
}
