import {useApolloClient} from '@apollo/client/react';
import {memo, useEffect, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientProgress_MeasurementsReadDocument,
  ClientProgress_NewestMeasurementDocument,
  type UseClientProgress_ProfileFragment,
} from '@/api/operations/clients/ClientProgress.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useMessengerTranslation} from '@/i18n';
import {clientListQueries} from '@/shared/conversation';
import {RetryAlert} from '@/shared/errors';
import {useSave} from '@/shared/form';
import {getCalorieIntake} from '@/shared/measurement';
import {Button, ignoreDoublePress, ScrollView, Stack, Text, XStack, YStack} from '@/ui';

import {BodySnapshots} from './details/BodySnapshots';
import {ClientMetrics} from './details/ClientMetrics';
import {ClientStatus} from './details/ClientStatus';
import {ClientTrackedData} from './details/ClientTrackedData';
import {GraphArea} from './graph/GraphArea';
import {GraphHeader} from './GraphHeader';
import {getWeight, hasOwnWeight, type MeasurementRecord} from './progressRecord';
import {useClientProgress} from './useClientProgress';
import {WeightFigures} from './WeightFigures';

/** A drag passes check-in after check-in: only one that it rests on is looked up. */
const RESTED_AFTER_MS = 250;

interface ClientProgressProps {
  client: UseClientProgress_ProfileFragment;
  /** Asks for the check-ins again. Given where a part of them has failed: what isn't there may well exist. */
  onRetry?: () => Promise<unknown>;
  /** While a finger is on the graph, the tabs around it stand still. */
  lockTabs: (isLocked: boolean) => void;
}

/** How a client is doing: one check-in after the other, along the course of the weight. */
export function ClientProgress({client, lockTabs, onRetry}: ClientProgressProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {bottom} = useSafeAreaInsets();
  const progress = useClientProgress({clientFragment: client});
  const {hasUnseen, markAsSeen} = useMarkAsSeen(progress);
  const [isDragged, setIsDragged] = useState(false);
  const {measurement, measurementHistory, hasAnyWeightMeasurements, clientPeriod, goalWeight} = progress;
  if (!measurement) {
    return (
      <Stack f={1} ai="center" jc="center" p="$16">
        <Text color="$textSecondary">{t('no_measurements')}</Text>
      </Stack>
    );
  }
  const hasGaps = onRetry !== undefined;
  return (
    <ScrollView f={1} contentContainerStyle={{pb: bottom + 32, gap: '$16'}}>
      <GraphHeader
        clientPeriod={clientPeriod}
        measurement={measurement}
        measurementHistory={measurementHistory}
        setMeasurement={({id}) => progress.setMeasurementId(id)}
      />
      {hasUnseen && (
        <XStack px="$16">
          <Button size="md" text={t('mark_seen')} onPress={markAsSeen} />
        </XStack>
      )}
      {onRetry && <RetryAlert mx="$16" onRetry={onRetry} />}
      {(hasAnyWeightMeasurements || !hasGaps) && (
        <>
          <WeightFigures
            startWeight={measurementHistory.map(getWeight).find(Boolean)}
            currentWeight={hasAnyWeightMeasurements ? getWeight(measurement) : null}
            goalWeight={goalWeight}
            weightMeasuredAtDifferentDate={!hasOwnWeight(measurement)}
            weightMeasurementDate={measurement.weightMeasuredAt}
          />
          <GraphArea
            progress={progress}
            measurement={measurement}
            lockTabs={lockTabs}
            isDragged={isDragged}
            onDrag={setIsDragged}
          />
        </>
      )}
      <SettledDetails isDragged={isDragged} record={progress.record} measurement={measurement} hasGaps={hasGaps} />
    </ScrollView>
  );
}

type Progress = ReturnType<typeof useClientProgress>;

/** The server ticks off all that it has. So what the coach hasn't seen yet is shown first, and waits for another press. */
function useMarkAsSeen({profileId, measurementHistory, isLatestKnown, showLatest}: Progress) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({
    module: 'ClientProgress',
    about: profileId,
    changes: clientListQueries,
  });
  const hasNews = async () => {
    if (!isLatestKnown) return true;
    const {data} = await client.query({
      query: ClientProgress_NewestMeasurementDocument,
      variables: {profileId},
      fetchPolicy: 'no-cache',
      errorPolicy: 'none',
    });
    const newest = data?.profile?.measurementHistory?.[0];
    if (!newest || measurementHistory.some(({id}) => id === newest.id)) return false;
    await refetchActive(client, [ClientInfo_DataDocument]);
    return true;
  };
  const send = async () => {
    if (await hasNews()) return showLatest();
    const answer = await client.mutate({
      mutation: ClientProgress_MeasurementsReadDocument,
      variables: {profileId},
      context: {canRetry: true},
    });
    trackEvent({feature: 'Chat', action: 'ProgressMarkAsSeen', pageOrScreen: 'Chat'});
    return answer;
  };
  return {
    hasUnseen: !isSaving && measurementHistory.some(({readAt}) => !readAt),
    markAsSeen: () => {
      void save(send);
      // What moves up takes the button's place.
      ignoreDoublePress();
    },
  };
}

interface DetailsProps extends Pick<Progress, 'record'> {
  measurement: MeasurementRecord;
  hasGaps: boolean;
}

/** Follows the selection once the finger has let go and the selection rests. */
function SettledDetails({isDragged, measurement, ...props}: DetailsProps & {isDragged: boolean}) {
  const {id} = measurement;
  const [settledId, setSettledId] = useState(id);
  useEffect(() => {
    if (isDragged) return undefined;
    const timer = setTimeout(setSettledId, RESTED_AFTER_MS, id);
    return () => clearTimeout(timer);
  }, [isDragged, id]);
  return (
    <Details
      {...props}
      measurement={props.record.measurementHistory.find(one => one.id === settledId) ?? measurement}
    />
  );
}

const Details = memo(function Details({record, measurement, hasGaps}: DetailsProps) {
  const {profileId, energyHistory, hasAnyWeightMeasurements, measurementHistory} = record;
  const {t} = useMessengerTranslation();
  return (
    <YStack gap="$24">
      <ClientStatus measurement={measurement} />
      <YStack px="$24">
        <Text variant="headline" pb="$4">
          {t('details')}
        </Text>
        <ClientMetrics
          hasAnyWeightMeasurements={hasAnyWeightMeasurements}
          hasGaps={hasGaps}
          measurement={measurement}
          measurementHistory={measurementHistory}
          dailyIntake={getCalorieIntake({energyHistory, date: measurement.measuredAt})}
        />
        <ClientTrackedData profileId={profileId} measurement={measurement} measurementHistory={measurementHistory} />
      </YStack>
      <BodySnapshots measurement={measurement} measurementHistory={measurementHistory} hasGaps={hasGaps} />
    </YStack>
  );
});
