/*
 * Reads a partly invalid list from storage and checks that one bad entry doesn't cost the client
 * the others.
 */
import {keyValueStore} from '@/platform/keyValueStore';

import {getPersistedState} from './storedShoppingList';

const salad = {fingerprint: 'salad', servings: 1, meal: {id: 'salad', name: 'Salad', ingredients: null}};
const bread = {
  id: 'bread',
  type: 'freeForm',
  name: 'Bread',
  amount: 0,
  shoppingCategory: {id: '1', name: '', order: 1},
};

it('keeps the valid entries of a damaged list', () => {
  const list = {
    meals: [salad, {...salad, meal: null}, {...salad, meal: {id: 'soup', ingredients: [null]}}],
    checkedItems: {bread: {amount: 0}},
    freeFormItems: [bread, {...bread, shoppingCategory: undefined}],
  };
  // The same damage is repeated one undo step deeper, where `prevState` is a number. That becomes
  // null, and the step itself survives.
  const stored = {...list, prevState: {...list, prevState: 5}};
  keyValueStore.set('@vexia-flow-shopping-list-2-p1', JSON.stringify(stored));
  const valid = {...list, meals: [salad], freeFormItems: [bread], prevState: null};
  expect(getPersistedState('p1')).toEqual({...valid, prevState: valid});
});
