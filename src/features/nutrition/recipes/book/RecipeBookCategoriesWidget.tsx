/*
 * Shows the recipe book's categories as a carousel of image cards. The query result goes to
 * `QueryCarousel` along with the cards built from it. A card opens the recipe book at its
 * category, while "view all" opens it without one.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';
import {ImageCard} from '@/ui';

import {RecipeBookCategoriesWidgetFoodTagMap} from './RecipeBookCategoriesWidgetFoodTagMap';

/** Only shows categories that have an image. */
export function RecipeBookCategoriesWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'recipe_book'});
  const query = useQuery(RecipeBookCategoriesWidget_RecipeBookCategoriesQueryDocument);
  // Any level may be missing, for example while the query is loading. The empty object then leaves
  // both values undefined, and no cards are built.
  const {categories, mealsPerCategory} = query.data?.me?.clientPeriod?.product?.details?.recipeBook ?? {};
  return (
    <QueryCarousel
      title={t('recipe_book')}
      query={query}
      cardSize="sm"
      onViewAll={() => navigation.navigate('RecipeBookScreen')}
    >
      {categories?.map(({id: categoryId, name, foodTagId}) => {
        // The images are bundled with the app, so a category with an unknown food tag gets no card
        // until the map has an entry for it.
        const image = RecipeBookCategoriesWidgetFoodTagMap.get(foodTagId ?? '');
        // The subtitle shows the same count on every card, since the query gives one number for
        // all categories. The type check lets a count of 0 through.
        return (
          image && (
            <ImageCard
              key={categoryId}
              size="sm"
              title={name ?? ''}
              subtitle={typeof mealsPerCategory === 'number' ? t('n_recipes', {count: mealsPerCategory}) : undefined}
              imageSource={image}
              onPress={() => navigation.navigate('RecipeBookScreen', {categoryId})}
            />
          )
        );
      })}
    </QueryCarousel>
  );
}
