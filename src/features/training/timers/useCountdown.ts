import {useCallback, useEffect, useRef} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {preparedSounds} from '@/shared/playback';
import {useTimer} from '@/shared/timers';

const COUNTDOWN_IN_SECONDS = 3;

/** Gives the client three seconds to take the position, aloud if they like. */
export function useCountdown(onEnd: () => void) {
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  const isSounding = useRef(false);
  // Only the countdown's own sound: the bell at an exercise's end rings on when its timer closes.
  const silence = useCallback(() => {
    if (isSounding.current) preparedSounds.countTo3.stop();
    isSounding.current = false;
  }, []);
  useEffect(() => silence, [silence]);

  const timer = useTimer({
    durationInSeconds: COUNTDOWN_IN_SECONDS,
    onComplete: () => {
      isSounding.current = false;
      onEnd();
    },
  });
  return {
    isPlaying: timer.isPlaying,
    remainingTimeSeconds: timer.remainingTimeSeconds,
    start: () => {
      // A second press in the same moment.
      if (timer.getPhase() === 'playing') return;
      timer.reset();
      timer.start();
      if (!trainingTrackerSettings?.setTimerCountdownSound) return;
      preparedSounds.countTo3.play();
      isSounding.current = true;
    },
    cancel: () => {
      timer.reset();
      silence();
    },
  };
}
