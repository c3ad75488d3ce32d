import {useNavigation} from '@react-navigation/native';

import {FoodSelector} from '@/features/food-diary/picker/FoodSelector';
import {useParams} from '@/shared/navigation';

import {mapFoodToRecipeItem} from './recipeItems';

/** Picks foods for a recipe. */
export function CreateRecipeAddIngredientsScreen() {
  const {recipeName, onIngredientsAdded} = useParams('CreateRecipeAddIngredientsScreen');
  const navigation = useNavigation();
  return (
    <FoodSelector
      title={recipeName}
      bottomSheetTitle="Added"
      bottomSheetButtonLabel="Add"
      onlyIngredients
      onSubmit={foods => {
        onIngredientsAdded(foods.map(mapFoodToRecipeItem));
        navigation.goBack();
      }}
    />
  );
}
