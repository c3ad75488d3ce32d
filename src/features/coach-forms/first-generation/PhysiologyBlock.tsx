import {MetricType} from '@/api/schemaTypes.generated';

import {FatPercentageQuestion, QuestionWrapper, SexQuestion, WeightQuestion} from '../blocks/bodyQuestions';
import type {BlockProps} from '../model/blockProps';
import type {FormQuestion} from '../model/form.types';
import type {QuestionFinder} from '../model/questions';

import {HeightQuestion} from './HeightQuestion';

const getPhysiologyBlockQuestions = (findQuestionByType: QuestionFinder) => ({
  heightQuestion: findQuestionByType(MetricType.Height),
  weightQuestion: findQuestionByType(MetricType.Weight),
  bodyFatQuestion: findQuestionByType(MetricType.FatPercent),
  sexQuestion: findQuestionByType(MetricType.Sex),
});

/** The body as the coach has to know it to begin with. */
export function PhysiologyBlock({findQuestionByType, validation, formData, onQuestionFormDataChanged}: BlockProps) {
  const {heightQuestion, weightQuestion, bodyFatQuestion, sexQuestion} =
    getPhysiologyBlockQuestions(findQuestionByType);
  const propsOf = (question: FormQuestion) => ({
    question,
    formData,
    onQuestionFormDataChanged,
    error: validation.questionErrors(question.id),
  });
  return (
    <>
      {heightQuestion && <HeightQuestion {...propsOf(heightQuestion)} />}
      {weightQuestion && (
        <QuestionWrapper>
          <WeightQuestion {...propsOf(weightQuestion)} />
        </QuestionWrapper>
      )}
      {bodyFatQuestion && (
        <QuestionWrapper>
          <FatPercentageQuestion {...propsOf(bodyFatQuestion)} />
        </QuestionWrapper>
      )}
      {sexQuestion && (
        <QuestionWrapper>
          <SexQuestion {...propsOf(sexQuestion)} />
        </QuestionWrapper>
      )}
    </>
  );
}
