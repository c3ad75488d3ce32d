/*
 * Shows how exhausting or enjoyable a workout was, as an icon with a title and a text. `Rating`
 * picks one of two layouts by a feature flag of the coach. Both layouts get their title, icon and
 * text from `useRatingOption`, which looks the score up in a list of options, and differ only in
 * arrangement and icon size.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {ChallengeRatings, EnjoymentRatings} from '@/shared/rating';
import {Square, Text, XStack, YStack} from '@/ui';
import {getTextScale} from '@/ui/text/textScale';

/**
 * The values are also the last part of the translation keys for the titles, so changing one breaks
 * its title.
 */
export const ScoreType = {Exhaustion: 'exhaustion', Enjoyment: 'enjoyment'} as const;
export type ScoreType = (typeof ScoreType)[keyof typeof ScoreType];

interface RatingProps {
  /** 1 to 5. Without a score, only the title is displayed. */
  score: number | null | undefined;
  scoreType: ScoreType;
  iconSide?: 'left' | 'right';
}

/** Styled like the workout player that the coach uses. */
export function Rating(props: RatingProps) {
  const {newTrainingTracker} = useCoachFeatures();
  return newTrainingTracker ? <Rating_New {...props} /> : <Rating_Old {...props} />;
}

interface Sizes {
  /** On the legacy kit's icon scale. */
  flame?: number;
  face?: number;
}

function useRatingOption({score, scoreType}: RatingProps, {flame, face}: Sizes) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const steps = scoreType === ScoreType.Exhaustion ? ChallengeRatings({t, iconSize: flame}) : EnjoymentRatings(t, face);
  // The score is the index in the list: 1 picks the entry after the first. Null and undefined pick
  // entry 0, and a score beyond the list adds nothing to the title.
  return {title: t(`progress_history.${scoreType}`), ...steps[score ?? 0]};
}

export function Rating_New({iconSide = 'left', ...rating}: RatingProps) {
  const {title, Icon, text} = useRatingOption(rating, {face: 32});
  // With the icon on the right, the row is reversed, an automatic margin pushes it to the right
  // edge, and the texts align to that side.
  const isLeft = iconSide === 'left';
  return (
    <XStack
      ai="center"
      gap="$12"
      flexDirection={isLeft ? 'row' : 'row-reverse'}
      flexShrink={1}
      ml={isLeft ? undefined : 'auto'}
    >
      {Icon}
      <YStack ai={isLeft ? 'flex-start' : 'flex-end'} flexShrink={1}>
        <Text variant="body2">{title}</Text>
        <Text variant="subtitle1Bold" textAlign={iconSide}>
          {text}
        </Text>
      </YStack>
    </XStack>
  );
}

/** On narrower screens, two ratings side by side would break the German "anstrengend". */
const width = WINDOW_WIDTH < 390 * getTextScale() ? '100%' : '49%';

/**
 * `iconSide` has no effect in this layout, where the icon comes last.
 */
export function Rating_Old(rating: RatingProps) {
  const {title, Icon, text} = useRatingOption(rating, {flame: 12});
  return (
    <XStack
      ai="center"
      jc="space-between"
      gap="$8"
      width={width}
      p="$12"
      bg="$surfacePrimary"
      borderWidth={1}
      borderColor="$borderPrimary"
      borderRadius="$8"
    >
      <YStack flexShrink={1}>
        <Text variant="body2">{title}</Text>
        <Text variant="button2Bold">{text}</Text>
      </YStack>
      <Square size={48}>{Icon}</Square>
    </XStack>
  );
}
