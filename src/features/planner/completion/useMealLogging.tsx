/*
 * Carries a completed meal through a chain of dialog, meal type sheet and food screen to the
 * diary. The task is kept in state because the sheet is rendered only once there is one, while the
 * caller's callback waits in a ref until the user cancels or the sheet closes. The logging itself
 * happens last, when the food screen calls `onAddFood`, and uses the task's time as the date.
 */
import {useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {
  PlannerLogFoodBottomSheet_CreateEntriesDocument,
  type UseSetTaskCompletion_SetCompletionMutation,
} from '@/api/operations/planner/TaskCompletion.generated';
import {FoodDiaryFoodSource, type FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {LogMealBottomSheet} from '@/features/nutrition';
import {useLogMeal} from '@/features/nutrition/meals/log/useLogMeal';
import {useMobileTranslation} from '@/i18n';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {Dialog} from '@/ui';

/**
 * Two levels of the response can be null. This is the task once both are there.
 */
export type CompletedTask = NonNullable<
  NonNullable<UseSetTaskCompletion_SetCompletionMutation['clientPlannerTaskSetCompletion']>['clientPlannerTask']
>;

/**
 * Offers to log the meal of a completed task to the food diary, on the task's day. `onAnswered` runs once the user has
 * decided. The caller must render `FoodDiaryBottomSheets`.
 */
export function useMealLogging() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {logMeal} = useLogMeal({mutation: PlannerLogFoodBottomSheet_CreateEntriesDocument});
  const [task, setTask] = useState<CompletedTask | null>(null);
  const sheet = useRef<UncontrolledActionSheetHandle>(null);
  const pendingCallback = useRef<() => void>(undefined);
  // Clears the callback before running it, so it runs at most once per offer even if a second
  // answer follows.
  const handleAnswered = () => {
    const run = pendingCallback.current;
    pendingCallback.current = undefined;
    run?.();
  };

  const offerMealLogging = (completedTask: CompletedTask, onAnswered: (() => void) | undefined) => {
    // The user may have left the screen before the response arrived. The sheet isn't available elsewhere.
    if (!navigation.isFocused()) return onAnswered?.();
    pendingCallback.current = onAnswered;
    // Mounts the sheet, so that its ref is set by the time the user confirms.
    setTask(completedTask);
    Dialog.show({
      title: t('planner.completed_meal_dialog.title'),
      description: t('planner.completed_meal_dialog.description'),
      submitLabel: t('common.confirm'),
      // The callback doesn't run yet. It waits for the sheet's `onClose`.
      onSubmit: () => sheet.current?.expand(),
      cancelLabel: t('common.cancel'),
      onCancel: handleAnswered,
    });
  };

  // A task linked to a meal opens that meal. One without a meal id opens the quick form, with the
  // task's title as the name.
  const openServings = ({title, time, metadata}: CompletedTask, mealType: FoodDiaryMealType) => {
    // Closing the sheet has already run `onAnswered`, so this opens on top of the resulting screen.
    if (metadata.__typename === 'ClientPlannerTaskMealMetadata' && metadata.mealId) {
      const {mealId, mealPlanId, mealGroupId} = metadata;
      const meal = {mealId, mealPlanId, mealGroupId};
      navigation.navigate('MealDetailsScreen', {
        ...meal,
        // `calories` covers all servings, but the entry takes them per serving: 660 for 2 servings
        // is passed as 330 with a count of 2.
        onAddFood: (servings, {name, calories, nutrients}) =>
          void logMeal(
            mealType,
            {name, kcal: calories / servings, nutrients, foodSource: FoodDiaryFoodSource.VexiaMeal, metadata: meal},
            servings,
            new Date(time),
          ),
      });
      return;
    }
    navigation.navigate('QuickAddScreen', {
      defaultValues: {name: title},
      // The values already cover the whole amount, so they're logged as 1 serving: 250 kcal stays
      // 250.
      onAddFood: ({name, kcalForAmount, macrosForAmount}) =>
        void logMeal(
          mealType,
          {
            name,
            kcal: kcalForAmount,
            nutrients: macrosForAmount,
            foodSource: FoodDiaryFoodSource.QuickAdd,
            metadata: {},
          },
          1,
          new Date(time),
        ),
    });
  };

  return {
    offerMealLogging,
    FoodDiaryBottomSheets: task && (
      <LogMealBottomSheet
        ref={sheet}
        pageOrScreen="TodayScreen"
        onMealItemPress={mealType => openServings(task, mealType)}
        onClose={handleAnswered}
      />
    ),
  };
}
