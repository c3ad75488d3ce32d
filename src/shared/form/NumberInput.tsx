import {formatDecimal} from '@/i18n';
import {useFieldState} from '@/ui/inputs/useFieldState';
import {LegacyInput, LegacyText} from '@/ui/legacy';
import type {LegacyInputProps} from '@/ui/legacy/LegacyInput';

import {useFormElement} from './FormElementControl';
import {acceptNumberText} from './numberText';

export interface NumberInputProps extends Omit<LegacyInputProps, 'value' | 'onChange' | 'onChangeText'> {
  value?: number | string | null;
  /** Given the number as text, as the field shows it: it may be half typed. */
  onChange?: (text: string) => void;
  unit?: string;
  /** A change beyond it is not taken. */
  maxValue?: number;
  allowDecimal?: boolean;
}

/** Comma or point, whichever was typed: the field shows the language's own sign, and `parseNumberInput` goes by it. */
const showNumber = (value: NumberInputProps['value']) => formatDecimal(String(value ?? ''));

/** A field for a number. It shows the `value` that it is given. */
export function NumberInput({value, onChange, unit, maxValue, allowDecimal = false, ...props}: NumberInputProps) {
  const {label, ...state} = useFormElement();
  const described = useFieldState(state);
  const change = (text: string) => {
    const accepted = acceptNumberText(text, {allowDecimal, maxValue});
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
