/*
 * Fills the shared activity card for the two kinds of log. Both take out the values that they
 * render themselves and spread the rest onto the card, which handles icon, source, distance and
 * press. A plain activity shows its own name and rating, whereas a workout takes title,
 * completion, exhaustion and comment from its nested details. Ratings pass through one line
 * component that renders nothing for an unknown or missing score.
 */
import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {ChallengeRatings, EnjoymentRatings, type RatingOption} from '@/shared/rating';
import {Text, XStack} from '@/ui';

import {YourActivitiesScreenActivityItemBase as ItemBase} from './YourActivitiesScreenActivityItemBase';

/**
 * Has no comment on purpose: the two kinds of item take it from different places.
 */
interface ItemProps extends Pick<
  ActivityHistory,
  'type' | 'source' | 'distanceInMeters' | 'durationInSeconds' | 'rating'
> {
  onPress?: () => void;
}

const Name = ({children}: {children: string}) => (
  <Text variant="subtitle1Bold" numberOfLines={1}>
    {children}
  </Text>
);

type ActivityItemProps = ItemProps & Pick<ActivityHistory, 'customActivityName' | 'comment'>;

/**
 * Falls back from the custom name to the translated type, then to an empty string if the type is
 * null as well. A custom activity without a name thus reads "Custom".
 */
export function YourActivitiesScreenActivityItem({
  durationInSeconds,
  rating,
  customActivityName,
  ...frame
}: ActivityItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  return (
    <ItemBase {...frame}>
      <Name>{customActivityName ?? (frame.type ? t(frame.type) : '')}</Name>
      <ItemBase.Duration durationInSeconds={durationInSeconds} />
      {Boolean(rating) && (
        <XStack pt="$4">
          <YourActivitiesScreenActivityItemRating rating={rating} />
        </XStack>
      )}
    </ItemBase>
  );
}

interface WorkoutItemProps extends ItemProps {
  workoutActivity: NonNullable<ActivityHistory['workoutActivity']>;
}

/**
 * The comment is set after the spread, so the workout's own comment wins over anything in the
 * frame. A null completion counts as 100%, but 0 stays 0%, which is why it is checked with ?? and
 * not ||.
 */
export function YourActivitiesScreenWorkoutActivityItem({
  durationInSeconds,
  rating,
  workoutActivity: {title, completionPct, exhaustionScore, comment},
  ...frame
}: WorkoutItemProps) {
  // Has no key prefix, unlike the plain item, because the texts come from two groups of keys.
  const {t} = useMobileTranslation();
  return (
    <ItemBase {...frame} comment={comment}>
      <Name>{title ?? t('activities.fitnessWorkout')}</Name>
      <XStack ai="baseline" jc="space-between" gap="$8" flexWrap="wrap">
        <ItemBase.Duration durationInSeconds={durationInSeconds} />
        <Text variant="subtitle2" color="$textSecondary">
          {`${formatPercent(completionPct ?? 100)} ${t('common.completed')}`}
        </Text>
      </XStack>
      {Boolean(rating || exhaustionScore) && (
        <XStack pt="$4" jc={rating ? 'space-between' : 'flex-end'} gap="$8" flexWrap="wrap">
          <YourActivitiesScreenActivityItemRating rating={rating} />
          <ActivityExhaustionScore score={exhaustionScore} />
        </XStack>
      )}
    </ItemBase>
  );
}

/**
 * Ratings start at 1, so 0 and null both mean unrated. 5 reads "Amazing" and 3 reads "Okay".
 */
function YourActivitiesScreenActivityItemRating({rating}: {rating: number | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return <RatingLine option={rating ? EnjoymentRatings(t, 16)[rating] : undefined} />;
}

/**
 * Uses a scale of its own, on which 4 reads "Hard". If there is no rating beside it, the row is
 * aligned to its end, so that the score stays on the right.
 */
function ActivityExhaustionScore({score}: {score: number | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return <RatingLine option={score ? ChallengeRatings({t, iconSize: 4})[score] : undefined} />;
}

/**
 * Also covers a score outside the scale, whose lookup gives undefined.
 */
function RatingLine({option}: {option: RatingOption | undefined}) {
  if (!option) return null;
  return (
    <XStack ai="center" gap="$4" fs={1}>
      {option.Icon}
      <Text variant="caption1" color="$textSecondary" fs={1}>
        {option.text}
      </Text>
    </XStack>
  );
}
