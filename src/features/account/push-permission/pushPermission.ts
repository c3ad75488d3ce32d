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

/** True after the user was sent to the system settings, until notifications are enabled. */
let isWaitingForOSPushPermission = false;

interface RequestOptions {
  /** Called once, whatever the result. */
  onComplete?: () => void | Promise<void>;
}

/** Returns a function that requests the permission. */
export function useRequestPushPermission({onComplete}: RequestOptions = {}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {refresh} = useRefreshPushToken();

  const requestOrOpenSettings = async () => {
    if (!isDevice) {
      Toast.show({title: "Notifications can't be tested in simulator"});
      return;
    }
    const {status} = await notifications.getPermission();
    if (status === 'denied') {
      // The system doesn't show the prompt again after a refusal. The user must enable notifications in the settings.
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
      await requestOrOpenSettings();
    } catch {
      Toast.show({status: 'error', title: t('error_occured')});
    }
    await onComplete?.();
  };
}

/**
 * Registers the push token once notifications are enabled, even if that happens in the system settings. Shows a
 * confirmation if the app had opened them.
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
      return; // already reported, and retried on the next foregrounding
    }
    // A concurrent check may have finished first.
    if (!isWaitingForOSPushPermission) return;
    isWaitingForOSPushPermission = false;
    Toast.show({status: 'success', title: t('push_notification_enabled')});
  }, [refresh, t]);

  useAppStateEffect({onForeground: check});
}
