/*
 * Draws the exercise timer and runs two timers in sequence: the play button starts a countdown,
 * and the end of that countdown starts the exercise timer itself. The exercise timer runs for
 * `duration`, local state that the 10-second buttons change. Its end and the checkbox both report
 * through `onCompletionChanged`, with the elapsed time capped at the duration. Finishing doesn't
 * close the timer; the close row does that by clearing the atom, unless `cardHeader` replaces the
 * row.
 */
import {LinearGradient} from 'expo-linear-gradient';
import {useImperativeHandle, useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {FadeInDown} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {preparedSounds} from '@/shared/playback';
import {useTimer, useTimerBar} from '@/shared/timers';
import {Button, Card, Checkbox, IconButton, ProgressBar, Separator, Text, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';

import {getGradientColors} from './getGradientColors';
import {TimeOnOverlay} from './TimeOnOverlay';
import {type TrainingTimerProps, useTrainingTimer} from './timerAtom';
import {useCountdown} from './useCountdown';

/**
 * Also the limit of the minus button: it is disabled at 10 seconds or less, so a step can't use up
 * all the time that is left.
 */
const STEP_IN_SECONDS = 10;
/**
 * From fully transparent to solid black, because `getGradientColors` takes opacities.
 */
const GRADIENT_COLORS = getGradientColors(0, 1);

/** Covers the whole screen. Starts after a short countdown. */
export function TrainingTimer({
  durationInSeconds,
  completed,
  onCompletionChanged,
  cardHeader,
  cardTop,
  timerRef,
  timerProps,
}: TrainingTimerProps) {
  const {t} = useMobileTranslation();
  const {bottom} = useSafeAreaInsets();
  const {paddingBottom} = useScreenBottomPadding();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  // The prop only sets the initial value; after that the buttons own it. A reset keeps the
  // adjusted duration, since it only resets the timer.
  const [duration, setDuration] = useState(durationInSeconds);

  /** If the phone was asleep, the elapsed time can exceed the duration. */
  const report = (isCompleted: boolean, elapsedMs: number) =>
    onCompletionChanged(isCompleted, Math.min(elapsedMs, duration * 1000));
  // By its type, `timerProps` carries just the initial elapsed time and the tick callback, so it
  // doesn't compete with the duration and end handler given here.
  const timer = useTimer({
    ...timerProps,
    durationInSeconds: duration,
    onComplete: elapsedMs => {
      if (trainingTrackerSettings?.setTimerEndSound) preparedSounds.bellDing.play();
      report(true, elapsedMs);
    },
  });
  const barStyle = useTimerBar(timer, duration);
  const countdown = useCountdown(timer.start);

  // A paused timer resumes at once, without a countdown. A timer that has ended is reset first, so
  // a 30-second timer extended by 10 runs the full 40 seconds, not just the added 10. A second
  // call during the countdown is ignored by `countdown.start`.
  const start = () => {
    if (timer.getPhase() === 'paused') return timer.start();
    if (timer.hasEnded) timer.reset();
    countdown.start();
  };
  // The button is disabled during the countdown, but `timerRef` can still call this. Without the
  // cancel, the countdown would run out and start the timer despite the pause.
  const pause = () => {
    countdown.cancel();
    timer.pause();
  };
  // Has no dependency list, so the handle is renewed on each render and its `start` and `pause`
  // see the current state.
  useImperativeHandle(timerRef, () => ({reset: timer.reset, start, pause}));

  // Blocks reset, play and the 10-second steps, while the checkbox stays usable.
  const isCountingDown = countdown.isPlaying;
  return (
    <YStack pos="absolute" top={0} right={0} b={0} l={0} bg="$surfaceOverlayMin" testID="TrainingTimer">
      <YStack f={1} ai="center" jc="center" pt={cardTop ? PAGE_HEADER_HEIGHT : 0}>
        {isCountingDown ? (
          <Animated.View key="countdown" entering={FadeInDown}>
            <TimeOnOverlay title={t('workouts.get_ready')} time={String(countdown.remainingTimeSeconds)} />
          </Animated.View>
        ) : (
          <Animated.View key="timer" entering={FadeInDown}>
            <TimeOnOverlay
              title={t('workouts.activity.time_left')}
              time={formatDuration(timer.remainingTimeSeconds * 1000)}
            >
              <Text color="$textInvertPrimary" fontVariant={['tabular-nums']}>
                {t('workouts.activity.rest_left_of', {time: formatDuration(duration * 1000)})}
              </Text>
            </TimeOnOverlay>
          </Animated.View>
        )}
      </YStack>
      <Animated.View entering={FadeInDown}>
        <YStack gap="$12" px="$16" pb={bottom + paddingBottom}>
          {/* Hides the slide's text, which this card would only partly cover. */}
          <LinearGradient colors={GRADIENT_COLORS} locations={[0, 0.2]} pointerEvents="none" style={styles.shade} />
          {cardTop}
          <Card checked={completed} bg={completed ? '$alertBackgroundSuccess' : '$surfacePrimary'} gap="$16">
            {cardHeader ?? <CloseRow />}
            <Separator />
            <ProgressBar style={barStyle} accessibilityLabel={t('workouts.activity.time_left')} />
            <XStack ai="center" jc="space-between">
              <IconButton
                {...getAccessibilityProps('button', 'reset')}
                icon="ResetTimerIcon"
                disabled={isCountingDown}
                onPress={timer.reset}
              />
              <XStack ai="center" gap="$8">
                <Button
                  text="-10s"
                  size="sm"
                  colorVariant="ghost"
                  disabled={isCountingDown || timer.remainingTimeSeconds <= STEP_IN_SECONDS}
                  onPress={() => setDuration(duration - STEP_IN_SECONDS)}
                />
                <IconButton
                  icon={timer.isPlaying ? 'PauseIcon' : 'PlayIcon'}
                  aria-label={t(timer.isPlaying ? 'workouts.timer_action.pause' : 'common.start')}
                  variant="contained"
                  disabled={isCountingDown}
                  onPress={timer.isPlaying ? pause : start}
                />
                <Button
                  text="+10s"
                  size="sm"
                  colorVariant="ghost"
                  disabled={isCountingDown}
                  onPress={() => setDuration(duration + STEP_IN_SECONDS)}
                />
              </XStack>
              <Checkbox
                checkState={completed}
                accessibilityLabel={t('workouts.workout_done')}
                onChange={() => report(!completed, timer.getElapsedTimeMs())}
              />
            </XStack>
          </Card>
        </YStack>
      </Animated.View>
    </YStack>
  );
}

/**
 * Clearing the atom unmounts the timer without reporting a completion.
 */
function CloseRow() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const setTimer = useTrainingTimer();
  return (
    <XStack jc="flex-end">
      <IconButton icon="CloseIcon" size="sm" aria-label={t('close')} onPress={() => setTimer(null)} />
    </XStack>
  );
}

/** On small screens, the time would overlap the header of a page that uses `cardTop`. */
const PAGE_HEADER_HEIGHT = 96;

/**
 * Starts 64 above the card's block, so that the fade lies over the slide. The fade takes the top
 * 20 percent: with a block 256 high, the shade is 320 high and turns solid after 64, just where
 * the block begins.
 */
const styles = StyleSheet.create({shade: {position: 'absolute', top: -64, bottom: 0, left: 0, right: 0}});
