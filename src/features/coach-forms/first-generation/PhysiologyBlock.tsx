/*
 * Displays the body questions that the form contains, in a fixed order: height, weight, body fat,
 * sex. Each is looked up by its metric type, and a missing one is left out without affecting the
 * rest. `getQuestionProps` combines the block's props with the question for each field.
 */
import {MetricType} from '@/api/schemaTypes.generated';

import {FatPercentageQuestion, QuestionWrapper, SexQuestion, WeightQuestion} from '../blocks/bodyQuestions';
import {getQuestionProps} from '../blocks/useMeasureField';
import type {BlockProps} from '../model/blockProps';
import type {QuestionFinder} from '../model/questions';

import {HeightQuestion} from './HeightQuestion';

const getPhysiologyBlockQuestions = (findQuestionByType: QuestionFinder) => ({
  heightQuestion: findQuestionByType(MetricType.Height),
  weightQuestion: findQuestionByType(MetricType.Weight),
  bodyFatQuestion: findQuestionByType(MetricType.FatPercent),
  sexQuestion: findQuestionByType(MetricType.Sex),
});

export function PhysiologyBlock(props: BlockProps) {
  const {heightQuestion, weightQuestion, bodyFatQuestion, sexQuestion} = getPhysiologyBlockQuestions(
    props.findQuestionByType,
  );
  // Height has no wrapper here because it brings its own: one in metric units, two in imperial.
  // Another one around it would put feet and inches into the same wrapper.
  return (
    <>
      {heightQuestion && <HeightQuestion {...getQuestionProps(props, heightQuestion)} />}
      {weightQuestion && (
        <QuestionWrapper>
          <WeightQuestion {...getQuestionProps(props, weightQuestion)} />
        </QuestionWrapper>
      )}
      {bodyFatQuestion && (
        <QuestionWrapper>
          <FatPercentageQuestion {...getQuestionProps(props, bodyFatQuestion)} />
        </QuestionWrapper>
      )}
      {sexQuestion && (
        <QuestionWrapper>
          <SexQuestion {...getQuestionProps(props, sexQuestion)} />
        </QuestionWrapper>
      )}
    </>
  );
}
