/*
 * Shows the rating given in a check-in and, smaller and faded beside it, the one from the previous
 * check-in. The question type selects between stars and a row of icons through a map. Each answer
 * brings its own question type, so the two ratings are looked up separately.
 */
import type {ComponentType} from 'react';

import type {FormQuestionType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {ChallengeRatings, EnjoymentRatings, RatingCardAnimatedView} from '@/shared/rating';
import {Icon, Text, XStack, YStack} from '@/ui';

import {CheckInPreviewResponseAnswer} from './CheckInPreviewResponseAnswer';
import type {ResponseBlockProps} from './response.types';

/**
 * The text "0" is truthy, so it needs its own check to count as no rating.
 */
const isValidAnswerValue = (value: string | null | undefined): value is string => Boolean(value) && value !== '0';

export function RatingResponseBlock({block: {formBlock, answers}}: ResponseBlockProps) {
  // Only the first answer of the block is read.
  const {latestAnswer, previousAnswer} = answers?.[0] ?? {};
  // Without a latest answer the previous one is not shown either. If the latest answer exists but
  // has no valid rating, the title still appears.
  if (!latestAnswer) return null;
  return (
    <XStack gap="$8">
      <CheckInPreviewResponseAnswer f={1} title={formBlock?.title}>
        {isValidAnswerValue(latestAnswer.value) && (
          <RatingCardPreview type={latestAnswer.question?.type} rate={Number(latestAnswer.value)} />
        )}
      </CheckInPreviewResponseAnswer>
      {isValidAnswerValue(previousAnswer?.value) && (
        <YStack ai="flex-end" jc="flex-end" gap="$4" opacity={0.6}>
          <PreviousAnswerTitle />
          <RatingCardPreview type={previousAnswer?.question?.type} rate={Number(previousAnswer?.value)} isPrevious />
        </YStack>
      )}
    </XStack>
  );
}

function PreviousAnswerTitle() {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.response'});
  return <Text variant="caption1">{t('previously')}</Text>;
}

interface RatingCardPreviewProps {
  type: FormQuestionType | null | undefined;
  rate: number;
  /** Smaller, for the previous check-in's rating. */
  isPrevious?: boolean;
}

function RatingCardPreview(props: RatingCardPreviewProps) {
  // A missing type, or one without an entry in the map, shows nothing. The map is declared further
  // down, but it is read only on render, after the module has loaded.
  const Rating = props.type && RatingComponentMap[props.type];
  return Rating ? <Rating {...props} /> : null;
}

const MAX_RATING = 5;

/**
 * Stars are counted from 0, so a rate of 3 colours stars 0, 1 and 2 and leaves 3 and 4 grey.
 */
const StarRatingCardPreview = ({rate, isPrevious}: RatingCardPreviewProps) => (
  <XStack role="img" aria-label={`${rate}/${MAX_RATING}`} gap={isPrevious ? 0 : '$4'}>
    {Array.from({length: MAX_RATING}, (_, star) => (
      <Icon
        key={star}
        name="StarIcon"
        variant="filled"
        size={isPrevious ? '$12' : '$20'}
        color={star < rate ? '$brightYellow' : '$buttonDisabled'}
      />
    ))}
  </XStack>
);

const ICON_SIZE = 24;

/** For the previous check-in, only the selected icon is shown. */
function RatingBlockIntensityAndSmileyRating({type, rate, isPrevious}: RatingCardPreviewProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // The map sends just intensity and smiley here, so anything but intensity means smiley.
  const steps = type === 'intensity' ? ChallengeRatings({t, iconSize: 6}) : EnjoymentRatings(t, ICON_SIZE);
  // Steps without an icon are dropped. For a previous rate of 4 only the step with value 4 is
  // kept; for the latest rating the others stay too, dimmed to an opacity of 0.2.
  const visibleSteps = steps.filter(({Icon: icon, value}) => icon && (!isPrevious || value === rate));
  return (
    <XStack role="img" aria-label={steps[rate]?.text} gap="$8">
      {visibleSteps.map(({Icon: icon, value}) => (
        <YStack key={value} opacity={value === rate ? 1 : 0.2}>
          <RatingCardAnimatedView Icon={icon} scale={false} width={ICON_SIZE} height={ICON_SIZE} />
        </YStack>
      ))}
    </XStack>
  );
}

/**
 * To support another question type, add it here. The type is passed on as a prop, which is how
 * intensity and smiley can share a component.
 */
const RatingComponentMap: Partial<Record<FormQuestionType, ComponentType<RatingCardPreviewProps>>> = {
  intensity: RatingBlockIntensityAndSmileyRating,
  smiley: RatingBlockIntensityAndSmileyRating,
  stars: StarRatingCardPreview,
};
