/*
 * Draws one set of the session in the layout of its type. Straight sets and drop sets get one
 * table, supersets and circuits get a plan and a table per round, and a video gets a single row.
 * Apart from videos, a set is expanded into slides, then into slots, and then grouped into rows by
 * a function that depends on the type. The rest time after the set follows below. Titles and plan
 * rows open the exercise info screen.
 */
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
import {RestTimeAfterSessionSetSection} from '../set-card/RestTimeAfterSessionSetSection';
import {getDropRows, getRoundTables, getStraightRows, type SlotRow, sortExercises} from './slotRows';
import {SlotTable} from './SlotTable';
import {TrainingSessionHistoryScreenListTableSetPlan} from './TrainingSessionHistoryScreenListTableSetPlan';
import {TrainingSessionHistoryScreenListTableSets} from './TrainingSessionHistoryScreenListTableSets';
import {TrainingSessionHistoryScreenListTableTitle} from './TrainingSessionHistoryScreenListTableTitle';
import {TrainingSessionHistoryScreenSetNote} from './TrainingSessionHistoryScreenSetNote';
import {useAssignedText} from './useAssignedText';

/** Browsers don't render off-screen sets. The margin is for the cards' shadows. */
const skipOffscreenRendering: object = {
  contentVisibility: 'auto',
  containIntrinsicHeight: 'auto 320px',
  overflowClipMargin: '16px',
};

interface ListSetProps {
  /** In the client's units. Keep it stable between renders: a new object re-renders every row. */
  set: TrainingSet;
  /** Its position in the session. */
  setIndex: number;
  getPerformanceItem: GetPerformanceItem;
}

/**
 * Memoized by shallow comparison, so `set` and `getPerformanceItem` have to keep their identity
 * for a set to be skipped.
 */
export const TrainingSessionHistoryScreenListExercise = memo((props: ListSetProps) => {
  const {set} = props;
  // The layouts below read the first exercise without checking for it, so a set without exercises
  // has to stop here.
  if (!hasExercises(set)) return null;
  return (
    <YStack gap="$8" style={skipOffscreenRendering}>
      <SetSwitch {...props} />
      <RestTimeAfterSessionSetSection set={set} />
    </YStack>
  );
});
// The arrow function passed to memo has no name of its own to show in React's developer tools.
TrainingSessionHistoryScreenListExercise.displayName = 'TrainingSessionHistoryScreenListExercise';

/**
 * Each layout is a component of its own because they call different hooks. If the type changes,
 * React mounts another component instead of mixing up the hooks.
 */
function SetSwitch(props: ListSetProps) {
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
      // The type is `never` here as long as each activity type has a case, so a new one in the
      // schema shows up as a type error.
      safeAssertNever(type);
      return null;
  }
}

/** Groups the set's slots into rows or tables. */
function useRows<Rows>({set, setIndex}: Omit<ListSetProps, 'getPerformanceItem'>, groupSlots: (slots: Slot[]) => Rows) {
  // A dependency of the memo below, since the number of drops decides how many slots a slide has.
  const {getDropSetRounds} = useGetTrainingSetDropRounds();
  // `groupSlots` is a dependency as well, so pass a function from module level. An inline one
  // would regroup the slots on every render and give the tables new arrays.
  return useMemo(() => {
    // The helper gets a list with just this set and can't know its place in the session, so each
    // slide is given the real index.
    const slides = getTrainingExercisesListFromSets([set]).map(slide => ({...slide, setIndex}));
    // A slide can stand for several slots. Flattening keeps their order and hands the grouping
    // function one plain list.
    return groupSlots(slides.flatMap(slide => getSlots(slide, getDropSetRounds)));
  }, [set, setIndex, getDropSetRounds, groupSlots]);
}

/**
 * The hook is called inside the JSX, but still exactly once per render, so the rules of hooks
 * hold.
 */
const TrainingSessionHistoryScreenListStraightSet = (props: ListSetProps) => (
  <ExerciseTable {...props} rows={useRows(props, getStraightRows)} />
);

/**
 * Differs from a straight set just in how the slots are grouped into rows.
 */
const TrainingSessionHistoryScreenListDropSet = (props: ListSetProps) => (
  <ExerciseTable {...props} rows={useRows(props, getDropRows)} />
);

interface ExerciseTableProps extends ListSetProps {
  rows: SlotRow[];
}

/** For straight sets and drop sets, which the client sees as one exercise. */
function ExerciseTable({set, rows, getPerformanceItem}: ExerciseTableProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const openExerciseInfo = useOpenExerciseInfo();
  // Exists because the memoized parent has already dropped sets without exercises. The whole table
  // is about this one.
  const exercise = set.exercises[0]!;
  // Computed for every exercise, as hooks can't be conditional, but displayed just for those with
  // a range of reps.
  const assignedText = useAssignedText(exercise);
  return (
    <>
      <TrainingSessionHistoryScreenListTableTitle
        title={exercise.exercise.name ?? ''}
        subtitle={exercise.reps.range ? assignedText : undefined}
        avatarUrl={exercise.exercise.image?.thumbnailPath}
        onPress={() => openExerciseInfo(exercise, set.note || exercise.note)}
      />
      <SlotTable title={t(`activity.type_.${set.type}`)} rows={rows} getPerformanceItem={getPerformanceItem} />
    </>
  );
}

/** For supersets and circuits: one table per round. */
function TrainingSessionHistoryScreenListSuperSet({set: planned, setIndex, getPerformanceItem}: ListSetProps) {
  const {t} = useMobileTranslation();
  const openExerciseInfo = useOpenExerciseInfo();
  // Both the plan and the round tables use this sorted copy, which keeps their exercises in the
  // same order. Memoized because useRows depends on its identity: a new copy per render would
  // rebuild all the tables.
  const set = useMemo(() => sortExercises(planned), [planned]);
  const {type, rounds, note, exercises} = set;
  // One array of rows per round. The index starts at 0, so the titles add 1.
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
        onPress={exercise => openExerciseInfo(exercise, exercise.note || note)}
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

/** A video has one checkbox, however many rounds are planned. */
function TrainingSessionHistoryScreenListVideo({set, getPerformanceItem}: ListSetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {uniqueExerciseId, exercise} = set.exercises[0]!;
  // Looked up by the exercise alone, without a round or a drop, so there is one item however many
  // rounds are planned.
  const item = getPerformanceItem({uniqueExerciseId});
  // The table builds its counting atom from this array, so it has to stay the same while the item
  // does.
  const items = useMemo(() => [item], [item]);
  // Comes after the hooks, which have to run on every render even without an item.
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

function useOpenExerciseInfo() {
  const navigation = useNavigation();
  // The caller decides which note wins. Straight sets and drop sets prefer the note of the set.
  // Supersets and circuits prefer that of the exercise, as the set's note is already displayed
  // above their plan.
  return ({exercise}: TrainingSetExercise, note: string | null) =>
    navigation.navigate('ExerciseInfoScreen', {exercise, note});
}
