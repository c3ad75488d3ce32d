import type {UserRole} from '@/core/login/UserContext';
import {ErrorBoundary, RestartScreen} from '@/shared/errors';

import {ClientNavigator, CoachNavigator} from './navigators';
import {useMaintenanceModal} from './useMaintenanceModal';
import {ProfileGate} from './ProfileGate';
import {useRestartAfterJourney} from './startUp/useRestartAfterJourney';

export function RootAuthenticated({role}: {role: UserRole}) {
  useMaintenanceModal();
  useRestartAfterJourney();
  return (
    <ErrorBoundary
      level="fatal"
      tags={{module: 'RootAuthenticated'}}
      fallback={(_, exceptionId) => <RestartScreen exceptionId={exceptionId} />}
    >
      <ProfileGate>{role === 'Client' ? <ClientNavigator /> : <CoachNavigator />}</ProfileGate>
    </ErrorBoundary>
  );
}
