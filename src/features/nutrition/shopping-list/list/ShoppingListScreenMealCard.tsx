/*
 * Shows a meal of the shopping list as a small card with its image, name and servings. A tap opens
 * the meal's details, and the menu leads to the servings dialog or removes the meal. The menu and
 * the dialog each have their own flag here, because one has to close as the other opens. The
 * servings aren't copied into state: changes go out through the two functions in the props, and
 * the new number comes back with `meal`.
 */
import {useNavigation} from '@react-navigation/native';
import {memo, useState} from 'react';
import {StyleSheet} from 'react-native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/shared/action-sheet';
import {getMealParams} from '@/shared/nutrition';
import {rem} from '@/shared/screen';
import {Card, Circle, Image, Stack, Text, Toast} from '@/ui';
import {getScaledLineCount} from '@/ui/text/textScale';

import {RecipeImagePlaceholder} from '../../images/RecipeImagePlaceholder';
import {ServingsDialog} from '../ServingsDialog';
import type {ShoppingListContext} from '../ShoppingListContext';
import type {ShoppingListMeal} from '../shoppingListItems';

/**
 * Derived from the context, because its interface isn't exported. The props below therefore follow
 * any change to the context's functions.
 */
type ShoppingList = NonNullable<React.ContextType<typeof ShoppingListContext>>;

interface ShoppingListScreenMealCardProps extends Pick<ShoppingList, 'removeShoppingListMeal' | 'setShoppingListMeal'> {
  index: number;
  meal: ShoppingListMeal;
}

const eventContext = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen'};

/** A long press opens a menu to change the servings or remove the meal. */
export const ShoppingListScreenMealCard = memo(function ShoppingListScreenMealCard({
  meal: {meal, mealGroupId, mealPlanId, fingerprint, servings},
  removeShoppingListMeal,
  setShoppingListMeal,
}: ShoppingListScreenMealCardProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  // The menu item opens the dialog, so its state lives in the card and not in the dialog's own
  // button.
  const [isServingsDialogOpen, setIsServingsDialogOpen] = useState(false);

  const open = () => {
    trackEvent({...eventContext, action: 'OpenRecipePressed', source: 'ShoppingList'});
    // Without `initialServings` the screen would show the ingredients for one serving and not for
    // the number on the list.
    navigation.navigate('MealDetailsScreen', {
      ...getMealParams({mealId: meal.id, mealGroupId, mealPlanId}),
      initialServings: servings,
    });
  };
  const changeServings = (count: number) => {
    trackEvent({...eventContext, action: 'ServingsAdjusted', numberOfServings: count});
    // The same function adds and changes meals, so the meal and its ids are passed again. `count`
    // is the new total and not a difference: going from 2 to 5 servings passes 5.
    setShoppingListMeal({mealPlanId, mealGroupId, meal, servings: count});
    Toast.show({status: 'success', title: t('shopping.servings_updated')});
  };
  const remove = () => {
    // The card disappears with its meal, so the toast's button holds on to the undo function. It
    // still works then, because it dispatches to the provider, which stays mounted.
    const {undoRemoveShoppingListMeal} = removeShoppingListMeal(fingerprint);
    trackEvent({...eventContext, action: 'ShoppingListItemRemoved'});
    Toast.show({
      title: t('shopping.meal_removed'),
      actionButton: {
        label: t('common.undo'),
        onPress: ({hide}) => {
          // A second tap would undo an earlier removal, along with all later changes.
          hide();
          trackEvent({...eventContext, action: 'ShoppingListItemRemovalReverted'});
          undoRemoveShoppingListMeal();
        },
      },
    });
  };
  /** Closes the menu before running the action. */
  const closeMenuAndRun = (action: () => void) => () => {
    // React handles this and the state changes of the action together, so the menu closes in the
    // same render in which the servings dialog opens.
    setIsMenuOpen(false);
    action();
  };

  return (
    <>
      <Card
        w={120}
        minHeight={140}
        p={0}
        overflow="hidden"
        aria-label={`${meal.name ?? ''}, ${formatLocaleNumber(servings)}x`}
        onPress={open}
        onLongPress={() => setIsMenuOpen(true)}
        // Otherwise a browser would treat the end of the long press as a click outside the menu and close it.
        onTouchEnd={event => isMenuOpen && event.preventDefault()}
      >
        <Stack h={rem(80)} ai="center" jc="center" bg="$surfaceTertiary">
          <Image
            source={meal.image?.thumbnailPath || RecipeImagePlaceholder}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
          <CountIndicator servings={servings} />
        </Stack>
        {/* Padding on the text itself would reveal part of the next line. */}
        <Stack p="$8">
          <Text variant="caption1" numberOfLines={getScaledLineCount(2)}>
            {meal.name}
          </Text>
        </Stack>
      </Card>
      <ActionSheet show={isMenuOpen} onClose={() => setIsMenuOpen(false)}>
        <ActionSheet.Item
          icon="pencil"
          label={t('shopping.meal_edit_servings')}
          onPress={closeMenuAndRun(() => setIsServingsDialogOpen(true))}
        />
        <ActionSheet.Item
          icon="delete-outline"
          label={t('shopping.meal_remove_from_list')}
          onPress={closeMenuAndRun(remove)}
        />
      </ActionSheet>
      <ServingsDialog
        isOpen={isServingsDialogOpen}
        onClose={() => setIsServingsDialogOpen(false)}
        title={t('shopping.servings_edit_number_of_servings')}
        preselectedServings={servings}
        onChange={changeServings}
      />
    </>
  );
});

/**
 * Shows the servings as "3x" on top of the meal's image. The image fills its parent absolutely and
 * comes first, so this circle is drawn over it and centred by the parent.
 */
const CountIndicator = ({servings}: {servings: number}) => (
  <Circle size={32} bg="$white">
    <Text variant="subtitle2" fontWeight="$bold">
      {formatLocaleNumber(servings)}x
    </Text>
  </Circle>
);
