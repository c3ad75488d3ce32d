import type {UserRole} from '@/core/login/UserContext';
import {updates, UpdateTimeouts} from '@/core/updates';
import {useMobileTranslation} from '@/i18n';
import {ErrorBoundary, ErrorScreen} from '@/shared/errors';

import {ClientNavigator, CoachNavigator} from './navigators';
import {useMaintenanceModal} from './useMaintenanceModal';
import {ProfileGate} from './ProfileGate';
import {useRestartAfterJourney} from './startUp/useRestartAfterJourney';

/** Newer code may hold the mend, so it gets a chance to arrive. The app starts anew in any case. */
async function restartApp() {
  await updates.downloadAndReloadOrTimeout(UpdateTimeouts.onAppError).catch(console.error);
  updates.reloadApp();
}

export function RootAuthenticated({role}: {role: UserRole}) {
  useMaintenanceModal();
  useRestartAfterJourney();
  const {t} = useMobileTranslation();
  return (
    <ErrorBoundary
      level="fatal"
      tags={{module: 'RootAuthenticated'}}
      fallback={
        <ErrorScreen showGoBackButton={false} retryLabel={t('restart_app')} onPressRetry={() => void restartApp()} />
      }
    >
      <ProfileGate>{role === 'Client' ? <ClientNavigator /> : <CoachNavigator />}</ProfileGate>
    </ErrorBoundary>
  );
}
