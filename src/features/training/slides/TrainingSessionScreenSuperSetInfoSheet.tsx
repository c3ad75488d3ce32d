/*
 * Shows the current superset in a bottom sheet: the set's own note, if it has one, above a card
 * for the whole set. The slide from the exercise context is first reshaped into what the card
 * expects. Opening an exercise's information from the card calls the same `onClose` as dismissing
 * the sheet.
 */
import {useMemo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {BottomSheet, Text, YStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {TrainingSetCard} from '../set-card/TrainingSetCard';

interface TrainingSessionScreenSuperSetInfoSheetProps {
  open: boolean;
  onClose: () => void;
}

export function TrainingSessionScreenSuperSetInfoSheet({open, onClose}: TrainingSessionScreenSuperSetInfoSheetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackingActivityType} = useTrainingSessionContext();
  const {slide} = useTrainingExerciseContext();
  // If the set has no note or rest, the card gets null. Without the override, the spread of
  // `slide` would pass on the exercise's values.
  const {setNote, restTimeAfterFormat} = slide;
  // On a slide, `note` and `restTime` belong to the exercise. The card needs those of the set.
  const set = useMemo(
    () => ({...slide, note: setNote ?? null, restTime: restTimeAfterFormat ?? null}),
    [slide, setNote, restTimeAfterFormat],
  );
  return (
    <BottomSheet open={open} onClose={onClose} title={<BottomSheet.Title title={t('activity.type_.superset')} />}>
      <YStack gap="$16">
        {Boolean(setNote) && <Text>{setNote}</Text>}
        <TrainingSetCard
          set={set}
          activityType={trackingActivityType}
          onOpenExerciseInformation={onClose}
          isConverted
        />
      </YStack>
    </BottomSheet>
  );
}
