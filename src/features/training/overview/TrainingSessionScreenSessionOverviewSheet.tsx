import {atom, useAtom, useSetAtom} from 'jotai';
import {useEffect, useMemo} from 'react';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {BottomSheet, YStack} from '@/ui';

import type {Completion, PlannedSet} from './setProgress';
import {TrainingSetCard} from './TrainingSetCard';

/** There is one sheet for all slides. */
const isOverviewSheetOpenAtom = atom(false);

export function useTrainingSessionScreenSessionOverviewSheet() {
  const setIsOpen = useSetAtom(isOverviewSheetOpenAtom);
  return {openSheet: () => setIsOpen(true)};
}

interface TrainingSessionScreenSessionOverviewSheetProps {
  /** Leads to the exercise, or where it has no slide of its own to the first one of its set. */
  onPressExercise: (uniqueExerciseId: string, firstUniqueExerciseId: string) => void;
  session: {trackingActivityType: TrackingActivityType | null; workoutSessionSets: readonly PlannedSet[] | null};
  getPerformanceData: () => Completion;
}

const NOTHING_DONE: Completion = [];

/** The whole session with what is done so far. `useTrainingSessionScreenSessionOverviewSheet` opens it. */
export function TrainingSessionScreenSessionOverviewSheet({
  onPressExercise,
  session: {trackingActivityType, workoutSessionSets},
  getPerformanceData,
}: TrainingSessionScreenSessionOverviewSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const [isOpen, setIsOpen] = useAtom(isOverviewSheetOpenAtom);
  const completion = useMemo(() => (isOpen ? getPerformanceData() : NOTHING_DONE), [isOpen, getPerformanceData]);
  // The next session starts without it.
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
