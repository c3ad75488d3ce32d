import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake';
import {useEffect, useId} from 'react';

const ignore = () => undefined;

/** Keeps the display on while the component is there. `holder` names who does. */
export function useKeepAwake(holder: string) {
  // The phone counts names: of two screens of one kind, the one that closes must not let the other's display go dark.
  const tag = `${holder} ${useId()}`;
  useEffect(() => {
    activateKeepAwakeAsync(tag).catch(ignore);
    return () => void deactivateKeepAwake(tag).catch(ignore);
  }, [tag]);
}
