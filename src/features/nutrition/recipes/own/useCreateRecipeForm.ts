import {zodResolver} from '@hookform/resolvers/zod';
import {useMemo} from 'react';
import {useForm, useWatch} from 'react-hook-form';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {useFormDraft, useSaveItem} from '@/shared/form';
import {useDiscardMissingFile} from '@/shared/media';
import {useConfirmDiscard} from '@/shared/navigation';
import {Toast} from '@/ui';

import {getDefaultValues, getRecipeSchema, unsavedRecipe} from './recipeForm';
import type {Recipe} from './recipeItems';
import {CLIENT_RECIPES_QUERY} from './useClientRecipes';
import {useCreateRecipe, useUpdateRecipe} from './useRecipeMutations';

/** A recipe while it is written or changed. It is saved once, and its screen closes then. Until then the phone keeps it. */
export function useCreateRecipeForm(recipe?: Recipe) {
  const {t} = useMobileTranslation();
  const schema = useMemo(() => getRecipeSchema(t), [t]);
  const defaultValues = useConst(() => getDefaultValues(recipe));
  const form = useForm({resolver: zodResolver(schema), mode: 'onChange', defaultValues});
  const {control, getValues, setValue} = form;
  // Both are read each time: the form follows only what is.
  const {isDirty, isValid} = form.formState;
  const kept = useConst(() => unsavedRecipe(recipe?.id));
  const draft = useFormDraft(form, kept, {isStored: Boolean(recipe)});

  const setPhoto = (uri: string) => setValue('photoUri', uri, {shouldDirty: true});
  const photoUri = useWatch({control, name: 'photoUri'});
  useDiscardMissingFile({uri: photoUri, type: 'image'}, () => setPhoto(defaultValues.photoUri));

  const {createRecipe} = useCreateRecipe();
  const {updateRecipe} = useUpdateRecipe();
  const {isSaving, save} = useSaveItem({
    module: 'ClientRecipeFormScreen',
    failureTitle: recipe ? undefined : t('common.unknown_error'),
    changes: [], // both ask for the recipes by themselves
    draft,
    id: recipe?.id,
    create: createRecipe,
    update: (id, entered) => updateRecipe(id, entered, defaultValues),
    query: CLIENT_RECIPES_QUERY,
    variables: {},
    items: ({me}) => me?.profile?.clientRecipes,
    isSame: (one, {name}) => one.name === name,
    onSaved: () =>
      Toast.show({status: 'success', title: t(recipe ? 'client_recipes.updated' : 'client_recipes.created')}),
  });
  useConfirmDiscard(isDirty && !isSaving, {onDiscard: draft.clear});

  const changeItems = (edit: (items: ClientRecipeItemInput[]) => ClientRecipeItemInput[]) =>
    setValue('items', edit(getValues('items')), {shouldDirty: true, shouldValidate: true});

  return {
    form,
    /** Names the photo's field. */
    draftKey: kept.record.key,
    photo: photoUri === defaultValues.photoUri ? (recipe?.image?.publicPath ?? undefined) : photoUri,
    setPhoto,
    addRecipeItems: (items: ClientRecipeItemInput[]) => changeItems(before => [...before, ...items]),
    deleteRecipeItem: (index: number) => changeItems(before => before.filter((_, place) => place !== index)),
    updateRecipeItem: (index: number, item: ClientRecipeItemInput) =>
      changeItems(before => before.map((other, place) => (place === index ? item : other))),
    canSave: isDirty && isValid,
    isSaving,
    save: () => void form.handleSubmit(save)(),
  };
}
