/*
 * Shows the featured meals of the recipe book in a carousel that leads to the full screen or to a
 * single meal.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';

import {RecipeBookMealCard} from '../RecipeBookMealCard';

export function RecipeBookWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'recipe_book'});
  const query = useQuery(RecipeBookScreenWidget_RecipeBookDocument);
  // Falls back to an empty object, so both values are undefined until the query has a result. The
  // carousel gets the whole query as well, which lets it offer a retry after a failure.
  const {featuredMeals, timingSplitInKcal} = query.data?.me?.clientPeriod?.product?.details?.recipeBook ?? {};
  return (
    <QueryCarousel title={t('recipe_book')} query={query} onViewAll={() => navigation.navigate('RecipeBookScreen')}>
      {featuredMeals?.map(
        ({meal}) =>
          meal && (
            <RecipeBookMealCard
              key={meal.id}
              size="md"
              meal={meal}
              timingSplitInKcal={timingSplitInKcal}
              onPress={mealId => navigation.navigate('MealDetailsScreen', {mealId})}
            />
          ),
      )}
    </QueryCarousel>
  );
}
