import {MetricType} from '@/api/schemaTypes.generated';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {measureConverter, MeasurementType, useMeasurementSystem} from '@/shared/measurement';
import {XStack} from '@/ui';

import {Sex} from '../../blocks/bodyQuestions';
import {CircumferenceQuestionWrapper} from '../../blocks/CircumferenceBlock';

import {findAnswer} from './measurementAnswers';
import {MeasurementResponse} from './MeasurementResponse';
import type {ResponseBlockProps} from './response.types';
import {useMeasurementValue} from './useMeasurementValue';

const INCHES_IN_A_FOOT = 12;

/** A height in centimetres, as people say it. */
function useHeightText() {
  const {isMetric} = useMeasurementSystem();
  const {write} = useMeasurementValue(MeasurementType.BodyHeight);
  return (centimetres: string) => {
    if (isMetric) return write(centimetres);
    const inches = Math.round(measureConverter(Number(centimetres), 'cm', 'in'));
    return `${Math.floor(inches / INCHES_IN_A_FOOT)} ft ${inches % INCHES_IN_A_FOOT} in`;
  };
}

/** The body as the client described it: height, weight, fat and sex. */
export function PhysiologyResponse({block: {answers}}: ResponseBlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const {write: formatWeight} = useMeasurementValue(MeasurementType.Weight);
  const formatHeight = useHeightText();
  const formatSex = (sex: string) => t(Number(sex) === Sex.Male ? 'gender.male' : 'gender.female');
  const measures = [
    {metric: MetricType.Height, title: t('height'), write: formatHeight},
    {metric: MetricType.Weight, title: t('weight'), write: formatWeight},
    {metric: MetricType.FatPercent, title: t('fat_percentage'), write: (fat: string) => formatPercent(Number(fat))},
    {metric: MetricType.Sex, title: t('gender.title'), write: formatSex},
  ];
  return (
    // Each cell ends with the space that keeps it from the next row.
    <XStack flexWrap="wrap" jc="space-between" mb={-20}>
      {measures.map(({metric, title, write}) => {
        const value = findAnswer(answers, metric)?.latestAnswer?.value;
        if (!value) return null;
        return (
          <CircumferenceQuestionWrapper key={metric}>
            <MeasurementResponse title={title} value={write(value)} />
          </CircumferenceQuestionWrapper>
        );
      })}
    </XStack>
  );
}
