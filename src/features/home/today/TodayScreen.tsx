import {Provider as StoreProvider} from 'jotai';

import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {TodaySurveys} from '@/features/onboarding';
import {ErrorBoundary, SilentErrorBoundary} from '@/shared/errors';
import {todayScreenStore} from '@/shared/periods';
import {FloatingActionButton, StatusBar, TabPage} from '@/shared/screen';
import {YStack} from '@/ui';

import {TabWidgets} from '../widgets/TabWidgets';
import {IS_SHORT_WINDOW, TodayScreenGreeting, useHeaderTopPadding} from './TodayScreenGreeting';
import {UnfinishedWorkoutDialog} from './UnfinishedWorkoutDialog';
import {useTodayScreenBottomSheets} from './useTodayScreenBottomSheets';
import {useTodayScreenHealthIntegrationSync} from './useTodayScreenHealthIntegrationSync';
import {useTodayScreenRefresh} from './useTodayScreenRefresh';

/** Renders nothing, so that focus changes don't re-render the screen. */
function HealthSync() {
  useTodayScreenHealthIntegrationSync();
  return null;
}

/** On a small phone the floating button would cover content, so it moves into the header. */
function AddEntryButton({onPress}: {onPress: () => void}) {
  const headerTopPadding = useHeaderTopPadding();
  if (!IS_SHORT_WINDOW) return <FloatingActionButton onPress={onPress} />;
  return (
    <FloatingActionButton
      top={headerTopPadding + 8}
      bottom="auto"
      bg="$coachTextOnPrimary"
      iconColor="$coachPrimary"
      pressStyle={{opacity: 0.8}}
      onPress={onPress}
    />
  );
}

function AddEntry() {
  const {hasWorkoutPlans} = useTodayScreenRefresh();
  const {openBottomSheets, TodayScreenBottomSheets} = useTodayScreenBottomSheets({hasWorkoutPlans});
  return (
    <>
      <AddEntryButton onPress={openBottomSheets} />
      {TodayScreenBottomSheets}
    </>
  );
}

export function TodayScreen() {
  return (
    <YStack f={1}>
      <SilentErrorBoundary module="HealthSync">
        <HealthSync />
      </SilentErrorBoundary>
      <StatusBar style="on-primary" />
      <ErrorBoundary autoRetry>
        <TodayScreenGreeting />
      </ErrorBoundary>
      {/* The selected day applies to all widgets on this tab and to tasks created from it. */}
      <StoreProvider store={todayScreenStore}>
        <TabPage bg="$surfaceSecondary" contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}>
          <TabWidgets tab={ProfileAppNavigationTabName.Today} />
        </TabPage>
        <SilentErrorBoundary module="AddEntry">
          <AddEntry />
        </SilentErrorBoundary>
      </StoreProvider>
      {/* Outside the store: the order in which screens open automatically is global. */}
      <SilentErrorBoundary module="TodaySurveys">
        <TodaySurveys />
      </SilentErrorBoundary>
      <SilentErrorBoundary module="UnfinishedWorkoutDialog">
        <UnfinishedWorkoutDialog />
      </SilentErrorBoundary>
    </YStack>
  );
}
