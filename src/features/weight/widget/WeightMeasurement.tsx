/*
 * Shows a weight in the client's unit above its title. Callers pass kilograms, and the conversion
 * happens here, before the number is formatted for the locale.
 */
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {Text, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

import {useClientWeightUnit} from '../useClientWeightUnit';

interface WeightMeasurementProps extends StackProps {
  title: string;
  weightInKilograms: number;
  isCompleted?: boolean;
}

/**
 * The other props go to the outer stack after its gap, so callers can align the column or override
 * the spacing.
 */
export function WeightMeasurement({title, weightInKilograms, isCompleted, ...props}: WeightMeasurementProps) {
  const {toClientUnit, unitLabel} = useClientWeightUnit();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  return (
    <YStack gap="$4" {...props}>
      <Text variant="subtitle1Bold" color={isCompleted ? '$textSuccess' : '$textPrimary'}>
        {`${getLocalisedNumber(toClientUnit(weightInKilograms))} ${unitLabel}`}
      </Text>
      <Text variant="caption1" color="$textSecondary">
        {title}
      </Text>
    </YStack>
  );
}
