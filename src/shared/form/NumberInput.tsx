/*
 * Renders a controlled field for numbers. Typed text is sanitized, reformatted by `showNumber` and
 * handed to `onChange`; the field shows the result once the caller passes it back as `value`. The
 * label and the invalid state come from `useFormElement`, but props given by the caller override
 * the label.
 */
import {formatDecimal} from '@/i18n';
import {useFieldState} from '@/ui/inputs/useFieldState';
import {LegacyInput, LegacyText} from '@/ui/legacy';
import type {LegacyInputProps} from '@/ui/legacy/LegacyInput';

import {useFormElement} from './FormElementControl';
import {sanitizeNumberInput} from './sanitizeNumberInput';

export interface NumberInputProps extends Omit<LegacyInputProps, 'value' | 'onChange' | 'onChangeText'> {
  value?: number | string | null;
  /** Called with the displayed text, which may be incomplete. */
  onChange?: (text: string) => void;
  unit?: string;
  /** Changes to a greater value are ignored. */
  maxValue?: number;
  allowDecimal?: boolean;
}

/** Uses the decimal separator of the app's language, which `parseNumberInput` expects. */
const showNumber = (value: NumberInputProps['value']) => formatDecimal(String(value ?? ''));

export function NumberInput({value, onChange, unit, maxValue, allowDecimal = false, ...props}: NumberInputProps) {
  const {label, ...state} = useFormElement();
  const described = useFieldState(state);
  const change = (text: string) => {
    const accepted = sanitizeNumberInput(text, {allowDecimal, maxValue});
    // Null means that the change is refused: `onChange` isn't called and `value` stays as it was.
    // Empty text isn't null, so clearing the field does reach the caller.
    if (accepted !== null) onChange?.(showNumber(accepted));
  };
  return (
    <LegacyInput
      accessibilityLabel={label}
      {...described}
      isInvalid={state.isInvalid}
      keyboardType={allowDecimal ? 'decimal-pad' : 'number-pad'}
      endElement={unit && <LegacyText mx="$12">{unit}</LegacyText>}
      {...props}
      value={showNumber(value)}
      onChangeText={change}
    />
  );
}
