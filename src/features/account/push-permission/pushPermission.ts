import {useCallback} from 'react';

import {useRefreshPushToken} from '@/core/login/useRefreshPushToken';
import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {PUSH_TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {isDevice} from '@/platform/device';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {Toast} from '@/ui';

/** Whether the user has been sent to the phone's settings, and has not allowed notifications since. */
let isWaitingForOSPushPermission = false;

interface RequestOptions {
  /** Called once, however the request ends. */
  onComplete?: () => void | Promise<void>;
}

/** Gives the action that asks the user to allow notifications. */
export function useRequestPushPermission({onComplete}: RequestOptions = {}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {refresh} = useRefreshPushToken();

  const ask = async () => {
    if (!isDevice) {
      Toast.show({title: "Notifications can't be tested in simulator"});
      return;
    }
    const {status} = await notifications.getPermission();
    if (status === 'denied') {
      // The phone asks only once: after a refusal its settings are the only way.
      isWaitingForOSPushPermission = true;
      openAppDeviceSettings('notifications');
      return;
    }
    const {granted} = await notifications.requestPermission();
    if (granted) await refresh();
    else Toast.show({status: 'error', title: t('push_notification_permissions_error')});
  };

  return async () => {
    try {
      await ask();
    } catch {
      Toast.show({status: 'error', title: t('error_occured')});
    }
    await onComplete?.();
  };
}

/**
 * Registers the phone when notifications turn out to be allowed by now, be it in its settings, and welcomes back whom the app has
 * sent there. Mounted for as long as somebody is signed in.
 */
export function useListenPushPermissionRequested() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {refresh} = useRefreshPushToken();

  const check = useCallback(async () => {
    if (!isWaitingForOSPushPermission && keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)) return;
    try {
      const {granted} = await notifications.getPermission();
      if (!granted) return;
      await refresh();
    } catch {
      return; // it is reported, and the next return tries again
    }
    // Another return may have been quicker.
    if (!isWaitingForOSPushPermission) return;
    isWaitingForOSPushPermission = false;
    Toast.show({status: 'success', title: t('push_notification_enabled')});
  }, [refresh, t]);

  useAppStateEffect({onForeground: check});
}
