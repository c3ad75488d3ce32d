import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import type {LiveVideo} from '@/platform/liveVideo.types';

interface MediaToggles {
  isMuted: boolean;
  isCameraOn: boolean;
}

/**
 * Sends the coach's sound and video only while the screen is visible. Clients are muted while another screen is open,
 * but can keep listening in the background.
 */
export function useMediaPublishing(
  video: LiveVideo | undefined,
  isCoach: boolean,
  {isMuted, isCameraOn}: MediaToggles,
) {
  const visibility = useRef({app: true, screen: true});
  const apply = useLatestCallback(() => {
    const {app, screen} = visibility.current;
    if (isCoach) video?.setPublishing({sound: app && screen && !isMuted, picture: app && screen && isCameraOn});
    else video?.setAudioEnabled(screen);
  });
  useEffect(apply, [apply, video, isCoach, isMuted, isCameraOn]);

  // Apply immediately: React may not render in the background.
  const updateVisibility = useCallback(
    (change: Partial<typeof visibility.current>) => {
      Object.assign(visibility.current, change);
      apply();
    },
    [apply],
  );
  useAppStateEffect({
    onForeground: useCallback(() => updateVisibility({app: true}), [updateVisibility]),
    onBackground: useCallback(() => updateVisibility({app: false}), [updateVisibility]),
  });
  useFocusEffect(
    useCallback(() => {
      updateVisibility({screen: true});
      return () => updateVisibility({screen: false});
    }, [updateVisibility]),
  );
}
