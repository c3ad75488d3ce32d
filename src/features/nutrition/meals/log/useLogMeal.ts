import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useRef} from 'react';

import {
  FoodDiaryScreen_EntriesQueryDocument as EntriesDocument,
  FoodDiaryWidget_CaloriesLoggedQueryDocument as AnyDayDocument,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {MealDetailsScreenLogMealButton_CreateFoodDiaryEntriesDocument as CreateDocument} from '@/api/operations/nutrition/MealDetails.generated';
import {
  FoodDiaryAmountUnit,
  type FoodDiaryFoodMetadataInput,
  type FoodDiaryFoodSource,
  type FoodDiaryMealType,
} from '@/api/schemaTypes.generated';
import {refreshDiaryDay} from '@/features/food-diary';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {calculateNutrientsByServing, type Macros} from '@/shared/nutrition';
import {Toast} from '@/ui';

export interface LoggedMeal {
  name: string;
  /** Of one serving. */
  kcal: number;
  /** Grams in one serving. */
  nutrients?: Macros | null;
  foodSource: FoodDiaryFoodSource;
  metadata: FoodDiaryFoodMetadataInput;
}

/** `logMeal` puts servings of a meal or recipe into today's food diary, and says how it went. */
export function useLogMeal() {
  const client = useApolloClient();
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  const {isSaving, save} = useSave({module: 'useLogMeal'});
  /** The day's entries before the first try: a later one finds by them what has arrived although its answer was lost. */
  const knownBefore = useRef<ReadonlySet<string>>(null);

  const logMeal = async (mealType: FoodDiaryMealType, meal: LoggedMeal, servings: number) => {
    const {name, kcal, nutrients, foodSource, metadata} = meal;
    const logDate = getStartOfDateInUTC(new Date());
    const {protein, carbohydrate, fat} = calculateNutrientsByServing(
      {protein: 0, carbohydrate: 0, fat: 0, ...nutrients},
      servings,
    );
    const entry = {
      name,
      mealType,
      logDate,
      amount: servings,
      amountUnit: FoodDiaryAmountUnit.Serving,
      kcal: kcal * servings,
      macros: {protein, carbohydrate, fat},
      foodSource,
      metadata,
    };

    const fetchDay = async () => {
      const {data} = await client.query({
        query: EntriesDocument,
        variables: {date: logDate},
        errorPolicy: 'none',
      });
      return data?.me?.profile?.foodDiary ?? [];
    };
    const create = async () => {
      const day = client.readQuery({query: AnyDayDocument, variables: {date: logDate}})?.me?.profile?.foodDiary;
      knownBefore.current ??= new Set((day ?? (await fetchDay())).map(({id}) => id));
      await client.mutate({mutation: CreateDocument, variables: {input: [entry]}});
    };
    const hasArrived = async () => {
      const known = knownBefore.current;
      // Not even the day could be asked for: nothing was sent.
      if (!known) return false;
      const entries = await fetchDay();
      return entries.some(
        ({id, ...other}) =>
          !known.has(id) && other.name === name && other.mealType === mealType && other.amount === servings,
      );
    };

    const isLogged = await save(create, {hasArrived});
    if (!isLogged) return;
    knownBefore.current = null;
    void refreshDiaryDay(client, logDate);
    Toast.show({
      status: 'success',
      title: t('meal_logged'),
      actionButton: {
        label: t('open_food_diary'),
        onPress: ({hide}) => {
          hide();
          navigation.navigate('FoodDiaryScreen');
        },
      },
    });
  };

  return {logMeal, isLogging: isSaving};
}
