/*
 * Shows a question with numbered options as a slider. The slider works with numbers, but the
 * answer is the id of an option, so a shared hook translates in both directions by way of the
 * option's label. One block shows the slider alone, and the other adds the description of the
 * chosen point.
 */
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {capitalize, Slider, Text, YStack} from '@/ui';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import type {QuestionOption} from '../model/form.types';
import {getEnabledOptions} from '../model/questions';

/**
 * A missing option or description gives an empty text, so callers needn't check for either.
 */
const getDescription = (option: QuestionOption | undefined) => capitalize(option?.description ?? '');

/** For questions whose options are the points of a scale from 0 to 10. */
function useScale({block, findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const question = findQuestionByType('select');
  const options = question ? getEnabledOptions(question) : [];
  // This is an option id, not a point on the scale.
  const chosen = getQuestionFirstValue(question && formData[question.id]);
  // A point without a matching label is ignored. With options labelled 1 to 3, choosing 7 leaves
  // the answer as it was.
  const choose = useLatestCallback((point: number) => {
    const option = options.find(({label}) => label === String(point));
    if (question && option) onQuestionFormDataChanged(question.id, [option.id]);
  });
  return {title: block.title, question, options, option: options.find(({id}) => id === chosen), choose};
}

type Scale = ReturnType<typeof useScale>;

/**
 * The legend describes the first and last option, so the options have to be in the order of the
 * scale. Without an answer the slider gets no value.
 */
const ScaleSlider = ({title, options, option, choose}: Scale) => (
  <Slider
    value={option && parseInt(option.label, 10)}
    onChange={choose}
    legend={{startLabel: getDescription(options[0]), endLabel: getDescription(options.at(-1))}}
    accessibilityLabel={title ?? undefined}
  />
);

export function NpsBlock(props: BlockProps) {
  const scale = useScale(props);
  return scale.question ? <ScaleSlider {...scale} /> : null;
}

/**
 * The description appears once a point is chosen, and is announced to screen readers when it
 * changes.
 */
export function SleepQualityBlock(props: BlockProps) {
  const scale = useScale(props);
  if (!scale.question) return null;
  return (
    <YStack gap="$24">
      <ScaleSlider {...scale} />
      {scale.option && (
        <Text variant="title2" ta="center" accessibilityLiveRegion="polite">
          {getDescription(scale.option)}
        </Text>
      )}
    </YStack>
  );
}
