import {useState} from 'react';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {useDiscardQuestion} from '@/shared/navigation';
import {Toast} from '@/ui';

import {getChanges, getDefaultValues, isComplete, type RecipeValues} from './recipeForm';
import type {Recipe} from './recipeItems';
import {CLIENT_RECIPES_QUERY} from './useClientRecipes';
import {useCreateRecipe, useUpdateRecipe} from './useRecipeMutations';

/** A recipe while it is written or changed. It is saved once, and its screen closes then. */
export function useCreateRecipeForm(recipe?: Recipe) {
  const {t} = useMobileTranslation();
  const [defaults] = useState(() => getDefaultValues(recipe));
  const [values, setValues] = useState(defaults);
  const {createRecipe} = useCreateRecipe();
  const {updateRecipe} = useUpdateRecipe();
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'ClientRecipeFormScreen',
    failureTitle: recipe ? undefined : t('common.unknown_error'),
  });
  const changes = getChanges(values, defaults);
  const hasChanged = changes.fields || changes.items;
  useDiscardQuestion(hasChanged && !isSaved);

  const change = (changed: Partial<RecipeValues>) => setValues(current => ({...current, ...changed}));
  // The screens that pick and edit foods keep these for as long as they are open.
  const changeItems = (edit: (items: ClientRecipeItemInput[]) => ClientRecipeItemInput[]) =>
    setValues(current => ({...current, items: edit(current.items)}));

  const tellSaved = (title: string) => Toast.show({status: 'success', title});
  const entered = {...values, name: values.name.trim()};
  const update = (id: string) =>
    saveAndClose(() => updateRecipe(id, entered, defaults), {
      onSaved: () => tellSaved(t('client_recipes.updated')),
    });
  const tryAgain = useLatestCallback(() => void create());
  function create() {
    return saveAndClose(() => createRecipe(entered), {
      creates: {
        query: CLIENT_RECIPES_QUERY,
        variables: {},
        items: data => data.me?.profile?.clientRecipes,
        sent: entered,
        isSame: (one, sent) => one.name === sent.name,
        correct: ({id}) => updateRecipe(id, entered, defaults),
      },
      onSaved: () => tellSaved(t('client_recipes.created')),
      onTryAgain: tryAgain,
    });
  }

  return {
    values,
    change,
    addRecipeItems: (items: ClientRecipeItemInput[]) => changeItems(before => [...before, ...items]),
    deleteRecipeItem: (index: number) => changeItems(before => before.filter((_, place) => place !== index)),
    updateRecipeItem: (index: number, item: ClientRecipeItemInput) =>
      changeItems(before => before.map((other, place) => (place === index ? item : other))),
    canSave: hasChanged && isComplete(values),
    isSaving,
    save: () => void (recipe ? update(recipe.id) : create()),
  };
}
