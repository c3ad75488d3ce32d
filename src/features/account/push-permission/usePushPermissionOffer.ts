// oxlint-disable-next-line no-restricted-imports -- the name alone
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
  /** What the user should see next: called when there is nothing to offer, or once they have dealt with the offer. */
  onSettled?: () => void;
}

/** For a user's tabs: offers push notifications once after each login, and watches for their permission from then on. */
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
      // The screen has to be there before it can go: only then does it tell that it has gone.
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
    // oxlint-disable-next-line react/exhaustive-deps -- once for each time the tabs open
  }, []);
}
