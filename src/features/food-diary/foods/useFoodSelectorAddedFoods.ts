import {useMemo} from 'react';

import {useConst} from '@/core/react/useConst';
import {usePersistedState} from '@/shared/form';

import {type AddedFood, addNewFood, changeUnitCount} from './addedFoods';
import type {AddFood} from './pickedFood';
import {openPickedFoods} from './unsavedFoods';

/** Above all ids that come back after the app's end. */
let lastId = Date.now();

/**
 * The foods that were picked so far, oldest first. Its functions stay the same and always change the present list, so that
 * screens which keep them among their route's parameters lose no pick.
 */
export function useFoodSelectorAddedFoods(keptAs: string) {
  const {record, draft} = useConst(() => openPickedFoods(keptAs));
  const [addedFoods, setAddedFoods] = usePersistedState(record);

  const changes = useMemo(() => {
    const addNew: AddFood = (...picked) => {
      const uniqueId = String(++lastId);
      setAddedFoods(foods => addNewFood(foods, picked, uniqueId));
    };
    return {
      addNewFood: addNew,
      addExistingFood: ({uniqueId}: AddedFood['food']) => setAddedFoods(foods => changeUnitCount(foods, uniqueId, 1)),
      removeFood: ({uniqueId}: AddedFood['food']) => setAddedFoods(foods => changeUnitCount(foods, uniqueId, -1)),
    };
  }, [setAddedFoods]);

  return {addedFoods, hasAddedFoods: addedFoods.length > 0, draft, ...changes};
}
