/*
 * Lists the ingredients of the recipe form and opens the right editor for a pressed one. It holds
 * no state: additions, edits and deletions are reported to the parent, which passes the new list
 * back. Ingredients are identified by their index, since the same one may occur twice.
 */
import {useNavigation} from '@react-navigation/native';

import {type ClientRecipeItemInput, ClientRecipeItemSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {getQuickAddValues, useFoodAmountTranslation} from '@/shared/nutrition';
import {Button, Icon, ListItem, Text, XStack, YStack} from '@/ui';

import {applyEditedItem, getEditorItem} from './recipeItems';

interface ClientRecipeFormScreenIngredientsProps {
  items: readonly ClientRecipeItemInput[];
  disabled: boolean;
  onAddPress: () => void;
  onItemDelete: (index: number) => void;
  /**
   * `item` replaces the whole ingredient at `index`, so it must also carry the fields that weren't
   * edited.
   */
  onItemUpdate: (index: number, item: ClientRecipeItemInput) => void;
}

export function ClientRecipeFormScreenIngredients({
  items,
  disabled,
  onAddPress,
  onItemDelete,
  onItemUpdate,
}: ClientRecipeFormScreenIngredientsProps) {
  const {t} = useMobileTranslation();
  const {translateFoodAmount} = useFoodAmountTranslation();
  const editItem = useItemEditor(onItemUpdate);
  // The empty list is replaced by one large button, which the parent can disable, for example
  // until the recipe has a name.
  if (items.length === 0) {
    return (
      <Button
        colorVariant="secondary"
        text={t('client_recipes.add_ingredients')}
        startComponent={<Button.Icon name="PlusIcon" />}
        disabled={disabled}
        onPress={onAddPress}
      />
    );
  }
  return (
    <YStack gap="$8">
      <XStack ai="center" jc="space-between">
        <Text variant="title2" accessibilityRole="header">
          {t('client_recipes.ingredients')}
        </Text>
        <Button size="sm" colorVariant="ghost" mr={-12} text={t('common.add')} onPress={onAddPress} />
      </XStack>
      <YStack mx={-16}>
        {items.map((item, index) => (
          <ListItem
            // A recipe may contain an ingredient twice.
            key={index}
            title={item.name}
            subtitle={translateFoodAmount(item.amount, item.unitLabel, item.kcal ?? 0)}
            startComponent={<ListItem.Avatar bg="$iconBackground" icon={<Icon name="NutritionIcon" />} />}
            isLastItem={index === items.length - 1}
            onPress={() => editItem(item, index)}
            onDelete={() => onItemDelete(index)}
          />
        ))}
      </YStack>
    </YStack>
  );
}

/** Opens the editor for an ingredient. It closes itself after saving. */
function useItemEditor(onItemUpdate: ClientRecipeFormScreenIngredientsProps['onItemUpdate']) {
  const {t} = useMobileTranslation({keyPrefix: 'client_recipes'});
  const navigation = useNavigation();
  // The index is captured when the editor opens and used again when it saves, so the list must
  // keep its order in between.
  return (item: ClientRecipeItemInput, index: number) => {
    // An ingredient with a known source is edited by its amount. A quick-added one has no food
    // behind it to calculate from, so its name, calories and macros are edited directly.
    if (item.source !== ClientRecipeItemSource.QuickAdd) {
      navigation.navigate('IngredientEditorScreen', {
        title: item.name,
        submitButtonText: t('update'),
        initialValues: getEditorItem(item),
        showGrams: false,
        // The edit is applied to the original ingredient, which keeps fields such as the source
        // and the food's ID.
        onSave: edited => onItemUpdate(index, applyEditedItem(item, edited)),
      });
      return;
    }
    // The quick-add helpers speak of `macros` where a recipe item has `nutrients`, so the values
    // are renamed on the way in and back on the way out.
    navigation.navigate('QuickAddScreen', {
      defaultValues: getQuickAddValues({...item, macros: item.nutrients}),
      submitButtonText: t('update'),
      // Picks the three macros by name, so that further fields of the quick-add result don't end
      // up in the recipe's input. Amount, unit and source are kept from the original item.
      onAddFood: ({name: newName, kcalForAmount, macrosForAmount: {protein, fat, carbohydrate}}) =>
        onItemUpdate(index, {...item, name: newName, kcal: kcalForAmount, nutrients: {protein, fat, carbohydrate}}),
    });
  };
}
