/*
 * Shows the average daily steps for the selected check-in and, when expanded, the difference from
 * the period before it. One query covers the whole measurement history, so choosing another
 * check-in only picks a different entry from the computed periods. A skeleton stands in until the
 * history arrives, and the retry alert appears only if an error leaves no history to show.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {ClientTrackedData_ProfileDocument} from '@/api/operations/clients/ClientProgress.generated';
import {useMessengerTranslation} from '@/i18n';
import {getEndOfDay} from '@/shared/dates';
import {RetryAlert} from '@/shared/errors';
import {Skeleton, Text} from '@/ui';

import type {MeasurementRecord} from '../progressRecord';
import {Label} from './ClientMetrics';
import {Row} from './Row';
import {formatSteps, getDifferenceFromLastMeasurement, getTrackingStepsInMeasurementPeriod} from './trackedSteps';

interface ClientTrackedDataProps {
  profileId: string;
  /** Oldest first, at least one. */
  measurementHistory: readonly MeasurementRecord[];
  measurement: MeasurementRecord;
}

/** The client's steps between the previous check-in and this one. */
export function ClientTrackedData({profileId, measurementHistory, measurement}: ClientTrackedDataProps) {
  const {t} = useMessengerTranslation();
  // Relies on the history being sorted and not empty. Both bounds derive from it alone, so the
  // query variables stay equal while the selection changes.
  const since = measurementHistory[0]!.measuredAt.toISOString();
  const to = getEndOfDay(measurementHistory.at(-1)!.measuredAt).toISOString();
  const {data, error, refetch} = useQuery(ClientTrackedData_ProfileDocument, {variables: {id: profileId, since, to}});
  const history = data?.profile?.trackingStepHistory;
  const periods = useMemo(() => {
    // Entries without a time can't be assigned to a period and are left out, while a missing count
    // is taken as zero.
    const steps = history?.flatMap(({count, source, trackedAt}) =>
      trackedAt ? [{count: count ?? 0, source, trackedAt: new Date(trackedAt)}] : [],
    );
    return steps ? getTrackingStepsInMeasurementPeriod(measurementHistory, steps) : [];
  }, [history, measurementHistory]);

  // Before the steps have loaded, periods is empty and this is -1, which leads to an average of 0
  // and no comparison.
  const index = periods.findIndex(({id}) => id === measurement.id);
  // For averages of 0, 7000 and 7500, the third check-in shows "+ 500". The second shows no
  // difference, because the first 0 only marks the lack of a period.
  const average = periods[index]?.avgDailySteps ?? 0;
  // There is no period before the first check-in to compare with.
  const previous = index > 1 ? periods[index - 1] : undefined;
  return (
    <>
      <Text variant="headline" pt="$16" pb="$4">
        {t('status.tracked_data')}
      </Text>
      {error && !history ? (
        <RetryAlert onRetry={refetch} />
      ) : (
        <Row
          content={
            previous && (
              <Row>
                <Label>{t('status.since_previous')}</Label>
                <Text>{getDifferenceFromLastMeasurement(average, previous.avgDailySteps)}</Text>
              </Row>
            )
          }
        >
          <Label>{t('status.steps_daily_avg')}</Label>
          {history ? (
            <Text>{average ? formatSteps(average) : t('info.not_applicable')}</Text>
          ) : (
            <Skeleton width={48} height={16} borderRadius="$4" />
          )}
        </Row>
      )}
    </>
  );
}
