import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import type {LiveVideo} from '@/platform/liveVideo.types';

interface Switches {
  isMuted: boolean;
  isCameraOn: boolean;
}

/**
 * Sends what the coach has left on, and nothing while the coach doesn't see the screen: the app is in the background, or another
 * screen lies over this one. Clients hear nothing from below another screen, but may put the phone into their pocket.
 */
export function useMediaPublishing(video: LiveVideo | undefined, isCoach: boolean, {isMuted, isCameraOn}: Switches) {
  const isThere = useRef({app: true, screen: true});
  const apply = useLatestCallback(() => {
    const {app, screen} = isThere.current;
    if (isCoach) video?.setSending({sound: app && screen && !isMuted, picture: app && screen && isCameraOn});
    else video?.setHearing(screen);
  });
  useEffect(apply, [apply, video, isCoach, isMuted, isCameraOn]);

  // At once, and not with the next drawing: in the background there may be none.
  const note = useCallback(
    (change: Partial<typeof isThere.current>) => {
      Object.assign(isThere.current, change);
      apply();
    },
    [apply],
  );
  useAppStateEffect({
    onForeground: useCallback(() => note({app: true}), [note]),
    onBackground: useCallback(() => note({app: false}), [note]),
  });
  useFocusEffect(
    useCallback(() => {
      note({screen: true});
      return () => note({screen: false});
    }, [note]),
  );
}
