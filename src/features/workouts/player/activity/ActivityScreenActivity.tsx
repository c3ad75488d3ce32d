import {memo, useEffect, useRef, useState} from 'react';
import {type ScrollView, StyleSheet} from 'react-native';
import Animated, {interpolate, useAnimatedStyle} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {ExpandableText} from '@/shared/text';
import {ClientExerciseNoteInput} from '@/shared/workouts/exercise';
import {Icon, XStack, YStack} from '@/ui';
import {useLatestCallback} from '@/ui/controls/useLatestCallback';
import {LegacyButton, LegacyText} from '@/ui/legacy';

import {RestCounter} from '../../timers/RestCounter';
import type {CarouselPosition} from '../ActivityCarousel';
import {changeSlot, createRoundPerformance, getRestAfter} from '../slots';
import type {ChangeRounds, Rounds} from '../useWorkoutRounds';
import {takesTurns, type WorkoutSessionSet} from '../workoutSet';
import {formatTime, getActivityTypeText} from './activityTexts';
import {ExerciseRound, type HandleSlotChange} from './ExerciseRound';
import {MultiExercisePreview} from './MultiExercisePreview';
import {SingleExercisePreview} from './SingleExercisePreview';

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
    const {bottom} = useSafeAreaInsets();
    const scroller = useRef<ScrollView>(null);
    const [rest, setRest] = useState<Rest | null>(null);
    const fadeStyle = useFadeWithPage(index, position);
    useEffect(() => {
      if (!isVisible) scroller.current?.scrollTo({y: 0, animated: true});
    }, [isVisible]);

    const handleRoundStateChange: HandleSlotChange = useLatestCallback((place, values, finished) => {
      const roundPerformance = createRoundPerformance(workoutSessionSet, index, place, values);
      const changed = changeRounds(index, current => changeSlot(current, place, {finished, roundPerformance}));
      if (!finished) return;
      const durationMs = getRestAfter(workoutSessionSet, changed, place);
      setRest(durationMs ? {startTime: new Date(), durationMs} : null);
    });
    const goOn = () => {
      setRest(null);
      gotoNextSlide(index);
    };

    const {exercises, note} = workoutSessionSet;
    const hasSeveral = takesTurns(workoutSessionSet);
    const [first] = exercises;
    const title = getActivityTypeText(workoutSessionSet, t);
    const restBetweenSets = (hasSeveral ? exercises.at(-1) : first)?.restTime;
    const active = rest ? undefined : rounds.find(({finished}) => !finished);
    return (
      <YStack f={1}>
        <KeyboardAvoidingScrollView
          ref={scroller}
          extraOffset={EXTRA_ROOM}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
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
                onChange={handleRoundStateChange}
              />
            ))}
          </Animated.View>
        </KeyboardAvoidingScrollView>
        <Animated.View style={[styles.bar, {marginBottom: bottom || 16}, fadeStyle]}>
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
const EXTRA_ROOM = 250;

const styles = StyleSheet.create({
  content: {paddingHorizontal: 5, paddingVertical: 20, gap: 12},
  details: {gap: 16},
  bar: {paddingHorizontal: 5, paddingTop: 5, gap: 5},
});
