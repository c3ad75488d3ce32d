/*
 * Shows height, weight, fat percentage and sex from a physiology block as a wrapping grid. A list
 * pairs each metric with its title and formatter, and each entry is then matched with its answer;
 * metrics without one are left out.
 */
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

/** Formats a height in centimetres, e.g. as "5 ft 11 in". */
function useHeightText() {
  // Only the metric text comes from useMeasurementValue; feet and inches are put together here.
  const {isMetric} = useMeasurementSystem();
  const {formatValue} = useMeasurementValue(MeasurementType.BodyHeight);
  return (centimetres: string) => {
    if (isMetric) return formatValue(centimetres);
    // Rounds to whole inches before splitting them. 182.5 cm is about 71.85 in, so it becomes 72
    // and then "6 ft 0 in"; splitting first and rounding the rest would give "5 ft 12 in".
    const inches = Math.round(measureConverter(Number(centimetres), 'cm', 'in'));
    return `${Math.floor(inches / INCHES_IN_A_FOOT)} ft ${inches % INCHES_IN_A_FOOT} in`;
  };
}

export function PhysiologyResponse({block: {answers}}: ResponseBlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const {formatValue: formatWeight} = useMeasurementValue(MeasurementType.Weight);
  const formatHeight = useHeightText();
  // Answers are stored as text, so the value is made a number before the comparison.
  const formatSex = (sex: string) => t(Number(sex) === Sex.Male ? 'gender.male' : 'gender.female');
  // The order here is the order on screen. Each formatter takes the stored text, so those that
  // need a number convert it themselves.
  const measures = [
    {metric: MetricType.Height, title: t('height'), format: formatHeight},
    {metric: MetricType.Weight, title: t('weight'), format: formatWeight},
    {metric: MetricType.FatPercent, title: t('fat_percentage'), format: (fat: string) => formatPercent(Number(fat))},
    {metric: MetricType.Sex, title: t('gender.title'), format: formatSex},
  ];
  return (
    // Offsets the bottom margin of the last row.
    <XStack flexWrap="wrap" jc="space-between" mb={-20}>
      {measures.map(({metric, title, format}) => {
        const value = findAnswer(answers, metric)?.latestAnswer?.value;
        if (!value) return null;
        return (
          <CircumferenceQuestionWrapper key={metric}>
            <MeasurementResponse title={title} value={format(value)} />
          </CircumferenceQuestionWrapper>
        );
      })}
    </XStack>
  );
}
