/*
 * Lets the client fill in and complete one slot of the current exercise. The outer component turns
 * the slide and round into a slot and looks up its atom, and the memoized inner card reads and
 * writes that atom through `useTrainingExerciseProgress`. Typed values also go to later rounds
 * through `onEffortChange`. Checking the box stores any typed number first, then completes the
 * slot, moves on and hands over to the rest timer.
 */
import {memo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {isTimed} from '@/shared/workouts';
import {Card, IconButton, ignoreDoublePress, Separator, Stack, Text, XStack} from '@/ui';
import {getScaledLineCount} from '@/ui/text/textScale';

import {
  type GetPerformanceItem,
  getPerformanceItemAtom,
  getTrainingPerformanceItemId,
  type PerformanceItemAtom,
} from '../model/performanceItems';
import {type SetValues, toggleSlot} from '../model/setValues';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrack} from '../model/useTrack';
import {useCopyToLaterRounds, useTrainingExerciseProgress} from '../model/useTrainingExerciseProgress';
import {useRestAfterRound} from '../timers/useRestTimer';
import {GuidedTourSwipeGesture} from './AnimatedSwipeGesture';
import {SCREEN_EXERCISE_CARD_PADDING, useCardWidth} from './cardWidth';
import {commitTypedValue} from './commitTypedValue';
import {cornerButton} from './cornerButton';
import {useAdvanceTourOnCheck} from './GuidedTourCheckboxIndicator';
import {SetCheckbox} from './SetCheckbox';
import {TrainingSetExerciseCardInput} from './TrainingSetExerciseCardInput';
import {TrainingSetExerciseTimerIcon} from './TrainingSetExerciseTimerIcon';
import {VerticalSeparator} from './VerticalSeparator';

interface TrainingSetExerciseCardProps {
  getPerformanceItem: GetPerformanceItem;
  roundIndex: number;
  /** Called when the slot is completed. */
  nextRound: () => void;
}

/** The card for one slot of the current exercise: a round or a drop. */
export function TrainingSetExerciseCard({getPerformanceItem, roundIndex, nextRound}: TrainingSetExerciseCardProps) {
  const {uniqueExerciseId, dropIndex} = useTrainingExerciseContext().slide;
  // Both the key and the atom come from this slot. A slot with another id therefore mounts a fresh
  // card, and no typed text or double-tap time carries over from the one before.
  const slot = {uniqueExerciseId, dropIndex, roundIndex};
  return (
    <TrainingSetExerciseCardMemo
      key={getTrainingPerformanceItemId(slot)}
      roundIndex={roundIndex}
      nextRound={useLatestCallback(nextRound)}
      performanceItemAtom={getPerformanceItemAtom(getPerformanceItem, slot)}
      onEffortChange={useCopyToLaterRounds(getPerformanceItem)}
    />
  );
}

/**
 * The memo compares these by identity. That is why `nextRound` is wrapped in `useLatestCallback`
 * before it gets here.
 */
interface SlotCardProps {
  roundIndex: number;
  nextRound: () => void;
  performanceItemAtom: PerformanceItemAtom;
  /** Called with values that the client enters. */
  onEffortChange: (roundIndex: number, entered: SetValues) => void;
}

