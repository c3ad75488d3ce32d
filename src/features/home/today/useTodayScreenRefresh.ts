import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useEffectEvent} from 'react';

import {TodayScreenRefetchDocument} from '@/api/operations/home/TodayScreen.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useRefreshedWidget} from '@/shared/widgets';
import {Toast} from '@/ui';

import {getWidget} from '../widgets/registry';

/** Keeps up to date what Today shows besides its widgets, which look after themselves. A failure is told, and nothing goes away. */
export function useTodayScreenRefresh() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {query} = useApolloClient();
  const liveSession = getWidget(ProfileAppWidgetName.LiveSession);
  const {data, error, refetch} = useQuery(TodayScreenRefetchDocument);

  useRefreshedWidget(liveSession);
  const refresh = useCallback(() => {
    if (!navigation.isFocused()) return;
    refetch().catch(() => undefined); // the query's own error tells it
    liveSession?.fetch?.({query}).catch(() => undefined);
  }, [navigation, refetch, query, liveSession]);
  useAppStateEffect({onForeground: refresh});

  const tell = useEffectEvent((failure: unknown) => {
    Toast.show({status: 'warning', title: t('common.error_occured')});
    crashReports.captureException(failure, {level: 'warning', tags: {module: 'useTodayScreenRefresh'}});
  });
  useEffect(() => {
    if (error) tell(error);
  }, [error]);

  return {hasWorkoutPlans: data?.me?.profile?.fitnessPackage?.hasWorkoutPlans === true};
}
