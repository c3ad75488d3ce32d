import {useMemo} from 'react';

import {useConst} from '@/core/react/useConst';
import {usePersistedState} from '@/shared/form';

import {type AddedFood, addNewFood, changeUnitCount} from './addedFoods';
import type {AddFood} from './pickedFood';
import {openPickedFoods} from './unsavedFoods';

/** Higher than all IDs that are restored after a restart. */
let lastId = Date.now();

/**
 * Picked foods, oldest first. The returned functions are stable and always update the current list, because screens keep them in
 * their route parameters.
 */
export function useFoodSelectorAddedFoods(draftId: string) {
  const {record, draft} = useConst(() => openPickedFoods(draftId));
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
