/*
 * Implements a controlled multiple-choice list. The root puts the selected values and a toggle
 * handler in a context, and each row reads its checked state from there and sends its value back
 * when pressed. The handler passes a new array to the parent, and the rows change only once the
 * parent returns it as `selected`.
 */
import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {YStack} from '../layout/Stack';
import type {TextContent} from '../text/Text';
import {ControlLabel, type ControlLabelProps, type FreeTextProps} from './ControlLabel';

interface CheckGroupContextValue {
  selected: readonly unknown[];
  onItemPress: (value: unknown) => void;
}

const CheckGroupContext = createContext<CheckGroupContextValue | null>(null);

interface CheckGroupProps<Value> {
  selected: readonly Value[];
  /** Receives the selected values in the order of selection. */
  onChange: (selected: Value[]) => void;
  children?: ReactNode;
}

function CheckGroupRoot<Value>({selected, onChange, children}: CheckGroupProps<Value>) {
  // If filtering removed something, the value was selected and is now dropped; otherwise it goes
  // to the end. From ['a', 'b'], pressing 'a' gives ['b'], and pressing 'c' gives ['a', 'b', 'c'].
  const onItemPress = useLatestCallback((value: unknown) => {
    const others = selected.filter(item => item !== value);
    onChange(others.length < selected.length ? others : [...selected, value as Value]);
  });
  const group = useMemo(() => ({selected, onItemPress}), [selected, onItemPress]);
  return (
    <CheckGroupContext value={group}>
      <YStack gap="$12">{children}</YStack>
    </CheckGroupContext>
  );
}

interface CheckRowProps extends ControlLabelProps {
  /**
   * Kept apart from `value`, which in these props is the text typed into the free-text field.
   */
  itemValue: unknown;
}

function CheckRow({itemValue, ...row}: CheckRowProps) {
  const group = useContext(CheckGroupContext);
  if (!group) throw new Error('Check compound components cannot be rendered outside the Check component');
  const press = useLatestCallback(() => group.onItemPress(itemValue));
  // Objects match by reference, so an equal copy doesn't count as selected.
  return <ControlLabel {...row} role="checkbox" isSelected={group.selected.includes(itemValue)} onPress={press} />;
}

interface CheckGroupItemProps {
  label?: TextContent;
  value: unknown;
  isDisabled?: boolean;
}

const CheckGroupItem = ({value, ...row}: CheckGroupItemProps) => <CheckRow {...row} itemValue={value} />;

/**
 * No other item in a group may use this value, or both would toggle together.
 */
const FREE_TEXT_VALUE = 'free-text';

const CheckGroupFreeTextItem = (props: FreeTextProps) => (
  <CheckRow {...props} variant="input" itemValue={FREE_TEXT_VALUE} />
);

/** A multiple-choice list. The parent stores the text of the free-text option. */
export const CheckGroup = Object.assign(CheckGroupRoot, {
  Item: CheckGroupItem,
  FreeTextItem: Object.assign(CheckGroupFreeTextItem, {FreeTextValue: FREE_TEXT_VALUE}),
});
