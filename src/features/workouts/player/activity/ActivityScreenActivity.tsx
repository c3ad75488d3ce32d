/*
 * Shows one page of the player: the preview, the notes, the rows to check off and a bar with the
 * rest timer and the next button. The rounds come in as props; the page itself holds just the
 * running rest and the slot completed last. A change in a row goes through handleRoundStateChange
 * to changeRounds, and a completion also updates the scroll target and may start a rest. Each
 * render derives the highlighted slot and the slot to scroll to from the rounds and this state.
 */
import {memo, useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {interpolate, useAnimatedStyle} from 'react-native-reanimated';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {ExpandableText} from '@/shared/text';
import {ClientExerciseNoteInput} from '@/shared/workouts/exercise';
import {Icon, ignoreDoublePress, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';
import {LegacyButton, LegacyText} from '@/ui/legacy';

import {RestCounter} from '../../timers/RestCounter';
import type {CarouselPosition} from '../ActivityCarousel';
import {changeSlot, createRoundPerformance, findNextUnfinished, getRestAfter, type SlotPosition} from '../slots';
import type {ChangeRounds, Rounds} from '../useWorkoutRounds';
import {isSupersetOrCircuit, type WorkoutSessionSet} from '../workoutSet';
import {formatTime, getActivityTypeText} from './activityTexts';
import {ExerciseRound, type HandleSlotChange} from './ExerciseRound';
import {MultiExercisePreview} from './MultiExercisePreview';
import {SingleExercisePreview} from './SingleExercisePreview';
import {useScrollToNextRow} from './useScrollToNextRow';

interface ActivityScreenActivityProps {
  workoutSessionSet: WorkoutSessionSet;
  /** Index of the set in the session. */
  index: number;
  isVisible: boolean;
  isLastActivity: boolean;
  position: CarouselPosition;
  rounds: Rounds;
  changeRounds: ChangeRounds;
  gotoNextSlide: (index: number) => void;
}

/**
 * Start and length are kept in one state, so completing another set during a rest replaces both at
 * once.
 */
interface Rest {
  startTime: Date;
  durationMs: number;
}

/**
 * memo compares the props by identity, so a page whose rounds and callbacks stay the same objects
 * is not rendered again when another page changes.
 */
export const ActivityScreenActivity = memo(
  ({
    workoutSessionSet,
    index,
    isVisible,
    isLastActivity,
    position,
    rounds,
    changeRounds,
    gotoNextSlide,
  }: ActivityScreenActivityProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const marginBottom = useFooterButtonInset();
    const [rest, setRest] = useState<Rest | null>(null);
    // Null until a set is completed on this page. Unchecking a set does not reset it.
    const [lastCompleted, setLastCompleted] = useState<SlotPosition | null>(null);
    // Without a timer, 53 is passed for the space the bar may still gain. With one it is 0,
    // because the bar's own height then includes the timer.
    const nextRowScroll = useScrollToNextRow({isVisible, spaceForBar: rest ? 0 : REST_SPACE});
    const fadeStyle = useFadeWithPage(index, position);

    // finished is undefined when the editor saves values and false when a box is unchecked. Both
    // store the values and stop there: the scroll position and a running rest stay untouched.
    const handleRoundStateChange: HandleSlotChange = useLatestCallback((slot, values, finished) => {
      const roundPerformance = createRoundPerformance(workoutSessionSet, index, slot, values);
      // The returned rounds are needed below, because the rounds prop still holds the state of the
      // last render. The updater works on the current rounds for the same reason.
      const changed = changeRounds(index, current => changeSlot(current, slot, {finished, roundPerformance}));
      if (!finished) return;
      // A double tap would uncheck it again.
      ignoreDoublePress();
      setLastCompleted(slot);
      nextRowScroll.show();
      const durationMs = getRestAfter(workoutSessionSet, changed, slot);
      // A duration of 0 or none also ends a rest still running from an earlier set.
      setRest(durationMs ? {startTime: new Date(), durationMs} : null);
    });
    // Ends the rest between sets before leaving. The player may open its own rest screen for the
    // pause after the exercise, and the two should not overlap.
    const goToNext = () => {
      setRest(null);
      gotoNextSlide(index);
    };

    const {exercises, note} = workoutSessionSet;
    const hasMultipleExercises = isSupersetOrCircuit(workoutSessionSet);
    const [first] = exercises;
    const title = getActivityTypeText(workoutSessionSet, t);
    // In a superset or circuit, the rest of the last exercise stands for the pause after a round.
    // With 10000 on the first and 60000 on the second, 60000 is shown; 0 or no value hides the
    // line.
    const restBetweenSets = (hasMultipleExercises ? exercises.at(-1) : first)?.restTime;
    // The first open slot in order, wherever the user worked last: with the first and third done,
    // it is the second.
    const active = rest ? undefined : rounds.find(({finished}) => !finished);
    // Unlike active it does not depend on the rest, so the row to scroll to is known while the
    // timer runs.
    const next = findNextUnfinished(rounds, lastCompleted);
    return (
      <YStack ref={nextRowScroll.page} f={1}>
        <KeyboardAvoidingScrollView
          {...nextRowScroll.scroller}
          extraOffset={EXTRA_SPACE}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, !rest && styles.spaceForRest]}
        >
          {Boolean(title) && (
            <LegacyText variant="subtitle1" fontWeight="$bold" accessibilityRole="header">
              {title}
            </LegacyText>
          )}
          {hasMultipleExercises ? (
            <MultiExercisePreview workoutSessionSet={workoutSessionSet} />
          ) : (
            <SingleExercisePreview workoutSessionSet={workoutSessionSet} isVisible={isVisible} />
          )}
          <Animated.View style={[styles.details, fadeStyle]}>
            {!hasMultipleExercises && (
              <LegacyText variant="h4" fontWeight="$bold">
                {first?.exercise.name}
              </LegacyText>
            )}
            <CoachNote note={hasMultipleExercises ? note : note || first?.note} />
            {!hasMultipleExercises && first && (
              <ClientExerciseNoteInput
                exerciseId={first.exercise.id}
                clientPrivateNote={first.exercise.clientPrivateNote ?? ''}
                useOldInput
              />
            )}
            {Boolean(restBetweenSets) && (
              <XStack ai="center" gap="$8">
                <Icon name="TimerIcon" size="$20" color="$textSecondary" />
                <LegacyText fontWeight="$semiBold" flexShrink={1}>
                  {formatTime(restBetweenSets!, t)}{' '}
                  <LegacyText fontWeight="$semiBold" color="text.secondaryText">
                    {t('activity.rest_after_set')}
                  </LegacyText>
                </LegacyText>
              </XStack>
            )}
            {Array.from({length: workoutSessionSet.rounds}, (_, roundIndex) => (
              <ExerciseRound
                key={roundIndex}
                workoutSessionSet={workoutSessionSet}
                roundIndex={roundIndex}
                rounds={rounds}
                active={active}
                next={next}
                nextRow={nextRowScroll.row}
                onChange={handleRoundStateChange}
              />
            ))}
          </Animated.View>
        </KeyboardAvoidingScrollView>
        <Animated.View ref={nextRowScroll.bar} style={[styles.bar, {marginBottom}, fadeStyle]}>
          {rest && (
            <RestCounter
              startTime={rest.startTime}
              durationSec={rest.durationMs / 1000}
              onComplete={() => setRest(null)}
            />
          )}
          <LegacyButton size="lg" onPress={goToNext}>
            {isLastActivity ? t('finish_and_save') : t('next')}
          </LegacyButton>
        </Animated.View>
      </YStack>
    );
  },
);
// The arrow function passed to memo has no name of its own, so React's developer tools need this
// one.
ActivityScreenActivity.displayName = 'ActivityScreenActivity';

