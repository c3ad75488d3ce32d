/*
 * Runs a timed exercise: a count-in with sound, then a countdown that can be paused, reset,
 * completed or skipped. The timer reports the remaining seconds, which are kept as elapsed time in
 * a ref until the exercise ends. Every ending goes through one function that calls the route's
 * `onComplete` at most once, and only through `runWhenFocused`. A reset changes the key of the
 * timer, so that it mounts anew and begins with the count-in.
 */
import {useEffect, useRef, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {preparedSounds, usePlaybackManager} from '@/shared/playback';
import {IconButton} from '@/ui';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {ActivityScreenTimer} from './ActivityScreenTimer';
import {useRunWhenFocused} from './useRunWhenFocused';

export function ActivityScreenTimedExercise() {
  const {header, cardHeader, cardText, duration, onComplete} = useParams('TimedExerciseScreen');
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const {stopAndUnload} = usePlaybackManager();
  const runWhenFocused = useRunWhenFocused();
  const [isPlaying, setIsPlaying] = useState(true);
  const [resetCount, setResetCount] = useState(0);
  // Both are refs because nothing on the screen shows them, so a tick doesn't render this
  // component again.
  const elapsed = useRef(0);
  const isCompleted = useRef(false);

  // Plays on mount and after each reset. The cleanup stops the sound before it's played again and
  // when the screen is left during the count-in.
  useEffect(() => {
    preparedSounds.countTo3.play();
    return preparedSounds.countTo3.stop;
  }, [resetCount]);

  const track = (action: string) =>
    trackEvent({feature: 'WorkoutTracker', action, pageOrScreen: 'WorkoutTrackerScreen'});
  const complete = (seconds: number) =>
    runWhenFocused(() => {
      // Checked when the callback runs rather than when it's requested, so a second press or the
      // end of the time can't record the exercise twice.
      if (isCompleted.current) return;
      isCompleted.current = true;
      onComplete(seconds);
    });
  const update = (remaining: number) => {
    elapsed.current = duration - remaining;
    // The timer reports each change of the remaining seconds once, so the bell rings once.
    if (remaining === 0) preparedSounds.bellDing.play();
  };
  // Serves both the check button and the end of the time: after 20 of 60 seconds it records 20.
  // For the full time, the update with 0 must come before the timer's `onComplete`.
  const finish = () => complete(elapsed.current);
  // Records the full duration, however much has elapsed. The early return keeps a second press
  // from being tracked and from stopping the sounds again.
  const skip = () => {
    if (isCompleted.current) return;
    track('ExerciseTimerSkipped');
    void stopAndUnload();
    complete(duration);
  };
  const reset = () => {
    track('ExerciseTimerReset');
    elapsed.current = 0;
    // Without this, a reset during a pause would leave the new timer paused after its count-in.
    setIsPlaying(true);
    setResetCount(count => count + 1);
  };
  const pauseOrResume = () => {
    track('ExerciseTimerPaused');
    setIsPlaying(!isPlaying);
  };
  return (
    <ActivityScreenTimer
      key={resetCount}
      header={header}
      duration={duration}
      bottomHeader={t('activity.current_exercise')}
      cardHeader={cardHeader}
      cardText={cardText}
      clockLabel={t('activity.rest_left_of', {time: formatDuration(duration * 1000)})}
      isPlaying={isPlaying}
      isCountDown
      onUpdate={update}
      onComplete={finish}
      onClose={skip}
    >
      <IconButton {...outlined} icon="ResetTimerIcon" aria-label={t('timer_action.reset')} onPress={reset} />
      <IconButton
        size="lg"
        width={72}
        height={72}
        borderRadius={36}
        backgroundColor="$surfaceInvert"
        pressStyle={{opacity: 0.7}}
        icon={<IconButton.Icon name={isPlaying ? 'PauseIcon' : 'PlayIcon'} size={32} color="$textInvertPrimary" />}
        aria-label={t(isPlaying ? 'timer_action.pause' : 'timer_action.resume')}
        onPress={pauseOrResume}
      />
      <IconButton
        {...outlined}
        icon={<MaterialCommunityIcon name="check" />}
        aria-label={t('timer_action.complete')}
        onPress={finish}
      />
    </ActivityScreenTimer>
  );
}

const outlined = {
  size: 'lg',
  width: 56,
  height: 56,
  borderRadius: 28,
  borderWidth: 2,
  borderColor: '$borderPrimaryActive',
} as const;
