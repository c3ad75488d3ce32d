/*
 * Chooses between a loading indicator, an empty state and the filled list, which has a row of meal
 * cards above the ingredients. This component reads the context and passes the data and actions on
 * as props, so the memoized cards and rows can skip renders that don't concern them. Changes made
 * there go to the provider and come back here as a new state.
 */
import {useContext} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {CenteredActivityIndicator, EmptyState} from '@/shared/screen';
import {Card, ScrollView, Stack, YStack} from '@/ui';

import {ShoppingListContext} from '../ShoppingListContext';
import {ShoppingListFreeFormItemButton} from './ShoppingListFreeFormItemButton';
import {ShoppingListScreenIngredients} from './ShoppingListScreenIngredients';
import {ShoppingListScreenMealCard} from './ShoppingListScreenMealCard';

export function ShoppingListScreen() {
  const {state, isHydrated, items, toggleItem, removeShoppingListMeal, setShoppingListMeal} =
    useContext(ShoppingListContext);
  const {bottom} = useSafeAreaInsets();
  // Has to come before the check for an empty list, or a client with a stored list would briefly
  // see the empty state.
  if (!isHydrated) return <CenteredActivityIndicator />;
  if (items.length === 0) return <EmptyList />;

  // Copied first, because `sort` works in place and would change the reducer's state. Sorting by
  // id keeps a card in its place when its servings change.
  const meals = [...state.meals].sort((a, b) => (a.meal.id < b.meal.id ? -1 : 1));
  return (
    <YStack f={1} bg="$surfaceSecondary">
      {meals.length > 0 && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          flexGrow={0}
          contentContainerStyle={{padding: '$16', gap: '$12'}}
        >
          {meals.map((meal, index) => (
            <ShoppingListScreenMealCard
              key={meal.fingerprint}
              index={index}
              meal={meal}
              removeShoppingListMeal={removeShoppingListMeal}
              setShoppingListMeal={setShoppingListMeal}
            />
          ))}
        </ScrollView>
      )}
      <Card f={1} p={0} pb={bottom} borderBottomLeftRadius={0} borderBottomRightRadius={0}>
        <ShoppingListScreenIngredients items={items} checkedItems={state.checkedItems} toggleItem={toggleItem} />
      </Card>
    </YStack>
  );
}

/**
 * Offers the form for own items too, and the first item added makes the screen switch to the
 * filled list. `flexGrow: 1` lets short content be centred in the full height, while longer
 * content still scrolls.
 */
function EmptyList() {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  return (
    <ScrollView
      f={1}
      bg="$white"
      contentContainerStyle={{flexGrow: 1, padding: '$16', gap: '$24', justifyContent: 'center'}}
    >
      <Stack>
        <EmptyState
          illustration="RecipesIllustration"
          headline={t('list_empty_headline')}
          subtitle={t('list_empty_subtitle')}
        />
      </Stack>
      <ShoppingListFreeFormItemButton />
    </ScrollView>
  );
}
