/*
 * Shows the video or picture of a set's first exercise on a page that can go out of view. Losing
 * visibility pauses the video through a ref. Below the media, a row leads to the exercise's
 * details, but only if the coach's features include instructions.
 */
import {useNavigation} from '@react-navigation/native';
import {memo, useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import type {VideoHandle} from '@/platform/videoView.types';
import {VideoPlayer} from '@/shared/playback';
import {getExerciseImageSource, getExerciseInfoMedia} from '@/shared/workouts/exercise';
import {Image, XStack, YStack} from '@/ui';
import {LegacyText, MaterialCommunityIcon} from '@/ui/legacy';

import type {WorkoutSessionSet} from '../workoutSet';

interface SingleExercisePreviewProps {
  workoutSessionSet: WorkoutSessionSet;
  /** Whether this is the current page. */
  isVisible: boolean;
}

/**
 * `memo` compares the props shallowly, so a new set object renders this again even if its contents
 * are equal.
 */
export const SingleExercisePreview = memo(({workoutSessionSet, isVisible}: SingleExercisePreviewProps) => {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {exerciseInstructions} = useCoachFeatures();
  // Stays null while a picture is shown instead of the player, hence the optional call in the
  // effect.
  const video = useRef<VideoHandle>(null);
  // Pauses only. Coming back to the page doesn't resume the video; the user has to press play
  // again.
  useEffect(() => {
    if (!isVisible) video.current?.pause();
  }, [isVisible]);

  // Further exercises are ignored here. The early return for an empty set must stay below the
  // hooks, which have to run in the same order on every render.
  const [first] = workoutSessionSet.exercises;
  if (!first) return null;
  const {exercise, note} = first;
  const {videoUri, posterUri} = getExerciseInfoMedia(exercise);
  return (
    <YStack br="$8" overflow="hidden" bg="$surfacePrimary" borderWidth={1} borderColor="$borderPrimary">
      {videoUri ? (
        <VideoPlayer
          ref={video}
          src={videoUri}
          posterSrc={posterUri}
          posterResizeMode="cover"
          showPosterGradient
          style={[styles.media, styles.plain]}
          onPressPlay={() =>
            trackEvent({
              feature: 'WorkoutTracker',
              action: 'ExerciseVideoPlayed',
              pageOrScreen: 'WorkoutTrackerScreen',
            })
          }
        />
      ) : (
        <Image
          source={getExerciseImageSource(posterUri)}
          contentFit="contain"
          bg="$surfaceTertiary"
          style={styles.media}
        />
      )}
      {exerciseInstructions && (
        <XStack
          ai="center"
          jc="space-between"
          minHeight={44}
          px="$12"
          accessibilityRole="button"
          pressStyle={{bg: '$surfaceTertiary'}}
          onPress={() => navigation.navigate('ExerciseInfoScreen', {exercise, note})}
        >
          <LegacyText>{t('exercise_details')}</LegacyText>
          <MaterialCommunityIcon name="chevron-right" />
        </XStack>
      )}
    </YStack>
  );
});
// The function given to `memo` is anonymous, so developer tools would have no name to show.
SingleExercisePreview.displayName = 'SingleExercisePreview';

/**
 * Both kinds of media are 220 high, so the card's height doesn't depend on which one it has.
 * `plain` is for the video alone; the picture has its own background around the uncropped image.
 */
const styles = StyleSheet.create({
  media: {width: '100%', height: 220},
  plain: {borderRadius: 0, backgroundColor: 'white'},
});
