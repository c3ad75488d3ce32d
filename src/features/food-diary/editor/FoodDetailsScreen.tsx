/*
 * Loads one food by its id and opens it in the ingredient editor, with the logged amount in place
 * of the default if the caller passes one. On save, the edited item is combined with the food's
 * id, name and source and handed to the caller's onAddFood. A food without a serving unit is
 * edited in servings.
 */
import {useQuery} from '@apollo/client/react';

import {FoodDetailsScreen_FoodDocument} from '@/api/operations/food-diary/LogFood.generated';
import {FoodDiaryAmountUnit, FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {mapFoodDiaryFoodToIngredientEditorItem} from '@/shared/nutrition';
import {QueryContent, StatusBar} from '@/shared/screen';

import {pickEditedFood} from '../foods/pickedFood';
import {IngredientEditor} from './IngredientEditor';

/** The length of the server's IDs. Shorter ones come from other sources, and the server can't find them. */
const ID_LENGTH = 36;

export function FoodDetailsScreen() {
  const {id, amountOverride, onAddFood, submitButtonText} = useParams('FoodDetailsScreen');
  const {t} = useMobileTranslation();
  // Shorter ids never reach the server: one of 35 characters skips the query, one of 36 runs it.
  const query = useQuery(FoodDetailsScreen_FoodDocument, {variables: {id}, skip: id.length < ID_LENGTH});
  return (
    <QueryContent
      query={query}
      select={({foodDiaryFood}) => foodDiaryFood}
      whenMissing={<NotFoundScreen />}
      module="FoodDetailsScreen"
    >
      {food => (
        <>
          <StatusBar style="dark" />
          <IngredientEditor
            submitButtonText={submitButtonText ?? t('common.add')}
            initialValues={mapFoodDiaryFoodToIngredientEditorItem(
              {...food, servingUnit: food.servingUnit ?? FoodDiaryAmountUnit.Serving},
              amountOverride,
            )}
            showGrams={Boolean(food.gramsPerServing)}
            onSave={item =>
              onAddFood?.(
                ...pickEditedFood(item, {
                  id,
                  name: food.name ?? '',
                  source: FoodDiaryFoodSource.VexiaIngredient,
                  metadata: {id},
                }),
              )
            }
          />
        </>
      )}
    </QueryContent>
  );
}
