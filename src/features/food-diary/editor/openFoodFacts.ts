/*
 * Looks up a barcode in Open Food Facts and turns the product into a food for the diary.
 * `fetchScannedFood` runs the whole path: it requests the product, puts the localized name in
 * place, checks that there is a name and an energy value, then maps the data and adds the fields
 * of a scanned food. A failed request or an unusable product is reported and ends in undefined, so
 * callers don't have to handle exceptions from the request.
 */
import {FoodDiaryAmountUnit, FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {AppEnv} from '@/core/env';
import {withTimeout} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';
import {type FoodNutrients, getTotalCaloriesForMacroNutrients, liquidUnits, solidUnits} from '@/shared/nutrition';

/** A product in the database's own format. Users enter the data, so numbers may be strings or missing. */
export interface OpenFoodFactsProduct {
  [localName: `product_name_${string}`]: string | undefined;
  product_name?: string;
  code?: string;
  serving_size?: string;
  /** Grams. */
  serving_quantity?: number | string;
  /** The package size as text. */
  quantity?: string;
  /** Keys such as "fat_100g" and "fat_serving". In grams, and in kilocalories for the energy. */
  nutriments?: Partial<Record<string, number | string>>;
}

const REQUEST_TIMEOUT_MS = 15_000;

const report = (message: string, extra: Record<string, unknown>) =>
  crashReports.captureMessage(message, {level: 'log', tags: {module: 'foodDiary'}, extra});

/** The database's country code for a language tag. */
export const getOpenFoodFactsCountryCode = (locale: string) =>
  locale === 'en-GB' ? 'uk' : locale.slice(3).toLowerCase();

export async function fetchOpenFoodFactProduct(barcode: string, countryCode: string) {
  // The reply is limited to these fields, so a property that is newly read from the product has to
  // be added here too.
  const fields = `nutriments,product_name,product_name_${countryCode},code,serving_size,serving_quantity,quantity`;
  // Encoding keeps a "/" or "?" in a scanned code from changing the path or query.
  const url = `${AppEnv.foodFactsUrl}/api/v2/product/${encodeURIComponent(barcode)}?fields=${fields}`;
  try {
    // The body is read inside the time limit as well, so a download that stalls after the headers
    // also counts as a failure.
    const response = await withTimeout(REQUEST_TIMEOUT_MS, async signal => (await fetch(url, {signal})).json());
    // A reply of null or one without a product gives undefined, the same as a failed request.
    return (response as {product?: OpenFoodFactsProduct} | null)?.product;
  } catch (error) {
    report('Error fetching product from Open Food Facts', {barcode, countryCode, error});
    return undefined;
  }
}

/**
 * `Number('')` is 0, so empty text is made NaN first, or a blank entry would count as a known 0.
 * "30" gives 30, while "a bowl" and a missing value give undefined.
 */
function toNumber(value: number | string | undefined) {
  const number = value === '' ? NaN : Number(value);
  return Number.isFinite(number) ? number : undefined;
}

const readNutriment = ({nutriments}: OpenFoodFactsProduct, name: string) => toNumber(nutriments?.[name]);

/** Undefined unless all three values are given. */
function calculateKcalPer100g(product: OpenFoodFactsProduct) {
  const fat = readNutriment(product, 'fat_100g');
  const carbohydrate = readNutriment(product, 'carbohydrates_100g');
  const protein = readNutriment(product, 'proteins_100g');
  return fat && carbohydrate && protein ? getTotalCaloriesForMacroNutrients({fat, carbohydrate, protein}) : undefined;
}

/**
 * The listed energy takes precedence over the calculated one. A listed 0 is treated like a missing
 * value.
 */
const getKcalPer100g = (product: OpenFoodFactsProduct) =>
  readNutriment(product, 'energy-kcal_100g') || calculateKcalPer100g(product);

/**
 * Tests the same two conditions as `mapFoodFactProductToFoodDiaryFood`, but also reports which one
 * failed. Change both together, or products could be dropped without a report.
 */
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

/**
 * Looks for units anywhere in the text, so several can match. A solid unit wins: "2 slices (250
 * ml)" contains "ml" but isn't a liquid.
 */
function isLiquid(text: string) {
  const lowerCaseText = text.toLowerCase();
  return (
    liquidUnits.some(unit => lowerCaseText.includes(unit)) && !solidUnits.some(unit => lowerCaseText.includes(unit))
  );
}

/**
 * `missing` replaces gaps in fat, cholesterol, carbohydrate, protein and sodium. The other
 * nutrients stay undefined when unknown, whatever is passed.
 */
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

/** Undefined for a product without a name or energy. */
export function mapFoodFactProductToFoodDiaryFood(product: OpenFoodFactsProduct) {
  const kcalPer100g = getKcalPer100g(product);
  // Also narrows both types, so the returned name and energy are always set.
  if (!product.product_name || !kcalPer100g) return undefined;
  // Read without a fallback so that gaps remain visible. If fat, carbohydrate or protein is
  // unknown, all nutrients per serving are left out below, while a 0 counts as known.
  const perServing = readNutrients(product, 'serving');
  const {fat, carbohydrate, protein} = perServing;
  // `||` lets an empty package size give way to the serving size.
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

/** Undefined if the product isn't in the database or its data is incomplete. */
export async function fetchScannedFood(barcode: string, locale: string) {
  const countryCode = getOpenFoodFactsCountryCode(locale);
  const product = await fetchOpenFoodFactProduct(barcode, countryCode);
  if (!product) {
    report('Product does not exist in Open Food Facts', {barcode, countryCode});
    return undefined;
  }
  // Has to happen before the validity check, because a product may have a name only in the user's
  // language. An empty localized name falls back to the general one.
  const localized = {...product, product_name: product[`product_name_${countryCode}`] || product.product_name};
  const food = isValidOpenFoodFactProduct(localized) ? mapFoodFactProductToFoodDiaryFood(localized) : undefined;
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
