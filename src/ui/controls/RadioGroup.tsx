import {createContext, memo, type ReactNode, useContext, useMemo} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {YStack} from '../layout/Stack';
import type {Words} from '../text/Text';
import {ControlLabel, type ControlLabelProps, type FreeTextProps} from './ControlLabel';
import {useArrowKeys} from './keyboard';
import {Radio} from './Radio';

interface RadioGroupContextValue {
  selected: unknown;
  setSelected: (value: unknown) => void;
}

const RadioGroupContext = createContext<RadioGroupContextValue | null>(null);

function useRadioGroup() {
  const group = useContext(RadioGroupContext);
  if (!group) throw new Error('Radio compound components cannot be rendered outside the Radio component');
  return group;
}

interface RadioGroupProps<Value> {
  value?: Value | null;
  /** Called on every press, also on the chosen row. */
  onChange?: (value: Value) => void;
  /** A choice closes the list, so arrow keys look through it without choosing. */
  closesOnChoice?: boolean;
  accessibilityLabel?: string;
  children?: ReactNode;
}

function RadioGroupRoot<Value>({
  value,
  onChange,
  closesOnChoice = false,
  accessibilityLabel,
  children,
}: RadioGroupProps<Value>) {
  const setSelected = useLatestCallback((chosen: unknown) => onChange?.(chosen as Value));
  const group = useMemo(() => ({selected: value, setSelected}), [value, setSelected]);
  const arrowKeys = useArrowKeys('radio', {onlyFocus: closesOnChoice});
  return (
    <RadioGroupContext value={group}>
      <YStack {...arrowKeys} role="radiogroup" aria-label={accessibilityLabel} gap="$12">
        {children}
      </YStack>
    </RadioGroupContext>
  );
}

interface RadioRowProps extends Omit<ControlLabelProps, 'role' | 'onPress' | 'children'> {
  itemValue: unknown;
  setSelected: (value: unknown) => void;
}

/** Draws again only for its own change, not when another row is chosen. */
const RadioRow = memo(function RadioRow({itemValue, setSelected, isSelected, ...row}: RadioRowProps) {
  return (
    <ControlLabel {...row} role="radio" isSelected={isSelected} onPress={() => setSelected(itemValue)}>
      <Radio checked={isSelected} />
    </ControlLabel>
  );
});

interface RadioGroupItemProps {
  label?: Words;
  value: unknown;
}

function RadioGroupItem({label, value}: RadioGroupItemProps) {
  const {selected, setSelected} = useRadioGroup();
  return <RadioRow label={label} itemValue={value} isSelected={selected === value} setSelected={setSelected} />;
}

/** The group's value while the row with the free answer is chosen. */
export const RADIO_GROUP_FREE_TEXT_VALUE = 'free-text';

function RadioGroupFreeTextItem(props: FreeTextProps) {
  const {selected, setSelected} = useRadioGroup();
  return (
    <RadioRow
      {...props}
      variant="input"
      itemValue={RADIO_GROUP_FREE_TEXT_VALUE}
      isSelected={selected === RADIO_GROUP_FREE_TEXT_VALUE}
      setSelected={setSelected}
    />
  );
}

/** A list of rows of which one is chosen. The free answer's text stays with the owner. */
export const RadioGroup = Object.assign(RadioGroupRoot, {
  Item: RadioGroupItem,
  FreeTextItem: Object.assign(RadioGroupFreeTextItem, {FreeTextValue: RADIO_GROUP_FREE_TEXT_VALUE}),
});
