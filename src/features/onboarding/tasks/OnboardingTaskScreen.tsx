import {useFragment} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';

import {OnboardingTaskScreen_TaskFragmentDoc} from '@/api/operations/onboarding/OnboardingTasks.generated';
import {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useTodayScreenClientPlannerTaskBottomSheet} from '@/features/planner';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Button, Image, ScrollView, Text, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {TASKS} from './taskTable';
import {useCompleteTask} from './useCompleteTask';

/** Introduces a feature. The task is completed by using the feature, or with the button. */
export function OnboardingTaskScreen() {
  const {task} = useParams('OnboardingTaskScreen');
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const bottom = useFooterButtonInset();
  const {isSaving, isOnlyCompletionMissing, handleMarkCompleted} = useCompleteTask(task);
  const {openClientPlannerTaskBottomSheet, ClientPlannerTaskBottomSheet} = useTodayScreenClientPlannerTaskBottomSheet({
    onTaskCreated: () => void handleMarkCompleted(OnboardingTaskType.Planner),
  });
  // A newer server may send tasks that this app version doesn't know.
  const supportedTask = task in TASKS ? task : OnboardingTaskType.Activity;
  const {textKey, image, open} = TASKS[supportedTask];
  const text = (name: string) => t(`onboarding_tasks.tasks.${textKey}.${name}`);
  const title = text('title');
  const canOpen = open && !isOnlyCompletionMissing;
  const openFeature = () =>
    open?.({
      navigation,
      onDone: () => handleMarkCompleted(supportedTask),
      openPlanner: openClientPlannerTaskBottomSheet,
    });
  useLayoutEffect(() => navigation.setOptions({title}), [navigation, title]);

  const {data} = useFragment({
    fragment: OnboardingTaskScreen_TaskFragmentDoc,
    from: {__typename: 'OnboardingTask', task},
  });

  return (
    <YStack f={1} bg="$surfacePrimary" pb={bottom}>
      <ScrollView f={1} contentContainerStyle={{px: '$16', pt: '$8', pb: '$32', gap: '$16'}}>
        <Text variant="body1">{text('description_part1')}</Text>
        <Image source={image} height={180} borderRadius="$16" contentFit="cover" />
        <Text variant="body1">{text('description_part2')}</Text>
      </ScrollView>
      <YStack px="$16" pt="$8" gap="$8">
        {data.completedAt ? (
          <Button disabled aria-disabled text={t('common.completed')} />
        ) : (
          <>
            {canOpen && <Button text={text('button')} disabled={isSaving} onPress={openFeature} />}
            <Button
              colorVariant={canOpen ? 'secondary' : 'primary'}
              text={t('common.mark_as_completed')}
              loading={isSaving}
              onPress={() => void handleMarkCompleted(task, 'TaskMarkedAsCompleted')}
            />
          </>
        )}
      </YStack>
      {ClientPlannerTaskBottomSheet}
    </YStack>
  );
}
