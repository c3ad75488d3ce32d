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

/** When the last recommendation to update was shown: one a day is enough. */
const LAST_TIME_VERSION_CHECK = 'lastTimeVersionCheck';

const appStoreId = AppEnv.buildService.iosSubmit?.ascAppId;

function getStoreLink() {
  if (IS_ANDROID) return `market://details?id=${AppEnv.appId}`;
  return IS_IOS && appStoreId ? `itms-apps://apps.apple.com/app/id${appStoreId}` : undefined;
}

/** Where the phone gets a newer version of the app; none in a browser. */
const storeLink = getStoreLink();

/** Asks the server whether it still serves this version of the app, and the user to update when it is old. */
export function useAppVersion() {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'force_update_modal'});
  const {showConfirmationDialog} = useConfirmationDialog();
  const [isVersionRefused, setIsVersionRefused] = useState(false);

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

  /** Shows the dialog again after each visit to the store: whoever comes back without the update decides anew. */
  async function askToUpdate(kind: 'optional' | 'required') {
    const wantsToUpdate = () =>
      new Promise<boolean>(resolve => {
        const stay = () => resolve(false);
        showConfirmationDialog({
          headerText: t(`${kind}_header_update`),
          children: <Text variant="body2">{t(`${kind}_body_update`)}</Text>,
          confirmButtonText: t('update_now'),
          onConfirm: () => resolve(true),
          ...(kind === 'required'
            ? {canDismiss: false}
            : {cancelButtonText: t('later'), onCancel: stay, onDismiss: stay}),
        });
      });
    // The launch picture lies over everything, and by itself only goes when the start is over: which waits for the answer.
    splashScreen.hide().catch(console.warn);
    while (await wantsToUpdate()) {
      await browser.openWithSystem(storeLink ?? '').catch((error: unknown) => crashReports.captureException(error));
    }
  }

  async function offerUpdate(status: MobileVersionUpdateStatus | null | undefined) {
    if (!AppEnv.isRelease || !storeLink) return;
    if (status === MobileVersionUpdateStatus.Required) {
      traffic.isStopped = true;
      setIsVersionRefused(true);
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
   * Ends when the start may go on: never, when the server refuses this version. An answer that comes late is still heeded:
   * `isVersionRefused` then takes back the screens that have opened meanwhile.
   */
  async function checkUserAppVersion() {
    const answer = getUpdateStatus();
    const offer = answer.then(offerUpdate);
    if (await runStartupStep('version check', answer)) await offer;
  }

  return {checkUserAppVersion, isVersionRefused};
}
