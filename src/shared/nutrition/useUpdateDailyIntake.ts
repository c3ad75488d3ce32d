import {useApolloClient} from '@apollo/client/react';

import {FoodDiaryScreen_DataQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {UpdateProfileDailyIntakeDocument} from '@/api/operations/nutrition/CalorieIntake.generated';
import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import type {ProfileDailyIntakeInput} from '@/api/schemaTypes.generated';

/** Changes how much the client should eat a day. Without a number the server works it out. */
export function useUpdateDailyIntake() {
  const client = useApolloClient();
  return {
    updateDailyIntake: async (input: ProfileDailyIntakeInput) => {
      const {mutate, query, cache} = client;
      await mutate({mutation: UpdateProfileDailyIntakeDocument, variables: {input}, context: {canRetry: true}});
      // The recipe book's portions follow the goal, wherever they were seen.
      cache.evict({id: 'ROOT_QUERY', fieldName: 'recipeBookMeal'});
      cache.evict({id: 'ROOT_QUERY', fieldName: 'foodDiaryFoodSearch'});
      cache.gc();
      // What is closed now, too, shows the new goal when it is opened next. The diary never asks for one that it knows.
      query({query: FoodDiaryScreen_DataQueryDocument, errorPolicy: 'none'}).catch(() => {
        const id = cache.identify({__typename: 'Profile', id: input.profileId});
        cache.evict({id, fieldName: 'foodDiaryGoals'});
      });
      query({query: RecipeBookScreenWidget_RecipeBookDocument}).catch(() => undefined);
    },
  };
}
