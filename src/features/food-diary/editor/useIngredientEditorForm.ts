/*
 * Keeps the typed text and the base item it scales, and derives the displayed item from both on
 * each render. Typing replaces the text only, while a change of unit sets a new base together with
 * its amount. `start` stays as opened, for conversions that need the original values.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {formatFieldAmount} from '@/shared/measurement';
import {convertItemToAmount, type IngredientEditorItem, type IngredientUnit} from '@/shared/nutrition';

import {convertToUnit, getAmountError, getDisplayedAmount, withUnit} from './amountRules';

/** Calculates all values from the item at the last change of unit, so rounding errors don't add up. */
export function useIngredientEditorForm(initialValues: IngredientEditorItem) {
  const {t} = useMobileTranslation();
  const [start] = useState(() => withUnit(initialValues));
  const [{text, base}, setState] = useState(() => ({text: formatFieldAmount(start.amount), base: start}));
  const amount = getDisplayedAmount(text);
  // An amount equal to that of the base, such as right after opening, returns the base
  // unconverted.
  const item = amount === base.amount ? base : withUnit(convertItemToAmount(base, amount));

  return {
    start,
    item,
    amountText: text,
    amountError: getAmountError(text, t),
    changeAmount: (changed: string) => setState(previous => ({...previous, text: changed})),
    changeUnit: (unit: IngredientUnit) => {
      const converted = withUnit(convertToUnit(unit, item, start));
      setState({text: formatFieldAmount(converted.amount), base: converted});
    },
  };
}
