import {useApolloClient} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {useRef} from 'react';

import {WeightGoalEditScreen_CreateWeightGoalDocument} from '@/api/operations/weight/WeightGoal.generated';
import {ProfileDailyIntakeSource} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {useUpdateDailyIntake} from '@/shared/nutrition';
import {Toast} from '@/ui';

import {useOwnWeightUnit} from '../useOwnWeightUnit';
import {useWeightGoal, WEIGHT_GOAL_QUERY} from '../useWeightGoal';
import {weightQueries} from '../weightLogs';

/** Saves a goal, has the daily calories follow it where the client may change them, and leaves. */
export function useSaveWeightGoal() {
  const {t} = useMobileTranslation();
  const {onComplete} = useParams('WeightGoalEditScreen') ?? {};
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {profileId, settings} = useProfile();
  const navigation = useNavigation();
  const {weightGoal} = useWeightGoal().weightGoalInProgress;
  const {toKilograms} = useOwnWeightUnit();
  const {updateDailyIntake} = useUpdateDailyIntake();
  const {isSaving, save} = useSave({
    module: 'WeightGoalEditScreen',
    failureTitle: t('common.unknown_error'),
    changes: weightQueries,
  });
  const savedTarget = useRef<number>(undefined);
  /** The goal that was in progress when the client first pressed "Save". */
  const formerGoal = useRef<string>(undefined);

  const leave = () => {
    if (onComplete) onComplete();
    // Who has closed the screen meanwhile stays where they are.
    else if (navigation.isFocused())
      navigation.dispatch(StackActions.popTo('ClientTabNavigator', {screen: 'YouScreen'}));
  };

  const followWithCalories = async () => {
    await updateDailyIntake({profileId, source: ProfileDailyIntakeSource.ClientWeightGoalChange});
    trackEvent({feature: 'CalorieIntake', action: 'DailyIntakeUpdated', pageOrScreen: 'WeightGoalEditScreen'});
  };

  const saveGoal = async (target: number, targetDate: Date) => {
    // The screen is on its way out, or what comes after the goal has failed and is tried again.
    if (savedTarget.current === target) return leave();
    formerGoal.current ??= weightGoal?.id ?? 'none';
    const targetInKilograms = toKilograms(target, {round: true});
    const input = {targetInKilograms, targetDate: targetDate.toISOString()};
    const hasArrived = async () => {
      const goal = (await askServer(client, WEIGHT_GOAL_QUERY, {}))?.me?.profile?.weightGoal;
      return goal?.id !== formerGoal.current && goal?.targetInKilograms === targetInKilograms;
    };
    await save(() => client.mutate({mutation: WeightGoalEditScreen_CreateWeightGoalDocument, variables: {input}}), {
      hasArrived,
      onSaved: () => {
        savedTarget.current = target;
        formerGoal.current = undefined;
        if (settings.canUpdateDailyIntake) followWithCalories().catch(() => undefined); // the goal stays saved
        Toast.show({status: 'success', title: t('weight_goal.weight_goal_saved')});
        leave();
      },
    });
  };
  return {isSaving, saveGoal};
}
