/*
 * Provides the card around a table of sets, and the two kinds of rows in it. A row reads and
 * writes the atom of its performance item, and the header counts the completed items through an
 * atom derived from the same items, so a checked box updates the count without passing through the
 * parents. Checking a box can also start a rest. A normal row must be inside a
 * TrainingExerciseProvider, while a video row gets its atom as a prop.
 */
import {useAtom, useAtomValue} from 'jotai';
import {type ReactNode, useMemo, useState} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {formatAmount} from '@/shared/measurement';
import {isTimed} from '@/shared/workouts';
import {Card, Separator, Stack, Text, XStack} from '@/ui';

import {trainingPerformanceCompletionAtom} from '../model/counters';
import {
  type GetPerformanceItem,
  getPerformanceItemAtom,
  type PerformanceItem,
  type PerformanceItemAtom,
} from '../model/performanceItems';
import {toggleSlot} from '../model/setValues';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingExerciseProgress} from '../model/useTrainingExerciseProgress';
import {SetCheckbox} from '../set-card/SetCheckbox';
import {TrainingSetCharIndicator} from '../set-card/TrainingSetCharIndicator';
import {TrainingSetExerciseTimerIcon} from '../set-card/TrainingSetExerciseTimerIcon';
import {useRestTimer} from '../timers/useRestTimer';
import {TrainingSessionHistoryScreenEditModal} from './TrainingSessionHistoryScreenEditModal';
import {useTrainingSessionHistoryRestTimer} from './useTrainingSessionHistoryRestTimer';

const ROW_HEIGHT = 52;
/**
 * Also the distance of the timer icon from the right edge, which keeps the icon just beside the
 * checkbox.
 */
const CHECKBOX_WIDTH = 56;

interface TableSetsProps {
  title: string;
  /** Keep it stable between renders. */
  performanceItems: readonly (PerformanceItem | undefined)[];
  children: ReactNode;
}

/** A card with a checkbox in each row, and the number of completed rows. */
export const TrainingSessionHistoryScreenListTableSets = ({title, performanceItems, children}: TableSetsProps) => (
  <Card p={0}>
    <XStack ai="center" jc="space-between" gap="$8" px="$16" py="$12">
      <Text variant="subtitle2" color="$textSecondary" flexShrink={1}>
        {title}
      </Text>
      <CompletedCount performanceItems={performanceItems} />
    </XStack>
    <Separator />
    {children}
  </Card>
);

function CompletedCount({performanceItems}: Pick<TableSetsProps, 'performanceItems'>) {
  // Memoized because Jotai identifies atoms by reference. A new atom on every render would be
  // subscribed to anew each time, and could keep the component rendering endlessly.
  const countAtom = useMemo(() => trainingPerformanceCompletionAtom(performanceItems), [performanceItems]);
  const completed = useAtomValue(countAtom);
  return <Text variant="subtitle2Bold" color="$textSuccess">{`${completed} / ${performanceItems.length}`}</Text>;
}

interface RowProps {
  setCharIndicator: string;
  /**
   * True unless the caller turns it off, for instance where no other row follows.
   */
  showDivider?: boolean;
  roundIndex: number;
  getPerformanceItem: GetPerformanceItem;
  /** Whether this row ends the set. */
  isLastExercise: boolean;
}

