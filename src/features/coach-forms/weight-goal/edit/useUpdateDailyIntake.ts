import {useApolloClient} from '@apollo/client/react';

import {FoodDiaryScreen_DataQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {UpdateProfileDailyIntakeDocument} from '@/api/operations/nutrition/CalorieIntake.generated';
import type {ProfileDailyIntakeInput} from '@/api/schemaTypes.generated';

/** Changes how much the client should eat a day. Without a number the server works it out. */
export function useUpdateDailyIntake() {
  const client = useApolloClient();
  return {
    updateDailyIntake: async (input: ProfileDailyIntakeInput) => {
      const {mutate, cache} = client;
      await mutate({mutation: UpdateProfileDailyIntakeDocument, variables: {input}, context: {isRepeatable: true}});
      // The portions of these meals follow the goal.
      cache.evict({fieldName: 'recipeBookMeal'});
      cache.gc();
      // A closed diary, too, shows the new goal when it is opened next.
      client.query({query: FoodDiaryScreen_DataQueryDocument}).catch(() => undefined);
    },
  };
}
