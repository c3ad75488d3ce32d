import {FoodDiaryAmountUnit, FoodDiaryFoodSource, FoodDiaryMealType} from '@/api/schemaTypes.generated';

import {leaveOutArrived} from './useLogEntries';

it('sends of a changed list only what an earlier try has not brought', () => {
  const {Lunch, Dinner} = FoodDiaryMealType;
  const shared = {
    mealType: Lunch,
    logDate: new Date(),
    kcal: 100,
    macros: {protein: 1, fat: 1, carbohydrate: 1},
    amountUnit: FoodDiaryAmountUnit.Serving,
    foodSource: FoodDiaryFoodSource.QuickAdd,
    metadata: {},
  };
  const input = ['Cake', 'Tea', 'Cake', 'Soup'].map(name => ({name, amount: 1, ...shared}));
  const arrived = [
    {name: 'Cake', mealType: Lunch, amount: 1},
    {name: 'Tea', mealType: Dinner, amount: 1},
    {name: 'Soup', mealType: Lunch, amount: 2},
  ];
  expect(leaveOutArrived(input, arrived)).toEqual([input[1], input[2], input[3]]);
});
