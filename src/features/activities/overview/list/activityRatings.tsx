/*
 * Turns a numeric score into an icon with a short text. Each component looks its score up in a
 * scale with translated labels and hands the result to a shared line, which renders nothing
 * without an option.
 */
import {useMobileTranslation} from '@/i18n';
import {ChallengeRatings, EnjoymentRatings, type RatingOption} from '@/shared/rating';
import {Text, XStack} from '@/ui';

/** How much the client liked an activity. */
export function YourActivitiesScreenActivityItemRating({rating}: {rating: number | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // 0 and null skip the lookup, and a score that isn't on the scale finds no option.
  return <RatingLine option={rating ? EnjoymentRatings(t, 16)[rating] : undefined} />;
}

/** How strenuous a workout was. */
export function ActivityExhaustionScore({score}: {score: number | null}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return <RatingLine option={score ? ChallengeRatings({t, iconSize: 4})[score] : undefined} />;
}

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
