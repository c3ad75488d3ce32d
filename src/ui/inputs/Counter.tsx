/*
 * Shows a number between two step buttons. It keeps no state: a press reports the value plus or
 * minus 1, and the number changes once the parent passes it back.
 */
import {formatLocaleNumber} from '@/i18n';

import {XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {Add, Subtract} from './AddSubtract';

interface CounterProps {
  value: number;
  onChange: (value: number) => void;
  disabled?: boolean;
  minValue?: number;
  maxValue?: number;
}

/**
 * Both limits are inclusive: at 99, `Add` is disabled by default. A value outside them is
 * displayed unchanged.
 */
export function Counter({value, onChange, disabled = false, minValue = 0, maxValue = 99}: CounterProps) {
  return (
    <XStack alignItems="center" gap="$8">
      <Subtract disabled={disabled || value <= minValue} onPress={() => onChange(value - 1)} />
      <Text
        variant="subtitle1Bold"
        minWidth="$24"
        textAlign="center"
        color={disabled ? '$textTertiary' : undefined}
        accessibilityLiveRegion="polite"
      >
        {formatLocaleNumber(value)}
      </Text>
      <Add disabled={disabled || value >= maxValue} onPress={() => onChange(value + 1)} />
    </XStack>
  );
}
