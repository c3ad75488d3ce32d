/*
 * Shows the answers of a block as a wrapping grid of titled values, each with its change since the
 * previous check-in if the settings allow it. Both texts come from useMeasurementValue, set up for
 * body lengths.
 */
import {MeasurementType} from '@/shared/measurement';
import {XStack} from '@/ui';

import {CircumferenceQuestionWrapper} from '../../blocks/CircumferenceBlock';
import {useCircumferenceTranslation} from '../../blocks/useCircumferenceTranslation';

import {MeasurementResponse} from './MeasurementResponse';
import type {ResponseBlockProps} from './response.types';
import {useMeasurementValue} from './useMeasurementValue';
import {useWeightDisplaySettings} from './useWeightDisplaySettings';

export function BodyCircumferenceResponse({block}: ResponseBlockProps) {
  const {getLabelForMetric} = useCircumferenceTranslation();
  const {formatValue, formatDifference} = useMeasurementValue(MeasurementType.BodyMeasurementLength);
  // The same setting governs the change shown here and the one next to the weight in
  // BodyMeasurementResponse.
  const {displayWeightDifference} = useWeightDisplaySettings();
  return (
    // Offsets the bottom margin of the last row.
    <XStack flexWrap="wrap" jc="space-between" mb={-20}>
      {block.answers?.map(answer => {
        // The empty object lets the destructuring pass when the answer or its latestAnswer is
        // null; the next check then skips the entry.
        const {id, question, value} = answer?.latestAnswer ?? {};
        if (!answer || !question || !value) return null;
        return (
          <CircumferenceQuestionWrapper key={id}>
            <MeasurementResponse
              // Health assessments also ask for the height here.
              title={getLabelForMetric(question.metricType) || (question.label ?? '')}
              value={formatValue(value)}
              difference={displayWeightDifference ? formatDifference(answer) : undefined}
            />
          </CircumferenceQuestionWrapper>
        );
      })}
    </XStack>
  );
}
