/*
 * Shows a date as a read-only text field that acts as one button and opens a date picker when
 * pressed. The field's label, error state and hint come from the surrounding form element through
 * context. The component keeps no date itself: a confirmed choice goes to the caller, and the text
 * changes once a new `date` is passed in.
 */
import type {Ref} from 'react';
import {View} from 'react-native';

import type {PickerMode} from '@/platform/dateTimePicker.types';
import {useFormatDate} from '@/shared/formatting';
import {Stack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {useDateTimePicker} from '@/ui/inputs/useDateTimePicker';
import {useFieldState} from '@/ui/inputs/useFieldState';
import {LegacyInput, MaterialCommunityIcon} from '@/ui/legacy';
import type {LegacyInputProps} from '@/ui/legacy/LegacyInput';

import {useFormElement} from './FormElementControl';

export interface DatePickerProps {
  ref?: Ref<View>;
  date?: Date | null;
  mode?: PickerMode;
  onChangeDate?: (date: Date) => void;
  formatDate?: (date: Date) => string;
  isDisabled?: boolean;
  /**
   * Both limits reach the picker through the rest props, not by name.
   */
  minimumDate?: Date;
  maximumDate?: Date;
  /**
   * Spread last onto the inner input, so it overrides the text and state set there, but not what
   * the outer button announces.
   */
  _input?: Partial<LegacyInputProps>;
}

export function DatePicker({
  ref,
  date,
  mode = 'date',
  onChangeDate,
  formatDate,
  isDisabled = false,
  _input,
  ...limits
}: DatePickerProps) {
  const format = useFormatDate({format: mode});
  const state = useFormElement();
  const {accessibilityHint} = useFieldState(state);
  const picker = useDateTimePicker({...limits, mode, title: state.label, onConfirm: chosen => onChangeDate?.(chosen)});
  // Without a date neither formatter runs and the text is empty.
  const text = date ? (formatDate ?? format.formatDate)(date) : '';
  return (
    <>
      <Stack
        ref={ref}
        accessible
        accessibilityRole="button"
        accessibilityLabel={getAccessibleName('Press to change date')}
        accessibilityValue={{text}}
        accessibilityHint={accessibilityHint}
        accessibilityState={{disabled: isDisabled}}
        disabled={isDisabled}
        onPress={() => picker.open(date ?? new Date())}
      >
        <View pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
          <LegacyInput
            value={text}
            editable={false}
            tabIndex={-1}
            isDisabled={isDisabled}
            isInvalid={state.isInvalid}
            endElement={<MaterialCommunityIcon name="calendar-blank" size="lg" mr="$8" />}
            {..._input}
          />
        </View>
      </Stack>
      {picker.sheet}
    </>
  );
}
