/*
 * Renders a titled measurement with an optional change beside the value. The parts are also
 * available separately, which lets the goal column combine a title and a value in its own layout.
 */
import type {ReactNode} from 'react';

import {WeightGoalType} from '@/api/schemaTypes.generated';
import {Text, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';
import type {TextProps} from '@/ui/text/Text';

import {ResponseAnswerTitle} from './CheckInPreviewResponseAnswer';

interface MeasurementResponseProps {
  title: string;
  value: string;
  difference?: string;
  /** `surplus` highlights the difference. */
  type?: WeightGoalType;
}

const Value = (props: TextProps) => <Text variant="subtitle1Bold" {...props} />;

/**
 * Takes type out of the props so that it is not passed to Text. Anything but surplus, undefined
 * included, gets the secondary colour.
 */
const Difference = ({type, ...props}: TextProps & Pick<MeasurementResponseProps, 'type'>) => (
  <Text variant="caption1" color={type === WeightGoalType.Surplus ? '$textSuccess' : '$textSecondary'} {...props} />
);

/**
 * The difference is empty when nothing has changed. Boolean turns that into false, since React
 * Native does not accept a bare string outside a Text.
 */
const Measurement = ({title, value, difference, type}: MeasurementResponseProps) => (
  <YStack gap="$4">
    <ResponseAnswerTitle>{title}</ResponseAnswerTitle>
    <XStack gap="$4" ai="baseline" flexWrap="wrap">
      <Value>{value}</Value>
      {Boolean(difference) && <Difference type={type}>{difference}</Difference>}
    </XStack>
  </YStack>
);

export const MeasurementResponse = Object.assign(Measurement, {Title: ResponseAnswerTitle, Value, Difference});

interface MeasurementResponseQuestionWrapperProps {
  children: ReactNode;
  style?: StackProps['style'];
}

/**
 * Grows to take an equal share of the row, whatever the length of its content.
 */
export const MeasurementResponseQuestionWrapper = (props: MeasurementResponseQuestionWrapperProps) => (
  <YStack f={1} {...props} />
);
