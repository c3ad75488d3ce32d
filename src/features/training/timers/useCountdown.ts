import {useCallback, useEffect, useRef} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {preparedSounds} from '@/shared/playback';
import {useTimer} from '@/shared/timers';

const COUNTDOWN_IN_SECONDS = 3;

/** Gives the client three seconds to get into position. The sound is optional. */
export function useCountdown(onEnd: () => void) {
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  const isSoundPlaying = useRef(false);
  // Don't stop the bell: it keeps ringing when the timer closes.
  const stopSound = useCallback(() => {
    if (isSoundPlaying.current) preparedSounds.countTo3.stop();
    isSoundPlaying.current = false;
  }, []);
  useEffect(() => stopSound, [stopSound]);

  const timer = useTimer({
    durationInSeconds: COUNTDOWN_IN_SECONDS,
    onComplete: () => {
      isSoundPlaying.current = false;
      onEnd();
    },
  });
  return {
    isPlaying: timer.isPlaying,
    remainingTimeSeconds: timer.remainingTimeSeconds,
    start: () => {
      // Ignore a double tap.
      if (timer.getPhase() === 'playing') return;
      timer.reset();
      timer.start();
      if (!trainingTrackerSettings?.setTimerCountdownSound) return;
      preparedSounds.countTo3.play();
      isSoundPlaying.current = true;
    },
    cancel: () => {
      timer.reset();
      stopSound();
    },
  };
}
