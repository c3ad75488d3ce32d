import {useApolloClient} from '@apollo/client/react';
import {milliseconds} from 'date-fns';
import {z} from 'zod';

import {MealDetailsScreenLogMealButton_CreateFoodDiaryEntriesDocument as CreateDocument} from '@/api/operations/nutrition/MealDetails.generated';
import {
  FoodDiaryAmountUnit,
  type FoodDiaryEntryCreateInput,
  type FoodDiaryFoodMetadataInput,
  type FoodDiaryFoodSource,
  type FoodDiaryMealType,
} from '@/api/schemaTypes.generated';
import {withFields} from '@/core/storage/schemas';
import {userRecord} from '@/core/storage/userRecord';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {logEntries, useLoggedToast} from '@/shared/food-diary';
import {type PendingCreate, type PendingCreateStore, useSaveEach} from '@/shared/form';
import {calculateNutrientsByServing, completeMacros, type Macros} from '@/shared/nutrition';

interface LoggedMeal {
  name: string;
  /** For one serving. */
  kcal: number;
  /** In grams, for one serving. */
  nutrients?: Macros | null;
  foodSource: FoodDiaryFoodSource;
  metadata: FoodDiaryFoodMetadataInput;
}

interface SentMeal extends PendingCreate<FoodDiaryEntryCreateInput> {
  sentAt: number;
}

const sentMealSchema = withFields<SentMeal>(
  z.object({sentAt: z.number(), sent: z.array(z.object({})), known: z.array(z.string())}),
);
const sentMeals = userRecord('SENT_MEAL', sentMealSchema.nullable(), null, {expiresAfter: {days: 1}});

/** After a lost response, logging the same servings is a retry for this long. Later it is a second helping. */
const RETRY_MS = milliseconds({minutes: 10});

function openPendingCreate(id: string): PendingCreateStore<FoodDiaryEntryCreateInput> {
  const {read, write, remove} = sentMeals(id);
  if (Date.now() - (read()?.sentAt ?? 0) > RETRY_MS) remove();
  return {read, write: sending => write({...sending, sentAt: Date.now()}), remove};
}

/**
 * `logMeal` adds servings of a meal or recipe to the food diary, by default for today. Logging the same servings again while the
 * request is pending doesn't create a second entry, even from another screen. If it fails, the user can retry from any screen.
 */
export function useLogMeal({mutation = CreateDocument} = {}) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const showLoggedToast = useLoggedToast();
  const {saving, save} = useSaveEach({module: 'useLogMeal', lockKey: 'useLogMeal'});

  const logMeal = (
    mealType: FoodDiaryMealType,
    meal: LoggedMeal,
    servings: number,
    day = new Date(),
  ): Promise<boolean> => {
    const {name, kcal, nutrients, foodSource, metadata} = meal;
    const date = getStartOfDateInUTC(day);
    const entry = {
      name,
      mealType,
      logDate: date,
      amount: servings,
      amountUnit: FoodDiaryAmountUnit.Serving,
      kcal: kcal * servings,
      macros: calculateNutrientsByServing(completeMacros(nutrients), servings),
      foodSource,
      metadata,
    };
    const id = `${name}\n${JSON.stringify(entry)}`;
    return save(id, () => logEntries(client, {mutation, input: [entry], date, pendingCreate: openPendingCreate(id)}), {
      onSaved: () => showLoggedToast(t('meal_logged'), date),
      retryAfterLeave: 'always',
    });
  };

  return {logMeal, isLogging: (name: string) => saving.some(id => id.startsWith(`${name}\n`))};
}
