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
 * Marks a task as completed and leads back to the list, over whatever feature the client has tried. If that fails, the client
 * comes back to the task: on the feature's own form, which is already saved, the next press would save it twice.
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
  const isOpen = useIsMounted();
  const [isOnlyTickMissing, setIsOnlyTickMissing] = useState(false);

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
    // What the feature's own form has told is no news beside it.
    if (!isCompleted) Toast.hideSuccesses();
    if (!isCompleted && action === 'TaskCompleted') setIsOnlyTickMissing(true);
    // Who has closed the task meanwhile stays where they are.
    if (!isOpen()) return;
    if (isCompleted) navigation.navigate('OnboardingTaskListScreen', undefined, {pop: true});
    else if (!navigation.isFocused()) navigation.navigate('OnboardingTaskScreen', {task}, {pop: true});
  };
  /** `isOnlyTickMissing` once the client has done what the task is about, and the server doesn't know. */
  return {isSaving, isOnlyTickMissing, handleMarkCompleted};
}
