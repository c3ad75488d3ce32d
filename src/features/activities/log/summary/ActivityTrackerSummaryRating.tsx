import {useMobileTranslation} from '@/i18n';
import {EnjoymentRatings, RatingCard} from '@/shared/rating';
import type {StackProps} from '@/ui/layout/Stack';

interface ActivityTrackerSummaryRatingProps extends StackProps {
  /** From 1 to 5. */
  value: number | null | undefined;
  isDisabled: boolean;
  /** Called with null when the client clears the rating. */
  onChange?: (value: number | null) => void;
}

export function ActivityTrackerSummaryRating({
  value,
  isDisabled,
  onChange,
  ...card
}: ActivityTrackerSummaryRatingProps) {
  const {t} = useMobileTranslation();
  const {t: tWorkouts} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <RatingCard
      label={t('activity_tracker.enjoyable_title')}
      options={EnjoymentRatings(tWorkouts)}
      value={value}
      isDisabled={isDisabled}
      onValueChange={onChange}
      // Reserves the line below an editable rating, so that choosing one doesn't move the page.
      isOptionTextDisabled={!value && !onChange}
      {...card}
    />
  );
}
