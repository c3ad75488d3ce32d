/*
 * Displays the client's own recipes as a grid of cards, with a header button for creating another.
 * The query content component handles loading and errors and passes on the list, which may be
 * empty. A card leads to the details screen by the recipe's ID alone, so that screen loads the
 * recipe itself.
 */
import {useNavigation} from '@react-navigation/native';
import {useCallback} from 'react';

import type {UseClientRecipes_ClientRecipesQuery as Recipes} from '@/api/operations/nutrition/ClientRecipes.generated';
import {useMobileTranslation} from '@/i18n';
import {useHeaderButton} from '@/shared/navigation';
import {EmptyState, QueryContent} from '@/shared/screen';
import {getLoadedList} from '@/shared/widgets';
import {XStack, YStack} from '@/ui';

import {CardGrid} from '../CardGrid';
import {RecipeCard} from './RecipeCard';
import {useClientRecipes} from './useClientRecipes';

/**
 * The element type of the query's list, with the null at each level above it removed.
 */
type ListedRecipe = NonNullable<NonNullable<NonNullable<Recipes['me']>['profile']>['clientRecipes']>[number];

export function ClientRecipesScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const navigation = useNavigation();
  const {query} = useClientRecipes();

  useHeaderButton('right', {
    icon: 'PlusIcon',
    label: t('create'),
    // Without parameters, the form starts a new recipe.
    onPress: () => navigation.navigate('ClientRecipeFormScreen'),
  });

  // Memoised, so the grid gets the same render function until the navigation object changes.
  const renderRecipe = useCallback(
    ({id: recipeId, name, kcal, image}: ListedRecipe) => (
      <RecipeCard
        flexHorizontal={1}
        title={name ?? ''}
        kcal={kcal}
        imageSource={image?.publicPath}
        onPress={() => navigation.navigate('ClientRecipeDetailsScreen', {recipeId})}
      />
    ),
    [navigation],
  );

  // A null list from a successful response counts as empty and leads to the empty state, not to an
  // error.
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <QueryContent
        query={query}
        select={({me}) => getLoadedList(query, me?.profile?.clientRecipes)}
        skeleton={skeleton}
        module="ClientRecipesScreen"
      >
        {recipes =>
          recipes.length > 0 ? (
            <CardGrid items={recipes} renderCard={renderRecipe} />
          ) : (
            <EmptyState illustration="RecipesIllustration" headline={t('empty')} />
          )
        }
      </QueryContent>
    </YStack>
  );
}

/**
 * Three rows of two placeholder cards. It depends on no props, so one element is created for the
 * module and reused.
 */
const skeleton = (
  <YStack p="$16" gap="$16">
    {[0, 1, 2].map(row => (
      <XStack key={row} gap="$16">
        <RecipeCard.Skeleton />
        <RecipeCard.Skeleton />
      </XStack>
    ))}
  </YStack>
);
