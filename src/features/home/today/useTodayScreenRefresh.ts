import {useQuery} from '@apollo/client/react';
import {useEffect, useEffectEvent} from 'react';

import {TodayScreenRefetchDocument} from '@/api/operations/home/TodayScreen.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useRefreshOnReturn} from '@/shared/navigation';
import {useRefreshedWidget} from '@/shared/widgets';
import {Toast} from '@/ui';

import {getWidget} from '../widgets/registry';

/** Keeps up to date what Today shows besides its widgets, which look after themselves. A failure is told, and nothing goes away. */
export function useTodayScreenRefresh() {
  const {t} = useMobileTranslation();
  const {data, error, refetch} = useQuery(TodayScreenRefetchDocument);

  useRefreshedWidget(getWidget(ProfileAppWidgetName.LiveSession));
  useRefreshOnReturn(refetch, {onlyOfApp: true});

  const tell = useEffectEvent((failure: unknown) => {
    Toast.show({status: 'warning', title: t('common.error_occured')});
    crashReports.captureException(failure, {level: 'warning', tags: {module: 'useTodayScreenRefresh'}});
  });
  useEffect(() => {
    if (error) tell(error);
  }, [error]);

  return {hasWorkoutPlans: data?.me?.profile?.fitnessPackage?.hasWorkoutPlans === true};
}
