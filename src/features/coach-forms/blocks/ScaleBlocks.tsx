import {useLatestCallback} from '@/core/react/useLatestCallback';
import {capitalize, Slider, Text, YStack} from '@/ui';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import type {QuestionOption} from '../model/form.types';
import {getEnabledOptions} from '../model/questions';

const describe = (option: QuestionOption | undefined) => capitalize(option?.description ?? '');

/** A question whose options are the points of a scale from 0 to 10. */
function useScale({block, findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const question = findQuestionByType('select');
  const options = question ? getEnabledOptions(question) : [];
  const chosen = getQuestionFirstValue(question && formData[question.id]);
  const choose = useLatestCallback((point: number) => {
    const option = options.find(({label}) => label === String(point));
    if (question && option) onQuestionFormDataChanged(question.id, [option.id]);
  });
  return {title: block.title, question, options, option: options.find(({id}) => id === chosen), choose};
}

type Scale = ReturnType<typeof useScale>;

const ScaleSlider = ({title, options, option, choose}: Scale) => (
  <Slider
    value={option && parseInt(option.label, 10)}
    onChange={choose}
    legend={{startLabel: describe(options[0]), endLabel: describe(options.at(-1))}}
    accessibilityLabel={title ?? undefined}
  />
);

/** How likely the client is to recommend the coach. */
export function NpsBlock(props: BlockProps) {
  const scale = useScale(props);
  return scale.question ? <ScaleSlider {...scale} /> : null;
}

/** How well the client sleeps. */
export function SleepQualityBlock(props: BlockProps) {
  const scale = useScale(props);
  if (!scale.question) return null;
  return (
    <YStack gap="$24">
      <ScaleSlider {...scale} />
      {scale.option && (
        <Text variant="title2" ta="center" accessibilityLiveRegion="polite">
          {describe(scale.option)}
        </Text>
      )}
    </YStack>
  );
}
