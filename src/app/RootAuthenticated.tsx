import type {UserRole} from '@/core/login/UserContext';
import {ErrorBoundary, RestartScreen} from '@/shared/errors';

import {ClientNavigator, CoachNavigator} from './navigators';
import {ProfileGate} from './ProfileGate';
import {useRestartOnTimeZoneChange} from './startUp/useRestartOnTimeZoneChange';
import {useMaintenanceModal} from './useMaintenanceModal';

export function RootAuthenticated({role}: {role: UserRole}) {
  useMaintenanceModal();
  useRestartOnTimeZoneChange();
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
