import {Provider as StoreProvider} from 'jotai';

import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {TodaySurveys} from '@/features/onboarding';
import {ErrorBoundary, SilentErrorBoundary} from '@/shared/errors';
import {todayScreenStore} from '@/shared/periods';
import {FloatingActionButton, StatusBar, TabPage} from '@/shared/screen';
import {YStack} from '@/ui';

import {TabWidgets} from '../widgets/TabWidgets';
import {IS_SHORT_WINDOW, TodayScreenGreeting, useBandPadding} from './TodayScreenGreeting';
import {UnfinishedWorkoutDialog} from './UnfinishedWorkoutDialog';
import {useTodayScreenBottomSheets} from './useTodayScreenBottomSheets';
import {useTodayScreenHealthIntegrationSync} from './useTodayScreenHealthIntegrationSync';
import {useTodayScreenRefresh} from './useTodayScreenRefresh';

/** Draws nothing, so that coming and going redraws nothing. */
function HealthSync() {
  useTodayScreenHealthIntegrationSync();
  return null;
}

/** On a small phone it stands in the band: over the page it would hide the first things to press there until one scrolls. */
function AddEntryButton({onPress}: {onPress: () => void}) {
  const bandPadding = useBandPadding();
  if (!IS_SHORT_WINDOW) return <FloatingActionButton onPress={onPress} />;
  return (
    <FloatingActionButton
      top={bandPadding + 8}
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
      {/* The day that is picked here is the day of every widget on this tab, and of what is planned from it. */}
      <StoreProvider store={todayScreenStore}>
        <TabPage bg="$surfaceSecondary" contentContainerStyle={{pt: '$16', pb: '$64', gap: '$16'}}>
          <TabWidgets tab={ProfileAppNavigationTabName.Today} />
        </TabPage>
        <SilentErrorBoundary module="AddEntry">
          <AddEntry />
        </SilentErrorBoundary>
      </StoreProvider>
      {/* Outside that store: whose turn it is to open is one question for the whole app. */}
      <SilentErrorBoundary module="TodaySurveys">
        <TodaySurveys />
      </SilentErrorBoundary>
      <SilentErrorBoundary module="UnfinishedWorkoutDialog">
        <UnfinishedWorkoutDialog />
      </SilentErrorBoundary>
    </YStack>
  );
}
