/*
 * Registers the three steps screens as one group with a shared header style. Each screen module is
 * imported dynamically inside a lazyScreen callback, so that this file can be loaded without
 * loading the screens themselves.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

const getStepsOverviewScreen = lazyScreen(async () => (await import('./StepsOverviewScreen')).StepsOverviewScreen);
const getStepsOverviewLogsHistoryScreen = lazyScreen(
  async () => (await import('./StepsOverviewLogsHistoryScreen')).StepsOverviewLogsHistoryScreen,
);
const getLogStepsScreen = lazyScreen(async () => (await import('./LogStepsScreen')).LogStepsScreen);

/**
 * A hook because the titles are translated. It returns elements for the navigator that the given
 * Stack belongs to, and the names must match those used in the navigate calls.
 */
export function useStepsScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation();
  return (
    <Stack.Group screenOptions={{headerVariant: 'secondary'}}>
      <Stack.Screen
        name="StepsOverviewScreen"
        getComponent={getStepsOverviewScreen}
        options={{title: t('activity_overview.steps'), animation: 'slide_from_right', headerShadowVisible: false}}
      />
      <Stack.Screen
        name="StepsOverviewLogsHistoryScreen"
        getComponent={getStepsOverviewLogsHistoryScreen}
        options={{title: t('activity_overview.steps_history'), presentation: 'card'}}
      />
      <Stack.Screen
        name="LogStepsScreen"
        getComponent={getLogStepsScreen}
        options={{title: t('integration.steps'), presentation: 'modal'}}
      />
    </Stack.Group>
  );
}
