/*
 * Shows the signed-in app for a role, behind a fatal error boundary and the profile gate. Its
 * hooks run in the component itself, outside that boundary, so an error they throw isn't caught
 * here.
 */
import {useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {AppMaintenanceDocument} from '@/api/operations/session/AppStart.generated';
import type {UserRole} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {ErrorBoundary, RestartScreen} from '@/shared/errors';
import {Dialog} from '@/ui';

import {ClientNavigator, CoachNavigator} from './navigators';
import {ProfileGate} from './ProfileGate';
import {useRestartOnTimeZoneChange} from './startUp/useRestartOnTimeZoneChange';

/** Tells the user about current or upcoming maintenance of the server. */
function useMaintenanceModal() {
  const {t} = useMobileTranslation();
  const {data} = useQuery(AppMaintenanceDocument);
  const status = data?.maintenanceStatus;
  useEffect(() => {
    // Nothing is shown while the query is loading, after it failed or when no maintenance is set.
    // A status such as `DB_UPGRADE` selects the texts under `maintenance.DB_UPGRADE`.
    if (!status) return;
    Dialog.show({
      title: t(`maintenance.${status}.title`),
      description: t(`maintenance.${status}.description`),
      submitLabel: t('common.confirm'),
      variant: 'destructive',
      // Confirming has no effect beyond the dialog itself.
      onSubmit: () => undefined,
    });
    // oxlint-disable-next-line react/exhaustive-deps -- don't show it again when the language changes
  }, [status]);
}

/**
 * Any role other than `Client` gets the coach's navigator.
 */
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