/** One slot of the current exercise. A tap on its values opens the editor. */
function Row({setCharIndicator, showDivider = true, roundIndex, getPerformanceItem, isLastExercise}: RowProps) {
  // The slot comes from the provider around the row, not from the props. The card in the editor is
  // rendered under the same provider.
  const {slide} = useTrainingExerciseContext();
  const {uniqueExerciseId, dropIndex, reps, exercise} = slide;
  // Exercise, drop and round together identify a slot. The values, the checkbox and the timer icon
  // all use this one atom, so they can't disagree.
  const itemAtom = getPerformanceItemAtom(getPerformanceItem, {uniqueExerciseId, dropIndex, roundIndex});
  const {state, setState, unit, placeholder, prefill} = useTrainingExerciseProgress({
    roundIndex,
    performanceItemAtom: itemAtom,
  });
  const {handleStartRestTimer} = useTrainingSessionHistoryRestTimer({slide, isLastExercise});
  // Kept per row, so each row has an editor of its own, which renders nothing until it is first
  // opened.
  const [isEditing, setIsEditing] = useState(false);
  // The timer icon calls this too, because the modal is where a running timer is displayed.
  const openModal = () => setIsEditing(true);
  // Also passed on as `nextRound`: in the list there is no next slide to go to, so finishing a
  // round just closes the editor.
  const closeModal = () => setIsEditing(false);

  const toggleCompleted = (isChecked: boolean) => {
    // Computes the new state from the latest stored one instead of the one rendered last, so quick
    // taps build on each other.
    setState(old => toggleSlot(old, prefill));
    // Gets the new state of the checkbox, so the rest timer can tell checking from unchecking.
    handleStartRestTimer(isChecked);
  };
  return (
    <>
      <XStack ai="center" minHeight={ROW_HEIGHT}>
        <XStack
          f={1}
          ai="center"
          alignSelf="stretch"
          gap="$12"
          pl="$16"
          py="$4"
          borderRadius="$16"
          outlineOffset={-4}
          accessibilityRole="button"
          onPress={openModal}
          pressStyle={{opacity: 0.5}}
        >
          <TrainingSetCharIndicator char={setCharIndicator} active />
          <Value value={state.repsDone ?? placeholder.repsPlaceholderText} unit={unit.rep} />
          <Value value={state.weight ?? placeholder.weightPlaceholderText} unit={unit.weight} />
        </XStack>
        {isTimed(reps.type) && (
          // Positioned absolutely, so that the columns of all rows are aligned.
          <Stack pos="absolute" right={CHECKBOX_WIDTH} top={0} b={0} jc="center">
            <TrainingSetExerciseTimerIcon
              roundIndex={roundIndex}
              nextRound={closeModal}
              performanceItemAtom={itemAtom}
              onPress={openModal}
            />
          </Stack>
        )}
        <SetCheckbox
          isCompleted={state.isCompleted}
          label={`${exercise.name}, ${setCharIndicator}`}
          width={CHECKBOX_WIDTH}
          onChange={toggleCompleted}
        />
      </XStack>
      {showDivider && <Separator />}
      <TrainingSessionHistoryScreenEditModal
        isOpen={isEditing}
        roundIndex={roundIndex}
        getPerformanceItem={getPerformanceItem}
        closeModal={closeModal}
      />
    </>
  );
}

interface ValueProps {
  value: number | string;
  unit: string;
}

/**
 * Done values win over placeholders through `??`, so a 0 that was entered stays a 0. Numbers are
 * formatted, and texts such as a range are shown as they are. An empty text becomes a dash.
 */
const Value = ({value, unit}: ValueProps) => (
  // On small phones, a long unit wraps to the second line.
  <Text f={1} numberOfLines={2}>
    {typeof value === 'number' ? formatAmount(value) : value || '-'} <Text color="$textSecondary">{unit}</Text>
  </Text>
);

interface VideoRowProps {
  /**
   * Passed in directly, so this row needs neither the exercise context nor a lookup.
   */
  performanceAtom: PerformanceItemAtom;
  videoDurationInSeconds: number;
  /** In milliseconds. */
  restTimeAfterVideo: number | null;
}

/** A video to train along with. Unchecking it doesn't end a running rest. */
function VideoRow({performanceAtom, videoDurationInSeconds, restTimeAfterVideo}: VideoRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDurationNumeric} = useFormatDuration();
  const setRest = useRestTimer();
  const [{isCompleted}, setState] = useAtom(performanceAtom);
  const toggleCompleted = (isChecked: boolean) => {
    // Changes the completion alone and keeps the item's other values.
    setState(old => ({...old, isCompleted: isChecked}));
    // A rest of null or 0 starts no timer.
    if (!isChecked || !restTimeAfterVideo) return;
    // The plan has milliseconds, but the timer takes seconds: 90000 becomes 90.
    setRest({durationInSeconds: restTimeAfterVideo / 1000, exerciseType: ActivityType.Video});
  };
  return (
    <XStack ai="center" jc="space-between" minHeight={ROW_HEIGHT} pl="$16">
      <Text fontVariant={['tabular-nums']}>
        {videoDurationInSeconds > 0 && formatDurationNumeric({durationInSeconds: videoDurationInSeconds}).value}
      </Text>
      <SetCheckbox
        isCompleted={isCompleted}
        label={t('workout_done')}
        width={CHECKBOX_WIDTH}
        onChange={toggleCompleted}
      />
    </XStack>
  );
}

// Attached to the table so that callers need a single import. This runs when the module loads,
// before anything can render the rows.
TrainingSessionHistoryScreenListTableSets.Row = Row;
TrainingSessionHistoryScreenListTableSets.VideoRow = VideoRow;
