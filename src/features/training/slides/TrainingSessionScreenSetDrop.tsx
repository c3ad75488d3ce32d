import {type Atom, useAtomValue} from 'jotai';
import {useCallback, useMemo} from 'react';

import {DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Text, XStack, YStack} from '@/ui';

import type {DropSetRound, TrainingExercise} from '../model/slides';
import {TrainingExerciseProvider, useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useGetTrainingSetDropRounds} from '../model/useDropSets';
import {TrainingSetExerciseCard} from '../set-card/TrainingSetExerciseCard';
import {Pages} from './Pages';
import {SetBody} from './SetBody';
import {TrainingSetCharIndicator} from './TrainingSetCharIndicator';
import {useRoundPages} from './useRoundPages';

/**
 * A slot of a drop set in the place of its slide: a drop has a plan of its own, and only a round's last slot is followed by a
 * rest.
 */
export const laySlotOver = (slide: TrainingExercise, slot: DropSetRound): TrainingExercise => ({
  ...slide,
  ...slot,
  ...slot.drop,
  restTime: slot.restTime ?? null,
});

/** The rounds of an exercise and its drops, a card each. */
export function TrainingSessionScreenSetDrop() {
  const {getPerformanceItem} = useTrainingSessionContext();
  const {trainingExercise: slide} = useTrainingExerciseContext();
  const {getDropSetRounds} = useGetTrainingSetDropRounds();
  const slots = useMemo(
    () => getDropSetRounds(slide).map(slot => ({slot, exercise: laySlotOver(slide, slot)})),
    [getDropSetRounds, slide],
  );
  const {pageAtom, goOnFrom, pages} = useRoundPages(slots.map(({exercise}) => exercise));
  const renderSlot = useCallback(
    (page: number) => {
      const {slot, exercise} = slots[page]!;
      return (
        <TrainingExerciseProvider trainingExercise={exercise}>
          <TrainingSetExerciseCard
            getPerformanceItem={getPerformanceItem}
            roundIndex={slot.roundIndex}
            nextRound={() => goOnFrom(page)}
          />
        </TrainingExerciseProvider>
      );
    },
    [slots, getPerformanceItem, goOnFrom],
  );
  return (
    <SetBody>
      <SetProgressText pageAtom={pageAtom} slots={slots} />
      <Pages {...pages} renderPage={renderSlot} testID="RoundPages" />
    </SetBody>
  );
}

interface SetProgressTextProps {
  pageAtom: Atom<number>;
  slots: readonly {slot: DropSetRound}[];
}

function SetProgressText({pageAtom, slots}: SetProgressTextProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  const {rounds, exercises} = useTrainingExerciseContext().trainingExercise;
  const {roundIndex = 0, dropIndex = 0} = slots[useAtomValue(pageAtom)]?.slot ?? {};
  const hasDrops = defaultDropsetBehaviour === DefaultDropsetBehaviour.DropsetAfterEachSet || roundIndex === rounds - 1;
  const chars = ['S', ...(hasDrops ? exercises.slice(1).map((_, index) => String(index + 1)) : [])];
  return (
    <YStack gap="$8" pt="$16" px="$16" pb="$12">
      <Text variant="subtitle1Bold" color="$textInvertPrimary">
        {t(hasDrops ? 'dropset_count_of' : 'set_count_of', {count: roundIndex + 1, total: rounds})}
      </Text>
      <XStack gap="$4">
        {chars.map((char, index) => (
          <TrainingSetCharIndicator key={char} char={char} active={index === dropIndex} />
        ))}
      </XStack>
    </YStack>
  );
}
