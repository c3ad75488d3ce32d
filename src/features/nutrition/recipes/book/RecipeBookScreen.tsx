/*
 * Shows the recipe book as tabs: one page with the recipes of all categories, then one for each
 * category that has meals. The screen holds the applied filter and the key of the selected page.
 * The filter is a query variable, so applying one asks for a new result, which getPages turns into
 * tabs; pressing a card tracks an event and opens the meal. The filter sheet edits its own draft
 * and hands it back through applyFilter, the one place where the filter changes.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {memo, useCallback, useMemo, useState} from 'react';

import {RecipeBookScreen_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {EmptyState, QueryContent} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Button, Stack, Tabs, YStack} from '@/ui';

import {CardGrid} from '../CardGrid';
import {RecipeBookMealCard} from '../RecipeBookMealCard';
import {ALL, EMPTY_FILTER, getPages, type RecipeBook, type RecipeFilter} from './recipeBook';
import {RecipeBookScreenFilter} from './RecipeBookScreenFilter';

export function RecipeBookScreen() {
  const {categoryId} = useParams('RecipeBookScreen') ?? {};
  const {t} = useMobileTranslation();
  const [isFilterOpen, setIsFilterOpen] = useState(false);
  // The clear button below is offered by comparing this state with EMPTY_FILTER by reference, so
  // the initial and the cleared state must be that same object, not a copy of it.
  const [filter, setFilter] = useState(EMPTY_FILTER);
  // The route parameter only sets the first selection. Later changes come from the tabs or from
  // applying a filter.
  const [selected, setSelected] = useState(categoryId ?? ALL);

  useHeaderButton('right', {icon: 'FilterIcon', label: t('common.filter'), onPress: () => setIsFilterOpen(true)});

  // `data` is taken out of the rest so that the previous result can be put in its place below.
  // After a change of `filter`, Apollo leaves `data` undefined until the new variables have a
  // result.
  const {data, previousData, ...query} = useQuery(RecipeBookScreen_RecipeBookDocument, {variables: {filter}});
  // This is also true during the very first load. There is no previous result then, so `data`
  // stays undefined and no dimmed recipes appear.
  const isFiltering = !data && !query.error;
  const applyFilter = (applied: RecipeFilter) => {
    setFilter(applied);
    setIsFilterOpen(false);
    // The page that was selected may have no recipes under the new filter, so the selection goes
    // back to the page that getPages always returns.
    setSelected(ALL);
  };

  return (
    <YStack f={1} bg="$surfaceSecondary">
      <QueryContent
        errorVariant="meal"
        // Keep the current recipes while a new filter is loading.
        query={{...query, data: isFiltering ? previousData : data}}
        select={({me}) => {
          const recipeBook = me?.clientPeriod?.product?.details?.recipeBook;
          // Either the recipe book or the meals in it can fail to load.
          const hasFailed = hasLoadFailed(
            query,
            recipeBook?.categories?.find(({meals}) => meals),
          );
          // A client without a recipe book is not a failure. Wrapping the value in an object keeps
          // that case apart from undefined, so the pages still render and show their empty state.
          return hasFailed ? undefined : me && {recipeBook};
        }}
        module="RecipeBookScreen"
      >
        {({recipeBook}) => (
          <Stack f={1} opacity={isFiltering ? 0.5 : 1}>
            <RecipeBookPages
              recipeBook={recipeBook}
              selected={selected}
              onSelect={setSelected}
              onClearFilter={filter === EMPTY_FILTER ? undefined : () => applyFilter(EMPTY_FILTER)}
            />
          </Stack>
        )}
      </QueryContent>
      <RecipeBookScreenFilter
        isFilterOpen={isFilterOpen}
        appliedFilters={filter}
        onApplyFilter={applyFilter}
        onCloseActionSheet={() => setIsFilterOpen(false)}
      />
    </YStack>
  );
}

/**
 * The selection is passed as a key and not as an index, because a filter can remove categories and
 * shift the positions of the others.
 */
