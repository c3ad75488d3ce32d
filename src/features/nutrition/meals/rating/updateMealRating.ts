import type {ApolloCache} from '@apollo/client';

import type {CreateMealRatingMutation} from '@/api/operations/nutrition/MealDetails.generated';

type RatedMeal = NonNullable<NonNullable<CreateMealRatingMutation['rateMeal']>['meal']>;

/** The cache may contain several versions of a meal. The rating applies to all of them. */
export function updateMealRating(cache: ApolloCache, {id, rating}: RatedMeal) {
  const versions = Object.keys(cache.extract() as object).filter(key => key.startsWith(`${id}:`));
  for (const version of versions) {
    cache.modify({
      id: version,
      fields: {
        rating: (_, {toReference}) => (rating ? toReference({__typename: rating.__typename, id: rating.id}) : null),
      },
    });
  }
}
