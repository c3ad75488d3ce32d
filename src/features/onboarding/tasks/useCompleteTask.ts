import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {OnboardingTaskScreen_CompleteDocument} from '@/api/operations/onboarding/OnboardingTasks.generated';
import type {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsOpen} from '@/core/react/useIsOpen';
import {useSave} from '@/shared/form';

/**
 * Marks a task as completed and leads back to the list, over whatever feature the client has tried. If that fails, the client
 * comes back to the task: on the feature's own form, which is already saved, the next press would save it twice.
 */
export function useCompleteTask(task: OnboardingTaskType) {
  const navigation = useNavigation();
  const {mutate} = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({module: 'OnboardingTaskScreen'});

  const isOpen = useIsOpen();

  const handleMarkCompleted = async (type: OnboardingTaskType, action = 'TaskCompleted') => {
    const isCompleted = await save(
      () =>
        mutate({
          mutation: OnboardingTaskScreen_CompleteDocument,
          variables: {input: {type}},
          context: {isRepeatable: true},
        }),
      {onSaved: () => trackEvent({feature: 'OnboardingTasks', action, pageOrScreen: 'OnboardingTaskScreen', task})},
    );
    // Who has closed the task meanwhile stays where they are.
    if (!isOpen()) return;
    if (isCompleted) navigation.navigate('OnboardingTaskListScreen', undefined, {pop: true});
    else if (!navigation.isFocused()) navigation.navigate('OnboardingTaskScreen', {task}, {pop: true});
  };
  return {isSaving, handleMarkCompleted};
}