/**
 * Renders nothing for an empty or missing note, so the heading does not stand alone.
 */
function CoachNote({note}: {note: string | null | undefined}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    Boolean(note) && (
      <YStack gap="$4">
        <LegacyText variant="subtitle1">{t('coach_note')}</LegacyText>
        <ExpandableText expandableText={note} height={65} />
      </YStack>
    )
  );
}

/** Fades the page out as it scrolls away. */
function useFadeWithPage(index: number, {offset, pageWidth}: CarouselPosition) {
  return useAnimatedStyle(() => {
    // With a page width of 400, page 2 gets the offsets 400, 800 and 1200. It is opaque at 800,
    // half transparent at 1000 and invisible from 1200 on, where the clamp keeps the opacity at 0.
    const pageOffsets = [index - 1, index, index + 1].map(page => page * pageWidth);
    return {opacity: interpolate(offset.get(), pageOffsets, [0, 1, 0], 'clamp')};
  });
}

/** Space between the keyboard and the focused field. */
const EXTRA_SPACE = 250;

/** Height that the rest timer adds to the bottom bar. */
const REST_SPACE = 53;

/**
 * paddingBottom wins over paddingVertical: the content ends with 73 without a timer and 20 with
 * one. The timer takes the same 53 from the scroll view's height, so the scroll range stays equal
 * and the page does not jump.
 */
const styles = StyleSheet.create({
  content: {paddingHorizontal: 5, paddingVertical: 20, gap: 12},
  spaceForRest: {paddingBottom: 20 + REST_SPACE},
  details: {gap: 16},
  bar: {paddingHorizontal: 5, paddingTop: 5, gap: 5},
});
