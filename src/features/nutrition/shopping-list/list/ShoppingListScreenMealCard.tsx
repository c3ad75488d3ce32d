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

import {RecipeImagePlaceholder} from '../../pictures/RecipeImagePlaceholder';
import {ServingsDialog} from '../ServingsDialog';
import type {ShoppingListContext} from '../ShoppingListContext';
import type {ShoppingListMeal} from '../shoppingListItems';

type ShoppingList = NonNullable<React.ContextType<typeof ShoppingListContext>>;

interface ShoppingListScreenMealCardProps extends Pick<ShoppingList, 'removeShoppingListMeal' | 'setShoppingListMeal'> {
  /** Its place in the row. */
  index: number;
  meal: ShoppingListMeal;
}

const place = {feature: 'MealPlan', pageOrScreen: 'MealPlanScreen'};

/** A meal that the client shops for. Held down, it offers to change the servings or to take it off the list. */
export const ShoppingListScreenMealCard = memo(function ShoppingListScreenMealCard({
  meal: {meal, mealGroupId, mealPlanId, fingerprint, servings},
  removeShoppingListMeal,
  setShoppingListMeal,
}: ShoppingListScreenMealCardProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const [isAsking, setIsAsking] = useState(false);

  const open = () => {
    trackEvent({...place, action: 'OpenRecipePressed', source: 'ShoppingList'});
    navigation.navigate('MealDetailsScreen', {
      ...getMealParams({mealId: meal.id, mealGroupId, mealPlanId}),
      initialServings: servings,
    });
  };
  const changeServings = (count: number) => {
    trackEvent({...place, action: 'ServingsAdjusted', numberOfServings: count});
    setShoppingListMeal({mealPlanId, mealGroupId, meal, servings: count});
    Toast.show({status: 'success', title: t('shopping.servings_updated')});
  };
  const remove = () => {
    const {undoRemoveShoppingListMeal} = removeShoppingListMeal(fingerprint);
    trackEvent({...place, action: 'ShoppingListItemRemoved'});
    Toast.show({
      title: t('shopping.meal_removed'),
      actionButton: {
        label: t('common.undo'),
        onPress: ({hide}) => {
          // A second press would undo an earlier removal, with all that was done since.
          hide();
          trackEvent({...place, action: 'ShoppingListItemRemovalReverted'});
          undoRemoveShoppingListMeal();
        },
      },
    });
  };
  /** Closes the menu before what was picked in it. */
  const pick = (action: () => void) => () => {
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
        // Or a browser would make the end of the long press a click beside the menu, which closes it.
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
        {/* Its own padding would show a part of the next line. */}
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
          onPress={pick(() => setIsAsking(true))}
        />
        <ActionSheet.Item icon="delete-outline" label={t('shopping.meal_remove_from_list')} onPress={pick(remove)} />
      </ActionSheet>
      <ServingsDialog
        isOpen={isAsking}
        onClose={() => setIsAsking(false)}
        title={t('shopping.servings_edit_number_of_servings')}
        preselectedServings={servings}
        onChange={changeServings}
      />
    </>
  );
});

const CountIndicator = ({servings}: {servings: number}) => (
  <Circle size={32} bg="$white">
    <Text variant="subtitle2" fontWeight="$bold">
      {formatLocaleNumber(servings)}x
    </Text>
  </Circle>
);
