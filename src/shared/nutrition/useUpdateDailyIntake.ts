import {useApolloClient} from '@apollo/client/react';

import {FoodDiaryScreen_DataQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {UpdateProfileDailyIntakeDocument} from '@/api/operations/nutrition/CalorieIntake.generated';
import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import type {ProfileDailyIntakeInput} from '@/api/schemaTypes.generated';

/** Without `kcal`, the server calculates the goal. */
export function useUpdateDailyIntake() {
  const client = useApolloClient();
  return {
    updateDailyIntake: async (input: ProfileDailyIntakeInput) => {
      const {mutate, query, cache} = client;
      await mutate({mutation: UpdateProfileDailyIntakeDocument, variables: {input}, context: {canRetry: true}});
      // The recipe book's portions depend on the goal.
      cache.evict({id: 'ROOT_QUERY', fieldName: 'recipeBookMeal'});
      cache.evict({id: 'ROOT_QUERY', fieldName: 'foodDiaryFoodSearch'});
      cache.gc();
      // Refetch even if no screen shows the goal. The food diary only reads it from the cache.
      query({query: FoodDiaryScreen_DataQueryDocument, errorPolicy: 'none'}).catch(() => {
        const id = cache.identify({__typename: 'Profile', id: input.profileId});
        cache.evict({id, fieldName: 'foodDiaryGoals'});
      });
      query({query: RecipeBookScreenWidget_RecipeBookDocument}).catch(() => undefined);
    },
  };
}
