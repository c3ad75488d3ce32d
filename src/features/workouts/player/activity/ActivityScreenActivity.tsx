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
import {changeSlot, createRoundPerformance, findNextOpen, getRestAfter, type SlotPosition} from '../slots';
import type {ChangeRounds, Rounds} from '../useWorkoutRounds';
import {isSupersetOrCircuit, type WorkoutSessionSet} from '../workoutSet';
import {formatTime, getActivityTypeText} from './activityTexts';
import {ExerciseRound, type HandleSlotChange} from './ExerciseRound';
import {MultiExercisePreview} from './MultiExercisePreview';
import {SingleExercisePreview} from './SingleExercisePreview';
import {useScrollToNextRow} from './useScrollToNextRow';

interface ActivityScreenActivityProps {
  workoutSessionSet: WorkoutSessionSet;
  /** The set's place in the session. */
  index: number;
  isVisible: boolean;
  isLastActivity: boolean;
  position: CarouselPosition;
  rounds: Rounds;
  changeRounds: ChangeRounds;
  gotoNextSlide: (index: number) => void;
}

interface Rest {
  startTime: Date;
  durationMs: number;
}

/** One set of the workout: what it asks for, and a row for all that can be ticked. */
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
    const [ticked, setTicked] = useState<SlotPosition | null>(null);
    const inSight = useScrollToNextRow({isVisible, spaceForBar: rest ? 0 : REST_SPACE});
    const fadeStyle = useFadeWithPage(index, position);

    const handleRoundStateChange: HandleSlotChange = useLatestCallback((place, values, finished) => {
      const roundPerformance = createRoundPerformance(workoutSessionSet, index, place, values);
      const changed = changeRounds(index, current => changeSlot(current, place, {finished, roundPerformance}));
      if (!finished) return;
      // It would take the tick back.
      ignoreDoublePress();
      setTicked(place);
      inSight.show();
      const durationMs = getRestAfter(workoutSessionSet, changed, place);
      setRest(durationMs ? {startTime: new Date(), durationMs} : null);
    });
    const goOn = () => {
      setRest(null);
      gotoNextSlide(index);
    };

    const {exercises, note} = workoutSessionSet;
    const hasSeveral = isSupersetOrCircuit(workoutSessionSet);
    const [first] = exercises;
    const title = getActivityTypeText(workoutSessionSet, t);
    const restBetweenSets = (hasSeveral ? exercises.at(-1) : first)?.restTime;
    const active = rest ? undefined : rounds.find(({finished}) => !finished);
    const next = findNextOpen(rounds, ticked);
    return (
      <YStack ref={inSight.page} f={1}>
        <KeyboardAvoidingScrollView
          {...inSight.scroller}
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
          {hasSeveral ? (
            <MultiExercisePreview workoutSessionSet={workoutSessionSet} />
          ) : (
            <SingleExercisePreview workoutSessionSet={workoutSessionSet} isVisible={isVisible} />
          )}
          <Animated.View style={[styles.details, fadeStyle]}>
            {!hasSeveral && (
              <LegacyText variant="h4" fontWeight="$bold">
                {first?.exercise.name}
              </LegacyText>
            )}
            <CoachNote note={hasSeveral ? note : note || first?.note} />
            {!hasSeveral && first && (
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
                nextRow={inSight.row}
                onChange={handleRoundStateChange}
              />
            ))}
          </Animated.View>
        </KeyboardAvoidingScrollView>
        <Animated.View ref={inSight.bar} style={[styles.bar, {marginBottom}, fadeStyle]}>
          {rest && (
            <RestCounter
              startTime={rest.startTime}
              durationSec={rest.durationMs / 1000}
              onComplete={() => setRest(null)}
            />
          )}
          <LegacyButton size="lg" onPress={goOn}>
            {isLastActivity ? t('finish_and_save') : t('next')}
          </LegacyButton>
        </Animated.View>
      </YStack>
    );
  },
);
ActivityScreenActivity.displayName = 'ActivityScreenActivity';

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

/** Clear on the page's own place, and gone on those beside it. */
function useFadeWithPage(index: number, {offset, pageWidth}: CarouselPosition) {
  return useAnimatedStyle(() => {
    const places = [index - 1, index, index + 1].map(place => place * pageWidth);
    return {opacity: interpolate(offset.get(), places, [0, 1, 0], 'clamp')};
  });
}

/** Between the keyboard and the field that is typed in. */
const EXTRA_SPACE = 250;

/** What the bar at the bottom grows by while the client rests. */
const REST_SPACE = 53;

const styles = StyleSheet.create({
  content: {paddingHorizontal: 5, paddingVertical: 20, gap: 12},
  spaceForRest: {paddingBottom: 20 + REST_SPACE},
  details: {gap: 16},
  bar: {paddingHorizontal: 5, paddingTop: 5, gap: 5},
});
