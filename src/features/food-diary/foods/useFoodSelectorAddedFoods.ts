import {useMemo, useRef} from 'react';

import {useKeptState} from '@/shared/form';

import {type AddedFood, addNewFood, changeUnitCount} from './addedFoods';
import type {AddFood} from './pickedFood';
import {pickedFoods} from './unsavedFoods';

/** Above all ids that come back after the app's end. */
let lastId = Date.now();

/**
 * The foods that were picked so far, oldest first. Its functions stay the same and always change the present list, so that
 * screens which keep them among their route's parameters lose no pick.
 */
export function useFoodSelectorAddedFoods(keptAs: string) {
  const kept = useMemo(() => pickedFoods(keptAs), [keptAs]);
  const [addedFoods, setAddedFoods] = useKeptState(kept);
  const present = useRef(addedFoods);

  const changes = useMemo(() => {
    const set = (foods: AddedFood[]) => {
      present.current = foods;
      setAddedFoods(foods);
    };
    const addNew: AddFood = (...picked) => set(addNewFood(present.current, picked, String(++lastId)));
    return {
      addNewFood: addNew,
      addExistingFood: ({uniqueId}: AddedFood['food']) => set(changeUnitCount(present.current, uniqueId, 1)),
      /** Tells how many foods there were, if this was the last unit of one. */
      removeFood: ({uniqueId}: AddedFood['food'], onFoodGone: (countBefore: number) => void) => {
        const before = present.current.length;
        set(changeUnitCount(present.current, uniqueId, -1));
        if (present.current.length < before) onFoodGone(before);
      },
    };
  }, [setAddedFoods]);

  return {addedFoods, hasAddedFoods: addedFoods.length > 0, forget: kept.remove, ...changes};
}
