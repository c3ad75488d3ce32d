/*
 * Displays the client's recipes as a carousel with a link to the full list. It chooses between
 * three states in a fixed order: a skeleton while loading, an invitation to create a recipe if
 * there are none, and otherwise the carousel.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {QueryCarousel} from '@/shared/widgets/QueryCarousel';
import {Card, Icon, ListItem, Skeleton, Text, XStack, YStack} from '@/ui';

import {RecipeCard} from './RecipeCard';
import {useClientRecipes} from './useClientRecipes';

/** Without recipes, it offers to create the first one. */
export function ClientRecipesWidget() {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const navigation = useNavigation();
  const {query, recipes, loading} = useClientRecipes();
  if (loading) return skeleton;
  // The list is empty after a failure too, so the query must have data and no error before the
  // client is told that there are no recipes. A failed query goes on to the carousel, which
  // receives the query itself.
  if (query.data && !query.error && recipes.length === 0) {
    return (
      <YStack mx="$16" gap="$8">
        <Text variant="title2" accessibilityRole="header">
          {t('title')}
        </Text>
        <Card p={0}>
          <ListItem
            title={t('create')}
            subtitle={t('empty')}
            startComponent={<ListItem.Avatar icon={<Icon name="PlusIcon" />} />}
            isFirstItem
            isLastItem
            onPress={() => navigation.navigate('ClientRecipeFormScreen')}
          />
        </Card>
      </YStack>
    );
  }
  return (
    <QueryCarousel title={t('title')} query={query} onViewAll={() => navigation.navigate('ClientRecipesScreen')}>
      {recipes.map(({id: recipeId, name, kcal, image}) => (
        <RecipeCard
          key={recipeId}
          title={name ?? ''}
          kcal={kcal}
          imageSource={image?.publicPath}
          onPress={() => navigation.navigate('ClientRecipeDetailsScreen', {recipeId})}
        />
      ))}
    </QueryCarousel>
  );
}

/**
 * Mirrors the carousel's layout, with a title, a link and the first cards, so the page moves
 * little when the recipes arrive.
 */
const skeleton = (
  <YStack mx="$16" gap="$16">
    <XStack jc="space-between">
      <Skeleton.Text width={125} />
      <Skeleton.Text width={75} />
    </XStack>
    <XStack gap="$16">
      <RecipeCard.Skeleton />
      <RecipeCard.Skeleton />
    </XStack>
  </YStack>
);