interface RecipeBookPagesProps {
  recipeBook: RecipeBook | null | undefined;
  /** The key of the selected page. */
  selected: string;
  onSelect: (key: string) => void;
  /** Set while a filter is active. */
  onClearFilter?: () => void;
}

function RecipeBookPages({recipeBook, selected, onSelect, onClearFilter}: RecipeBookPagesProps) {
  const {t} = useMobileTranslation();
  // Without a recipe book both values are undefined. getPages then gets an empty list and returns
  // just the "all" page with no meals, which renders NoRecipes.
  const {categories, timingSplitInKcal} = recipeBook ?? {};
  // Memoized because getPages builds a new combined meal list on each call. A stable list lets the
  // memoized RecipeBookPage skip rendering when only the selection changes.
  const pages = useMemo(() => getPages(categories ?? [], t('common.all')), [categories, t]);
  return (
    <Tabs
      // The selected category may be missing, because empty ones have no page.
      index={Math.max(
        0,
        pages.findIndex(({key}) => key === selected),
      )}
      onIndexChange={index => onSelect(pages[index]?.key ?? ALL)}
      routes={pages.map(({key, title, meals}) => ({
        key,
        title,
        component:
          meals.length > 0 ? (
            <RecipeBookPage meals={meals} timingSplitInKcal={timingSplitInKcal} />
          ) : (
            <NoRecipes onClearFilter={onClearFilter} />
          ),
      }))}
    />
  );
}

interface RecipeBookPageProps extends Partial<Pick<RecipeBook, 'timingSplitInKcal'>> {
  /**
   * Derived from getPages, so the cards accept exactly the meals that a page carries.
   */
  meals: ReturnType<typeof getPages>[number]['meals'];
}

/**
 * The memo relies on both props keeping their identity between renders: `meals` comes from the
 * memoized pages and `timingSplitInKcal` straight from the query result.
 */
const RecipeBookPage = memo(function RecipeBookPage({meals, timingSplitInKcal}: RecipeBookPageProps) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // Needs a stable identity because renderMeal depends on it. A new function here would also give
  // CardGrid a new renderCard.
  const openMeal = useCallback(
    (mealId: string) => {
      const pageOrScreen = 'RecipeBookScreen';
      trackEvent({feature: 'MealPlan', action: 'OpenRecipePressed', pageOrScreen, source: 'RecipeBook'});
      navigation.navigate('MealDetailsScreen', {mealId});
    },
    [navigation, trackEvent],
  );
  const renderMeal = useCallback(
    (meal: RecipeBookPageProps['meals'][number]) => (
      <RecipeBookMealCard
        size="md"
        flexHorizontal={1}
        meal={meal}
        timingSplitInKcal={timingSplitInKcal}
        onPress={openMeal}
      />
    ),
    [timingSplitInKcal, openMeal],
  );
  return <CardGrid items={meals} renderCard={renderMeal} />;
});

function NoRecipes({onClearFilter}: Pick<RecipeBookPagesProps, 'onClearFilter'>) {
  const {t} = useMobileTranslation();
  // No callback means that no filter is active, so the book itself is empty. With a filter, the
  // recipes may just be hidden, and the user gets a way to clear it.
  if (!onClearFilter) {
    return (
      <EmptyState
        illustration="RecipesIllustration"
        headline={t('nutrition.no_recipes_yet')}
        subtitle={t('nutrition.your_recipes_will_appear_here_when_created_by_your_coach')}
      />
    );
  }
  return (
    <YStack f={1} jc="center" ai="center" gap="$24">
      <Stack>
        <EmptyState illustration="RecipesIllustration" headline={t('recipe_book.n_recipes', {count: 0})} />
      </Stack>
      <Button colorVariant="secondary" text={t('common.clear_filters')} onPress={onClearFilter} />
    </YStack>
  );
}
