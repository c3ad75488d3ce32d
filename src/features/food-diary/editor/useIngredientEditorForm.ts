import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {formatFieldAmount} from '@/shared/measurement';
import {convertItemToAmount, type IngredientEditorItem, type IngredientUnit} from '@/shared/nutrition';

import {convertToUnit, getAmountError, getShownAmount, withUnit} from './amountRules';

/** An amount of a food while it is chosen. Each figure follows from the item of the last change of unit: none drifts. */
export function useIngredientEditorForm(initialValues: IngredientEditorItem) {
  const {t} = useMobileTranslation();
  const [start] = useState(() => withUnit(initialValues));
  const [{text, base}, setState] = useState(() => ({text: formatFieldAmount(start.amount), base: start}));
  const amount = getShownAmount(text);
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
