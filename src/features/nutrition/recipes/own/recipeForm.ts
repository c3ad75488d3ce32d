import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

import {formatRecipeItem, type Recipe} from './recipeItems';

export interface RecipeValues {
  name: string;
  /** Notes, or how it is made. */
  description: string;
  items: ClientRecipeItemInput[];
  /** Of the stored picture, or of one on the device that was picked since. */
  photoUri?: string;
}

export const getDefaultValues = (recipe?: Recipe): RecipeValues => ({
  name: recipe?.name ?? '',
  description: recipe?.description ?? '',
  items: recipe?.items?.map(formatRecipeItem) ?? [],
  photoUri: recipe?.image?.publicPath ?? undefined,
});

/** What differs from the recipe as it was opened. What was changed back doesn't. */
export function getChanges(values: RecipeValues, defaults: RecipeValues) {
  const hasChanged = (name: keyof RecipeValues) => !isDeepEqual(values[name], defaults[name]);
  const photo = hasChanged('photoUri');
  return {photo, fields: photo || hasChanged('name') || hasChanged('description'), items: hasChanged('items')};
}

export const isComplete = ({name, items}: RecipeValues) => name.trim() !== '' && items.length > 0;
