import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useSaveItem} from '@/shared/form';
import {useDiscardQuestion} from '@/shared/navigation';
import {Toast} from '@/ui';

import {useRecipeDraft} from './recipeDraft';
import {isComplete, type RecipeValues} from './recipeForm';
import type {Recipe} from './recipeItems';
import {CLIENT_RECIPES_QUERY} from './useClientRecipes';
import {useCreateRecipe, useUpdateRecipe} from './useRecipeMutations';

/** A recipe while it is written or changed. It is saved once, and its screen closes then. Until then the phone keeps it. */
export function useCreateRecipeForm(recipe?: Recipe) {
  const {t} = useMobileTranslation();
  const {key, draft, defaults, values, setValues, hasChanged} = useRecipeDraft(recipe);
  const {createRecipe} = useCreateRecipe();
  const {updateRecipe} = useUpdateRecipe();
  const {isSaving, isSaved, save} = useSaveItem({
    module: 'ClientRecipeFormScreen',
    failureTitle: recipe ? undefined : t('common.unknown_error'),
    changes: [], // both ask for the recipes by themselves
    draft,
    id: recipe?.id,
    create: createRecipe,
    update: (id, entered) => updateRecipe(id, entered, defaults),
    query: CLIENT_RECIPES_QUERY,
    variables: {},
    items: ({me}) => me?.profile?.clientRecipes,
    isSame: (one, {name}) => one.name === name,
    onSaved: () =>
      Toast.show({status: 'success', title: t(recipe ? 'client_recipes.updated' : 'client_recipes.created')}),
  });
  useDiscardQuestion(hasChanged && !isSaved, {onDiscard: draft.clear});

  const change = (changed: Partial<RecipeValues>) => setValues(current => ({...current, ...changed}));
  // The screens that pick and edit foods keep these for as long as they are open.
  const changeItems = (edit: (items: ClientRecipeItemInput[]) => ClientRecipeItemInput[]) =>
    setValues(current => ({...current, items: edit(current.items)}));

  return {
    values,
    /** Names the photo's field. */
    draftKey: key,
    change,
    addRecipeItems: (items: ClientRecipeItemInput[]) => changeItems(before => [...before, ...items]),
    deleteRecipeItem: (index: number) => changeItems(before => before.filter((_, place) => place !== index)),
    updateRecipeItem: (index: number, item: ClientRecipeItemInput) =>
      changeItems(before => before.map((other, place) => (place === index ? item : other))),
    canSave: hasChanged && isComplete(values),
    isSaving,
    save: () => void save({...values, name: values.name.trim()}),
  };
}
