import {FoodDiaryAmountUnit, FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {AppEnv} from '@/core/env';
import {withTimeout} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';
import {type FoodNutrients, getTotalCaloriesForMacroNutrients, liquidUnits, solidUnits} from '@/shared/nutrition';

/** A product as the database gives it, under its own names. People fill it in, so a number may be a text or missing. */
export interface OpenFoodFactsProduct {
  [localName: `product_name_${string}`]: string | undefined;
  product_name?: string;
  code?: string;
  serving_size?: string;
  /** Grams. */
  serving_quantity?: number | string;
  /** Of the whole package, in words. */
  quantity?: string;
  /** "fat_100g", "fat_serving" and so on: grams, and kilocalories for the energy. */
  nutriments?: Partial<Record<string, number | string>>;
}

/** Long for somebody who holds a package in one hand. */
const REQUEST_TIMEOUT_MS = 15_000;

const report = (message: string, extra: Record<string, unknown>) =>
  crashReports.captureMessage(message, {level: 'log', tags: {module: 'foodDiary'}, extra});

/** The database's name for the country of a language tag. */
export const getOpenFoodFactsCountryCode = (locale: string) =>
  locale === 'en-GB' ? 'uk' : locale.slice(3).toLowerCase();

export async function fetchOpenFoodFactProduct(barcode: string, countryCode: string) {
  const fields = `nutriments,product_name,product_name_${countryCode},code,serving_size,serving_quantity,quantity`;
  const url = `${AppEnv.foodFactsUrl}/api/v2/product/${encodeURIComponent(barcode)}?fields=${fields}`;
  try {
    const answer = await withTimeout(REQUEST_TIMEOUT_MS, async signal => (await fetch(url, {signal})).json());
    return (answer as {product?: OpenFoodFactsProduct} | null)?.product;
  } catch (error) {
    report('Error fetching product from Open Food Facts', {barcode, countryCode, error});
    return undefined;
  }
}

function toNumber(value: number | string | undefined) {
  const number = value === '' ? NaN : Number(value);
  return Number.isFinite(number) ? number : undefined;
}

const readNutriment = ({nutriments}: OpenFoodFactsProduct, name: string) => toNumber(nutriments?.[name]);

/** Nothing unless the product gives all three. */
function calculateKcalPer100g(product: OpenFoodFactsProduct) {
  const fat = readNutriment(product, 'fat_100g');
  const carbohydrate = readNutriment(product, 'carbohydrates_100g');
  const protein = readNutriment(product, 'proteins_100g');
  return fat && carbohydrate && protein ? getTotalCaloriesForMacroNutrients({fat, carbohydrate, protein}) : undefined;
}

const getKcalPer100g = (product: OpenFoodFactsProduct) =>
  readNutriment(product, 'energy-kcal_100g') || calculateKcalPer100g(product);

export function isValidOpenFoodFactProduct(product: OpenFoodFactsProduct) {
  if (!product.product_name) {
    report('Open Food Facts product is missing product name', {product});
    return false;
  }
  if (!getKcalPer100g(product)) {
    report('Open Food Facts product is missing needed nutriments info', {product});
    return false;
  }
  return true;
}

function isLiquid(text: string) {
  const words = text.toLowerCase();
  return liquidUnits.some(unit => words.includes(unit)) && !solidUnits.some(unit => words.includes(unit));
}

function readNutrients(product: OpenFoodFactsProduct, per: '100g' | 'serving', missing?: 0): FoodNutrients {
  const read = (name: string) => readNutriment(product, `${name}_${per}`);
  return {
    fat: read('fat') ?? missing,
    saturatedFatSum: read('saturated-fat'),
    polyunsaturatedFatSum: read('polyunsaturated-fat'),
    transFatSum: read('trans-fat'),
    cholesterol: read('cholesterol') ?? missing,
    carbohydrate: read('carbohydrates') ?? missing,
    sugarsSum: read('sugars'),
    fiber: read('fiber'),
    protein: read('proteins') ?? missing,
    sodium: read('sodium') ?? missing,
  };
}

/** Nothing for a product without a name or without energy. */
export function mapFoodFactProductToFoodDiaryFood(product: OpenFoodFactsProduct) {
  const kcalPer100g = getKcalPer100g(product);
  if (!product.product_name || !kcalPer100g) return undefined;
  const perServing = readNutrients(product, 'serving');
  const {fat, carbohydrate, protein} = perServing;
  const size = product.quantity || product.serving_size;
  return {
    name: product.product_name,
    kcalPer100g,
    kcalPerServing: readNutriment(product, 'energy-kcal_serving') ?? 0,
    gramsPerServing: toNumber(product.serving_quantity),
    nutrientsPer100g: readNutrients(product, '100g', 0),
    nutrientsPerServing: [fat, carbohydrate, protein].includes(undefined) ? undefined : perServing,
    servingSize: product.serving_size,
    barcode: product.code ?? '',
    nutritionIsPer100ml: size ? isLiquid(size) : undefined,
  };
}

/** A packaged food, or nothing when the database lacks it or knows too little of it. */
export async function fetchScannedFood(barcode: string, locale: string) {
  const countryCode = getOpenFoodFactsCountryCode(locale);
  const product = await fetchOpenFoodFactProduct(barcode, countryCode);
  if (!product) {
    report('Product does not exist in Open Food Facts', {barcode, countryCode});
    return undefined;
  }
  const named = {...product, product_name: product[`product_name_${countryCode}`] || product.product_name};
  const food = isValidOpenFoodFactProduct(named) ? mapFoodFactProductToFoodDiaryFood(named) : undefined;
  return (
    food && {
      ...food,
      id: barcode,
      verified: false,
      metadata: {__typename: 'OpenFoodFactsFoodMetadata', barcode} as const,
      source: FoodDiaryFoodSource.OpenFoodFactsFood,
      servingUnit: FoodDiaryAmountUnit.Serving,
    }
  );
}

export type ScannedFood = NonNullable<Awaited<ReturnType<typeof fetchScannedFood>>>;
