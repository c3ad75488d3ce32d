/*
 * Draws an exercise as a row: picture, name with a line of details, and marks at the end. The type
 * decides the details: a video shows its length and whether it was watched, while other exercises
 * show the planned values, the client's note icon and whatever the caller adds. Planned values
 * pass through the card untouched to the line that formats them, and the watched mark reads the
 * recorded sets from context.
 */
import type {ReactNode} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {useMeasurementSystem} from '@/shared/measurement';
import {displayReps, displayWeightRange, type PlannedReps, type PlannedWeight} from '@/shared/workouts';
import {getExerciseImageSource} from '@/shared/workouts/exercise';
import {Icon, Image, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

import {CheckedExercise} from './CheckedExercise';
import {useSetPerformance} from './setPerformance';

/**
 * The least a card needs. Callers may pass richer objects, and get the same type back in
 * `onPress`.
 */
interface CardExercise {
  name?: string | null;
  image?: {thumbnailPath?: string | null} | null;
  video?: {id: string; metadata?: {mediaDurationInSeconds?: number | null} | null} | null;
  clientPrivateNote?: string | null;
}

interface ExerciseCardProps<Exercise extends CardExercise> {
  exercise: Exercise;
  /**
   * Without it the card is neither a button nor does it react to touch.
   */
  onPress?: (exercise: Exercise, note: string | null) => void;
  /** Planned number of sets. */
  rounds?: number | null;
  /** Planned number of drops. */
  dropsCount?: number;
  /** In the client's units, like `weight`. */
  reps?: PlannedReps | null;
  weight?: PlannedWeight | null;
  /**
   * Not displayed. It is only handed to `onPress`; the note icon depends on the exercise's
   * `clientPrivateNote`.
   */
  note?: string | null;
  adorment?: ReactNode;
  /** Bold text before the planned values. */
  exerciseInfoPrefix?: string;
  borderColor?: string;
  /**
   * For rows in a list: drops the frame and the round corners, and keeps a line below.
   */
  borderBottomOnly?: boolean;
  /** Client-created exercises have no planned values. */
  isClientCreated?: boolean;
  /** Index of the set in the session. */
  exerciseIndex?: number;
  /** Videos show their duration and whether they were watched. */
  exerciseType?: ActivityType | null;
}

/**
 * What isn't named here ends up in `planned` and goes to `PlannedLine`. A new prop for the card
 * itself must be named, or it is passed on there.
 */
export function ExerciseCard<Exercise extends CardExercise>({
  exercise,
  onPress,
  note,
  adorment,
  borderColor = '$borderPrimary',
  borderBottomOnly = false,
  isClientCreated = false,
  exerciseIndex = 0,
  exerciseType,
  ...planned
}: ExerciseCardProps<Exercise>) {
  const {name, image, video, clientPrivateNote} = exercise;
  // Takes precedence over `isClientCreated`: a video shows its length either way.
  const isVideo = exerciseType === ActivityType.Video;
  return (
    <XStack
      f={1}
      minHeight={80}
      p="$4"
      ai="stretch"
      bg="$surfacePrimary"
      borderColor={borderColor}
      borderWidth={borderBottomOnly ? 0 : 1}
      borderBottomWidth={1}
      br={borderBottomOnly ? 0 : '$8'}
      {...(onPress && {
        accessibilityRole: 'button',
        // A missing note becomes null, so the handler has just one empty value to deal with.
        onPress: () => onPress(exercise, note ?? null),
        pressStyle: {opacity: 0.5},
      })}
    >
      <Image
        source={getExerciseImageSource(image?.thumbnailPath)}
        contentFit={getResizeMode(image?.thumbnailPath)}
        width={80}
        br="$4"
      />
      <YStack f={1} jc="center" py="$8" px="$12">
        <LegacyText fontWeight="$semiBold" numberOfLines={2}>
          {name}
        </LegacyText>
        {isVideo ? (
          <VideoLength seconds={video?.metadata?.mediaDurationInSeconds} />
        ) : (
          !isClientCreated && <PlannedLine {...planned} />
        )}
      </YStack>
      <XStack ai="center" gap="$8" pr="$12">
        {isVideo ? (
          <WatchedMark exerciseIndex={exerciseIndex} />
        ) : (
          <>
            {Boolean(clientPrivateNote) && <Icon name="NoteIcon" size="$20" />}
            {adorment}
          </>
        )}
      </XStack>
    </XStack>
  );
}

type PlannedLineProps = Pick<
  ExerciseCardProps<CardExercise>,
  'rounds' | 'dropsCount' | 'reps' | 'weight' | 'exerciseInfoPrefix'
>;

/**
 * Joins the planned values that exist with dots, in the order sets, drops, reps, weight.
 */
function PlannedLine({rounds, dropsCount, reps, weight, exerciseInfoPrefix}: PlannedLineProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {measurementSystem: system} = useMeasurementSystem();
  // Missing values, and counts of 0, leave a falsy entry that is filtered out before joining, so
  // no stray separator appears. Reps and weight count only if they have a range.
  const parts = [
    rounds && t('set_count', {count: rounds}),
    dropsCount && t('activity.drop', {count: dropsCount}),
    reps?.range && displayReps(t, system, reps),
    weight?.range && displayWeightRange(system, weight),
  ];
  return (
    <LegacyText fontSize="$13" color="gray.500">
      {Boolean(exerciseInfoPrefix) && (
        <LegacyText fontSize="$13" fontWeight="$bold">
          {exerciseInfoPrefix}
        </LegacyText>
      )}
      {parts.filter(Boolean).join(' · ')}
    </LegacyText>
  );
}

/**
 * An unknown length is formatted as 0 seconds.
 */
function VideoLength({seconds}: {seconds: number | null | undefined}) {
  const {formatDurationNumeric} = useFormatDuration();
  const {value, unit} = formatDurationNumeric({durationInSeconds: seconds ?? 0});
  return (
    <LegacyText fontSize="$13" color="gray.500">
      {`${value} ${unit}`}
    </LegacyText>
  );
}

/**
 * A video has no rounds, drops or superset children, so its record is looked up in round 0 with
 * null for the others. The nulls matter: undefined would match any value.
 */
function WatchedMark({exerciseIndex}: {exerciseIndex: number}) {
  const done = useSetPerformance({exerciseIndex, dropIndex: null, supersetChildIndex: null, roundIndex: 0});
  return <CheckedExercise isDone={Boolean(done)} />;
}

/** Drawings are shown in full. Photos and the placeholder fill the frame. */
const getResizeMode = (uri: string | null | undefined) =>
  uri && /exercise\/images|tenants/.test(uri) ? 'contain' : 'cover';
