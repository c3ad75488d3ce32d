import {type Atom, useAtomValue} from 'jotai';
import {useCallback} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {SCREEN_EXERCISE_CARD_PADDING} from '../set-card/cardWidth';
import {TrainingSetExerciseCard} from '../set-card/TrainingSetExerciseCard';
import {Pages} from './Pages';
import {SetBody} from './SetBody';
import {useRoundPages} from './useRoundPages';

/** The rounds of an exercise, a card each. */
export function TrainingSessionScreenSetStraight() {
  const {getPerformanceItem} = useTrainingSessionContext();
  const {exercise, rounds, uniqueExerciseId} = useTrainingExerciseContext().trainingExercise;
  const slots = Array.from({length: rounds}, (_, roundIndex) => ({uniqueExerciseId, roundIndex}));
  const {pageAtom, goOnFrom, pages} = useRoundPages(slots);
  const renderRound = useCallback(
    (round: number) => (
      <TrainingSetExerciseCard
        getPerformanceItem={getPerformanceItem}
        roundIndex={round}
        nextRound={() => goOnFrom(round)}
      />
    ),
    [getPerformanceItem, goOnFrom],
  );
  // A plan may have lost its exercise.
  if (!exercise) return null;
  return (
    <SetBody>
      <SetProgressText pageAtom={pageAtom} rounds={rounds} />
      <Pages {...pages} renderPage={renderRound} testID="RoundPages" />
    </SetBody>
  );
}

function SetProgressText({pageAtom, rounds}: {pageAtom: Atom<number>; rounds: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const page = useAtomValue(pageAtom);
  return (
    <Text variant="subtitle1Bold" color="$textInvertPrimary" px={SCREEN_EXERCISE_CARD_PADDING / 2} pb="$12">
      {t('set_count_of', {count: page + 1, total: rounds})}
    </Text>
  );
}
