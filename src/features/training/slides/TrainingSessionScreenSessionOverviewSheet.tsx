/*
 * Lists the session's sets in a bottom sheet and jumps to the exercise that is pressed. One atom
 * holds whether it is open: any slide sets it through the hook, and the single mounted sheet reads
 * it. Completion data is fetched on opening, not while the sheet is closed.
 */
import {atom, useAtom, useSetAtom} from 'jotai';
import {useEffect, useMemo} from 'react';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {BottomSheet, YStack} from '@/ui';

import type {Completion, PlannedSet} from '../set-card/setProgress';
import {TrainingSetCard} from '../set-card/TrainingSetCard';

/** All slides share one sheet. */
const isOverviewSheetOpenAtom = atom(false);

export function useTrainingSessionScreenSessionOverviewSheet() {
  // Only writes the atom, so slides that use the hook don't render again when the sheet opens or
  // closes.
  const setIsOpen = useSetAtom(isOverviewSheetOpenAtom);
  return {openSheet: () => setIsOpen(true)};
}

interface TrainingSessionScreenSessionOverviewSheetProps {
  /** Receives the exercise and the first one of its set, because some exercises have no slide of their own. */
  onPressExercise: (uniqueExerciseId: string, firstUniqueExerciseId: string) => void;
  /**
   * While the sets are null, the sheet opens with its title and no cards.
   */
  session: {trackingActivityType: TrackingActivityType | null; workoutSessionSets: readonly PlannedSet[] | null};
  getPerformanceData: () => Completion;
}

/**
 * One shared array, so the cards get the same reference on each render while the sheet is closed.
 */
const NO_COMPLETION: Completion = [];

/** Open it with `useTrainingSessionScreenSessionOverviewSheet`. */
export function TrainingSessionScreenSessionOverviewSheet({
  onPressExercise,
  session: {trackingActivityType, workoutSessionSets},
  getPerformanceData,
}: TrainingSessionScreenSessionOverviewSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const [isOpen, setIsOpen] = useAtom(isOverviewSheetOpenAtom);
  // A snapshot from the moment of opening. Sets completed later show up after the sheet is closed
  // and opened again, or when `getPerformanceData` itself changes.
  const completion = useMemo(() => (isOpen ? getPerformanceData() : NO_COMPLETION), [isOpen, getPerformanceData]);
  // Otherwise it would be open in the next session.
  useEffect(() => () => setIsOpen(false), [setIsOpen]);

  const goToExercise = (uniqueExerciseId: string, firstUniqueExerciseId: string) => {
    onPressExercise(uniqueExerciseId, firstUniqueExerciseId);
    setIsOpen(false);
  };
  return (
    <BottomSheet
      open={isOpen}
      onClose={() => setIsOpen(false)}
      title={<BottomSheet.Title title={t('session_overview')} />}
    >
      <YStack gap="$24">
        {workoutSessionSets?.map(set => (
          <TrainingSetCard
            key={set.id}
            set={set}
            activityType={trackingActivityType}
            completion={completion}
            onPress={goToExercise}
          />
        ))}
      </YStack>
    </BottomSheet>
  );
}
