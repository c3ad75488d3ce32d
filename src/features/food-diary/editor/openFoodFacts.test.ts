/*
 * Follows a scanned product from the request to the item that opens in the editor. `fetch` is
 * replaced by a mock before each test, so nothing reaches the network, and `answer` sets the reply
 * of the database. Tests spread `cereal` and override the part of the data they are about.
 */
import {
  fetchScannedFood,
  getOpenFoodFactsCountryCode,
  mapFoodFactProductToFoodDiaryFood,
  type OpenFoodFactsProduct,
} from './openFoodFacts';
import {getScannedItem} from './scannedFoodEditor';

const macros = {fat_100g: 5, carbohydrates_100g: 20, proteins_100g: 10};
/**
 * The listed energy of 170 differs from the 167 that the macronutrients add up to, so a result
 * shows which of the two was used.
 */
const cereal = {product_name: 'Cereal', nutriments: {...macros, 'energy-kcal_100g': 170}};

const request = jest.fn<Promise<Response>, [url: string]>();
/**
 * Every call of the mock gets this same response, whose body can be read only once. Call `answer`
 * again before fetching a second time.
 */
const answer = (product?: unknown) => request.mockResolvedValue(new Response(JSON.stringify({product})));

beforeEach(() => {
  request.mockReset();
  globalThis.fetch = request as unknown as typeof fetch;
});

it.each([
  ['en-GB', 'uk'],
  ['en-US', 'us'],
  ['da-DK', 'dk'],
])('converts the locale %s to the country code %s', (locale, country) => {
  expect(getOpenFoodFactsCountryCode(locale)).toBe(country);
});

it('requests one barcode and prefers the product name in the user’s country', async () => {
  answer({...cereal, product_name_de: 'Müsli'});
  // The "/" and "?" must arrive escaped, or the barcode would change the path and query of the
  // URL. The returned id keeps the barcode as it was scanned.
  const food = await fetchScannedFood('../57?a=1', 'de-DE');
  expect(food).toMatchObject({id: '../57?a=1', name: 'Müsli', kcalPer100g: 170, servingUnit: 'serving'});
  expect(request.mock.calls[0]![0]).toMatch(
    /\/api\/v2\/product\/\.\.%2F57%3Fa%3D1\?fields=nutriments,product_name,product_name_de,code,serving_size,serving_quantity,quantity$/,
  );
});

// The last column is the expected energy, where undefined means that no food is returned. The 167
// is calculated from the macronutrients because no energy is listed.
it.each<[string, OpenFoodFactsProduct | undefined, number | undefined]>([
  ['no entry in the database', undefined, undefined],
  ['no name', {...cereal, product_name: ''}, undefined],
  ['only its energy', {...cereal, nutriments: {'energy-kcal_100g': 52}}, 52],
  ['no energy', {...cereal, nutriments: macros}, 167],
  ['neither energy nor protein', {...cereal, nutriments: {...macros, proteins_100g: 0}}, undefined],
  ['no nutriments', {product_name: 'Water'}, undefined],
])('returns the energy of a product with %s', async (_name, product, kcalPer100g) => {
  answer(product);
  expect((await fetchScannedFood('5701', 'en-US'))?.kcalPer100g).toBe(kcalPer100g);
});

it('returns undefined if the database doesn’t respond', async () => {
  request.mockRejectedValue(new TypeError('Network request failed'));
  expect(await fetchScannedFood('5701', 'en-US')).toBeUndefined();
  // A reply that isn't JSON makes `json()` reject, which has to end like a network error.
  request.mockResolvedValue(new Response('<html>'));
  expect(await fetchScannedFood('5701', 'en-US')).toBeUndefined();
});

// The package size decides, and the serving size counts only if the package size is empty or
// missing. A solid unit anywhere in the text rules out a liquid, as in "2 slices (250 ml)".
it.each([
  [{quantity: '330 ml'}, true],
  [{quantity: '500 g', serving_size: '100 ml'}, false],
  [{quantity: '1 l'}, false],
  [{quantity: '2 slices (250 ml)'}, false],
  [{quantity: '', serving_size: '1 Cup'}, true],
  [{}, undefined],
])('detects liquids by the package size: %j', (size, nutritionIsPer100ml) => {
  expect(mapFoodFactProductToFoodDiaryFood({...cereal, ...size})?.nutritionIsPer100ml).toBe(nutritionIsPer100ml);
});

it('returns the nutrients of a serving only if all macronutrients are known', () => {
  const perServing = {fat_serving: 0, carbohydrates_serving: 4, proteins_serving: 2};
  const map = (nutriments: object) =>
    mapFoodFactProductToFoodDiaryFood({...cereal, nutriments: {...macros, ...nutriments}});
  // The fat of 0 is a known value, so the serving is kept.
  expect(map(perServing)?.nutrientsPerServing).toMatchObject({fat: 0, carbohydrate: 4, protein: 2});
  expect(map({...perServing, fat_serving: undefined})?.nutrientsPerServing).toBeUndefined();
});

it.each<[string, Partial<OpenFoodFactsProduct>, object | undefined, number, number]>([
  ['one serving', {serving_quantity: '30'}, undefined, 1, 50.1],
  ['100 g if the weight of a serving is unknown', {serving_quantity: 'a bowl'}, undefined, 100, 167],
  ['the logged amount', {serving_quantity: 30}, {amount: 3, amountUnit: 'serving'}, 3, 150.3],
  [
    'its energy if nutrients are missing',
    {serving_quantity: 30, nutriments: {'energy-kcal_100g': 50}},
    undefined,
    1,
    15,
  ],
  [
    'its energy in the logged amount if nutrients are missing',
    {serving_quantity: 30, nutriments: {'energy-kcal_100g': 50}},
    {amount: 40, amountUnit: 'gram'},
    40,
    20,
  ],
])('opens the editor with %s', async (_name, product, logged, amount, kcal) => {
  answer({...cereal, ...product});
  const food = await fetchScannedFood('5701', 'en-US');
  expect(getScannedItem(food!, logged as never)).toMatchObject({amount, kcal: expect.closeTo(kcal)});
});
