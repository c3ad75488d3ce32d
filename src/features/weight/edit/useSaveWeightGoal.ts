/*
 * Saves the weight goal through the shared `useSaveItem`, which receives the mutation, a query for
 * the stored goal and a comparison between that goal and the one sent. After saving, it starts the
 * calorie update if the client has that permission, shows a toast and calls `onComplete` if there
 * is one. Without that callback, closing returns to the progress tab.
 */
import {useApolloClient} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';

import {WeightGoalEditScreen_CreateWeightGoalDocument} from '@/api/operations/weight/WeightGoal.generated';
import {ProfileDailyIntakeSource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSaveItem} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {useUpdateDailyIntake} from '@/shared/nutrition';
import {Toast} from '@/ui';

import {WEIGHT_GOAL_QUERY} from '../useWeightGoal';
import {weightQueries} from '../weightLogs';

/** Also updates the client's daily calories, if they may change them. */
export function useSaveWeightGoal(targetDate: Date | null) {
  const {t} = useMobileTranslation();
  const {onComplete} = useParams('WeightGoalEditScreen') ?? {};
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {profileId, settings} = useProfile();
  const navigation = useNavigation();
  const {updateDailyIntake} = useUpdateDailyIntake();

  // The event is tracked only once the update has succeeded; a failure skips it and rejects.
  const updateCalories = async () => {
    await updateDailyIntake({profileId, source: ProfileDailyIntakeSource.ClientWeightGoalChange});
    trackEvent({feature: 'CalorieIntake', action: 'DailyIntakeUpdated', pageOrScreen: 'WeightGoalEditScreen'});
  };

  // `saveGoal` may only be called when `targetDate` is set, because `create` uses it unchecked.
  // The form meets this by saving only in its second step.
  const {isSaving, save} = useSaveItem({
    module: 'WeightGoalEditScreen',
    failureTitle: t('common.unknown_error'),
    changes: weightQueries,
    // The target date isn't part of the input: it moves with the clock, and a retry must match the first attempt.
    create: (targetInKilograms: number) =>
      client.mutate({
        mutation: WeightGoalEditScreen_CreateWeightGoalDocument,
        variables: {input: {targetInKilograms, targetDate: targetDate!.toISOString()}},
      }),
    query: WEIGHT_GOAL_QUERY,
    variables: {},
    // A profile without a goal gives an empty list, whereas a missing profile gives no list at
    // all, which keeps "no goal" apart from "unknown".
    items: ({me}) => me?.profile && [me.profile.weightGoal].filter(goal => goal !== null),
    isSame: (goal, target) => goal.targetInKilograms === target,
    onSaved: () => {
      // Not awaited, so the toast and the navigation don't wait for the calories.
      if (settings.canUpdateDailyIntake) updateCalories().catch(() => undefined); // the goal is already saved
      Toast.show({status: 'success', title: t('weight_goal.weight_goal_saved')});
      onComplete?.();
    },
    close: onComplete
      ? () => undefined // `onComplete` navigates
      : () =>
          navigation.dispatch(
            StackActions.popTo('ClientTabNavigator', {screen: 'YouScreen', params: {initialTabKey: 'progressTab'}}),
          ),
  });
  return {isSaving, saveGoal: save};
}
