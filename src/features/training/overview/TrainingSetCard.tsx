/*
 * Shows one planned set as a card with a row per exercise, followed by the rest time. Whether
 * completion is passed decides what the rows tell: the plan without it, the number of completed
 * sets with it. A press goes to onPress if there is one; otherwise it is tracked and opens the
 * exercise's information. The counting itself is done by the helpers in setProgress, so the card
 * holds no state of its own.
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
import {RestTimeAfterSessionSetSection} from '../slides/RestTimeAfterSessionSetSection';
import {SUPER_SET_CHARS} from '../slides/superSetChars';
import {TrainingSetCharIndicator} from '../slides/TrainingSetCharIndicator';
import {ExerciseInfo} from './ExerciseInfo';
import {
  type Completion,
  countDone,
  getShownExercises,
  getTarget,
  type PlannedExercise,
  type PlannedSet,
} from './setProgress';

interface TrainingSetCardProps {
  set: PlannedSet;
  activityType: TrackingActivityType | null | undefined;
  /** In place of showing what the exercise is about. Told the exercise and the first one of its set. */
  onPress?: (uniqueExerciseId: string, firstUniqueExerciseId: string) => void;
  /** Called before the exercise's own screen opens. */
  onOpenExerciseInformation?: () => void;
  /** What is done so far; shown in place of what is planned. */
  completion?: Completion;
  /** The set comes out of the player, which has converted it to the client's units. */
  isConverted?: boolean;
}

/**
 * Exported through memo, which compares props by identity: a caller that passes a new onPress or
 * completion on each render makes the card render again.
 */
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
  const exercises = getShownExercises(set);
  const [first] = exercises;
  // A set without shown exercises has no card. The hooks stay above this return, since React needs
  // them to run in the same order on each render. Below it, first is known to exist, and open
  // relies on that.
  if (!first) return null;

  // In these two types the exercises take turns, so the rows get letters and the header tells the
  // number of rounds.
  const hasLetters = type === ActivityType.Superset || type === ActivityType.Circuit;
  const header = [
    t(`activity.type_.${type}`),
    ...(hasLetters ? [t('set_types_short.round_count', {count: rounds})] : []),
  ];
  // With onPress, neither the event is tracked nor onOpenExerciseInformation called. The id of the
  // first shown exercise is passed along as a fallback for the caller.
  const open = ({uniqueExerciseId, exercise, note}: PlannedExercise) => {
    if (onPress) return onPress(uniqueExerciseId, first.uniqueExerciseId);
    trackEvent({
      feature: 'TrainingTracker',
      action: 'ExercisePreviewed',
      pageOrScreen: 'TrainingSessionOverviewScreen',
    });
    onOpenExerciseInformation?.();
    // Where exercises take turns, the exercise's own note goes before that of the set; otherwise
    // the set's note goes first. An empty note counts as none, because || skips it as well as
    // null.
    navigation.navigate('ExerciseInfoScreen', {exercise, note: hasLetters ? note || set.note : set.note || note});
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
            letter={hasLetters ? (SUPER_SET_CHARS[index] ?? '?') : undefined}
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

/** A planned set: its exercises with what is planned for them or, in the player, how much of it is done. */
export const TrainingSetCard = memo(TrainingSetCardNoMemo);

/**
 * The last three props aren't read by ExerciseRow itself but handed on to ListItem with the rest
 * of row.
 */
interface ExerciseRowProps extends Pick<TrainingSetCardProps, 'set' | 'activityType' | 'completion' | 'isConverted'> {
  exercise: PlannedExercise;
  /** Of an exercise that takes turns with others. */
  letter?: string;
  isFirstItem: boolean;
  isLastItem: boolean;
  onPress: () => void;
}

function ExerciseRow({set, exercise, letter, activityType, completion, isConverted, ...row}: ExerciseRowProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {formatDurationToString} = useFormatDuration();
  const total = getTarget(set, useCalculateDropSetSetAmount());
  // Stays undefined without completion, while an empty completion still gives a count. That is why
  // the checks below compare with undefined: 0 completed sets have to show as progress, not as the
  // plan.
  const completed = completion && countDone(set, exercise, completion);
  // More sets than planned count as done too: with a total of 3, both 3 and 4 turn the row green
  // and replace its letter with a check mark.
  const isDone = completed !== undefined && completed >= total;
  const {name, video} = exercise.exercise;
  const picture = getPicture(exercise);
  // Is falsy for other set types and for a missing or zero duration; the row then falls back to
  // ExerciseInfo.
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
          src={picture}
          bg={picture ? '$iconBackground' : '$surfaceInvert'}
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
 * Prefers the image's thumbnail, then its full picture, then the poster of the first video file
 * that has one. Without any of them the result is undefined, and the avatar changes its background
 * to suit the activity icon.
 */
function getPicture({exercise: {image, video}}: PlannedExercise) {
  const poster = video?.filesByKind?.find(file => file?.posterThumbnailPath)?.posterThumbnailPath;
  return image?.thumbnailPath ?? image?.publicPath ?? poster;
}
