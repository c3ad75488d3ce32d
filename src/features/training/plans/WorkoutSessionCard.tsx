/*
 * Draws one session as an image card with its name, its number of exercises and, on the right, a
 * paused badge or the number of sets. Pressing it passes the whole session to the caller. The
 * exported component is memoized with `isDeepEqual` as the comparison of its props.
 */
import {memo} from 'react';

import type {WorkoutSessionCard_SessionFragment} from '@/api/operations/training/SharedPlans.generated';
import {useMobileTranslation} from '@/i18n';
import {Badge, ImageCard} from '@/ui';
import type {ImageCardSize} from '@/ui/rows/imageCardSizes';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {useSessionPausedAt} from '../model/useTrainingSessionMetadata';

export type WorkoutSessionCardFragment = WorkoutSessionCard_SessionFragment;

interface WorkoutSessionCardProps {
  session: WorkoutSessionCardFragment;
  onPress: (session: WorkoutSessionCardFragment) => void;
  size?: ImageCardSize;
  /** For cards that share a row. */
  flexHorizontal?: number;
}

function WorkoutSessionCardNoMemo({session, onPress, size, flexHorizontal}: WorkoutSessionCardProps) {
  // Both counts are compared with null below, so 0 is still displayed as a count, whereas null
  // leaves the text out.
  const {name, totalExercises, totalSets, image} = session;
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // Comes from a hook and not from the props, so the badge can change although the memoized props
  // stay the same.
  const isPaused = Boolean(useSessionPausedAt(session));
  return (
    <ImageCard
      size={size}
      flexHorizontal={flexHorizontal}
      imageSource={image?.thumbnailPath}
      title={name ?? ''}
      subtitle={totalExercises !== null && t('activity_count', {count: totalExercises})}
      subtitleRight={
        isPaused ? <Badge value={t('paused')} /> : totalSets !== null && t('set_count', {count: totalSets})
      }
      onPress={() => onPress(session)}
    />
  );
}

/** Unfinished sessions are marked as paused. */
export const WorkoutSessionCard = memo(WorkoutSessionCardNoMemo, isDeepEqual);
