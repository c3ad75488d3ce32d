/*
 * Shows the first active question of a block as a rating, in an older and a redesigned form. A
 * shared hook reads the score from the answers, finds the labelled steps for the question's type,
 * and writes changes back as text. The components differ in how they display it: the older one
 * switches between stars and a card of options, while the redesigned one uses a single control
 * with the label of the score below.
 */
import {useMobileTranslation} from '@/i18n';
import {ChallengeRatings, EnjoymentRatings, RatingCard, type RatingOption} from '@/shared/rating';
import {Rating, Stack, Text, XStack, YStack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';

/**
 * Applies to the star row; the labelled ratings bring their own options.
 */
const maxRating = 5;

/**
 * Gives null when the block has no active question, and both blocks then render nothing.
 */
function useScore({activeQuestions: [question], formData, onQuestionFormDataChanged}: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  if (!question) return null;
  const {id, type} = question;
  // Keyed by question type. A type that isn't listed, such as `stars`, has no steps, and that is
  // what sends the older block to the star row.
  const steps: Partial<Record<string, RatingOption[]>> = {
    intensity: ChallengeRatings({t}),
    smiley: EnjoymentRatings(t),
  };
  return {
    type,
    /** Undefined for stars, which have no labels. */
    steps: type ? steps[type] : undefined,
    score: parseInt(getQuestionFirstValue(formData[id]) ?? '0', 10),
    // Zero means "no rating" and is stored as an empty text, so the question keeps an entry: 3
    // becomes `['3']`, and 0 becomes `['']`.
    change: (score: number) => onQuestionFormDataChanged(id, [score ? String(score) : '']),
  };
}

export function RatingBlock(props: BlockProps) {
  const rating = useScore(props);
  if (!rating) return null;
  const {steps, score, change} = rating;
  return (
    <YStack w="100%">
      {steps ? (
        <RatingBlockIntensityAndSmileyRating steps={steps} score={score} onChange={change} />
      ) : (
        <RatingBlockStarRating score={score} onChange={change} />
      )}
    </YStack>
  );
}

interface ScoreProps {
  score: number;
  onChange: (score: number) => void;
}

/** Pressing the selected star clears the rating. */
function RatingBlockStarRating({score, onChange}: ScoreProps) {
  const arrowKeys = useArrowKeys('radio');
  // Colour and checked state follow different rules. With a score of 3, stars 1 to 3 are coloured,
  // but star 3 alone is checked, as a radio group has one selected item.
  return (
    <XStack {...arrowKeys} role="radiogroup" jc="space-between">
      {Array.from({length: maxRating}, (_, index) => index + 1).map(star => (
        <Stack
          key={star}
          {...activateOnSpace}
          role="radio"
          aria-checked={star === score}
          aria-label={String(star)}
          pressStyle={{transform: [{scale: 0.8}]}}
          onPress={() => onChange(star === score ? 0 : star)}
        >
          <MaterialCommunityIcon name="star" size={14} color={star <= score ? 'amber.400' : 'gray.200'} />
        </Stack>
      ))}
    </XStack>
  );
}

/** The selection can be changed, but not cleared. */
const RatingBlockIntensityAndSmileyRating = ({steps, score, onChange}: ScoreProps & {steps: RatingOption[]}) => (
  <RatingCard
    noDeselect
    borderWidth={0}
    options={steps}
    value={score}
    onValueChange={step => onChange(step ?? score)}
  />
);

/**
 * Translates question types into the looks of the rating control. A type outside this table gives
 * undefined.
 */
const ratingTypes = {stars: 'star', intensity: 'flame', smiley: 'emoji'} as const;

export function RatingBlock_Redesigned(props: BlockProps) {
  const rating = useScore(props);
  if (!rating) return null;
  const {type, steps, score, change} = rating;
  // The score itself is the index, so a score of 4 reads `steps[4]`. Stars have no steps and a
  // score of 0 is no rating, so neither shows a text.
  const ratingText = score > 0 && steps?.[score]?.text;
  return (
    <YStack gap="$24">
      <Rating
        type={ratingTypes[type as keyof typeof ratingTypes]}
        value={score}
        onChange={change}
        accessibilityLabel={props.block.title ?? undefined}
      />
      {ratingText && (
        <Text variant="title2" ta="center" accessibilityLiveRegion="polite">
          {ratingText}
        </Text>
      )}
    </YStack>
  );
}
