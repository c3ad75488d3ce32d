import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {OnboardingTaskScreen_CompleteDocument} from '@/api/operations/onboarding/OnboardingTasks.generated';
import type {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {Toast} from '@/ui';

/**
 * Completes a task and returns to the list. If that fails, returns to the task instead: the feature's form is already
 * saved, and submitting it again would create a duplicate.
 */
export function useCompleteTask(task: OnboardingTaskType) {
  const navigation = useNavigation();
  const {mutate} = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  const {isSaving, save} = useSave({
    module: 'OnboardingTaskScreen',
    failureTitle: t('unable_to_update_task_status'),
  });
  const isMounted = useIsMounted();
  const [isOnlyCompletionMissing, setIsOnlyCompletionMissing] = useState(false);

  const handleMarkCompleted = async (type: OnboardingTaskType, action = 'TaskCompleted') => {
    const isCompleted = await save(
      () =>
        mutate({
          mutation: OnboardingTaskScreen_CompleteDocument,
          variables: {input: {type}},
          context: {canRetry: true},
        }),
      {onSaved: () => trackEvent({feature: 'OnboardingTasks', action, pageOrScreen: 'OnboardingTaskScreen', task})},
    );
    // Hide the success message of the feature's form. It would contradict the error.
    if (!isCompleted) Toast.hideSuccesses();
    if (!isCompleted && action === 'TaskCompleted') setIsOnlyCompletionMissing(true);
    // Don't navigate if the user has closed the task.
    if (!isMounted()) return;
    if (isCompleted) navigation.navigate('OnboardingTaskListScreen', undefined, {pop: true});
    else if (!navigation.isFocused()) navigation.navigate('OnboardingTaskScreen', {task}, {pop: true});
  };
  /** `isOnlyCompletionMissing` is true if the user has done the task, but the server doesn't know yet. */
  return {isSaving, isOnlyCompletionMissing, handleMarkCompleted};
}
