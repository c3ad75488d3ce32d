import {useAtomValue} from 'jotai';
import type {ReactNode} from 'react';
import {useWindowDimensions} from 'react-native';
import Animated, {FadeInDown, FadeOutDown} from 'react-native-reanimated';

import {useDelay} from '@/core/react/useDelay';
import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {Button, YStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {type RestTimer, useTrainingSessionContext} from '../model/TrainingSessionContext';
import {TimeOnOverlay} from './TimeOnOverlay';
import {TimerAtom} from './timerAtom';
import {useRestCountdown, useRestTimer} from './useRestTimer';

interface TrainingSessionScreenRestTimerProps {
  /** Announces the next round if the rest is before one. */
  isCircuit?: boolean;
  /** Displayed during the rest. */
  footer?: ReactNode;
}

/** Dims the slide during a rest. The slide can still be swiped and used. */
export function TrainingSessionScreenRestTimer({isCircuit = false, footer}: TrainingSessionScreenRestTimerProps) {
  const {width, height} = useWindowDimensions();
  const rest = useAtomValue(useTrainingSessionContext().restTimerAtom);
  // Keeps counting while the exercise timer covers it.
  const isCovered = useAtomValue(TimerAtom) !== null;
  // Rendering it together with the check mark would delay the scroll to the next card.
  const isReady = useDelay(0, rest !== null);
  if (!rest || !isReady) return null;
  return (
    <>
      <Animated.View
        entering={FadeInDown}
        exiting={FadeOutDown}
        pointerEvents="box-none"
        style={{position: 'absolute', zIndex: 1, width, height}}
      >
        <YStack
          f={1}
          ai="center"
          jc="center"
          bg="$surfaceOverlayMin"
          pointerEvents="box-none"
          opacity={isCovered ? 0 : 1}
        >
          <Rest key={rest.endsAt} rest={rest} isCircuit={isCircuit} />
        </YStack>
      </Animated.View>
      {footer}
    </>
  );
}

interface RestProps {
  rest: RestTimer;
  isCircuit: boolean;
}

function Rest({rest, isCircuit}: RestProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {exerciseIndex} = useTrainingExerciseContext().slide;
  const {remainingTimeSeconds} = useRestCountdown(rest);
  const setRest = useRestTimer();
  const title = isCircuit && exerciseIndex === 0 ? t('activity.next_round_in') : t('activity.rest_for');
  return (
    <TimeOnOverlay title={title} time={formatDuration(remainingTimeSeconds * 1000)}>
      {/* A large touch target for wet fingers. */}
      <Button
        text={t('skip_button')}
        size="sm"
        colorVariant="secondary"
        hitSlop={{top: 12, bottom: 24, left: 32, right: 32}}
        onPress={() => setRest(null)}
      />
    </TimeOnOverlay>
  );
}
