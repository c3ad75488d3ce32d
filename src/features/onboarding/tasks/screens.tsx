import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getOnboardingTaskListScreen = lazyScreen(
  async () => (await import('./OnboardingTaskListScreen')).OnboardingTaskListScreen,
);
const getOnboardingTaskScreen = lazyScreen(async () => (await import('./OnboardingTaskScreen')).OnboardingTaskScreen);

export function useOnboardingTasksScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  return (
    <>
      <Stack.Screen
        name="OnboardingTaskListScreen"
        getComponent={getOnboardingTaskListScreen}
        options={{presentation: 'card', headerVariant: 'primary', title: t('onboarding_tasks.widget.title')}}
      />
      <Stack.Screen
        name="OnboardingTaskScreen"
        getComponent={getOnboardingTaskScreen}
        // The screen sets its own title.
        options={{presentation: 'modal', headerVariant: 'primary', title: ''}}
      />
    </>
  );
}
