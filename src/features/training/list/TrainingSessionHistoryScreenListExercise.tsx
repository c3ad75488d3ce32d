import {useNavigation} from '@react-navigation/native';
import {memo, useMemo} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {YStack} from '@/ui';

import type {GetPerformanceItem} from '../model/performanceItems';
import {
  getSlots,
  getTrainingExercisesListFromSets,
  hasExercises,
  safeAssertNever,
  type Slot,
  type TrainingSet,
  type TrainingSetExercise,
} from '../model/slides';
import {useGetTrainingSetDropRounds} from '../model/useDropSets';
import {RestTimeAfterSessionSetSection} from '../slides/RestTimeAfterSessionSetSection';
import {getDropRows, getRoundTables, getStraightRows, type SlotRow, sortExercises} from './slotRows';
import {SlotTable} from './SlotTable';
import {TrainingSessionHistoryScreenListTableSetPlan} from './TrainingSessionHistoryScreenListTableSetPlan';
import {TrainingSessionHistoryScreenListTableSets} from './TrainingSessionHistoryScreenListTableSets';
import {TrainingSessionHistoryScreenListTableTitle} from './TrainingSessionHistoryScreenListTableTitle';
import {TrainingSessionHistoryScreenSetNote} from './TrainingSessionHistoryScreenSetNote';
import {useAssignedText} from './useAssignedText';

/** Spares a browser the sets that don't show whenever it draws one anew. The margin is for the cards' shadows. */
const skippedOutOfSight: object = {
  contentVisibility: 'auto',
  containIntrinsicHeight: 'auto 320px',
  overflowClipMargin: '16px',
};

interface ListSetProps {
  /** In the client's units. Keep the object: a new one redraws every row. */
  set: TrainingSet;
  /** Its position in the session. */
  setIndex: number;
  getPerformanceItem: GetPerformanceItem;
}

/** One set of the session: what it is, a line for each slot that can be ticked, and the rest after it. */
export const TrainingSessionHistoryScreenListExercise = memo((props: ListSetProps) => {
  const {set} = props;
  if (!hasExercises(set)) return null;
  return (
    <YStack gap="$8" style={skippedOutOfSight}>
      <SetOfKind {...props} />
      <RestTimeAfterSessionSetSection set={set} />
    </YStack>
  );
});
TrainingSessionHistoryScreenListExercise.displayName = 'TrainingSessionHistoryScreenListExercise';

function SetOfKind(props: ListSetProps) {
  const {type} = props.set;
  switch (type) {
    case ActivityType.Straight:
      return <TrainingSessionHistoryScreenListStraightSet {...props} />;
    case ActivityType.Dropset:
      return <TrainingSessionHistoryScreenListDropSet {...props} />;
    case ActivityType.Superset:
    case ActivityType.Circuit:
      return <TrainingSessionHistoryScreenListSuperSet {...props} />;
    case ActivityType.Video:
      return <TrainingSessionHistoryScreenListVideo {...props} />;
    default:
      safeAssertNever(type);
      return null;
  }
}

/** The set's slots, as `arrange` makes rows or tables of them. */
function useRows<Rows>({set, setIndex}: Omit<ListSetProps, 'getPerformanceItem'>, arrange: (slots: Slot[]) => Rows) {
  const {getDropSetRounds} = useGetTrainingSetDropRounds();
  return useMemo(() => {
    const slides = getTrainingExercisesListFromSets([set]).map(slide => ({...slide, setIndex}));
    return arrange(slides.flatMap(slide => getSlots(slide, getDropSetRounds)));
  }, [set, setIndex, getDropSetRounds, arrange]);
}

const TrainingSessionHistoryScreenListStraightSet = (props: ListSetProps) => (
  <ExerciseTable {...props} rows={useRows(props, getStraightRows)} />
);

const TrainingSessionHistoryScreenListDropSet = (props: ListSetProps) => (
  <ExerciseTable {...props} rows={useRows(props, getDropRows)} />
);

interface ExerciseTableProps extends ListSetProps {
  rows: SlotRow[];
}

/** A set that is one exercise to the client. */
function ExerciseTable({set, rows, getPerformanceItem}: ExerciseTableProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const openInformation = useOpenInformation();
  const exercise = set.exercises[0]!;
  const assignedText = useAssignedText(exercise);
  return (
    <>
      <TrainingSessionHistoryScreenListTableTitle
        title={exercise.exercise.name ?? ''}
        subtitle={exercise.reps.range ? assignedText : undefined}
        avatarUrl={exercise.exercise.image?.thumbnailPath}
        onPress={() => openInformation(exercise, set.note || exercise.note)}
      />
      <SlotTable title={t(`activity.type_.${set.type}`)} rows={rows} getPerformanceItem={getPerformanceItem} />
    </>
  );
}

/** Exercises that take turns, in a table for each round. */
function TrainingSessionHistoryScreenListSuperSet({set: planned, setIndex, getPerformanceItem}: ListSetProps) {
  const {t} = useMobileTranslation();
  const openInformation = useOpenInformation();
  const set = useMemo(() => sortExercises(planned), [planned]);
  const {type, rounds, note, exercises} = set;
  const tables = useRows({set, setIndex}, getRoundTables);
  return (
    <>
      <TrainingSessionHistoryScreenListTableTitle
        title={t(`workouts.activity.type_.${type}`)}
        subtitle={t('workouts_history.x_rounds', {count: rounds})}
      />
      {Boolean(note) && <TrainingSessionHistoryScreenSetNote text={note!} />}
      <TrainingSessionHistoryScreenListTableSetPlan
        exercises={exercises}
        onPress={exercise => openInformation(exercise, exercise.note || note)}
      />
      {tables.map((rows, round) => (
        <SlotTable
          key={round}
          title={t('workouts_history.round_x', {count: round + 1})}
          rows={rows}
          getPerformanceItem={getPerformanceItem}
        />
      ))}
    </>
  );
}

/** A video to train along with has one box, however many rounds the plan gives it. */
function TrainingSessionHistoryScreenListVideo({set, getPerformanceItem}: ListSetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {uniqueExerciseId, exercise} = set.exercises[0]!;
  const item = getPerformanceItem({uniqueExerciseId});
  const items = useMemo(() => [item], [item]);
  if (!item) return null;
  return (
    <>
      <TrainingSessionHistoryScreenListTableTitle
        title={exercise.name ?? ''}
        avatarUrl={exercise.image?.thumbnailPath}
      />
      <TrainingSessionHistoryScreenListTableSets title={t('activity.type_.video')} performanceItems={items}>
        <TrainingSessionHistoryScreenListTableSets.VideoRow
          performanceAtom={item.atom}
          videoDurationInSeconds={exercise.video?.metadata?.mediaDurationInSeconds ?? 0}
          restTimeAfterVideo={set.restTime}
        />
      </TrainingSessionHistoryScreenListTableSets>
    </>
  );
}

function useOpenInformation() {
  const navigation = useNavigation();
  return ({exercise}: TrainingSetExercise, note: string | null) =>
    navigation.navigate('ExerciseInfoScreen', {exercise, note});
}
