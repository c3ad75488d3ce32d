/*
 * Draws one logged workout as a card: title, then a pill or a completion bar, then the two
 * ratings. The card picks which parts appear, and the small components below it turn a single
 * value into text and a drawing. Whether the ratings stand side by side is worked out once, when
 * the module loads, from window width and text scale: at scale 1.2 the limit is 432, so a window
 * 390 wide stacks them.
 */
import {formatPercent, useMobileTranslation} from '@/i18n';
import {WINDOW_WIDTH} from '@/platform/windowSize';
import {ChallengeRatings, EnjoymentRatings} from '@/shared/rating';
import {Icon, Square, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';
import {getTextScale} from '@/ui/text/textScale';

import {CompletionBar} from '../CompletionBar';

/** On narrower screens, "Anstrengend" would wrap. */
const hasSpaceForTwo = WINDOW_WIDTH >= 360 * getTextScale();

interface WorkoutHistoryCardProps {
  title: string | null;
  /** From 1 to 5, or 0 if not rated. */
  enjoymentScore: number | null;
  /**
   * Same scale as the enjoyment score; null is shown like 0.
   */
  exhaustionScore: number | null;
  /**
   * Null leaves out the bar, whereas 0 still draws an empty one.
   */
  completionPct: number | null;
  /** There was no plan, so there is no completion percentage. */
  isClientCreated: boolean | null;
}

export function WorkoutHistoryCard({
  title,
  enjoymentScore,
  exhaustionScore,
  completionPct,
  isClientCreated,
}: WorkoutHistoryCardProps) {
  // A client-created workout gets the pill even if a percentage is present. With false or null
  // there, 80 draws the bar, and so does 0, because the test is against null and not for
  // truthiness.
  return (
    <YStack f={1} p="$12" gap="$12" bg="$surfacePrimary" borderWidth={1} borderColor="$borderPrimary" br="$12">
      <XStack jc="space-between" gap="$8">
        <LegacyText variant="subtitle1" numberOfLines={1} f={1}>
          {title}
        </LegacyText>
        <Icon name="FitnessWorkoutIcon" size={20} color="$coachPrimary" />
      </XStack>
      {isClientCreated && <CustomWorkoutPill />}
      {!isClientCreated && completionPct !== null && <CompletionPctBar completionPct={completionPct} />}
      <XStack gap="$8" flexDirection={hasSpaceForTwo ? 'row' : 'column'}>
        <Rating score={exhaustionScore} scoreType={ScoreType.Exhaustion} />
        <Rating score={enjoymentScore} scoreType={ScoreType.Enjoyment} />
      </XStack>
    </YStack>
  );
}

function CustomWorkoutPill() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts_history'});
  return (
    <YStack alignSelf="flex-start" miw="60%" ai="center" py="$4" px="$8" br="$16" bg="$surfaceTertiary">
      <LegacyText variant="subtitle2" numberOfLines={1}>
        {t('custom_workout')}
      </LegacyText>
    </YStack>
  );
}

function CompletionPctBar({completionPct}: {completionPct: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.progress_history'});
  return (
    <XStack ai="center" gap="$12">
      <LegacyText variant="h4">{formatPercent(completionPct)}</LegacyText>
      <YStack f={1} gap="$4">
        <LegacyText variant="caption" color="text.secondaryText">
          {t('exercises_completed')}
        </LegacyText>
        <CompletionBar completionPct={completionPct} />
      </YStack>
    </XStack>
  );
}

/**
 * Exhaustion has the value 0 and is therefore falsy, so compare against the member instead of
 * testing for truth.
 */
enum ScoreType {
  Exhaustion,
  Enjoyment,
}

interface RatingProps {
  score: number | null;
  scoreType: ScoreType;
}

/**
 * Looks up the drawing and label by using the score as an index: 4 takes levels[4], while null, or
 * a score beyond the list, falls back to levels[0]. That entry has to exist, or the destructuring
 * throws.
 */
function Rating({score, scoreType}: RatingProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const isExhaustion = scoreType === ScoreType.Exhaustion;
  const levels = isExhaustion ? ChallengeRatings({t, iconSize: 4}) : EnjoymentRatings(t, 20);
  const {Icon: drawing, text} = levels[score ?? 0] ?? levels[0]!;
  // In a row both ratings grow equally and share the width; stacked, they keep their natural
  // height. The minimum height of 20 matches the drawing, so a level without one takes up as much
  // room.
  return (
    <YStack f={hasSpaceForTwo ? 1 : undefined} gap="$4">
      <LegacyText variant="caption" color="text.secondaryText">
        {t(isExhaustion ? 'progress_history.exhaustion' : 'progress_history.enjoyment')}
      </LegacyText>
      <XStack ai="center" gap="$4" minHeight={20}>
        {drawing && (
          <Square size="$20" ai="center" jc="center">
            {drawing}
          </Square>
        )}
        <LegacyText variant="subtitle2" flexShrink={1}>
          {text}
        </LegacyText>
      </XStack>
    </YStack>
  );
}
