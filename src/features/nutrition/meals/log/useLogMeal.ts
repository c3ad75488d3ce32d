import {MealDetailsScreenLogMealButton_CreateFoodDiaryEntriesDocument as CreateDocument} from '@/api/operations/nutrition/MealDetails.generated';
import {
  FoodDiaryAmountUnit,
  type FoodDiaryFoodMetadataInput,
  type FoodDiaryFoodSource,
  type FoodDiaryMealType,
} from '@/api/schemaTypes.generated';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {type LogOptions, showLoggedToast, useLogEntries} from '@/shared/food-diary';
import {calculateNutrientsByServing, completeMacros, type Macros} from '@/shared/nutrition';

interface LoggedMeal {
  name: string;
  /** Of one serving. */
  kcal: number;
  /** Grams in one serving. */
  nutrients?: Macros | null;
  foodSource: FoodDiaryFoodSource;
  metadata: FoodDiaryFoodMetadataInput;
}

/**
 * `logMeal` puts servings of a meal or recipe into today's food diary, and says how it went. After a failure the client can
 * send the same again, also from the next screen: the question for the meal and the servings has gone by then.
 */
export function useLogMeal({mutation = CreateDocument}: Partial<Pick<LogOptions, 'mutation'>> = {}) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {isSaving, logEntries} = useLogEntries({module: 'useLogMeal', mutation});

  const logMeal = (mealType: FoodDiaryMealType, meal: LoggedMeal, servings: number): Promise<boolean> => {
    const {name, kcal, nutrients, foodSource, metadata} = meal;
    const logDate = getStartOfDateInUTC(new Date());
    const entry = {
      name,
      mealType,
      logDate,
      amount: servings,
      amountUnit: FoodDiaryAmountUnit.Serving,
      kcal: kcal * servings,
      macros: calculateNutrientsByServing(completeMacros(nutrients), servings),
      foodSource,
      metadata,
    };

    return logEntries([entry], logDate, {
      onLogged: () => showLoggedToast(t('meal_logged'), t('open_food_diary')),
      offersLater: 'always',
    });
  };

  return {logMeal, isLogging: isSaving};
}
