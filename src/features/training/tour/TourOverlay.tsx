/*
 * Shows the hint for the current tour step above the slides and moves the tour from step 2 to step
 * 3 when the slide changes. The step lives in `tourStepAtom`; the slide position comes from the
 * session as a shared value.
 */
import {useAtomValue, useSetAtom} from 'jotai';
import {StyleSheet} from 'react-native';
import {useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useMobileTranslation} from '@/i18n';
import {Icon, Stack, Text, YStack} from '@/ui';

import {tourStepAtom} from '../model/tourStep';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {AnimatedSwipeGesture} from '../set-card/AnimatedSwipeGesture';

/**
 * Indexed by step. A step past the end finds no hint, and the overlay renders nothing.
 */
const HINTS = ['steps.0', 'steps.1', 'steps.2', 'steps.3'] as const;

/** Shows the current hint over the slides, without blocking touches. */
export function TourOverlay() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  const step = useAtomValue(tourStepAtom);
  // Has to stay above the early return, because hooks must run on every render.
  useAdvanceTourOnSwipe();

  // Compared with null because step 0 is falsy but has a hint.
  const hint = step !== null && HINTS[step];
  if (!hint) return null;
  return (
    <YStack
      style={StyleSheet.absoluteFill}
      pointerEvents="none"
      ai="center"
      jc="center"
      px={84}
      gap="$16"
      accessibilityLiveRegion="polite"
    >
      <Stack bg="$surfaceOverlay" borderRadius="$16" p="$16">
        <Text variant="title1" color="$textInvertPrimary" textAlign="center">
          {t(hint)}
        </Text>
      </Stack>
      {step === 2 && <AnimatedSwipeGesture style={styles.gesture} />}
      {step === 3 && (
        <Stack bg="$surfaceOverlay" borderRadius="$16" p="$12">
          <Icon name="TapIcon" size={48} color="$textInvertPrimary" />
        </Stack>
      )}
    </YStack>
  );
}

/** Step 2 ends when the user swipes to another slide. */
function useAdvanceTourOnSwipe() {
  const {currentSlideSharedValue} = useTrainingSessionContext();
  const setStep = useSetAtom(tourStepAtom);
  // Checks the step at the time of the update, so swipes during other steps change nothing.
  const showNextHint = () => setStep(step => (step === 2 ? 3 : step));
  useAnimatedReaction(
    () => currentSlideSharedValue.get(),
    (slide, previous) => {
      // `previous` is null on the first run, so mounting doesn't count as a swipe. The reaction
      // runs on the UI thread, and the atom has to be set on the JavaScript thread.
      if (previous !== null && slide !== previous) scheduleOnRN(showNextHint);
    },
  );
}

const styles = StyleSheet.create({gesture: {position: 'relative', width: 112, height: 72}});
