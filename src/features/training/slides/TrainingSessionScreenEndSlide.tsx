/*
 * Shows how many sets are done out of the total and lets the client end the session or look
 * through it first. The count is taken when the shared slide position reaches this slide's index,
 * and dropped when it leaves. The overview button only flips shared state, so the sheet itself has
 * to be mounted elsewhere.
 */
import {useMemo} from 'react';
import Animated, {FadeInDown, FadeOutUp, useDerivedValue} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {Button, ProgressBar, Text, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useSharedValueState} from '../model/useSharedValueState';
import {useTrack} from '../model/useTrack';
import {SessionMenuButton} from './SessionMenuButton';
import {useTrainingSessionScreenSessionOverviewSheet} from './TrainingSessionScreenSessionOverviewSheet';

interface TrainingSessionScreenEndSlideProps {
  /** The index of this slide. */
  slideIndex: number;
  totalSets: number;
  /**
   * Only the length of the result is used here, as the number of completed sets.
   */
  getPerformanceData: () => readonly unknown[];
}

/** The last slide, on which the client completes the session. */
export function TrainingSessionScreenEndSlide({
  slideIndex,
  totalSets,
  getPerformanceData,
}: TrainingSessionScreenEndSlideProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {top} = useSafeAreaInsets();
  const bottom = useFooterButtonInset();
  const track = useTrack({source: 'TrainingSessionScreenEndSlide'});
  const {endSession, currentSlideSharedValue} = useTrainingSessionContext();
  const {openSheet} = useTrainingSessionScreenSessionOverviewSheet();

  // Turns the position, which lives outside React state, into a boolean, so the slide renders
  // again when it is entered or left and not for each swipe between other slides.
  const isCurrent = useSharedValueState(
    useDerivedValue(() => currentSlideSharedValue.get() === slideIndex, [slideIndex]),
  );
  // Count again whenever the slide becomes visible.
  const completedSets = useMemo(
    () => (isCurrent ? getPerformanceData().length : null),
    [isCurrent, getPerformanceData],
  );

  const complete = () => {
    endSession();
    track('CompletePressed');
  };
  return (
    <YStack f={1} pt={top}>
      <XStack ai="center" jc="space-between" px="$24" pt="$24">
        <Text variant="title2" color="$textInvertPrimary" accessibilityRole="header">
          {t('session_completed')}
        </Text>
        <SessionMenuButton source="EndSlideActionSheet" size="sm" variant="primaryLight" />
      </XStack>
      <YStack f={1} jc="center" px="$24">
        {completedSets !== null && (
          <Animated.View entering={FadeInDown.delay(100)} exiting={FadeOutUp}>
            <YStack gap="$16" ai="center">
              <Text variant="title1" color="$textInvertPrimary" textAlign="center">
                {t('session_completed_progress', {completedSets, totalSets})}
              </Text>
              <ProgressBar progress={totalSets > 0 ? (completedSets / totalSets) * 100 : 0} />
              <Text color="$textInvertSecondary" textAlign="center">
                {t('session_completed_description')}
              </Text>
            </YStack>
          </Animated.View>
        )}
      </YStack>
      <YStack px="$16" pb={bottom} gap="$16">
        <Button text={t('open_overview')} colorVariant="secondary" onPress={openSheet} />
        <Button text={t('complete_session')} colorVariant="positive" onPress={complete} />
      </YStack>
    </YStack>
  );
}
