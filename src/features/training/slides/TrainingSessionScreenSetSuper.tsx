/*
 * Shows a superset slide's card for one exercise in one round, below an indicator of the rounds.
 * Moving on from the card means going to the next slide, not to another page within this one.
 */
import {YStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {TrainingSetExerciseCard} from '../set-card/TrainingSetExerciseCard';
import {SlideFooter} from './SlideFooter';
import {TrainingSupersetRoundIndicator} from './TrainingSupersetRoundIndicator';

/** Each exercise of each round has its own slide. */
export function TrainingSessionScreenSetSuper() {
  const {getPerformanceItem} = useTrainingSessionContext();
  const {goToNextSet} = useTrainingSetSlideContext();
  const {roundIndex} = useTrainingExerciseContext().slide;
  // Slides without a round get no card. The check has to follow the hooks, which must run on each
  // render.
  if (roundIndex === undefined) return null;
  return (
    <SlideFooter>
      <YStack pt="$16" gap="$12" pointerEvents="box-none">
        <TrainingSupersetRoundIndicator />
        <TrainingSetExerciseCard
          getPerformanceItem={getPerformanceItem}
          roundIndex={roundIndex}
          nextRound={goToNextSet}
        />
      </YStack>
    </SlideFooter>
  );
}
