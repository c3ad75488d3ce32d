import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {LogStepsParams} from './steps/LogStepsScreen';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StepsOverviewScreen: undefined;
      StepsOverviewLogsHistoryScreen: undefined;
      LogStepsScreen: LogStepsParams | undefined;
    }
  }
}

const getStepsOverviewScreen = lazyScreen(
  async () => (await import('./steps/StepsOverviewScreen')).StepsOverviewScreen,
);
const getStepsOverviewLogsHistoryScreen = lazyScreen(
  async () => (await import('./steps/StepsOverviewLogsHistoryScreen')).StepsOverviewLogsHistoryScreen,
);
const getLogStepsScreen = lazyScreen(async () => (await import('./steps/LogStepsScreen')).LogStepsScreen);

export function useActivityOverviewScreens({Stack}: {Stack: AppStack}) {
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
