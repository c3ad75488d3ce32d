/*
 * Lists the sets of one exercise, with a row for each round, or for each drop within a round.
 * Positions are worked out from the plan, and each row then looks up its own record in the workout
 * performance context. Planned rounds without a record therefore still appear, with dashes. The
 * recorded sets also help decide in which rounds the drops are listed.
 */
import {useContext} from 'react';

import {DefaultDropsetBehaviour, RepType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {displayReps, displayWeightRange, type PlannedWeight} from '@/shared/workouts';
import {XStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';
import {getTextScale} from '@/ui/text/textScale';

import {getRecordedDropsetBehaviour} from '../logged/recordedSets';
import {useDropsetBehaviour} from '../useDropsetBehaviour';
import {ActivityLetter} from './ActivityLetter';
import {CheckedExercise} from './CheckedExercise';
import {useSetPerformance, WorkoutPerformanceContext} from './setPerformance';

interface RowProps {
  /** Index of the set in the session. */
  exerciseIndex: number;
  /**
   * Null finds only records without a child index, whereas undefined would find those of any
   * child.
   */
  supersetChildIndex?: number | null;
  /** Client-created exercises have no checkboxes. */
  isClientCreated?: boolean;
  /** The planned weight. Its type says whether the values are a mass or a percentage of 1RM. */
  weight?: PlannedWeight | null;
  /** The unit of a "max" set. */
  maxType?: RepType | null;
}

/**
 * `weight`, `maxType` and the other row props are passed on to each row unchanged.
 */
interface ExercisePerformanceProps extends RowProps {
  rounds: number;
  /** The main exercise of a drop set, followed by its drops. */
  drops?: readonly unknown[];
  isSuperSet?: boolean;
  /** Position within a superset or circuit. */
  index?: number;
  exerciseName?: string | null;
}

export function ExercisePerformance({
  rounds,
  drops,
  isSuperSet = false,
  index = 0,
  exerciseName,
  supersetChildIndex = null,
  ...row
}: ExercisePerformanceProps) {
  const {clientExerciseSetPerformance} = useContext(WorkoutPerformanceContext);
  const defaultDropsetBehaviour = useDropsetBehaviour();
  // Records of the whole workout are in the context, so they are narrowed to this set first.
  const recorded = clientExerciseSetPerformance.filter(done => done.exerciseIndex === row.exerciseIndex);
  const dropsInLastRound =
    getRecordedDropsetBehaviour(recorded, rounds, defaultDropsetBehaviour) ===
    DefaultDropsetBehaviour.DropsetAfterLastSet;
  // With 3 rounds and a main exercise with 2 drops, drops after the last set give 1 + 1 + 3 = 5
  // rows. With drops in every round there are 9.
  const getRows = (roundIndex: number) => {
    // Only these rows keep the superset child. Rows of a drop set look for records without one.
    if (!drops) return [{roundIndex, dropIndex: null, supersetChildIndex}];
    // The single row left in an earlier round is the main exercise, at drop index 0.
    const count = dropsInLastRound && roundIndex < rounds - 1 ? 1 : drops.length;
    return Array.from({length: count}, (_, dropIndex) => ({roundIndex, dropIndex, supersetChildIndex: null}));
  };
  return (
    <>
      {isSuperSet && (
        <XStack ai="center" gap="$8" px="$12" py="$8">
          <ActivityLetter index={index} withBackground />
          <LegacyText variant="subtitle2" flexShrink={1}>
            {exerciseName}
          </LegacyText>
        </XStack>
      )}
      {Array.from({length: rounds}, (_, round) => getRows(round))
        .flat()
        .map(position => (
          <ExercisePerformanceContentRow key={`${position.roundIndex} ${position.dropIndex}`} {...row} {...position} />
        ))}
    </>
  );
}

interface ContentRowProps extends RowProps {
  /**
   * Counts from 0, and is shown as a set number from 1.
   */
  roundIndex: number;
  /**
   * Null without drops and 0 for the main exercise; both are labelled with the set number. From 1
   * on, the label is the number of the drop.
   */
  dropIndex: number | null;
}

export function ExercisePerformanceContentRow({
  exerciseIndex,
  dropIndex,
  roundIndex,
  supersetChildIndex,
  isClientCreated = false,
  weight,
  maxType,
}: ContentRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {measurementSystem: system} = useMeasurementSystem();
  // Undefined until a set is recorded at this position, which leaves the circle empty.
  const done = useSetPerformance({exerciseIndex, dropIndex, roundIndex, supersetChildIndex});
  // A "max" record doesn't say what was counted, so the unit comes from the plan.
  const repType = done?.repType === RepType.Max ? maxType : done?.repType;
  // Reps or a weight of 0 show "-", just like missing ones. The weight's type is the planned one,
  // as the record is only read for the number.
  return (
    <XStack ai="center" px="$16" py="$8">
      <LegacyText variant="subtitle2" color="text.secondaryText" f={1}>
        {dropIndex ? `${t('drop')} ${dropIndex}` : `${t('set')} ${roundIndex + 1}`}
      </LegacyText>
      <LegacyText variant="subtitle2" f={1.5} pr={getTextScale() > 1 ? '$4' : undefined}>
        {done?.repsDone ? displayReps(t, system, {type: repType, range: {lower: done.repsDone}}) : '-'}
      </LegacyText>
      <LegacyText variant="subtitle2" f={1}>
        {done?.weight ? displayWeightRange(system, {type: weight?.type, range: {lower: done.weight}}) : '-'}
      </LegacyText>
      {!isClientCreated && <CheckedExercise isDone={Boolean(done)} />}
    </XStack>
  );
}
