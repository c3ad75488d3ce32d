/*
 * Renders one round of a set: its number, unless the set is straight, and a row for each of its
 * slots. It takes the slots of all rounds, because the default weight of a row is looked up among
 * them, and picks its own by setIndex. Edits and completions go from the rows to onChange
 * unchanged.
 */
import {memo, type Ref} from 'react';
import type {View} from 'react-native';

import {ActivityType, type RepType} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import type {RoundState} from '@/shared/workouts';
import {XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

import {getPreviousRoundWeight, type SlotPosition} from '../slots';
import type {Rounds} from '../useWorkoutRounds';
import type {WorkoutSessionSet} from '../workoutSet';
import {ExerciseSetRow} from './ExerciseSetRow';

/** Without `finished`, the slot keeps its state. */
export type HandleSlotChange = (
  position: SlotPosition,
  values: {repsDone: number; weight: number; repType: RepType},
  finished?: boolean,
) => void;

/**
 * active and next must be the very objects found in rounds: the rows are matched with ===, so a
 * copy would get neither highlight nor ref.
 */
interface ExerciseRoundProps {
  workoutSessionSet: WorkoutSessionSet;
  roundIndex: number;
  /** The slots of all rounds of the set. */
  rounds: Rounds;
  /** The highlighted slot. None during a rest. */
  active: RoundState | undefined;
  /** The slot to scroll to, and the ref for its row. */
  next: RoundState | undefined;
  /**
   * When next changes, React clears the ref on the old row before setting it on the new one, even
   * if that row is in another round.
   */
  nextRow: Ref<View>;
  onChange: HandleSlotChange;
}

export const ExerciseRound = memo(
  ({workoutSessionSet, roundIndex, rounds, active, next, nextRow, onChange}: ExerciseRoundProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
    // Both indexes count from 0, and the heading adds 1. If rounds holds two exercises in three
    // rounds, roundIndex 1 picks the two slots with setIndex 1 and shows them as set 2.
    const slots = rounds.filter(({setIndex}) => setIndex === roundIndex);
    return (
      <XStack gap="$16" mb="$4">
        {workoutSessionSet.type !== ActivityType.Straight && (
          <YStack ai="center" mt="$8">
            <LegacyText variant="h5">{formatLocaleNumber(roundIndex + 1)}</LegacyText>
            <LegacyText variant="caption" color="text.secondaryText">
              {t('set')}
            </LegacyText>
          </YStack>
        )}
        <YStack f={1} gap="$8">
          {slots.map(slot => (
            <ExerciseSetRow
              key={slot.exerciseIndex}
              ref={slot === next ? nextRow : undefined}
              workoutSessionSet={workoutSessionSet}
              slot={slot}
              isActive={slot === active}
              previousRoundWeight={slot.finished ? undefined : getPreviousRoundWeight(rounds, slot)}
              onChange={onChange}
            />
          ))}
        </YStack>
      </XStack>
    );
  },
);
ExerciseRound.displayName = 'ExerciseRound';
