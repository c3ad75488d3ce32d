/*
 * Sends a new weight goal and, once it is saved, starts the calorie update, shows a toast and
 * leaves. The target comes in the client's unit and is sent in kilograms. `savedTarget` outlives
 * the request, so a second call with the same target only leaves again.
 */
import {useApolloClient} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {WeightGoalEditScreen_CreateWeightGoalDocument} from '@/api/operations/weight/WeightGoal.generated';
import {ProfileDailyIntakeSource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useClosing, useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {useUpdateDailyIntake} from '@/shared/nutrition';
import {Toast} from '@/ui';

import {useOwnWeightUnit} from '../useOwnWeightUnit';
import {WEIGHT_GOAL_QUERY} from '../useWeightGoal';
import {weightQueries} from '../weightLogs';

/** Saves a goal, has the daily calories follow it where the client may change them, and leaves. */
export function useSaveWeightGoal() {
  const {t} = useMobileTranslation();
  const {onComplete} = useParams('WeightGoalEditScreen') ?? {};
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {profileId, settings} = useProfile();
  const navigation = useNavigation();
  const {toKilograms} = useOwnWeightUnit();
  const {updateDailyIntake} = useUpdateDailyIntake();
  const {isSaving, save} = useSave({
    module: 'WeightGoalEditScreen',
    failureTitle: t('common.unknown_error'),
    changes: weightQueries,
  });
  // The last target that was saved, in the client's unit. It's a ref because `saveGoal` has to
  // read it at once, not after the next render.
  const savedTarget = useRef<number>(undefined);
  const [isLeaving, setIsLeaving] = useState(false);
  useClosing(isLeaving, () =>
    navigation.dispatch(
      StackActions.popTo('ClientTabNavigator', {screen: 'YouScreen', params: {initialTabKey: 'progressTab'}}),
    ),
  );
  const leave = () => (onComplete ? onComplete() : setIsLeaving(true));

  // The event is tracked only after the update has succeeded. A failure rejects, and the caller
  // drops it.
  const followWithCalories = async () => {
    await updateDailyIntake({profileId, source: ProfileDailyIntakeSource.ClientWeightGoalChange});
    trackEvent({feature: 'CalorieIntake', action: 'DailyIntakeUpdated', pageOrScreen: 'WeightGoalEditScreen'});
  };

  const saveGoal = async (target: number, targetDate: Date) => {
    // The screen is on its way out, or what comes after the goal has failed and is tried again.
    if (savedTarget.current === target) return leave();
    // The same `input` is sent and later handed to `isSame`, which compares kilograms with strict
    // equality, so both have to hold the same rounded number.
    const targetInKilograms = toKilograms(target, {round: true});
    const input = {targetInKilograms, targetDate: targetDate.toISOString()};
    await save(() => client.mutate({mutation: WeightGoalEditScreen_CreateWeightGoalDocument, variables: {input}}), {
      creates: {
        query: WEIGHT_GOAL_QUERY,
        variables: {},
        // Another one takes its place: there is nothing to correct.
        items: data => [data.me?.profile?.weightGoal].filter(goal => goal !== null && goal !== undefined),
        sent: input,
        isSame: (goal, sent) => goal.targetInKilograms === sent.targetInKilograms,
      },
      onSaved: () => {
        // Set before leaving, because `onComplete` may lead back here. After 80 was saved,
        // submitting 80 only leaves, while 79 creates another goal.
        savedTarget.current = target;
        // Not awaited, so that the toast and the leaving don't wait for the calories.
        if (settings.canUpdateDailyIntake) followWithCalories().catch(() => undefined); // the goal stays saved
        Toast.show({status: 'success', title: t('weight_goal.weight_goal_saved')});
        leave();
      },
    });
  };
  return {isSaving, saveGoal};
}
