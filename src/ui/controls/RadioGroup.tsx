/*
 * Implements a controlled single-choice list. The root shares the current value and a setter
 * through a context; a pressed row calls the setter with its own value, which goes on to the
 * parent's `onChange`. The selection moves only once the parent passes the new value back. The
 * root also adds arrow-key handling for the rows.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {YStack} from '../layout/Stack';
import type {TextContent} from '../text/Text';
import {ControlLabel, type ControlLabelProps, type FreeTextProps} from './ControlLabel';
import {useArrowKeys} from './keyboard';

interface RadioGroupContextValue {
  selected: unknown;
  setSelected: (value: unknown) => void;
}

/**
 * The null default lets a row detect that it has no group and throw, instead of ignoring presses
 * silently.
 */
const RadioGroupContext = createContext<RadioGroupContextValue | null>(null);

interface RadioGroupProps<Value> {
  value?: Value | null;
  /** Also called when the selected row is pressed again. */
  onChange?: (value: Value) => void;
  /** Set it if selecting closes the list: arrow keys then only move the focus. */
  closesOnSelect?: boolean;
  accessibilityLabel?: string;
  children?: ReactNode;
}

function RadioGroupRoot<Value>({
  value,
  onChange,
  closesOnSelect = false,
  accessibilityLabel,
  children,
}: RadioGroupProps<Value>) {
  // Items take values of type unknown, so the compiler doesn't check them against `Value`. The
  // cast holds only if the caller gives the items values of the group's type.
  const setSelected = useLatestCallback((chosen: unknown) => onChange?.(chosen as Value));
  const group = useMemo(() => ({selected: value, setSelected}), [value, setSelected]);
  // If arrow keys also selected, the first one would close such a list before the user reached a
  // later row.
  const arrowKeys = useArrowKeys('radio', {onlyFocus: closesOnSelect});
  return (
    <RadioGroupContext value={group}>
      <YStack {...arrowKeys} role="radiogroup" aria-label={accessibilityLabel} gap="$12">
        {children}
      </YStack>
    </RadioGroupContext>
  );
}

interface RadioRowProps extends ControlLabelProps {
  /**
   * Identifies the row in the group. `value` can't do this, because for the free-text row it holds
   * the typed text.
   */
  itemValue: unknown;
}

function RadioRow({itemValue, ...row}: RadioRowProps) {
  const group = useContext(RadioGroupContext);
  if (!group) throw new Error('Radio compound components cannot be rendered outside the Radio component');
  const press = useLatestCallback(() => group.setSelected(itemValue));
  // Strict equality: the number 1 doesn't match '1', and objects have to be the same reference.
  return <ControlLabel {...row} role="radio" isSelected={group.selected === itemValue} onPress={press} />;
}

interface RadioGroupItemProps {
  label?: TextContent;
  value: unknown;
}

const RadioGroupItem = ({label, value}: RadioGroupItemProps) => <RadioRow label={label} itemValue={value} />;

/** The group's value while the free-text option is selected. */
export const RADIO_GROUP_FREE_TEXT_VALUE = 'free-text';

const RadioGroupFreeTextItem = (props: FreeTextProps) => (
  <RadioRow {...props} variant="input" itemValue={RADIO_GROUP_FREE_TEXT_VALUE} />
);

/** A single-choice list. The parent stores the text of the free-text option. */
export const RadioGroup = Object.assign(RadioGroupRoot, {
  Item: RadioGroupItem,
  FreeTextItem: Object.assign(RadioGroupFreeTextItem, {FreeTextValue: RADIO_GROUP_FREE_TEXT_VALUE}),
});
