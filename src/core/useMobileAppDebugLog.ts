/*
 * Sends a message to support together with either the caller's data or a snapshot of the device
 * and the key-value store. A request for help first passes through a daily check, whose last time
 * is kept in the same store and so survives a restart.
 */
import {useMutation} from '@apollo/client/react';
import {isToday} from 'date-fns';
import {useCallback} from 'react';

import {UseMobileAppDebugLog_MobileAppDebugLogCreateDocument} from '@/api/operations/shared/DebugLog.generated';
import {keyValueStore} from '@/platform/keyValueStore';

import {DEVICE_INFO} from './deviceInfo';
import {ACCOUNT_ID_KEY, isSecretKey} from './storageKeys';

export const MobileAppDebugLogMessage = {
  ContactSupport: 'Contact support',
  CoachFormSubmitError: 'Coach form submit error',
} as const;
type Message = (typeof MobileAppDebugLogMessage)[keyof typeof MobileAppDebugLogMessage];

const LAST_TIME_KEY = 'lastTimeAppDebugLog';

/** Includes the whole key-value store except secrets, because users often contact support about an unfinished workout. */
const getAppDebugInfo = () => ({
  deviceInfo: DEVICE_INFO,
  asyncStorage: Object.fromEntries(
    keyValueStore
      .keys()
      .filter(key => !isSecretKey(key, keyValueStore.get(ACCOUNT_ID_KEY)))
      .map(key => [key, keyValueStore.get(key)]),
  ),
});

/**
 * Asking also uses up the day: the time is written before anything is sent, so a second call on
 * the same day returns false whatever became of the first. Call it just once per request.
 */
function isFirstToday() {
  const last = keyValueStore.get(LAST_TIME_KEY);
  if (last !== null && isToday(last)) return false;
  keyValueStore.set(LAST_TIME_KEY, new Date().toISOString());
  return true;
}

/** Sends the app's state to support. Requests for help include it only once a day. */
export function useMobileAppDebugLog() {
  const [create] = useMutation(UseMobileAppDebugLog_MobileAppDebugLogCreateDocument);
  const createDebugLog = useCallback(
    async (message: Message, data?: unknown) => {
      // The message is compared first, so that other messages don't use up the day's request.
      if (message === MobileAppDebugLogMessage.ContactSupport && !isFirstToday()) return;
      // The snapshot is taken only if `data` is null or undefined, and after the daily check, so
      // it already contains the new time.
      await create({variables: {input: {message, data: data ?? getAppDebugInfo()}}});
    },
    [create],
  );
  return {createDebugLog};
}
