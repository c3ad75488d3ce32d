/*
 * Keeps the phone's streak reminder switch in a shared atom and mirrors each change to storage, so
 * all components using the hook see the same value.
 */
import {atom, useAtom} from 'jotai';

import {keyValueStore} from '@/platform/keyValueStore';

const KEY = 'streaksNotifications';

/**
 * A missing value counts as on, because only the exact text "false" turns it off.
 */
const readSwitch = () => keyValueStore.get(KEY) !== 'false';
/**
 * Storage is read once, when the module loads. Later changes must go through `storedSwitchAtom` to
 * be noticed.
 */
const switchAtom = atom(readSwitch());
const storedSwitchAtom = atom(
  get => get(switchAtom),
  (_, set, isEnabled: boolean) => {
    keyValueStore.set(KEY, String(isEnabled));
    set(switchAtom, isEnabled);
  },
);

/** Whether this phone reminds of streaks. On unless it was switched off. */
export function useIsStreaksNotificationsEnabled() {
  const [isStreaksNotificationsEnabled, setIsStreaksNotificationsEnabled] = useAtom(storedSwitchAtom);
  return {isStreaksNotificationsEnabled, setIsStreaksNotificationsEnabled};
}
