/*
 * Renders one planned set as a titled card with a row for each displayed exercise, followed by the
 * set's rest section. Everything about the set arrives through props, and the card stores nothing
 * itself. Without `completion`, a row describes the plan. With it, the row counts completed
 * against required sets and turns green once the total is reached. Pressing a row goes to the
 * caller's `onPress` or, without one, to the exercise's info screen.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {ActivityType, type TrackingActivityType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {Card, ListItem, Text, YStack} from '@/ui';

import {useCalculateDropSetSetAmount} from '../model/useDropSets';
import {ExerciseInfo} from './ExerciseInfo';
import {RestTimeAfterSessionSetSection} from './RestTimeAfterSessionSetSection';
import {
  type Completion,
  countCompleted,
  getDisplayedExercises,
  getRequiredCount,
  type PlannedExercise,
  type PlannedSet,
} from './setProgress';
import {SUPER_SET_CHARS} from './superSetChars';
import {TrainingSetCharIndicator} from './TrainingSetCharIndicator';

interface TrainingSetCardProps {
  set: PlannedSet;
  activityType: TrackingActivityType | null | undefined;
  /** Replaces opening the exercise's info screen. Receives the exercise and the first one of its set. */
  onPress?: (uniqueExerciseId: string, firstUniqueExerciseId: string) => void;
  /** Called before the exercise's info screen opens. */
  onOpenExerciseInformation?: () => void;
  /** The completed sets. If given, the card displays the progress instead of the plan. */
  completion?: Completion;
  /** Whether the values are already in the client's units, as in the player. */
  isConverted?: boolean;
}

function TrainingSetCardNoMemo({
  set,
  activityType,
  onPress,
  onOpenExerciseInformation,
  completion,
  isConverted,
}: TrainingSetCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {type, rounds} = set;
  const exercises = getDisplayedExercises(set);
  const [first] = exercises;
  // All hooks of this component run above this return, so their order stays the same when a set
  // has no exercises to display. Past this point `open` can read `first` without a check.
  if (!first) return null;

  // Decides three things: whether the header shows the rounds, whether rows get letters, and which
  // note wins on the info screen.
  const isSupersetOrCircuit = type === ActivityType.Superset || type === ActivityType.Circuit;
  const header = [
    t(`activity.type_.${type}`),
    ...(isSupersetOrCircuit ? [t('set_types_short.round_count', {count: rounds})] : []),
  ];
  // A given `onPress` replaces everything below it: no event is tracked,
  // `onOpenExerciseInformation` isn't called and no screen opens.
  const open = ({uniqueExerciseId, exercise, note}: PlannedExercise) => {
    if (onPress) return onPress(uniqueExerciseId, first.uniqueExerciseId);
    trackEvent({
      feature: 'TrainingTracker',
      action: 'ExercisePreviewed',
      pageOrScreen: 'TrainingSessionOverviewScreen',
    });
    onOpenExerciseInformation?.();
    // In a superset or circuit the exercise's own note wins over the set's note. For other types
    // the set's note wins. An empty note counts as missing, because `||` falls through to the
    // other one.
    navigation.navigate('ExerciseInfoScreen', {
      exercise,
      note: isSupersetOrCircuit ? note || set.note : set.note || note,
    });
  };

  return (
    <YStack gap="$8">
      <Text variant="subtitle2Bold">{header.join(' · ')}</Text>
      <Card p={0}>
        {exercises.map((exercise, index) => (
          <ExerciseRow
            key={exercise.uniqueExerciseId}
            set={set}
            exercise={exercise}
            letter={isSupersetOrCircuit ? (SUPER_SET_CHARS[index] ?? '?') : undefined}
            activityType={activityType}
            completion={completion}
            isConverted={isConverted}
            isFirstItem={index === 0}
            isLastItem={index === exercises.length - 1}
            onPress={() => open(exercise)}
          />
        ))}
      </Card>
      <RestTimeAfterSessionSetSection set={set} />
    </YStack>
  );
}

/**
 * The memo compares props by identity, so a parent that passes a new `onPress` or `completion` on
 * each render loses its benefit.
 */
export const TrainingSetCard = memo(TrainingSetCardNoMemo);

interface ExerciseRowProps extends Pick<TrainingSetCardProps, 'set' | 'activityType' | 'completion' | 'isConverted'> {
  exercise: PlannedExercise;
  /** Only in supersets and circuits. */
  letter?: string;
  isFirstItem: boolean;
  isLastItem: boolean;
  onPress: () => void;
}

/**
 * `row` collects `isFirstItem`, `isLastItem` and `onPress`, which go to the list item unchanged. A
 * prop added to the interface but not destructured here would end up there too.
 */
function ExerciseRow({set, exercise, letter, activityType, completion, isConverted, ...row}: ExerciseRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDurationToString} = useFormatDuration();
  const total = getRequiredCount(set, useCalculateDropSetSetAmount());
  // Stays undefined without `completion`, which is different from 0: with a total of 3, a count of
  // 0 still displays progress, while undefined displays the plan.
  const completed = completion && countCompleted(set, exercise, completion);
  // Compares with `>=`, so a count above the required total is done as well.
  const isDone = completed !== undefined && completed >= total;
  const {name, video} = exercise.exercise;
  const image = getImage(exercise);
  // False for other activity types. False, a missing duration and a duration of 0 all fall through
  // to `ExerciseInfo` in the subtitle.
  const videoDuration = set.type === ActivityType.Video && video?.metadata?.mediaDurationInSeconds;

  return (
    <ListItem
      {...row}
      title={name ?? ''}
      subtitle={
        completed !== undefined ? (
          t('x_of_y_sets_completed', {completed, total})
        ) : videoDuration ? (
          formatDurationToString({durationInSeconds: videoDuration})
        ) : (
          <ExerciseInfo exercise={exercise} set={set} isConverted={isConverted} />
        )
      }
      startComponent={
        <ListItem.Avatar
          size="lg"
          src={image}
          bg={image ? '$iconBackground' : '$surfaceInvert'}
          icon={<ListItem.Icon name={getActivityIconName(activityType)} />}
        />
      }
      endComponent={
        isDone ? <ListItem.Checkbox checkState /> : letter && <TrainingSetCharIndicator char={letter} active />
      }
      bg={isDone ? '$alertBackgroundSuccess' : undefined}
    />
  );
}

/**
 * Prefers the image's thumbnail, then its public path, then the first poster found among the
 * video's files. If there is none, the result is undefined and the avatar gets the background for
 * its activity icon.
 */
function getImage({exercise: {image, video}}: PlannedExercise) {
  const poster = video?.filesByKind?.find(file => file?.posterThumbnailPath)?.posterThumbnailPath;
  return image?.thumbnailPath ?? image?.publicPath ?? poster;
}
