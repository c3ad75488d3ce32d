/*
 * Shows a number field for each active question of a circumference block, in two layouts. A shared
 * hook sorts the questions and gives each a label, and the layouts place the results. Every
 * question is a component of its own, because it calls a hook for its value and the number of
 * questions varies between forms.
 */
import type {ReactNode} from 'react';

import {FormElementControl, NumberInput} from '@/shared/form';
import {MeasurementType} from '@/shared/measurement';
import {Input, Stack, XStack, YStack} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import {sortByMetric} from '../model/questions';

import {circumferenceQuestionOrder, useCircumferenceTranslation} from './useCircumferenceTranslation';
import {getQuestionProps, hasInvalidNumber, type MeasureQuestionProps, useMeasureField} from './useMeasureField';

interface CircumferenceQuestionProps extends MeasureQuestionProps {
  label: string;
}

/**
 * The translated label wins. The question's own label is used when there is no translation, even
 * if that is reported as an empty string, which is why the first fallback is `||` and not `??`.
 */
function useFields(props: BlockProps) {
  const {getLabelForMetric} = useCircumferenceTranslation();
  return sortByMetric(props.activeQuestions, circumferenceQuestionOrder).map(
    (question): CircumferenceQuestionProps => ({
      ...getQuestionProps(props, question),
      // Health assessments also ask for the height here.
      label: getLabelForMetric(question.metricType) || (question.label ?? ''),
    }),
  );
}

export const CircumferenceQuestionWrapper = ({children}: {children: ReactNode}) => (
  <Stack w="40%" mb="$20">
    {children}
  </Stack>
);

export const CircumferenceBlock = (props: BlockProps) =>
  useFields(props).map(field => <CircumferenceQuestion key={field.question.id} {...field} />);

/**
 * The label is split off because the remaining props are exactly what the measuring helpers take.
 */
function CircumferenceQuestion({label, ...props}: CircumferenceQuestionProps) {
  const {value, unit, change} = useMeasureField(props, MeasurementType.BodyMeasurementLength);
  return (
    <CircumferenceQuestionWrapper>
      <FormElementControl label={label} _formControlLabel={{color: 'text.secondaryText'}}>
        <NumberInput
          allowDecimal
          value={value}
          onChange={change}
          placeholder={unit}
          isInvalid={hasInvalidNumber(props)}
        />
      </FormElementControl>
    </CircumferenceQuestionWrapper>
  );
}

/**
 * A lone field in a later row gets an empty neighbour, which keeps it as wide as the fields above.
 * In the first row there is nothing to line up with, so a single field fills the whole width.
 */
export function CircumferenceBlock_Redesigned(props: BlockProps) {
  const fields = useFields(props);
  // Cuts the fields into pairs. Five fields make three rows: 0 and 1, 2 and 3, and then 4 alone,
  // because `slice` stops at the end of the array.
  const rows = Array.from({length: Math.ceil(fields.length / 2)}, (_, row) => fields.slice(2 * row, 2 * row + 2));
  return (
    <YStack gap="$16">
      {rows.map((row, index) => (
        <XStack key={index} gap="$16">
          {row.map(field => (
            <Stack key={field.question.id} f={1}>
              <CircumferenceQuestion_Redesigned {...field} />
            </Stack>
          ))}
          {index > 0 && row.length === 1 && <Stack f={1} />}
        </XStack>
      ))}
    </YStack>
  );
}

function CircumferenceQuestion_Redesigned({label, ...props}: CircumferenceQuestionProps) {
  const {input} = useMeasureField(props, MeasurementType.BodyMeasurementLength);
  return <Input {...input} label={label} />;
}
