import {useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {AppMaintenanceDocument} from '@/api/operations/session/AppStart.generated';
import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

/** Tells a signed-in user once when the server is under maintenance, or soon will be. */
export function useMaintenanceModal() {
  const {t} = useMobileTranslation();
  const {data} = useQuery(AppMaintenanceDocument);
  const status = data?.maintenanceStatus;
  useEffect(() => {
    if (!status) return;
    Dialog.show({
      title: t(`maintenance.${status}.title`),
      description: t(`maintenance.${status}.description`),
      submitLabel: t('common.confirm'),
      variant: 'destructive',
      onSubmit: () => undefined,
    });
    // oxlint-disable-next-line react/exhaustive-deps -- a change of the language is no news about the maintenance
  }, [status]);
}
