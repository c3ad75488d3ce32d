/*
 * Shows the client's favourite meals as a carousel, with a card that depends on where each was
 * marked: in a meal plan or in the recipe book. One query feeds both kinds. A failed load shows a
 * widget with the error, and an empty list shows nothing.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {MealFavoritesWidget_MealFavoritesDocument} from '@/api/operations/nutrition/MealFavorites.generated';
import {useMobileTranslation} from '@/i18n';
import {ImageCardCarousel} from '@/shared/media';
import {calculateEnergy} from '@/shared/nutrition';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';

import {MealCard} from '../recipes/MealCard';
import {RecipeBookMealCard} from '../recipes/RecipeBookMealCard';
import {mealFavoritesVariables} from '../widgets';

export function MealFavoritesWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'meal_favorites'});
  const query = useQuery(MealFavoritesWidget_MealFavoritesDocument, {variables: mealFavoritesVariables});
  const {data} = query;
  const favorites = data?.me?.profile?.favoriteMeals;
  // Has to come before the check for an empty list, which would otherwise hide a failed load as if
  // there were no favourites.
  if (hasLoadFailed(query, favorites)) return <FailedWidget header={t('label')} query={query} />;
  // The fallback to an empty object leaves the split undefined when any step of the path is
  // missing.
  const {timingSplitInKcal} = data?.me?.clientPeriod?.product?.details?.recipeBook ?? {};
  if (!favorites?.length) return null;
  return (
    <ImageCardCarousel title={t('label')} mx={16} onViewAll={() => navigation.navigate('MealsFavoritesScreen')}>
      {favorites.map(({meal, mealPlanId, mealGroupId, existsOnMealPlan}) => {
        if (!meal) return null;
        // The same meal can be a favourite in the plan and in the recipe book.
        const key = `${meal.id} ${mealGroupId ?? ''}`;
        // A favourite with a plan opens with its plan and group, one from the recipe book with its
        // meal id alone. Meal 7 in group 3 gets the key "7 3", and without a group "7 ", so the
        // two can stand side by side.
        return mealPlanId ? (
          <MealCard
            key={key}
            size="md"
            meal={meal}
            kcal={meal.nutrients ? calculateEnergy(meal.nutrients) : undefined}
            onPress={mealId =>
              navigation.navigate('MealDetailsScreen', {
                mealId,
                mealPlanId,
                mealGroupId,
                existsOnActiveMealPlan: existsOnMealPlan,
              })
            }
          />
        ) : (
          <RecipeBookMealCard
            key={key}
            size="md"
            meal={meal}
            timingSplitInKcal={timingSplitInKcal}
            onPress={mealId => navigation.navigate('MealDetailsScreen', {mealId})}
          />
        );
      })}
    </ImageCardCarousel>
  );
}
