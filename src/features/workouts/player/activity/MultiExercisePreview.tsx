/*
 * Stacks a card for each exercise of a set, with its media on the left and its name on the right.
 * A card has two separate press targets: the video tile plays in fullscreen, and the rest of the
 * card opens the exercise's information screen. Both presses are tracked first under the same
 * feature and screen. The position in the list becomes the letter on the card.
 */
import {useNavigation} from '@react-navigation/native';
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {StyleSheet} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {VideoPlayer} from '@/shared/playback';
import {getExerciseImageSource, getExerciseInfoMedia} from '@/shared/workouts/exercise';
import {Icon, Image, Stack, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

import {ActivityLetter} from '../exercise-card/ActivityLetter';
import type {WorkoutSessionSet} from '../workoutSet';

/**
 * Keys come from the entry's own id, not from the exercise nested in it. A set without exercises
 * gives an empty stack.
 */
export const MultiExercisePreview = ({workoutSessionSet}: {workoutSessionSet: WorkoutSessionSet}) => (
  <YStack gap="$8">
    {workoutSessionSet.exercises.map((exercise, index) => (
      <PreviewItem key={exercise.id} exerciseSetExercise={exercise} index={index} />
    ))}
  </YStack>
);

interface PreviewItemProps {
  /**
   * An entry of the set: it wraps the exercise together with the note for it.
   */
  exerciseSetExercise: WorkoutSessionSet['exercises'][number];
  index: number;
}

/**
 * Runs from clear to black at 80% opacity, because `transparentize` takes 0.2 off the full alpha
 * of 1.
 */
const SHADE = ['transparent', transparentize('black', 0.2)] as const;

function PreviewItem({exerciseSetExercise: {exercise, note}, index}: PreviewItemProps) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const track = (action: string) =>
    trackEvent({feature: 'WorkoutTracker', action, pageOrScreen: 'WorkoutTrackerScreen'});
  const {videoUri, posterUri} = getExerciseInfoMedia(exercise);
  // The card shows only an icon for a note, so its text has to travel with the exercise to the
  // next screen.
  const openInformation = () => {
    track('SupersetInformationExpanded');
    navigation.navigate('ExerciseInfoScreen', {exercise, note});
  };
  return (
    <XStack br="$12" borderWidth={1} borderColor="$borderPrimary" bg="$surfacePrimary" overflow="hidden">
      {videoUri ? (
        <VideoPlayer
          src={videoUri}
          posterSrc={posterUri}
          playInFullscreen
          posterResizeMode="cover"
          showPosterGradient
          _playIcon={{size: 8}}
          style={styles.tile}
          onPressPlay={() => track('ExerciseVideoPlayed')}
        />
      ) : (
        <Stack style={styles.tile}>
          <Image source={getExerciseImageSource(posterUri)} style={StyleSheet.absoluteFill} />
          <LinearGradient colors={SHADE} pointerEvents="none" style={StyleSheet.absoluteFill} />
        </Stack>
      )}
      <XStack
        f={1}
        ai="center"
        jc="space-between"
        gap="$8"
        px="$12"
        accessibilityRole="button"
        pressStyle={{bg: '$surfaceTertiary'}}
        onPress={openInformation}
      >
        <LegacyText flexShrink={1} numberOfLines={2}>
          {exercise.name}
        </LegacyText>
        <XStack ai="center" gap="$8">
          {Boolean(note) && <Icon name="NoteIcon" size="$24" color="$textSecondary" />}
          <ActivityLetter index={index} withBackground />
        </XStack>
      </XStack>
    </XStack>
  );
}

/**
 * Video and picture share this size, so the names line up whichever a card has.
 */
const styles = StyleSheet.create({tile: {width: 80, height: 70, borderRadius: 0, backgroundColor: 'white'}});
