import {useMobileTranslation} from '@/i18n';
import {ChallengeRatings, EnjoymentRatings, RatingCard, type RatingOption} from '@/shared/rating';
import {Rating, Stack, Text, XStack, YStack} from '@/ui';
import {activateOnSpace, useArrowKeys} from '@/ui/controls/keyboard';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';

const maxRating = 5;

/** The score that the block asks for; 0 for none. */
function useScore({activeQuestions: [question], formData, onQuestionFormDataChanged}: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  if (!question) return null;
  const {id, type} = question;
  const steps: Partial<Record<string, RatingOption[]>> = {
    intensity: ChallengeRatings({t}),
    smiley: EnjoymentRatings(t),
  };
  return {
    type,
    /** Each with its words. Stars have none. */
    steps: type ? steps[type] : undefined,
    score: parseInt(getQuestionFirstValue(formData[id]) ?? '0', 10),
    change: (score: number) => onQuestionFormDataChanged(id, [score ? String(score) : '']),
  };
}

/** A score from 1 to 5, in the onboarding questionnaire. */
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

/** A second press takes the stars back. */
function RatingBlockStarRating({score, onChange}: ScoreProps) {
  const arrowKeys = useArrowKeys('radio');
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

/** A flame or a face stays chosen until another is pressed. */
const RatingBlockIntensityAndSmileyRating = ({steps, score, onChange}: ScoreProps & {steps: RatingOption[]}) => (
  <RatingCard
    noDeselect
    borderWidth={0}
    options={steps}
    value={score}
    onValueChange={step => onChange(step ?? score)}
  />
);

const looks = {stars: 'star', intensity: 'flame', smiley: 'emoji'} as const;

/** A score from 1 to 5. */
export function RatingBlock_Redesigned(props: BlockProps) {
  const rating = useScore(props);
  if (!rating) return null;
  const {type, steps, score, change} = rating;
  const words = score > 0 && steps?.[score]?.text;
  return (
    <YStack gap="$24">
      <Rating
        type={looks[type as keyof typeof looks]}
        value={score}
        onChange={change}
        accessibilityLabel={props.block.title ?? undefined}
      />
      {words && (
        <Text variant="title2" ta="center" accessibilityLiveRegion="polite">
          {words}
        </Text>
      )}
    </YStack>
  );
}
