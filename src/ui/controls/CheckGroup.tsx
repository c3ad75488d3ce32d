import {createContext, memo, type ReactNode, useContext, useMemo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {YStack} from '../layout/Stack';
import type {Words} from '../text/Text';
import {Checkbox} from './Checkbox';
import {ControlLabel, type ControlLabelProps, type FreeTextProps} from './ControlLabel';

interface CheckGroupContextValue {
  selected: readonly unknown[];
  onItemPress: (value: unknown) => void;
}

const CheckGroupContext = createContext<CheckGroupContextValue | null>(null);

function useCheckGroup() {
  const group = useContext(CheckGroupContext);
  if (!group) throw new Error('Check compound components cannot be rendered outside the Check component');
  return group;
}

interface CheckGroupProps<Value> {
  selected: readonly Value[];
  /** Receives the selected values in the order in which they were chosen. */
  onChange: (selected: Value[]) => void;
  children?: ReactNode;
}

function CheckGroupRoot<Value>({selected, onChange, children}: CheckGroupProps<Value>) {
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

interface CheckRowProps extends Omit<ControlLabelProps, 'role' | 'onPress' | 'children'> {
  itemValue: unknown;
  onItemPress: (value: unknown) => void;
}

/** Draws again only for its own change, not when another row is pressed. */
const CheckRow = memo(function CheckRow({itemValue, onItemPress, isSelected = false, ...row}: CheckRowProps) {
  return (
    <ControlLabel {...row} role="checkbox" isSelected={isSelected} onPress={() => onItemPress(itemValue)}>
      <Checkbox colorVariant="black" checkState={isSelected} />
    </ControlLabel>
  );
});

interface CheckGroupItemProps {
  label?: Words;
  value: unknown;
  isDisabled?: boolean;
}

function CheckGroupItem({value, ...row}: CheckGroupItemProps) {
  const {selected, onItemPress} = useCheckGroup();
  return <CheckRow {...row} itemValue={value} isSelected={selected.includes(value)} onItemPress={onItemPress} />;
}

const FREE_TEXT_VALUE = 'free-text';

function CheckGroupFreeTextItem(props: FreeTextProps) {
  const {selected, onItemPress} = useCheckGroup();
  return (
    <CheckRow
      {...props}
      variant="input"
      itemValue={FREE_TEXT_VALUE}
      isSelected={selected.includes(FREE_TEXT_VALUE)}
      onItemPress={onItemPress}
    />
  );
}

/** A list of rows of which any number is chosen. The free answer's text stays with the owner. */
export const CheckGroup = Object.assign(CheckGroupRoot, {
  Item: CheckGroupItem,
  FreeTextItem: Object.assign(CheckGroupFreeTextItem, {FreeTextValue: FREE_TEXT_VALUE}),
});
