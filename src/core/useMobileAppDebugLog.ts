import {useMutation} from '@apollo/client/react';
import {isToday} from 'date-fns';
import {useCallback} from 'react';

import {UseMobileAppDebugLog_MobileAppDebugLogCreateDocument} from '@/api/operations/shared/DebugLog.generated';
import {keyValueStore} from '@/platform/keyValueStore';

import {DEVICE_INFO} from './deviceInfo';
import {IS_INTEGRATION_ENABLED_KEY} from './healthIntegration';
import {
  COACH_ID_KEY,
  HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY,
  REGION_KEY,
  TOKEN_ROLE_STORAGE_KEY,
} from './storageKeys';

export const MobileAppDebugLogMessage = {
  ContactSupport: 'Contact support',
  CoachFormSubmitError: 'Coach form submit error',
} as const;
type Message = (typeof MobileAppDebugLogMessage)[keyof typeof MobileAppDebugLogMessage];

const LAST_TIME_KEY = 'lastTimeAppDebugLog';

// By name: the store also holds signed addresses, unfinished workouts and other health data.
const HARMLESS_KEYS = [
  REGION_KEY,
  COACH_ID_KEY,
  TOKEN_ROLE_STORAGE_KEY,
  HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY,
  IS_INTEGRATION_ENABLED_KEY,
  LAST_TIME_KEY,
  'appReviewDismissed',
  'streaksNotifications',
  'trainingSessionMuted',
  'trainingSessionAutoPlaying',
];

const getAppDebugInfo = () => ({
  deviceInfo: DEVICE_INFO,
  asyncStorage: Object.fromEntries(
    HARMLESS_KEYS.flatMap(key => {
      const value = keyValueStore.get(key);
      return value === null ? [] : [[key, value]];
    }),
  ),
});

function isFirstToday() {
  const last = keyValueStore.get(LAST_TIME_KEY);
  if (last !== null && isToday(last)) return false;
  keyValueStore.set(LAST_TIME_KEY, new Date().toISOString());
  return true;
}

/** Sends support what it needs to see of this app's state; for a plea for help once a day. */
export function useMobileAppDebugLog() {
  const [create] = useMutation(UseMobileAppDebugLog_MobileAppDebugLogCreateDocument);
  const createDebugLog = useCallback(
    async (message: Message, data?: unknown) => {
      if (message === MobileAppDebugLogMessage.ContactSupport && !isFirstToday()) return;
      await create({variables: {input: {message, data: data ?? getAppDebugInfo()}}});
    },
    [create],
  );
  return {createDebugLog};
}
