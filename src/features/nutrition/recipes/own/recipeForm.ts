import {z} from 'zod';

import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {validItems, withFields} from '@/core/storage/schemas';
import type {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {formDraftRecord} from '@/shared/form';
import {isLocalFile} from '@/shared/media';

import {formatRecipeItem, type Recipe} from './recipeItems';

export interface RecipeValues {
  name: string;
  /** Notes, or how it is made. */
  description: string;
  items: ClientRecipeItemInput[];
  /** Of a picture on the device that was picked here. Until then the stored one's id: its address is another one each time. */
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

export const getRecipeSchema = (t: ReturnType<typeof useMobileTranslation>['t']) =>
  z.object({
    name: z.string().trim().min(1, t('error.required')),
    description: z.string(),
    items: z.array(itemSchema).min(1),
    photoUri: z.string(),
  });

/** Older versions kept what was entered under the same key, in a shape of its own. */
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
    // A browser's picture goes with the page.
    photoUri: z.custom(isLocalFile),
  },
  migrateLegacyRecipe,
);
