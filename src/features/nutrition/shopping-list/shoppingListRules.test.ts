/*
 * Checks the rules of the list without rendering or storage. Most tests replay actions on the
 * empty initial state, then look at the resulting state or at the rows that it leads to. Those
 * rows take the same path as in the app: ingredients are summed across meals, joined by the
 * client's own items and split into open and checked ones.
 */
import {getShoppingRows} from './list/shoppingRows';
import {getUsedIngredients, type ShoppingListItem} from './shoppingListItems';
import {getMealFingerprint, type ShoppingListMealData} from './shoppingListMeal';
import {
  initialState,
  type ShoppingListAction,
  shoppingListReducer,
  type ShoppingListState,
} from './shoppingListReducer';

/** `foods` contains the grams of each food. */
const createMeal = (
  id: string,
  foods: Record<string, number>,
  categoryId: string | null = null,
): ShoppingListMealData => ({
  id,
  name: id,
  nutrients: null,
  ingredients: Object.entries(foods).map(([food, amount]) => ({
    foodId: food,
    name: `${food} of ${id}`,
    amount,
    unitSize: null,
    shoppingCategoryId: categoryId,
  })),
});

/**
 * Both meals need tomatoes, 500 g in total, while basil and feta belong to one meal each. This
 * shows what is shared and what disappears with a meal.
 */
const pasta = createMeal('pasta', {tomato: 300, basil: 5});
const salad = createMeal('salad', {tomato: 200, feta: 50});

const set = (meal: ShoppingListMealData, servings = 1): ShoppingListAction => ({
  type: 'SET_MEAL',
  payload: {meal, servings},
});
/**
 * Removal goes by fingerprint, not by meal ID. Without nutrients, that is "pasta:0" for the pasta.
 */
const remove = (meal: ShoppingListMealData): ShoppingListAction => ({
  type: 'REMOVE_MEAL',
  payload: {meal: getMealFingerprint(meal)},
});
/**
 * `checked` is the state of the row before it is pressed: false adds the amount to what is
 * checked, true clears the whole entry.
 */
const toggle = (id: string, amount: number, checked = false): ShoppingListAction => ({
  type: 'TOGGLE_ITEM',
  payload: {id, amount, checked},
});
const undo: ShoppingListAction = {type: 'UNDO'};
const after = (...actions: ShoppingListAction[]) => actions.reduce(shoppingListReducer, initialState);
const mealsOf = ({meals}: ShoppingListState) => meals.map(({meal, servings}) => `${servings} ${meal.id}`);

const category = {id: 'default', name: 'Everything else', order: 5};
const soap: ShoppingListItem = {
  id: 'own',
  type: 'freeForm',
  name: 'Soap',
  amount: 0,
  shoppingCategory: {id: '', name: 'Your items', order: 99},
};

/** As displayed: "300 tomato", or "x 300 tomato" if checked. */
function show(state: ShoppingListState) {
  // No server categories are passed, so all ingredients share the default one and are sorted by
  // name in a single group.
  const items = [...getUsedIngredients(state.meals, category, []), ...state.freeFormItems];
  const {groups, checked} = getShoppingRows(items, state.checkedItems);
  return [
    ...groups.flatMap(group => group.items).map(({amount, id}) => `${amount} ${id}`),
    ...checked.map(({amount, id}) => `x ${amount} ${id}`),
  ];
}

// The expected values follow from 4.1 per gram of carbohydrate and protein and 8.8 per gram of
// fat: 20 × 4.1 + 10 × 4.1 + 5 × 8.8 = 167. A missing nutrient counts as 0. The unrounded
// 413.09999999999997 matters: if the energy were rounded or added up differently, meals on stored
// lists would no longer be recognised.
it.each([
  [{carbohydrate: 20, protein: 10, fat: 5}, 'abc:167'],
  [{carbohydrate: 45, protein: 30, fat: 12}, 'abc:413.09999999999997'],
  [{carbohydrate: 10, protein: null}, 'abc:41'],
  [null, 'abc:0'],
])('creates the same fingerprint as stored lists for a meal with %j', (nutrients, fingerprint) =>
  expect(getMealFingerprint({id: 'abc', nutrients})).toBe(fingerprint),
);

describe('shopping list items', () => {
  it('list each food once, with the name and category of the first meal', () => {
    const categories = [{id: 'greens', name: 'Vegetables', order: 2}];
    const first = createMeal('soup', {tomato: 100}, 'greens');
    const second = createMeal('pie', {tomato: 50, flour: 200}, 'unknown');
    // Tomato adds up to 3 × 100 + 2 × 50 = 400 and keeps the soup's category. Flour is 2 × 200 =
    // 400 and gets the default category because "unknown" isn't among the given ones.
    expect(getUsedIngredients(after(set(first, 3), set(second, 2)).meals, category, categories)).toMatchObject([
      {id: 'tomato', name: 'tomato of soup', amount: 400, shoppingCategory: categories[0]},
      {id: 'flour', name: 'flour of pie', amount: 400, shoppingCategory: category},
    ]);
  });

  it('don’t merge foods without an ID', () => {
    const [rice, beans] = createMeal('bowl', {rice: 80, beans: 60}).ingredients!;
    const meal = {
      ...pasta,
      ingredients: [
        {...rice!, foodId: null},
        {...beans!, foodId: null},
      ],
    };
    // Their names serve as IDs. A shared empty ID would give one row of 140 g.
    expect(show(after(set(meal)))).toHaveLength(2);
  });

  it('are grouped by category, with negative positions last', () => {
    const on = (name: string, order: number): ShoppingListItem => ({
      ...soap,
      id: name,
      name,
      shoppingCategory: {id: name, name, order},
    });
    const items = [on('Zucchini', 3), on('Odd', -1), on('Soap', 99), on('apple', 3), on('Äpfel', 3), on('Rice', 0)];
    const {groups} = getShoppingRows(items, {});
    // Positions are object keys. 0, 3 and 99 are integer keys and come in ascending order, but
    // "-1" is an ordinary string key, which follows them. The expected names are sorted at run
    // time because the place of "Ä" depends on the locale.
    expect(groups.map(group => group.items.map(({name}) => name))).toEqual([
      ['Rice'],
      ['Äpfel', 'apple', 'Zucchini'].sort(new Intl.Collator().compare),
      ['Soap'],
      ['Odd'],
    ]);
  });
});

