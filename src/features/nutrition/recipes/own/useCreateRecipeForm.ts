/*
 * Holds the state of the recipe form and connects it to validation, the stored draft, the photo
 * and saving. The values begin as the recipe's defaults, and each edit goes through setValue,
 * which updates isDirty and so canSave. On save, the validated values go to createRecipe, or to
 * updateRecipe if a recipe was passed in.
 */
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

/** Creates or edits a recipe. The draft is stored on the device until the recipe has been saved. */
export function useCreateRecipeForm(recipe?: Recipe) {
  const {t} = useMobileTranslation();
  const schema = useMemo(() => getRecipeSchema(t), [t]);
  // The form, the photo fallback and updateRecipe's comparison share this one baseline, so it must
  // not change while the form is open.
  const defaultValues = useConst(() => getDefaultValues(recipe));
  const form = useForm({resolver: zodResolver(schema), mode: 'onChange', defaultValues});
  const {control, getValues, setValue} = form;
  // Read both on every render: React Hook Form only tracks the properties that are read.
  const {isDirty, isValid} = form.formState;
  const draftRecord = useConst(() => unsavedRecipe(recipe?.id));
  const draft = useFormDraft(form, draftRecord, {isExisting: Boolean(recipe)});

  const setPhoto = (uri: string) => setValue('photoUri', uri, {shouldDirty: true});
  const photoUri = useWatch({control, name: 'photoUri'});
  // Falls back to the stored photo's id, or to an empty string if there was none.
  useDiscardMissingFile({uri: photoUri, type: 'image'}, () => setPhoto(defaultValues.photoUri));

  const {createRecipe} = useCreateRecipe();
  const {updateRecipe} = useUpdateRecipe();
  const {isSaving, save} = useSaveItem({
    module: 'ClientRecipeFormScreen',
    failureTitle: recipe ? undefined : t('common.unknown_error'),
    changes: [], // both mutations refetch the recipes themselves
    draft,
    id: recipe?.id,
    create: createRecipe,
    update: (id, entered) => updateRecipe(id, entered, defaultValues),
    query: CLIENT_RECIPES_QUERY,
    variables: {},
    items: ({me}) => me?.profile?.clientRecipes,
    // Entered values have no id, so recipes of the same name count as the same one here.
    isSame: (one, {name}) => one.name === name,
    onSaved: () =>
      Toast.show({status: 'success', title: t(recipe ? 'client_recipes.updated' : 'client_recipes.created')}),
  });
  // A running save raises no question, although the form is still dirty then.
  useConfirmDiscard(isDirty && !isSaving, {onDiscard: draft.clear});

  // Reads the items at the time of the call, so successive edits build on each other. Validating
  // at once keeps isValid right, for example when the last ingredient is deleted.
  const changeItems = (edit: (items: ClientRecipeItemInput[]) => ClientRecipeItemInput[]) =>
    setValue('items', edit(getValues('items')), {shouldDirty: true, shouldValidate: true});

  // An untouched photoUri is an id and can't be displayed, so photo takes the image's publicPath
  // instead.
  return {
    form,
    /** Identifies the photo field for `useMediaPicker`. */
    draftKey: draftRecord.record.key,
    photo: photoUri === defaultValues.photoUri ? (recipe?.image?.publicPath ?? undefined) : photoUri,
    setPhoto,
    addRecipeItems: (items: ClientRecipeItemInput[]) => changeItems(current => [...current, ...items]),
    deleteRecipeItem: (index: number) => changeItems(current => current.filter((_, position) => position !== index)),
    updateRecipeItem: (index: number, item: ClientRecipeItemInput) =>
      changeItems(current => current.map((other, position) => (position === index ? item : other))),
    canSave: isDirty && isValid,
    isSaving,
    // Invalid values never reach save, and the name arrives trimmed by the schema.
    save: () => void form.handleSubmit(save)(),
  };
}
