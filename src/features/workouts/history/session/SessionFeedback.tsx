/*
 * Sums up a finished session: how much was completed and how the client rated it. A coach feature
 * flag picks one of two layouts that take the same props but use different parts of them: the old
 * one shows praise beside the coach's photo, the new one figures with the duration. Both hand the
 * scores to the shared Rating.
 */
import {useCoachFeatures} from '@/core/profile/useProfile';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {Rating, ScoreType} from '@/shared/workouts/log';
import {Image, ProgressBar, Separator, Text, XStack, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {LegacyText} from '@/ui/legacy';
import {getScaledFlexWrap} from '@/ui/text/textScale';

import {CompletionBar} from '../CompletionBar';

interface SessionFeedbackProps {
  coachAvatar: string | null | undefined;
  /**
   * Decides about the photo and the card's overlap by itself; a missing avatar address doesn't
   * switch them off.
   */
  hasCoachImage: boolean;
  /** From 1 to 5, or 0 if not rated. */
  enjoymentScore: number;
  /**
   * Same scale as the enjoyment score.
   */
  exhaustionScore: number;
  /** Null if unknown. */
  completionPct: number | null;
  /**
   * Hides the praise card in the old layout. The new layout doesn't read it.
   */
  isClientCreated: boolean;
  /**
   * Shown by the new layout alone, in whole minutes.
   */
  durationInSeconds: number;
}

export function SessionFeedback(props: SessionFeedbackProps) {
  const {newTrainingTracker} = useCoachFeatures();
  return newTrainingTracker ? <SessionFeedback_New {...props} /> : <SessionFeedback_Old {...props} />;
}

/**
 * Half of this is the corner radius, which turns the square photo into a circle.
 */
const AVATAR_SIZE = 80;
/** How far the coach's photo overlaps the card. */
const OVERLAP = 10;

/**
 * With a photo, the card moves 10 to the left, beneath the photo, which the z-index keeps on top.
 * The left padding of 10 + 14 = 24 makes up for the hidden strip and leaves 14 between photo and
 * text. Without a photo the margin is 0 and the normal padding applies. An unknown percentage
 * drops the figure and the bar but keeps the praise.
 */
function SessionFeedback_Old({
  coachAvatar,
  hasCoachImage,
  enjoymentScore,
  exhaustionScore,
  completionPct,
  isClientCreated,
}: SessionFeedbackProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <YStack p="$16" gap="$12">
      {!isClientCreated && (
        <XStack ai="center">
          {hasCoachImage && (
            <YStack zi="$4" br={AVATAR_SIZE / 2} boxShadow="0px 2px 6px rgba(0, 0, 0, 0.2)">
              <Image
                source={coachAvatar ?? ''}
                alt={getAccessibleName('coach avatar')}
                width={AVATAR_SIZE}
                height={AVATAR_SIZE}
                br={AVATAR_SIZE / 2}
              />
            </YStack>
          )}
          <YStack
            f={1}
            gap="$4"
            py="$12"
            pr="$16"
            pl={hasCoachImage ? OVERLAP + 14 : '$16'}
            ml={hasCoachImage ? -OVERLAP : 0}
            bg="$surfacePrimary"
            borderWidth={1}
            borderColor="$borderPrimary"
            br="$8"
          >
            <LegacyText variant="subtitle1" numberOfLines={2}>
              {t('single_session_good_job_title')}
            </LegacyText>
            {completionPct !== null && (
              <>
                <LegacyText>{`${formatPercent(completionPct)} ${t('progress_history.exercises_completed')}`}</LegacyText>
                <CompletionBar completionPct={completionPct} />
              </>
            )}
          </YStack>
        </XStack>
      )}
      <XStack jc="space-between" flexWrap="wrap" rowGap="$8">
        <Rating score={exhaustionScore} scoreType={ScoreType.Exhaustion} />
        <Rating score={enjoymentScore} scoreType={ScoreType.Enjoyment} />
      </XStack>
    </YStack>
  );
}

function SessionFeedback_New({
  enjoymentScore,
  exhaustionScore,
  completionPct,
  durationInSeconds,
}: SessionFeedbackProps) {
  // No key prefix here, because the texts come from both "workouts" and "common".
  const {t} = useMobileTranslation();
  // Rounds down to full hours, then takes them off the full minutes: 3900 seconds give 1 hour and
  // 65 - 60 = 5 minutes. Leftover seconds are dropped, so 59 seconds read as 0 minutes.
  const hours = Math.floor(durationInSeconds / 3600);
  const minutes = Math.floor(durationInSeconds / 60) - 60 * hours;
  // An unknown percentage appears as a dash over an empty bar, so the text is what tells it from a
  // real 0%. The hour part is left out below one hour, while the minutes stay even when they are
  // 0.
  return (
    <YStack px="$16" py="$12" gap="$12">
      <XStack jc="space-between" gap="$16" flexWrap={getScaledFlexWrap()}>
        <YStack>
          <Text variant="title2">{completionPct === null ? '–' : formatPercent(completionPct)}</Text>
          <Text variant="body2" color="$textSecondary">
            {t('workouts.sets_completed')}
          </Text>
        </YStack>
        <YStack ai="flex-end" ml="auto">
          <Text variant="title2">
            {hours > 0 && (
              <>
                {`${hours} `}
                <Text variant="body2">{`${t('common.short_duration.hour')} `}</Text>
              </>
            )}
            {`${minutes} `}
            <Text variant="body2">{t('common.short_duration.minute')}</Text>
          </Text>
          <Text variant="body2" color="$textSecondary" ta="right">
            {t('common.Duration')}
          </Text>
        </YStack>
      </XStack>
      <ProgressBar progress={completionPct ?? 0} accessibilityLabel={t('workouts.sets_completed')} />
      <Separator />
      <XStack jc="space-between" gap="$16" flexWrap={getScaledFlexWrap()}>
        <Rating score={exhaustionScore} scoreType={ScoreType.Exhaustion} iconSide="left" />
        <Rating score={enjoymentScore} scoreType={ScoreType.Enjoyment} iconSide="right" />
      </XStack>
      <Separator />
    </YStack>
  );
}
