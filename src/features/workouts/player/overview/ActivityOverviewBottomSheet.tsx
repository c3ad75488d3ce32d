/*
 * Shows the exercises of a session in a bottom sheet, from which the user can jump to another set,
 * and provides the header button that opens it. The parent owns both the open state and the
 * current index; the sheet reports changes through its callbacks. Progress comes from the shared
 * performance atom, so the check marks follow it without props.
 */
import {useAtomValue} from 'jotai';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {workoutPerformanceAtom} from '@/shared/workouts';
import {BottomSheet, Icon, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyIconButton} from '@/ui/legacy';

import {CheckedExercise} from '../exercise-card/CheckedExercise';
import type {WorkoutSessionSet} from '../workoutSet';
import {ExerciseSetListItem} from './ExerciseSetListItem';

/**
 * Shared by both events, which add their own action.
 */
const event = {feature: 'WorkoutTracker', pageOrScreen: 'WorkoutTrackerScreen'};

export function ActivityOverviewBottomSheetHeaderButton({onPress}: {onPress: () => void}) {
  const {trackEvent} = useAnalyticsTracker();
  return (
    <LegacyIconButton
      icon={<Icon name="OverviewIcon" />}
      onPress={() => {
        onPress();
        trackEvent({...event, action: 'ExerciseOverviewOpened'});
      }}
      {...getAccessibilityProps('button', 'Show exercises in sessions overview sheet from bottom')}
    />
  );
}

interface ActivityOverviewBottomSheetProps {
  open: boolean;
  onClose: () => void;
  workoutSessionSets: readonly WorkoutSessionSet[];
  currentSetIndex: number;
  /**
   * Gets a position in workoutSessionSets, the same numbering as currentSetIndex.
   */
  setCurrentIndex: (index: number) => void;
}

export function ActivityOverviewBottomSheet({
  open,
  onClose,
  workoutSessionSets,
  currentSetIndex,
  setCurrentIndex,
}: ActivityOverviewBottomSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  // Indexed like workoutSessionSets. One entry is enough for a check mark, even if other rounds of
  // the set are still open; a missing or empty list gives none.
  const performance = useAtomValue(workoutPerformanceAtom);
  return (
    <BottomSheet open={open} onClose={onClose} title={<BottomSheet.Title title={t('exercises')} />}>
      <YStack gap="$16">
        {workoutSessionSets.map((set, index) => (
          <ExerciseSetListItem
            key={set.id}
            exerciseSet={set}
            borderColor={index === currentSetIndex ? '$borderPrimaryActive' : undefined}
            adorment={performance[index]?.length ? <CheckedExercise isDone /> : undefined}
            onPress={() => {
              onClose();
              setCurrentIndex(index);
              trackEvent({...event, action: 'ExerciseSelected', source: 'SessionOverviewBottomSheet'});
            }}
          />
        ))}
      </YStack>
    </BottomSheet>
  );
}
