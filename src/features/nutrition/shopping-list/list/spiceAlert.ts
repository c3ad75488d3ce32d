import {keyValueStore} from '@/platform/keyValueStore';

const getKey = (profileId: string) => `SHOPPING_LIST_ALERT_${profileId}`;

/** Whether the client is still reminded of the spices, which are not on the list. */
export const getSpiceAlertStatus = (profileId: string) => keyValueStore.get(getKey(profileId)) !== 'false';

/** Closed once, the reminder comes back on the next visit; closed twice, it stays away. */
export function onAlertClose(profileId: string) {
  const wasClosedBefore = keyValueStore.get(getKey(profileId)) !== null;
  keyValueStore.set(getKey(profileId), String(!wasClosedBefore));
}
