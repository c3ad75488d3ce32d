import type {RecipeBookScreen_RecipeBookQuery} from '@/api/operations/nutrition/RecipeBook.generated';

export type RecipeBook = NonNullable<
  NonNullable<
    NonNullable<NonNullable<NonNullable<RecipeBookScreen_RecipeBookQuery['me']>['clientPeriod']>['product']>['details']
  >['recipeBook']
>;
type Meals = NonNullable<NonNullable<RecipeBook['categories']>[number]['meals']>;

/** The IDs of the selected tags in each group, in the order of selection. */
export interface RecipeFilter {
  mealGroupTags: string[];
  preferenceTags: string[];
  allergyTags: string[];
}

export const EMPTY_FILTER: RecipeFilter = {mealGroupTags: [], preferenceTags: [], allergyTags: []};

export const toggleTag = (filter: RecipeFilter, group: keyof RecipeFilter, tagId: string): RecipeFilter => ({
  ...filter,
  [group]: filter[group].includes(tagId) ? filter[group].filter(id => id !== tagId) : [...filter[group], tagId],
});

export const ALL = 'all';

/** One page with all recipes, then one for each category that isn't empty. */
export function getPages(categories: RecipeBook['categories'], allTitle: string) {
  const categoryPages = (categories ?? []).flatMap(({id, name, meals}) =>
    meals?.length ? [{key: id, title: name ?? '', meals}] : [],
  );
  const all: Meals = categoryPages.flatMap(({meals}) => meals);
  return [{key: ALL, title: allTitle, meals: all}, ...categoryPages];
}
