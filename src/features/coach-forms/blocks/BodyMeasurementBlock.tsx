/*
 * Shows the weight and body fat questions of a form block in two layouts. Both get their fields
 * from the same function, which looks the questions up by metric type and builds an element for
 * each one found. The layouts only decide how to wrap those elements.
 */
import {MetricType} from '@/api/schemaTypes.generated';
import {Stack, XStack} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import type {QuestionFinder} from '../model/questions';

import {FatPercentageQuestion, QuestionWrapper, WeightQuestion} from './bodyQuestions';
import {getQuestionProps} from './useMeasureField';

const getBodyMeasurementQuestions = (findQuestionByType: QuestionFinder) => ({
  weightQuestion: findQuestionByType(MetricType.Weight),
  bodyFatQuestion: findQuestionByType(MetricType.FatPercent),
});

/**
 * A question that isn't found leaves its field falsy. The layouts check for that before adding a
 * wrapper, which would otherwise take up space with nothing in it.
 */
function getFields(props: BlockProps) {
  const {weightQuestion, bodyFatQuestion} = getBodyMeasurementQuestions(props.findQuestionByType);
  return {
    weight: weightQuestion && <WeightQuestion {...getQuestionProps(props, weightQuestion)} />,
    bodyFat: bodyFatQuestion && <FatPercentageQuestion {...getQuestionProps(props, bodyFatQuestion)} />,
  };
}

export function BodyMeasurementBlock(props: BlockProps) {
  const {weight, bodyFat} = getFields(props);
  return (
    <>
      {weight && <QuestionWrapper>{weight}</QuestionWrapper>}
      {bodyFat && <QuestionWrapper>{bodyFat}</QuestionWrapper>}
    </>
  );
}

/**
 * Two fields share the row equally, and a single one takes its full width.
 */
export function BodyMeasurementBlock_Redesigned(props: BlockProps) {
  const {weight, bodyFat} = getFields(props);
  return (
    <XStack gap="$16">
      {weight && <Stack f={1}>{weight}</Stack>}
      {bodyFat && <Stack f={1}>{bodyFat}</Stack>}
    </XStack>
  );
}
