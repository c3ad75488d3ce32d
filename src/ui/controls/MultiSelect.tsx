/*
 * Shows the chosen options in a field that opens a bottom sheet with a checkbox list. Only the
 * open state lives here. Each press in the list goes straight to the parent's `onChange`, without
 * a confirm step, and doesn't close the sheet.
 */
import {useState} from 'react';

import {Icon} from '../icons/Icon';
import type {InputProps} from '../inputs/Input';
import {PickerField} from '../inputs/PickerField';
import {BottomSheet} from '../overlays/BottomSheet';
import {CheckGroup} from './CheckGroup';
import type {SelectOption} from './Select';

interface MultiSelectOption<Value> extends SelectOption<Value> {
  /** Can be neither selected nor deselected. */
  isDisabled?: boolean;
}

interface MultiSelectProps<Value> extends Omit<InputProps, 'value' | 'onChange' | 'ref'> {
  options: readonly MultiSelectOption<Value>[];
  value: readonly Value[];
  /** Called on each press, with the values in the order of selection. */
  onChange: (value: Value[]) => void;
  listHeader?: string;
}

export function MultiSelect<Value>({options, value, onChange, listHeader, ...field}: MultiSelectProps<Value>) {
  const [isOpen, setIsOpen] = useState(false);
  // The labels follow the order of `value`, not of the options, and values without an option are
  // dropped below. With options 'g' (Gram) and 'pcs' (Piece), ['pcs', 'x', 'g'] shows "Piece,
  // Gram".
  const labels = value.map(chosen => options.find(option => option.value === chosen)?.label);
  return (
    <>
      <PickerField
        {...field}
        value={labels.filter(Boolean).join(', ')}
        focused={isOpen}
        endAdornment={<Icon name="ChevronDownIcon" size={20} />}
        onOpen={() => setIsOpen(true)}
      />
      <BottomSheet
        open={isOpen}
        onClose={() => setIsOpen(false)}
        accessibilityLabel={listHeader ?? field.label}
        title={listHeader && <BottomSheet.Title title={listHeader} />}
      >
        <CheckGroup selected={value} onChange={onChange}>
          {options.map((option, index) => (
            <CheckGroup.Item key={index} {...option} />
          ))}
        </CheckGroup>
      </BottomSheet>
    </>
  );
}
