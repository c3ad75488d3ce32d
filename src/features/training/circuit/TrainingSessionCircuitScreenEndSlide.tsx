/*
 * Shows the circuit's exercises a last time, with one button to complete the circuit and another
 * to close the screen. Completing first moves the player beneath to its next slide and then closes
 * this screen after a short delay. Closing only goes back, so the player stays on the circuit's
 * slide.
 */
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useTimeout} from '@/core/react/useTimeout';
import {useMobileTranslation} from '@/i18n';
import {Button, IconButton, ScrollView, Text, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import type {TrainingSlide} from '../model/slides';
import type {GoToNextSet} from '../model/TrainingSetSlideContext';
import {CircuitExerciseList} from './CircuitExerciseList';
import {HEADER_TOP} from './headerTop';

/** The slides beneath must have scrolled before they become visible. */
const CLOSE_DELAY_MS = 150;

interface TrainingSessionCircuitScreenEndSlideProps {
  slide: TrainingSlide;
  /** Moves on from the circuit's slide. */
  goToNextSet: GoToNextSet;
}

/** The client can correct the sets before they complete the circuit. */
export function TrainingSessionCircuitScreenEndSlide({slide, goToNextSet}: TrainingSessionCircuitScreenEndSlideProps) {
  const {t} = useMobileTranslation();
  const {top} = useSafeAreaInsets();
  const bottom = useFooterButtonInset();
  const navigation = useNavigation();
  // Disables the button during the delay before the screen closes. A second press would call
  // goToNextSet again and could skip a slide.
  const [isComplete, setIsComplete] = useState(false);
  const timeout = useTimeout();

  // The order matters: the player jumps without an animation while this screen still covers it,
  // and goBack follows 150 ms later. Going back at once could show the circuit's slide for a
  // moment.
  const complete = () => {
    goToNextSet({animated: false});
    setIsComplete(true);
    timeout.run(navigation.goBack, CLOSE_DELAY_MS);
  };
  return (
    <YStack f={1} pt={top + HEADER_TOP}>
      <XStack ai="center" jc="space-between" px="$16" pb="$12">
        <Text variant="title2" color="$textInvertPrimary" accessibilityRole="header">
          {t('workouts.complete_timed_circuit')}
        </Text>
        <IconButton
          icon="CloseIcon"
          variant="primaryLight"
          aria-label={t('common.close')}
          onPress={() => navigation.goBack()}
        />
      </XStack>
      <ScrollView f={1} contentContainerStyle={{gap: 16, paddingBottom: 24}}>
        <CircuitExerciseList slide={slide} />
      </ScrollView>
      <YStack px="$16" pt="$12" pb={bottom}>
        <Button
          text={t('workouts.complete_circuit')}
          colorVariant="positive"
          disabled={isComplete}
          onPress={complete}
        />
      </YStack>
    </YStack>
  );
}
