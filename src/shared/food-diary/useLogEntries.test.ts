/*
 * Checks how wanted foods are paired with stored entries, and which leftovers count as the user's
 * own.
 */
import {FoodDiaryMealType} from '@/api/schemaTypes.generated';

import {compareWithArrived} from './useLogEntries';

const {Lunch, Dinner} = FoodDiaryMealType;
const food = (name: string, amount = 1, mealType: FoodDiaryMealType = Lunch) => ({
  name,
  amount,
  mealType,
  kcal: amount * 100,
});

// In the first case the single stored Cake is used up by the first wanted Cake, so Tea and the
// second Cake are still missing.
it.each([
  ['sends what has not arrived', ['Cake', 'Tea', 'Cake'], ['Cake'], ['Tea', 'Cake'], []],
  ['takes back what was taken out', ['Tea'], ['Cake', 'Tea'], [], ['Cake']],
])('%s', (_, wanted, arrived, missing, unwanted) => {
  const sent = ['Cake', 'Tea', 'Cake'].map(name => food(name));
  const compared = compareWithArrived(
    wanted.map(name => food(name)),
    arrived.map(name => food(name)),
    sent,
  );
  expect(compared.missing.map(({name}) => name)).toEqual(missing);
  expect(compared.unwanted.map(({name}) => name)).toEqual(unwanted);
});

it('replaces a food whose amount has changed, and leaves alone what came from elsewhere', () => {
  // Neither matches the sent Cake: Soup differs in name, the other Cake in meal. So neither may be
  // listed as unwanted.
  const elsewhere = [food('Soup'), food('Cake', 1, Dinner)];
  const compared = compareWithArrived([food('Cake', 2)], [food('Cake'), ...elsewhere], [food('Cake')]);
  expect(compared).toEqual({missing: [food('Cake', 2)], unwanted: [food('Cake')]});
});
