/*
 * Lets the client pick ingredients for a recipe, converts them to recipe items and hands them to
 * the form through the callback in the route parameters. The selection's draft is identified by
 * the recipe's name.
 */
import {FoodSelector} from '@/features/food-diary/picker/FoodSelector';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';

import {mapFoodToRecipeItem} from './recipeItems';

export function CreateRecipeAddIngredientsScreen() {
  const {recipeName, onIngredientsAdded} = useParams('CreateRecipeAddIngredientsScreen');
  const {t} = useMobileTranslation();
  return (
    <FoodSelector
      title={recipeName}
      bottomSheetTitle={t('client_recipes.added')}
      bottomSheetButtonLabel={t('common.add')}
      onlyIngredients
      draftId={`recipe ${recipeName}`}
      onSubmit={async foods => onIngredientsAdded(foods.map(mapFoodToRecipeItem))}
    />
  );
}
