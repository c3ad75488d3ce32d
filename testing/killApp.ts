import {screen} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';

/** Ends the app like Android does: the screens can't clean up what they have stored. */
export function killApp() {
  const stored = keyValueStore.keys().map(key => [key, keyValueStore.get(key)!] as const);
  screen.unmount();
  keyValueStore.remove(...keyValueStore.keys());
  for (const [key, text] of stored) keyValueStore.set(key, text);
}
