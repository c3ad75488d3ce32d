import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {formatNumber} from '@/i18n';
import {measureConverter} from '@/shared/measurement';

interface UnitLabels {
  tablespoon: string;
  teaspoon: string;
  ounce: string;
  gram: string;
  lessThanATeaspoon: string;
}

const english: UnitLabels = {
  tablespoon: 'tbsp',
  teaspoon: 'tsp',
  ounce: 'oz',
  gram: 'g',
  lessThanATeaspoon: 'Less than a teaspoon',
};

/** Not in the translation files, because only these languages differ from English. */
const unitLabels: Partial<Record<string, Readonly<UnitLabels>>> = {
  'da-DK': {
    tablespoon: 'spsk',
    teaspoon: 'tsk',
    ounce: 'ounce',
    gram: 'g',
    lessThanATeaspoon: 'Mindre end en teske',
  },
  'sv-SE': {tablespoon: 'msk', teaspoon: 'tsk', ounce: 'uns', gram: 'g', lessThanATeaspoon: 'En nypa'},
  'de-DE': {
    tablespoon: 'EL',
    teaspoon: 'TL',
    ounce: 'oz',
    gram: 'g',
    lessThanATeaspoon: 'Weniger als ein Teelöffel',
  },
};

export const getI18nUnits = (locale: string) => unitLabels[locale] ?? english;

interface IngredientAmount {
  /** Grams. */
  amount: number;
}

interface AmountOptions {
  locale: string;
  measurementSystem: MeasurementSystem;
}

/** Rounds to amounts that can be measured in a kitchen: "125g", "3.5 oz", "1tbsp". */
export function prettyIngredientAmount({amount}: IngredientAmount, {locale, measurementSystem}: AmountOptions) {
  return getIngredientAmountByMeasurementSystem(measurementSystem, {amount, locale});
}

interface LocalAmount extends IngredientAmount {
  locale: string;
}

function getIngredientAmountByMeasurementSystem(system: MeasurementSystem, amount: LocalAmount) {
  switch (system) {
    case MeasurementSystem.Metric:
      return getMetricIngredientAmount(amount);
    case MeasurementSystem.Imperial:
      return getImperialIngredientAmount(amount);
    default:
      throw new Error(`Unsupported measurement system provided - ${String(system)}`);
  }
}

/** In steps of 5 grams. */
const getMetricIngredientAmount = ({amount, locale}: LocalAmount) =>
  formatNumber(Math.max(Math.round(amount / 5) * 5, 5), locale, {isGrouped: false}) + getI18nUnits(locale).gram;

/** In ounces, or in spoons below one ounce. */
function getImperialIngredientAmount({amount, locale}: LocalAmount) {
  const labels = getI18nUnits(locale);
  const ounces = measureConverter(amount, 'g', 'oz');
  if (ounces >= 1) return `${formatNumber(Math.round(ounces * 10) / 10, locale, {isGrouped: false})} ${labels.ounce}`;
  // Assumes the density of water, where an ounce by weight is about a fluid ounce.
  const tablespoons = Math.round(measureConverter(ounces, 'fl-oz', 'Tbs'));
  if (tablespoons > 0) return tablespoons + labels.tablespoon;
  const teaspoons = Math.round(measureConverter(ounces, 'fl-oz', 'tsp'));
  return teaspoons > 0 ? teaspoons + labels.teaspoon : labels.lessThanATeaspoon;
}
