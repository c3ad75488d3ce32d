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
import {useCarryToLaterRounds, useTrainingExerciseProgress} from '../model/useTrainingExerciseProgress';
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
  /** Leads on from the slot once it is ticked. */
  nextRound: () => void;
}

/** Where the client enters and ticks one slot of the current exercise: a round of it, or a drop. */
export function TrainingSetExerciseCard({getPerformanceItem, roundIndex, nextRound}: TrainingSetExerciseCardProps) {
  const {uniqueExerciseId, dropIndex} = useTrainingExerciseContext().trainingExercise;
  const slot = {uniqueExerciseId, dropIndex, roundIndex};
  return (
    <TrainingSetExerciseCardMemo
      key={getTrainingPerformanceItemId(slot)}
      roundIndex={roundIndex}
      nextRound={useLatestCallback(nextRound)}
      performanceItemAtom={getPerformanceItemAtom(getPerformanceItem, slot)}
      onEffortChange={useCarryToLaterRounds(getPerformanceItem)}
    />
  );
}

interface SlotCardProps {
  roundIndex: number;
  nextRound: () => void;
  performanceItemAtom: PerformanceItemAtom;
  /** Told what is entered by hand. */
  onEffortChange: (roundIndex: number, entered: SetValues) => void;
}

const TrainingSetExerciseCardMemo = memo(
  ({roundIndex, nextRound, performanceItemAtom, onEffortChange}: SlotCardProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const track = useTrack();
    const restAfterRound = useRestAfterRound();
    const notifyTour = useAdvanceTourOnCheck();
    const cardWidth = useCardWidth();
    const {trainingExercise} = useTrainingExerciseContext();
    const {state, setState, unit, placeholder, prefill} = useTrainingExerciseProgress({
      roundIndex,
      performanceItemAtom,
    });
    const {repsRange, weightRange, togglePrefillMode, togglePrefillText, enableTogglePrefill} = prefill;
    const {isCompleted, repsDone, weight} = state;

    const enter = (entered: SetValues) => {
      setState(old => ({...old, ...entered, wasChangedManually: true}));
      onEffortChange(roundIndex, entered);
    };
    const takeOver = () => {
      commitTypedValue();
      const values = togglePrefillMode();
      setState(old => ({...old, ...values, wasChangedManually: true}));
    };
    const tick = (isTicked: boolean) => {
      commitTypedValue();
      track('SetCompleted');
      setState(old => ({...toggleSlot(old, prefill), wasChangedManually: true}));
      notifyTour();
      if (!isTicked) return;
      // Under the finger lies the next slot's box then.
      ignoreDoublePress();
      nextRound();
      restAfterRound(trainingExercise, roundIndex);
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
        <ProposalRow
          text={togglePrefillText}
          onTakeOver={enableTogglePrefill ? takeOver : undefined}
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
          <SetCheckbox isCompleted={isCompleted} label={t('workout_done')} width={64} onChange={tick} />
        </XStack>
        <GuidedTourSwipeGesture />
      </Card>
    );
  },
);
TrainingSetExerciseCardMemo.displayName = 'TrainingSetExerciseCardMemo';

interface ProposalRowProps extends Pick<SlotCardProps, 'roundIndex' | 'nextRound' | 'performanceItemAtom'> {
  text: string;
  /** Puts the proposal that `text` names into the fields. */
  onTakeOver?: () => void;
}

function ProposalRow({text, onTakeOver, ...slot}: ProposalRowProps) {
  const {type} = useTrainingExerciseContext().trainingExercise.reps;
  return (
    <XStack ai="center" jc="center" minHeight={44} px="$64" py="$4">
      <Text variant="caption1" color="$textSecondary" textAlign="center" numberOfLines={getScaledLineCount(2)}>
        {text}
      </Text>
      {onTakeOver && (
        <Stack pos="absolute" l={0} top={0} b={0}>
          <IconButton
            icon="CornerLeftDownArrowIcon"
            size="sm"
            {...cornerButton}
            aria-label={text}
            onPress={onTakeOver}
          />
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
