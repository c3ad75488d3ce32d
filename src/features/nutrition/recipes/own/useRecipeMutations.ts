/*
 * Creates, updates and archives recipes on the server, then brings the food search and the
 * affected recipe queries up to date. Each change is passed as a function to sendAndRefresh, which
 * runs it and refreshes whether it succeeds or fails. Photos are uploaded first, because the
 * mutations take only the id of an uploaded file.
 */
import type {ApolloClient, DocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  CreateRecipeScreen_CreateRecipeDocument,
  UseRecipeDeleteMutation_ArchiveRecipeDocument,
  UseUpdateRecipe_UpdateRecipeDocument,
  UseUpdateRecipe_UpdateRecipeItemsDocument,
} from '@/api/operations/nutrition/ClientRecipes.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';
import {refreshFoodSearch} from '@/features/food-diary';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import type {RecipeValues} from './recipeForm';
import {CLIENT_RECIPE_QUERY, CLIENT_RECIPES_QUERY} from './useClientRecipes';
import {useUploadRecipeImage} from './useUploadRecipeImage';

/** Resolves once the screens below show the change. */
async function sendAndRefresh(
  client: ApolloClient,
  send: () => Promise<unknown>,
  queriesToRefetch: readonly DocumentNode[],
) {
  const refresh = () => {
    refreshFoodSearch(client.cache);
    return refetchActive(client, queriesToRefetch);
  };
  const response = await send().catch((error: unknown) => {
    // The change may have been saved, completely or in part.
    void refresh();
    // The refresh above isn't awaited, so the caller learns of the failure without delay.
    throw error;
  });
  // Awaited, so callers that close a screen or show a message afterwards do so with fresh data.
  await refresh();
  return response;
}

export function useCreateRecipe() {
  const client = useApolloClient();
  const {uploadImage} = useUploadRecipeImage();

  const createRecipe = async ({name, description, photoUri, items}: RecipeValues) => {
    // With an empty photoUri nothing is uploaded, and imageFileId is left out of the input. The
    // upload runs before sendAndRefresh: if it fails, no recipe has been sent and no refresh is
    // needed.
    const imageFileId = photoUri && (await uploadImage(photoUri));
    const recipe = {name, description, ...(imageFileId && {imageFileId})};
    const create = () => client.mutate({mutation: CreateRecipeScreen_CreateRecipeDocument, variables: {recipe, items}});
    return sendAndRefresh(client, create, [CLIENT_RECIPES_QUERY]);
  };
  return {createRecipe};
}

// Updates are idempotent.
const context = {canRetry: true};

export function useUpdateRecipe() {
  const client = useApolloClient();
  const {uploadImage} = useUploadRecipeImage();

  /** Sends only what has changed since the recipe was opened. */
  const updateRecipe = async (id: string, values: RecipeValues, defaults: RecipeValues) => {
    const {name, description, photoUri, items} = values;
    // Both mutations run within one send, so a single refresh follows them. They go one after the
    // other: if the second fails, the first has already been saved. When only an ingredient's
    // amount was edited, just the items are sent.
    const update = async () => {
      // An unchanged photoUri is the stored image's id, not a file, so it must not be uploaded.
      const isNewPhoto = photoUri !== defaults.photoUri;
      if (isNewPhoto || name !== defaults.name || description !== defaults.description) {
        const imageFileId = isNewPhoto && (await uploadImage(photoUri));
        const input = {name, description, ...(imageFileId && {imageFileId})};
        await client.mutate({mutation: UseUpdateRecipe_UpdateRecipeDocument, variables: {id, input}, context});
      }
      // Compares by content, since edits build new arrays even when the result equals the
      // defaults.
      if (!isDeepEqual(items, defaults.items)) {
        await client.mutate({mutation: UseUpdateRecipe_UpdateRecipeItemsDocument, variables: {id, items}, context});
      }
    };
    await sendAndRefresh(client, update, [CLIENT_RECIPE_QUERY, CLIENT_RECIPES_QUERY]);
  };
  return {updateRecipe};
}

/** Asks for confirmation, deletes the recipe and closes its screen. */
export function useRecipeDeleteMutation(id: string) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {isDeleting, remove} = useDelete({
    module: 'useRecipeDeleteMutation',
    confirmation: {
      title: t('client_recipes.delete'),
      description: t('dynamic_meal_plans.detailed_recipe.are_you_sure_delete'),
      submitLabel: t('common.confirm'),
    },
    send: () => {
      const archive = () => client.mutate({mutation: UseRecipeDeleteMutation_ArchiveRecipeDocument, variables: {id}});
      return sendAndRefresh(client, archive, [CLIENT_RECIPES_QUERY]);
    },
    // Judges by the recipe list and not by the mutation's response, as a request that failed may
    // still have archived the recipe.
    isDeleted: async () => {
      const data = await queryUncached(client, CLIENT_RECIPES_QUERY, {});
      return lacksId(data?.me?.profile?.clientRecipes, id);
    },
    deletedTitle: t('client_recipes.deleted'),
    screenItemId: id,
  });
  return {archiveRecipe: () => remove({id}), isArchiving: isDeleting};
}
