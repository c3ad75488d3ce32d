/*
 * Lists the ingredients and spices, and outside adding mode lets the user change the servings and
 * put the meal on the shopping list. `useIngredientAmounts` holds the selected servings and the
 * matching amounts, which replace the texts that came with the meal. The same number of servings
 * goes to the shopping list button, so the basket gets what the table shows.
 */
import type {MealDetailsScreen_MealFragment} from '@/api/operations/nutrition/MealDetails.generated';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import type {MealLink} from '@/shared/nutrition';
import {Circle, Text, XStack, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {AddToBasketIcon, InBasketIcon} from '../../images/mealIcons';
import {ShoppingListButton} from '../../shopping-list/ShoppingListButton';
import {useMealServings} from '../../shopping-list/useMealServings';
import {MealDetailsTable} from '../page/MealDetailsTable';
import {MealDetailsScreenIngredientsTableServings} from './MealDetailsScreenIngredientsTableServings';
import {useIngredientAmounts} from './useIngredientAmounts';

/**
 * `mealId` is left out because it is taken from `meal.id`.
 */
interface MealDetailsScreenIngredientsTableProps extends Omit<MealLink, 'mealId'> {
  meal: MealDetailsScreen_MealFragment;
  /** The number of servings that the amounts in `meal` are for. */
  initialServings: number;
  /** Hides the controls for servings and the shopping list. */
  isAddingMode: boolean;
}

export function MealDetailsScreenIngredientsTable({
  meal,
  mealGroupId,
  mealPlanId,
  initialServings,
  isAddingMode,
}: MealDetailsScreenIngredientsTableProps) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  // `amounts` is matched to `meal.ingredients` by index, so both must have the same order. A
  // position without an entry falls back to the meal's own `amountPrint`. While new amounts load,
  // the tables stay visible but dimmed.
  const {servings, amounts, isLoading, changeServings} = useIngredientAmounts({
    mealId: meal.id,
    mealGroupId,
    mealPlanId,
    initialServings,
  });
  // One or more servings of this meal on the list fill the basket icon.
  const isInShoppingList = useMealServings(meal) > 0;
  // For 3 servings, salt appears as "Salt **" with the footnote below, and for 1 serving as plain
  // "Salt". A spice without an amount shows just its unit, since `trim` removes the space left in
  // front.
  const spices = meal.spices ?? [];
  // The server only returns spices for one serving.
  const needsSpiceNote = spices.length > 0 && servings > 1;

  return (
    <YStack gap="$16">
      <Text variant="title2" accessibilityRole="header">
        {t(isAddingMode ? 'ingredients_per_serving' : 'ingredients')}
      </Text>
      {!isAddingMode && (
        <XStack ai="center" gap="$12">
          <MealDetailsScreenIngredientsTableServings
            selectedServings={servings}
            onServingsChange={count => void changeServings(count)}
          />
          <ShoppingListButton meal={meal} mealGroupId={mealGroupId} mealPlanId={mealPlanId} servings={servings}>
            <Basket isFilled={isInShoppingList} />
          </ShoppingListButton>
        </XStack>
      )}
      <YStack gap="$16" opacity={isLoading ? 0.4 : 1} aria-busy={isLoading}>
        <MealDetailsTable
          rows={(meal.ingredients ?? []).map(({name, amountPrint}, index) => ({
            label: name ?? '',
            value: amounts[index] ?? amountPrint ?? '',
          }))}
        />
        <MealDetailsTable
          rows={spices.map(({spiceName, spiceUnitName, amount}) => ({
            label: `${spiceName ?? ''}${needsSpiceNote ? ' **' : ''}`,
            value:
              `${typeof amount === 'number' ? formatLocaleNumber(amount, {maximumFractionDigits: 2}) : ''} ${spiceUnitName?.toLowerCase() ?? ''}`.trim(),
          }))}
        />
      </YStack>
      {needsSpiceNote && (
        <Text variant="caption1" color="$textSecondary">
          ** {t('servings_spices_note')}
        </Text>
      )}
    </YStack>
  );
}

/**
 * Swaps the colours when filled: the button colour moves from the background to the icon. Pressing
 * is handled by the surrounding `ShoppingListButton`.
 */
function Basket({isFilled}: {isFilled: boolean}) {
  const {buttonPrimary, surfacePrimary} = useColors();
  return (
    <Circle size={54} bg={isFilled ? '$surfaceTertiary' : '$buttonPrimary'}>
      {isFilled ? (
        <InBasketIcon size={29} color={buttonPrimary} />
      ) : (
        <AddToBasketIcon size={29} color={surfacePrimary} />
      )}
    </Circle>
  );
}
