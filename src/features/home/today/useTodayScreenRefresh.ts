/*
 * Runs one query for the screen itself and repeats it when the user returns from the background,
 * while the live session widget has its own refresh. Errors go to a toast and a crash report
 * instead of the caller, who only gets `hasWorkoutPlans`.
 */
import {useQuery} from '@apollo/client/react';
import {useEffect, useEffectEvent} from 'react';

import {TodayScreenRefetchDocument} from '@/api/operations/home/TodayScreen.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {useRefreshOnReturn} from '@/shared/navigation';
import {useRefreshWidgetOnReturn} from '@/shared/widgets';
import {Toast} from '@/ui';

import {getWidget} from '../widgets/registry';

/** Refreshes Today's data outside the widgets. On an error, the old data stays visible. */
export function useTodayScreenRefresh() {
  const {t} = useMobileTranslation();
  const {data, error, refetch} = useQuery(TodayScreenRefetchDocument);

  useRefreshWidgetOnReturn(getWidget(ProfileAppWidgetName.LiveSession));
  useRefreshOnReturn(refetch, {onlyFromBackground: true});

  // An effect event sees the current `t` without being a dependency, so a new `t` doesn't report
  // the same error twice.
  const reportError = useEffectEvent((cause: unknown) => {
    Toast.show({status: 'warning', title: t('common.error_occured')});
    crashReports.captureException(cause, {level: 'warning', tags: {module: 'useTodayScreenRefresh'}});
  });
  useEffect(() => {
    if (error) reportError(error);
  }, [error]);

  // False while loading and when any part of the path is missing.
  return {hasWorkoutPlans: data?.me?.profile?.fitnessPackage?.hasWorkoutPlans === true};
}
