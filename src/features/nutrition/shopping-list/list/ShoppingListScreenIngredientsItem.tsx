/*
 * Renders one row of the list with a checkbox, an amount and a name. The row keeps no checked
 * state of its own: a tap reports the id, the amount and the current state, and the parent then
 * renders the row in the other part of the list. Ingredient amounts are formatted for the locale
 * and the measurement system, while own items get a plain number or none.
 */
import {type ComponentProps, memo} from 'react';
import {LayoutAnimation} from 'react-native';
import Svg, {Path} from 'react-native-svg';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useLocale} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {prettyIngredientAmount} from '@/shared/nutrition';
import {ignoreDoublePress, Text, XStack} from '@/ui';
import {legacyColors} from '@/ui/legacy/colors';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import type {ShoppingListItem} from '../shoppingListItems';
import type {ToggledItem} from '../shoppingListReducer';

interface ShoppingListScreenIngredientsItemProps {
  /** Contains the amount of this row: what is still to buy, or what is checked. */
  ingredient: ShoppingListItem;
  selected: boolean;
  onPress: (item: ToggledItem) => void;
}

/**
 * One short animation shared by all rows, used when a tap makes a row leave its place.
 */
const collapseAnimation = LayoutAnimation.create(100, 'easeIn', 'scaleY');

/**
 * Compared by content, so a row whose `ingredient` is a new object with the same values doesn't
 * render again.
 */
export const ShoppingListScreenIngredientsItem = memo(function ShoppingListScreenIngredientsItem({
  ingredient,
  selected,
  onPress,
}: ShoppingListScreenIngredientsItemProps) {
  const locale = useLocale();
  const measurementSystem = useMeasurementSystem().isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial;
  const {id, type, name, amount} = ingredient;
  // The client's own items are created with an amount of 0 and show just their name. A positive
  // amount gets at most two decimals and a space, so 1.5 gives "1.5 " in English.
  const freeFormAmount = amount > 0 ? `${formatLocaleNumber(amount, {maximumFractionDigits: 2})} ` : '';
  const text =
    (type === 'freeForm' ? freeFormAmount : `${prettyIngredientAmount({amount}, {locale, measurementSystem})} `) + name;
  const toggle = () => {
    // `checked` is the state before the tap, so an open row sends false. The amount is that of
    // this row.
    onPress({id, amount, checked: selected});
    // A second tap would hit the next row.
    ignoreDoublePress();
    // Applies only to the next layout change, so it has to be called in the same handler as the
    // state change. React commits the update after the handler, which is why it may follow
    // `onPress`.
    LayoutAnimation.configureNext(collapseAnimation);
  };
  return (
    <XStack
      role="checkbox"
      aria-checked={selected}
      aria-label={text}
      onPress={toggle}
      pressStyle={{opacity: 0.5}}
      minHeight={48}
      py="$8"
      ai="center"
      gap="$12"
    >
      <CheckboxIcon checked={selected} />
      <Text
        fs={1}
        userSelect="none"
        color={selected ? '$textSecondary' : '$textPrimary'}
        textDecorationLine={selected ? 'line-through' : 'none'}
      >
        {text}
      </Text>
    </XStack>
  );
}, isDeepEqual);

interface CheckboxIconProps extends Omit<ComponentProps<typeof Svg>, 'fill'> {
  checked: boolean;
  fill?: string;
}

const SQUARE = 'M7 3h10a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4z';
/**
 * Cut out of `SQUARE` by the even-odd rule, which leaves only a border. For a checked row
 * `CHECK_MARK` is cut out instead, so the background shows through the tick.
 */
const INSIDE = 'M7 5a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V7a2 2 0 0 0-2-2z';
const CHECK_MARK = 'M10.4 16.6 6.3 12.5l1.4-1.4 2.7 2.7 5.9-5.9 1.4 1.4z';

const CheckboxIcon = ({checked, fill = legacyColors.dimGrey, ...props}: CheckboxIconProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" {...props}>
    <Path fill={fill} fillRule="evenodd" d={SQUARE + (checked ? CHECK_MARK : INSIDE)} />
  </Svg>
);