describe('checked item', () => {
  const checkedTomato = after(set(pasta), toggle('tomato', 300));

  it('stays checked only for the amount that was checked', () => {
    // The salad raises the need to 500 g. The 300 g stay checked and 200 g open up as a second
    // row.
    const more = shoppingListReducer(checkedTomato, set(salad));
    expect(show(more)).toEqual(['5 basil', '50 feta', '200 tomato', 'x 300 tomato']);
    const all = shoppingListReducer(more, toggle('tomato', 200));
    expect(show(all)).toEqual(['5 basil', '50 feta', 'x 500 tomato']);
    // Unchecking clears both earlier amounts at once, so all 500 g are open again.
    expect(show(shoppingListReducer(all, toggle('tomato', 500, true)))).toEqual(['5 basil', '50 feta', '500 tomato']);
  });

  it('is removed with the last meal that needs it, unless the client added it', () => {
    const own: ShoppingListAction = {type: 'SET_LIST', payload: {freeFormItems: [soap]}};
    const state = [own, toggle('own', 0), toggle('basil', 5), set(salad), remove(pasta)].reduce(
      shoppingListReducer,
      checkedTomato,
    );
    // Basil was checked too, but only the pasta used it. Tomato keeps its 300 g although the salad
    // needs just 200 g; the surplus doesn't create an open row.
    expect(state.checkedItems).toEqual({tomato: {amount: 300}, own: {amount: 0}});
    expect(show(state)).toEqual(['50 feta', 'x 0 own', 'x 300 tomato']);
  });

  it('stays checked despite floating-point errors', () => {
    const meals = [0.1, 0.2, 0.3].map(amount => createMeal(`with ${amount}`, {saffron: amount}));
    const [first, second, third] = meals.map(meal => set(meal)) as [
      ShoppingListAction,
      ShoppingListAction,
      ShoppingListAction,
    ];
    // Setting the third meal again moves it to the end, which changes the order of addition: 0.3 +
    // 0.2 + 0.1 is 0.6, but 0.2 + 0.1 + 0.3 is 0.6000000000000001. The tiny difference must not
    // appear as an open row.
    const state = after(third, second, first, toggle('saffron', 0.3 + 0.2 + 0.1), third);
    expect(show(state)).toEqual([expect.stringMatching(/^x /)]);
  });
});

it('contains a meal once, with its latest servings', () => {
  // Setting the pasta again replaces its entry and moves it to the end. Servings are cut to whole
  // numbers, so 2.7 becomes 2.
  expect(mealsOf(after(set(pasta, 2), set(salad), set(pasta, 2.7)))).toEqual(['1 salad', '2 pasta']);
  // Other nutrients change the fingerprint, so the edited meal is a second entry beside the old
  // one.
  const changed = {...pasta, nutrients: {protein: 10}};
  expect(mealsOf(after(set(pasta), set(changed)))).toEqual(['1 pasta', '1 pasta']);
});

describe('undo', () => {
  it('restores the list before each removal, step by step', () => {
    const state = after(set(pasta, 2), set(salad), remove(pasta), toggle('feta', 50), remove(salad));
    const once = shoppingListReducer(state, undo);
    expect([mealsOf(once), show(once)]).toEqual([['1 salad'], ['200 tomato', 'x 50 feta']]);
    const twice = shoppingListReducer(once, undo);
    // The feta was checked after the pasta had been removed, so this earlier state doesn't contain
    // the check.
    expect([mealsOf(twice), twice.checkedItems]).toEqual([['2 pasta', '1 salad'], {}]);
    // With no step left, the very same object is returned.
    expect(shoppingListReducer(twice, undo)).toBe(twice);
  });

  it('restores a cleared list', () => {
    const clear: ShoppingListAction = {type: 'SET_LIST', payload: {meals: [], checkedItems: {}, freeFormItems: []}};
    // Clearing adds no undo step but keeps the existing one. Undo therefore goes back to the list
    // before the salad was removed, not to the one before clearing.
    expect(mealsOf(after(set(pasta), set(salad), remove(salad), clear, undo))).toEqual(['1 pasta', '1 salad']);
  });

  it('is limited to the last 20 removals', () => {
    const removals = Array.from({length: 400}, (_, count) => [set(pasta, count + 1), remove(pasta)]).flat();
    let state = after(...removals);
    const servings: (number | undefined)[] = [];
    while (state.prevState) {
      state = shoppingListReducer(state, undo);
      servings.push(state.meals[0]?.servings);
    }
    // The removed servings rise from 1 to 400, so undoing yields 400, 399 and so on down to 381.
    expect(servings).toEqual(Array.from({length: 20}, (_, step) => 400 - step));
  });
});
