import {useNavigation} from '@react-navigation/native';
import {type ReactNode, useContext} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {ServingsDialog} from './ServingsDialog';
import {ShoppingListMealsContext} from './ShoppingListContext';
import type {ShoppingListMealData} from './shoppingListMeal';
import {useMealServings} from './useMealServings';

interface ShoppingListButtonProps {
  meal: ShoppingListMealData;
  mealGroupId?: string | null;
  mealPlanId?: string | null;
  /** The dialog only opens if this is 1 or missing. */
  servings?: number;
  /** The button's icon, which should depend on `useMealServings`. */
  children: ReactNode;
}

const eventContext = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen'};

/** Adds a meal to the shopping list, or opens the list if it already contains the meal. */
export function ShoppingListButton({meal, mealGroupId, mealPlanId, servings, children}: ShoppingListButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {setShoppingListMeal} = useContext(ShoppingListMealsContext);
  const isOnList = useMealServings(meal) > 0;

  const openList = () => {
    trackEvent({...eventContext, action: 'ShoppingListOpened'});
    // If the meal was opened from the list, go back to it.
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

  /** Returns true if the dialog has to ask for the number of servings. */
  const handlePress = () => {
    if (isOnList) openList();
    else if (servings && servings > 1) add(servings);
    else return true;
    return false;
  };

  return (
    <ServingsDialog
      // Includes the meal's name, because a meal plan has many of these buttons.
      triggerLabel={`${t(isOnList ? 'open_list' : 'add_to_list')}, ${meal.name ?? ''}`}
      title={t('servings_select_number_of_servings')}
      saveButtonLabel={t('add_to_list')}
      preselectedServings={servings || 1}
      onPress={handlePress}
      onChange={count => {
        add(count);
        trackEvent({...eventContext, action: 'ServingsAdjusted', numberOfServings: count});
      }}
    >
      {children}
    </ServingsDialog>
  );
}
