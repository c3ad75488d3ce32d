import {calculateEnergy} from '../../src/shared/nutrition/energy';
import {stableId} from '../ids';
import type {FoodDiaryFood, Nutrients} from '../resolverTypes.generated';

type Serving = [unit: 'piece' | 'serving' | 'cup' | 'milliliter', grams: number];

/** Rounded values for 100 g. Foods without a serving are logged by weight. */
export const FOODS: [
  name: string,
  category: string,
  protein: number,
  carbohydrate: number,
  fat: number,
  fiber: number,
  serving?: Serving,
][] = [
  ['Rolled oats', 'Grains and bread', 13, 60, 7, 10],
  ['Wholegrain bread', 'Grains and bread', 10, 41, 4, 7, ['piece', 40]],
  ['Brown rice, cooked', 'Grains and bread', 2.7, 23, 1, 1.8],
  ['Wholegrain pasta, cooked', 'Grains and bread', 5.5, 27, 1, 4],
  ['Quinoa, cooked', 'Grains and bread', 4.4, 21, 1.9, 2.8],
  ['Greek yoghurt', 'Dairy and eggs', 9, 4, 2, 0],
  ['Milk, low fat', 'Dairy and eggs', 3.5, 4.8, 1.5, 0, ['cup', 240]],
  ['Egg', 'Dairy and eggs', 12.5, 0.7, 9.7, 0, ['piece', 55]],
  ['Cottage cheese', 'Dairy and eggs', 12, 3, 4, 0],
  ['Feta', 'Dairy and eggs', 14, 4, 21, 0],
  ['Chicken breast', 'Meat and fish', 23, 0, 1.9, 0, ['piece', 150]],
  ['Salmon fillet', 'Meat and fish', 20, 0, 13, 0, ['piece', 125]],
  ['Tuna in water', 'Meat and fish', 25, 0, 1, 0],
  ['Lean minced beef', 'Meat and fish', 21, 0, 8, 0],
  ['Tofu', 'Meat and fish', 14, 2, 8, 1.5],
  ['Banana', 'Fruit and vegetables', 1.1, 20, 0.3, 2.6, ['piece', 120]],
  ['Apple', 'Fruit and vegetables', 0.3, 12, 0.2, 2.4, ['piece', 140]],
  ['Blueberries', 'Fruit and vegetables', 0.7, 12, 0.3, 2.4],
  ['Broccoli', 'Fruit and vegetables', 3, 4, 0.4, 3],
  ['Spinach', 'Fruit and vegetables', 2.9, 1.5, 0.4, 2.2],
  ['Tomato', 'Fruit and vegetables', 0.9, 2.9, 0.2, 1.2, ['piece', 110]],
  ['Sweet potato', 'Fruit and vegetables', 1.6, 18, 0.1, 3, ['piece', 200]],
  ['Avocado', 'Fruit and vegetables', 2, 2, 15, 7, ['piece', 140]],
  ['Bell pepper', 'Fruit and vegetables', 1, 5, 0.3, 2, ['piece', 150]],
  ['Chickpeas', 'Pantry', 8, 20, 2.6, 7],
  ['Red lentils, dry', 'Pantry', 24, 50, 2, 11],
  ['Peanut butter', 'Pantry', 25, 13, 50, 6],
  ['Almonds', 'Pantry', 21, 9, 50, 12],
  ['Olive oil', 'Pantry', 0, 0, 100, 0],
  ['Dark chocolate', 'Pantry', 8, 35, 43, 11],
  ['Protein powder', 'Pantry', 80, 6, 5, 1, ['serving', 30]],
  ['Orange juice', 'Drinks', 0.7, 9, 0.2, 0.2, ['milliliter', 1.04]],
];

/** For ingredients that are counted in pieces. */
export const getGramsPerPiece = (name: string) => {
  const serving = FOODS.find(food => food[0] === name)?.[6];
  return serving?.[0] === 'piece' ? serving[1] : null;
};

export const nutrients = (protein: number, carbohydrate: number, fat: number, fiber: number): Nutrients => ({
  protein,
  carbohydrate,
  fat,
  fiber,
  saturatedFatSum: fat * 0.25,
  cholesterol: 0,
  sugarsSum: carbohydrate * 0.2,
  sodium: 0.1,
});

export const scale = (of: Nutrients | null | undefined, factor: number): Nutrients =>
  Object.fromEntries(
    Object.entries(of ?? {}).map(([name, amount]) => [name, typeof amount === 'number' ? amount * factor : amount]),
  );

export const macros = (of: Nutrients | null | undefined) => ({
  protein: of?.protein ?? 0,
  carbohydrate: of?.carbohydrate ?? 0,
  fat: of?.fat ?? 0,
});

export const createFoods = (): FoodDiaryFood[] =>
  FOODS.map(([name, , protein, carbohydrate, fat, fiber, counted]) => {
    const [unit, grams] = counted ?? [];
    const id = stableId(`food ${name}`);
    const per100g = nutrients(protein, carbohydrate, fat, fiber);
    // One millilitre isn't a useful serving, so drinks have none.
    const serving = unit && grams && unit !== 'milliliter' ? scale(per100g, grams / 100) : null;
    return {
      id,
      name,
      servingSize: serving && `1 ${unit}`,
      servingUnit: unit ?? 'gram',
      gramsPerServing: grams ?? null,
      kcalPerServing: serving && calculateEnergy(serving),
      kcalPer100g: calculateEnergy(per100g),
      nutrientsPerServing: serving,
      nutrientsPer100g: per100g,
      source: 'vexiaIngredient',
      metadata: {__typename: 'VexiaIngredientMetadata', id},
      image: null,
    };
  });
