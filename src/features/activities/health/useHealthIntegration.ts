/*
 * Connects the health sync to React: it supplies the Apollo client, asks for a missing permission
 * and exposes the enabled status. `sync` hands `askForPermission` to `syncHealthData`, which calls
 * it with a `resume` function if access is missing.
 */
import {useApolloClient} from '@apollo/client/react';
import {useCallback, useState} from 'react';

import {
  getIsIntegrationEnabled,
  removeIntegrationLastSyncDate,
  saveCurrentIntegrationStatus,
} from '@/core/healthIntegration';
import {useMobileTranslation} from '@/i18n';
import {health} from '@/platform/health';
import {Dialog, Toast} from '@/ui';

import {syncHealthData} from './healthSync';

export function useHealthIntegration() {
  const client = useApolloClient();
  // A copy taken on mount. Saving the status elsewhere doesn't update it, so `disableGoogleFit`
  // changes both.
  const [isIntegrationsEnabled, setIntegrationsEnabled] = useState(getIsIntegrationEnabled);
  const {t} = useMobileTranslation({keyPrefix: 'integration.missing_physical_activity_permission_dialog'});

  /** Stops syncing. The permission itself can only be revoked in the phone's settings. */
  const disableGoogleFit = useCallback(() => {
    saveCurrentIntegrationStatus(false);
    setIntegrationsEnabled(false);
  }, []);

  const askForPermission = useCallback(
    (resume: () => void) => {
      const allow = async () => {
        const answer = await health.requestPermission();
        // The system won't show its prompt again, so the settings are the remaining way. The sync
        // isn't resumed afterwards; a later one checks the permission anew.
        if (answer === 'never_ask_again') await health.openSettings();
        if (answer !== 'granted') return;
        Toast.show({status: 'success', title: t('success')});
        resume();
      };
      Dialog.show({
        title: t('title'),
        description: t('description'),
        submitLabel: t('submit_label'),
        onSubmit: () => void allow(),
        cancelLabel: t('cancel_label'),
        onCancel: disableGoogleFit,
      });
    },
    [t, disableGoogleFit],
  );

  const sync = useCallback(
    () => void syncHealthData({client, onPermissionMissing: askForPermission}),
    [client, askForPermission],
  );

  const resync = useCallback(() => {
    // Without this date, the next sync covers 30 days and skips the ten minute wait. The one
    // minute wait after the last start still applies, but the request isn't lost, as the date
    // stays removed.
    removeIntegrationLastSyncDate();
    sync();
  }, [sync]);

  return {
    sync,
    resync,
    isIntegrationsEnabled,
    setIntegrationsEnabled,
    disableGoogleFit,
    requestGoogleFitPhysicalActivityPermission: health.requestPermission,
  };
}
