import {z} from 'zod';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {validItems, withFields} from '@/core/storage/schemas';
import type {Translate} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {formDraftRecord} from '@/shared/form';
import {isLocalFile} from '@/shared/media';

import {formatRecipeItem, type Recipe} from './recipeItems';

export interface RecipeValues {
  name: string;
  /** Notes or instructions. */
  description: string;
  items: ClientRecipeItemInput[];
  /** The local URI of a newly picked photo. For the stored photo, its ID, because its URL is different in each response. */
  photoUri: string;
}

export const getDefaultValues = (recipe?: Recipe): RecipeValues => ({
  name: recipe?.name ?? '',
  description: recipe?.description ?? '',
  items: recipe?.items?.map(formatRecipeItem) ?? [],
  photoUri: recipe?.image?.id ?? '',
});

const itemSchema = withFields<ClientRecipeItemInput>(
  z.object({
    name: z.string(),
    amount: z.number(),
    unitLabel: z.string().nullish(),
    unitSize: z.number().nullish(),
    kcal: z.number().nullish(),
    nutrients: z.object({}).nullish(),
  }),
);

export const getRecipeSchema = (t: Translate) =>
  z.object({
    name: z.string().trim().min(1, t('error.required')),
    description: z.string(),
    items: z.array(itemSchema).min(1),
    photoUri: z.string(),
  });

/** Older versions stored drafts under the same key in another format. */
function migrateLegacyRecipe(_id: string, _profileId: string, key: string) {
  const {value} = JSON.parse(keyValueStore.get(key) ?? '{}') as {value?: {values?: RecipeValues; begunFrom: string}};
  if (!value?.values) return undefined;
  keyValueStore.remove(key);
  return {entered: value.values, before: {...getDefaultValues(), ...(JSON.parse(value.begunFrom) as RecipeValues)}};
}

export const unsavedRecipe = formDraftRecord<RecipeValues>(
  'RECIPE',
  {
    name: z.string(),
    description: z.string(),
    items: validItems(itemSchema),
    // A browser's file URL is only valid until the page is closed.
    photoUri: z.custom(isLocalFile),
  },
  migrateLegacyRecipe,
);
