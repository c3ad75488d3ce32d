// oxlint-disable-next-line no-restricted-imports -- only reads the route name
import {useNavigation, useRoute} from '@react-navigation/native';
import {useEffect} from 'react';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY as WAS_OFFERED_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';

import {getPushPermissionsScreen} from '../screens';
import {useListenPushPermissionRequested} from './pushPermission';

interface OfferOptions {
  /** Called if there is no need to ask, or after the user has closed the screen. */
  onSettled?: () => void;
}

/** Asks for push notifications once after each login. Then watches whether they get enabled. */
export function usePushPermissionOffer({onSettled = () => undefined}: OfferOptions = {}) {
  useListenPushPermissionRequested();
  const {isImpersonated} = useUser();
  const {name: screen} = useRoute();
  const navigation = useNavigation();
  const canOffer = !AppEnv.isDevelopment && !isImpersonated;

  useEffect(() => {
    let isMounted = true;
    const offer = async () => {
      const wasOffered = keyValueStore.get(WAS_OFFERED_KEY) !== 'false';
      const {granted} = await notifications.getPermission();
      const isDue = canOffer && !wasOffered && !granted;
      // `onClose` only works once the screen has rendered, so preload it.
      if (isDue) await getPushPermissionsScreen.preload();
      if (!isMounted) return;
      if (!isDue) {
        onSettled();
        return;
      }
      keyValueStore.set(WAS_OFFERED_KEY, 'true');
      navigation.navigate('PushPermissionsScreen', {onClose: onSettled});
    };
    offer().catch((error: unknown) => crashReports.captureException(error, {tags: {screen}}));
    return () => {
      isMounted = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);
}
