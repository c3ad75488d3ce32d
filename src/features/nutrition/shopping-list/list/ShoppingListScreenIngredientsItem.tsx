import {memo} from 'react';
import {LayoutAnimation} from 'react-native';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, useLocale} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {prettyIngredientAmount} from '@/shared/nutrition';
import {ignoreDoublePress, Text, XStack} from '@/ui';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import type {ShoppingListItem} from '../shoppingListItems';
import type {ToggledItem} from '../shoppingListReducer';
import {CheckboxIcon} from './CheckboxIcon';

interface ShoppingListScreenIngredientsItemProps {
  /** With the amount that this row is about. */
  ingredient: ShoppingListItem;
  selected: boolean;
  onPress: (item: ToggledItem) => void;
}

const closeUp = LayoutAnimation.create(100, 'easeIn', 'scaleY');

/** Something to buy, or something that is in the basket. A press moves it to the other ones. */
export const ShoppingListScreenIngredientsItem = memo(function ShoppingListScreenIngredientsItem({
  ingredient,
  selected,
  onPress,
}: ShoppingListScreenIngredientsItemProps) {
  const locale = useLocale();
  const measurementSystem = useMeasurementSystem().isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial;
  const {id, type, name, amount} = ingredient;
  const ownAmount = amount > 0 ? `${formatLocaleNumber(amount, {maximumFractionDigits: 2})} ` : '';
  const text =
    (type === 'freeForm' ? ownAmount : `${prettyIngredientAmount({amount}, {locale, measurementSystem})} `) + name;
  const toggle = () => {
    onPress({id, amount, checked: selected});
    // The next row comes under the finger.
    ignoreDoublePress();
    LayoutAnimation.configureNext(closeUp);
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
