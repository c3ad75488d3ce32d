import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useContext} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {ServingsDialog} from './ServingsDialog';
import {ShoppingListMealsContext} from './ShoppingListContext';
import type {MealToShopFor} from './shoppingListMeal';
import {useMealServings} from './useMealServings';

interface ShoppingListButtonProps {
  meal: MealToShopFor;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
  /** As chosen already; it asks when it is 1 or not given. */
  servings?: number;
  /** The drawing that is pressed. Its look follows `useMealServings`. */
  children: ReactNode;
}

const place = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen'};

/** Puts a meal on the shopping list, or opens the list when the meal is there already. */
export function ShoppingListButton({meal, mealGroupId, mealPlanId, servings, children}: ShoppingListButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {setShoppingListMeal} = useContext(ShoppingListMealsContext);
  const isOnList = useMealServings(meal) > 0;

  const openList = () => {
    trackEvent({...place, action: 'ShoppingListOpened'});
    // A meal that was opened from the list leads back to it.
    navigation.navigate('ShoppingListScreen', undefined, {pop: true});
  };

  const add = (count: number) => {
    setShoppingListMeal({mealPlanId, mealGroupId, meal, servings: count});
    Toast.show({
      status: 'success',
      title: `${count} ${t(count > 1 ? 'servings_added_to_list' : 'serving_added_to_list')}`,
      actionButton: {
        label: t('open_list'),
        onPress: ({hide}) => {
          hide();
          openList();
        },
      },
    });
  };

  /** Whether the number of servings is still to be asked for. */
  const press = () => {
    if (isOnList) openList();
    else if (servings && servings > 1) add(servings);
    else return true;
    return false;
  };

  return (
    <ServingsDialog
      // A plan has one on each of its cards.
      triggerLabel={`${t(isOnList ? 'open_list' : 'add_to_list')}, ${meal.name ?? ''}`}
      title={t('servings_select_number_of_servings')}
      saveButtonLabel={t('add_to_list')}
      preselectedServings={servings || 1}
      onPress={press}
      onChange={count => {
        add(count);
        trackEvent({...place, action: 'ServingsAdjusted', numberOfServings: count});
      }}
    >
      {children}
    </ServingsDialog>
  );
}