const TrainingSetExerciseCardMemo = memo(
  ({roundIndex, nextRound, performanceItemAtom, onEffortChange}: SlotCardProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const track = useTrack();
    const restAfterRound = useRestAfterRound();
    const notifyTour = useAdvanceTourOnCheck();
    const cardWidth = useCardWidth();
    const {slide} = useTrainingExerciseContext();
    const {state, setState, unit, placeholder, prefill} = useTrainingExerciseProgress({
      roundIndex,
      performanceItemAtom,
    });
    const {repsRange, weightRange, togglePrefillMode, togglePrefillText, enableTogglePrefill} = prefill;
    const {isCompleted, repsDone, weight} = state;

    // Merges only the entered field, so typing a weight leaves the repetitions alone. Later rounds
    // receive the same partial values, not the whole state.
    const enter = (entered: SetValues) => {
      setState(old => ({...old, ...entered, wasChangedManually: true}));
      onEffortChange(roundIndex, entered);
    };
    // The typed number must be stored first. Otherwise the field would store it when it loses the
    // focus later, and overwrite the suggestion just applied.
    const applySuggestion = () => {
      commitTypedValue();
      // Switches the suggestion mode and also returns the values to fill in. They go to this slot
      // only, because `onEffortChange` isn't called.
      const values = togglePrefillMode();
      setState(old => ({...old, ...values, wasChangedManually: true}));
    };
    // The new state is derived from the stored one by `toggleSlot`. `isChecked` only decides
    // whether to move on afterwards.
    const toggleCompleted = (isChecked: boolean) => {
      // Stores a number still being typed before the updater below reads the state. Without this,
      // the slot would be completed with the old value.
      commitTypedValue();
      track('SetCompleted');
      setState(old => ({...toggleSlot(old, prefill), wasChangedManually: true}));
      notifyTour();
      // Unchecking ends here: the card stays where it is, and a rest that is already running
      // continues.
      if (!isChecked) return;
      // The next slot's checkbox is now under the finger.
      ignoreDoublePress();
      nextRound();
      // `slide` and `roundIndex` are those of this render, so the rest belongs to the completed
      // slot even though `nextRound` has already been called.
      restAfterRound(slide, roundIndex);
    };

    return (
      <Card
        checked={isCompleted}
        bg={isCompleted ? '$alertBackgroundSuccess' : '$surfacePrimary'}
        width={cardWidth}
        mx={SCREEN_EXERCISE_CARD_PADDING / 2}
        p={0}
        overflow="hidden"
      >
        <SuggestionRow
          text={togglePrefillText}
          onApply={enableTogglePrefill ? applySuggestion : undefined}
          roundIndex={roundIndex}
          nextRound={nextRound}
          performanceItemAtom={performanceItemAtom}
        />
        <Separator />
        <XStack ai="stretch">
          <TrainingSetExerciseCardInput
            value={repsDone}
            setValue={value => enter({repsDone: value})}
            recommendedMin={repsRange?.lower}
            recommendedMax={repsRange?.upper}
            defaultRangeText={placeholder.repsPlaceholderText}
            label={unit.rep}
            isCompleted={isCompleted}
          />
          <VerticalSeparator />
          <TrainingSetExerciseCardInput
            value={weight}
            setValue={value => enter({weight: value})}
            recommendedMin={weightRange?.lower}
            recommendedMax={weightRange?.upper}
            defaultRangeText={placeholder.weightPlaceholderText}
            label={unit.weight}
            isCompleted={isCompleted}
          />
          <VerticalSeparator />
          <SetCheckbox isCompleted={isCompleted} label={t('workout_done')} width={64} onChange={toggleCompleted} />
        </XStack>
        <GuidedTourSwipeGesture />
      </Card>
    );
  },
);
// Names the anonymous component in developer tools.
TrainingSetExerciseCardMemo.displayName = 'TrainingSetExerciseCardMemo';

interface SuggestionRowProps extends Pick<SlotCardProps, 'roundIndex' | 'nextRound' | 'performanceItemAtom'> {
  text: string;
  /** Fills the fields with the values that `text` describes. */
  onApply?: () => void;
}

/**
 * The text is centered between two corners that are positioned absolutely, so a button that
 * appears or disappears doesn't shift it. The side padding keeps long text from running under the
 * buttons. The left button needs `onApply`, the right one a timed repetition type.
 */
function SuggestionRow({text, onApply, ...slot}: SuggestionRowProps) {
  const {type} = useTrainingExerciseContext().slide.reps;
  return (
    <XStack ai="center" jc="center" minHeight={44} px="$64" py="$4">
      <Text variant="caption1" color="$textSecondary" textAlign="center" numberOfLines={getScaledLineCount(2)}>
        {text}
      </Text>
      {onApply && (
        <Stack pos="absolute" l={0} top={0} b={0}>
          <IconButton icon="CornerLeftDownArrowIcon" size="sm" {...cornerButton} aria-label={text} onPress={onApply} />
        </Stack>
      )}
      {isTimed(type) && (
        <Stack pos="absolute" right={0} top={0} b={0}>
          <TrainingSetExerciseTimerIcon {...slot} />
        </Stack>
      )}
    </XStack>
  );
}
