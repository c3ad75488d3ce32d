import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake';
import {useEffect, useId} from 'react';

const ignore = () => undefined;

/** Keeps the display on while the component is mounted. */
export function useKeepAwake(name: string) {
  // Unique, because two screens of the same kind can be open. Closing one must not turn off the display for the other.
  const tag = `${name} ${useId()}`;
  useEffect(() => {
    activateKeepAwakeAsync(tag).catch(ignore);
    return () => void deactivateKeepAwake(tag).catch(ignore);
  }, [tag]);
}
