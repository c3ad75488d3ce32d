/*
 * Renders a list of options as a radio group and reports the one the user picks. The group is
 * built once per render and then placed either straight on the page or inside a bottom sheet that
 * the picker field opens. The selection belongs to the parent: it comes in as `value` and goes out
 * through `onChange`, while the open state of the sheet is kept here.
 */
import {type ReactNode, useState} from 'react';

import {Icon} from '../icons/Icon';
import {FieldLabel, type InputProps} from '../inputs/Input';
import {PickerField} from '../inputs/PickerField';
import {Stack} from '../layout/Stack';
import {BottomSheet} from '../overlays/BottomSheet';
import {RadioGroup} from './RadioGroup';

export interface SelectOption<Value> {
  label: string;
  value: Value;
}

export interface SelectProps<Value> extends Omit<InputProps, 'value' | 'onChange' | 'ref'> {
  options: readonly SelectOption<Value>[];
  value?: Value | null;
  /** Not called when the selected option is pressed again. */
  onChange: (value: Value) => void;
  /** `sheet` is a field that opens the options; `inline` lists them directly. */
  variant?: 'sheet' | 'inline';
  listHeader?: string;
  /** Displayed after the options, usually a `Select.FreeTextItem`. */
  freeFormItem?: ReactNode;
}

export function Select<Value>({
  options,
  value,
  onChange,
  variant = 'sheet',
  label,
  required,
  listHeader,
  freeFormItem,
  ...field
}: SelectProps<Value>) {
  const [isOpen, setIsOpen] = useState(false);
  const choose = (chosen: Value) => {
    // Compared by identity, so object values must be the same references as those in `options`,
    // both here and in the label lookup of the field. With `value` 'a', pressing 'a' just closes
    // the sheet; pressing 'b' reports it first.
    if (chosen !== value) onChange(chosen);
    setIsOpen(false);
  };
  const list = (
    <RadioGroup
      accessibilityLabel={listHeader ?? label}
      value={value}
      onChange={choose}
      closesOnSelect={variant === 'sheet'}
    >
      {options.map((option, index) => (
        <RadioGroup.Item key={index} label={option.label} value={option.value} />
      ))}
      {freeFormItem}
    </RadioGroup>
  );

  // Without a picker field nothing else would show the label, so this variant draws it above the
  // options itself.
  if (variant === 'inline') {
    return (
      <Stack>
        {label && <FieldLabel label={label} required={required} pb="$12" />}
        {list}
      </Stack>
    );
  }
  return (
    <>
      <PickerField
        {...field}
        label={label}
        required={required}
        value={options.find(option => option.value === value)?.label ?? ''}
        focused={isOpen}
        endAdornment={
          <Stack top={2}>
            <Icon name="ChevronDownIcon" size={20} />
          </Stack>
        }
        onOpen={() => setIsOpen(true)}
      />
      <BottomSheet
        open={isOpen}
        onClose={() => setIsOpen(false)}
        accessibilityLabel={listHeader ?? label}
        title={listHeader ? <BottomSheet.Title title={listHeader} /> : undefined}
      >
        {list}
      </BottomSheet>
    </>
  );
}

Select.FreeTextItem = RadioGroup.FreeTextItem;
