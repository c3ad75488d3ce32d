/*
 * Gives a function to call after a weight was saved. It updates the cached goal where that
 * applies, tracks the event and shows a toast, but doesn't send the weight itself.
 */
import {useApolloClient} from '@apollo/client/react';
import {isToday} from 'date-fns';

import type {WeightMeasurementInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {showCurrentWeight} from '../useWeightGoal';

/** What happens once a weight is saved: it shows everywhere, is counted and told. */
export function useSavedWeight({isNew}: {isNew: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal.weight_update_status'});
  const {cache} = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  return ({weight, date}: WeightMeasurementInput) => {
    // An edit, or a new log dated yesterday, leaves the cached current weight alone. `weight` has
    // to be in kilograms, because it's stored unconverted.
    if (isNew && isToday(date)) showCurrentWeight(cache, weight);
    trackEvent({
      feature: 'MeasurementTracking',
      action: isNew ? 'LoggingSubmitted' : 'LoggingEdited',
      pageOrScreen: 'CreateNewWeightMeasurementScreen',
      source: 'SaveButton',
      trackingWeight: 'true',
    });
    Toast.show({status: 'success', title: t(isNew ? 'create_success' : 'update_success')});
  };
}
