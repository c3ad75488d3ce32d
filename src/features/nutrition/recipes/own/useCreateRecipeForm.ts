import {useState} from 'react';

import type {UseClientRecipes_ClientRecipesQuery} from '@/api/operations/nutrition/ClientRecipes.generated';
import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {useInterrupted, useSaveAndClose} from '@/shared/form';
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
  const {draft, defaults, values, setValues, hasChanged} = useRecipeDraft(recipe);
  const {createRecipe} = useCreateRecipe();
  const {updateRecipe} = useUpdateRecipe();
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'ClientRecipeFormScreen',
    failureTitle: recipe ? undefined : t('common.unknown_error'),
  });
  useDiscardQuestion(hasChanged && !isSaved, {onDiscard: draft.fields.clear});

  const change = (changed: Partial<RecipeValues>) => setValues(current => ({...current, ...changed}));
  // The screens that pick and edit foods keep these for as long as they are open.
  const changeItems = (edit: (items: ClientRecipeItemInput[]) => ClientRecipeItemInput[]) =>
    setValues(current => ({...current, items: edit(current.items)}));

  const tellSaved = (title: string) => Toast.show({status: 'success', title});
  const entered = {...values, name: values.name.trim()};
  const update = (id: string) =>
    saveAndClose(() => updateRecipe(id, entered, defaults), {
      draft: draft.fields,
      onSaved: () => tellSaved(t('client_recipes.updated')),
    });

  const newRecipe = {
    query: CLIENT_RECIPES_QUERY,
    variables: {},
    items: (data: UseClientRecipes_ClientRecipesQuery) => data.me?.profile?.clientRecipes,
    sent: entered,
    isSame: (one: {name: string | null}, sent: RecipeValues) => one.name === sent.name,
    memory: draft.memory,
  };
  const tellCreated = () => tellSaved(t('client_recipes.created'));
  // Whoever has pressed since waits for that answer, and not for this look.
  const [wasInterrupted, setWasInterrupted] = useState(() => !recipe && Boolean(draft.memory.read()));
  useInterrupted(wasInterrupted ? newRecipe : undefined, {
    draft: {
      ...draft.fields,
      clear: () => {
        draft.fields.clear();
        setValues(defaults);
        tellCreated();
      },
    },
    isSaving,
  });
  const tryAgain = useLatestCallback(() => void create());
  function create() {
    setWasInterrupted(false);
    return saveAndClose(() => createRecipe(entered), {
      creates: {...newRecipe, correct: ({id}) => updateRecipe(id, entered, defaults)},
      draft: draft.fields,
      onSaved: tellCreated,
      onTryAgain: tryAgain,
    });
  }

  return {
    values,
    /** Names the photo's field. */
    draftKey: draft.key,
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
