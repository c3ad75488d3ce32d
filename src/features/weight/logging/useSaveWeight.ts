/*
 * Saves the weight form: without an id it creates a log, with one it updates that log. The shared
 * `useSaveItem` gets both mutations, the query for the existing logs and a comparison between a
 * log and the input. `onSaved` then updates the cached goal weight if needed, tracks the action
 * and shows a toast.
 */
import {useApolloClient} from '@apollo/client/react';
import {isSameDay, isToday} from 'date-fns';

import {CreateMeasurementDocument, UpdateMeasurementDocument} from '@/api/operations/weight/WeightLogs.generated';
import type {WeightMeasurementInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useSaveItem} from '@/shared/form';
import {Toast} from '@/ui';

import {updateCachedWeight} from '../useWeightGoal';
import {getWeight, getWeightLogs, WeightLogsQuery, weightQueries} from '../weightLogs';

export function useSaveWeight(id: string | undefined) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal.weight_update_status'});
  const {trackEvent} = useAnalyticsTracker();
  const client = useApolloClient();
  return useSaveItem({
    module: 'CreateNewWeightMeasurementScreen',
    id,
    create: (input: WeightMeasurementInput) => client.mutate({mutation: CreateMeasurementDocument, variables: {input}}),
    update: (id, input) =>
      client.mutate({mutation: UpdateMeasurementDocument, variables: {id, input}, context: {canRetry: true}}),
    query: WeightLogsQuery,
    variables: {},
    items: getWeightLogs,
    // Compares the day, not the time, because a new log gets the current time at each attempt. A
    // missing time counts as 1970.
    isSame: (log, {weight, date}) => getWeight(log) === weight && isSameDay(log.measuredAt ?? 0, date),
    changes: weightQueries,
    onSaved: ({weight, date}) => {
      // An edited or backdated log may not be the latest weight, so it leaves the cached one
      // alone.
      if (!id && isToday(date)) updateCachedWeight(client.cache, weight);
      trackEvent({
        feature: 'MeasurementTracking',
        action: id ? 'LoggingEdited' : 'LoggingSubmitted',
        pageOrScreen: 'CreateNewWeightMeasurementScreen',
        source: 'SaveButton',
        trackingWeight: 'true',
      });
      Toast.show({status: 'success', title: t(id ? 'update_success' : 'create_success')});
    },
  });
}
