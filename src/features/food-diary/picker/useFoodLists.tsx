/*
 * Turns the tab descriptions into rendered lists: one set to browse, and one for the search text.
 * The tabs come from the tabs hook, each becomes a keyed element, and the ids of the search tabs
 * then decide which search list is selected. Loading errors and a retry for the tabs are passed
 * along with the lists.
 */
import {useMemo} from 'react';

import {FoodDiaryFoodSearchInputSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Button} from '@/ui';

import type {AddFood, PickSource} from '../foods/pickedFood';
import {FoodSelectorEmptyState} from './lists/FoodSelectorEmptyState';
import {FoodSelectorRecents} from './lists/FoodSelectorRecents';
import {FoodSelectorSearchList} from './lists/FoodSelectorSearchList';
import {useActiveSearchTab} from './useActiveSearchTab';
import {type FoodSelectorTab, useFoodSelectorScreenTabs} from './useFoodSelectorScreenTabs';

interface FoodListOptions {
  onlyIngredients: boolean;
  query: string;
  collapseSheet: () => void;
  handleAddNewFood: (source: PickSource) => AddFood;
  openQuickAdd: (source: 'Search') => void;
}

/**
 * The lists to browse and the lists of search results. Their elements are memoized: pass stable functions, or all rows re-render.
 */
export function useFoodLists({onlyIngredients, query, collapseSheet, handleAddNewFood, openQuickAdd}: FoodListOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  // Text of spaces only counts as no search: there are no search tabs then, and `searchLists` is
  // empty. The lists themselves get `query` untrimmed.
  const hasQuery = query.trim() !== '';
  const {tabs, searchTabs, tabsError, refetchTabs} = useFoodSelectorScreenTabs({hasQuery, onlyIngredients});

  const browseLists = useMemo(() => {
    const matchTabToComponent = ({id, sources}: FoodSelectorTab) => {
      // `handleAddNewFood` is called here with the tab's id, and the list gets the function that
      // it returns. Doing this inside the memo keeps that function the same until a dependency
      // changes.
      const shared = {collapseSheet, handleAddNewFood: handleAddNewFood(id)};
      if (sources === 'recents') return <FoodSelectorRecents {...shared} onlyIngredients={onlyIngredients} />;
      // False for a tab without favourites, so only that list gets these texts.
      const emptyState = sources.includes(FoodDiaryFoodSearchInputSource.Favourites) && (
        <FoodSelectorEmptyState title={t('favourites_emtpy_title')} subtitle={t('favourites_emtpy_subtitle')} />
      );
      return <FoodSelectorSearchList {...shared} sources={sources} emptyState={emptyState} />;
    };
    return tabs.map(tab => ({key: tab.id, title: tab.label, component: matchTabToComponent(tab)}));
  }, [tabs, t, onlyIngredients, collapseSheet, handleAddNewFood]);

  const searchLists = useMemo(() => {
    const emptyState = (
      <FoodSelectorEmptyState
        title={t('item_not_found')}
        subtitle={t('item_not_found_subtitle')}
        button={
          <Button
            text={t('quick_add')}
            startComponent={<Button.Icon name="PlusLargeIcon" />}
            onPress={() => openQuickAdd('Search')}
          />
        }
      />
    );
    const shared = {collapseSheet, handleAddNewFood: handleAddNewFood('search'), query, emptyState};
    // Search tabs always carry an array of sources. The check for recents is there to narrow the
    // type.
    return searchTabs.map(({label, id, sources}) => ({
      key: id,
      title: label,
      component: sources !== 'recents' && <FoodSelectorSearchList {...shared} sources={sources} />,
    }));
  }, [searchTabs, t, query, collapseSheet, handleAddNewFood, openQuickAdd]);

  return {
    browseLists,
    searchLists,
    ...useActiveSearchTab(searchTabs, query),
    error: tabsError,
    // A failed retry rejects, and the catch keeps that from becoming an unhandled rejection.
    retry: () => void refetchTabs().catch(() => undefined),
  };
}
