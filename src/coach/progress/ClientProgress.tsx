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
import {refetchShown} from '@/core/graphql/refetchShown';
import {useMessengerTranslation} from '@/i18n';
import {clientListQueries} from '@/shared/conversation';
import {RetryAlert} from '@/shared/errors';
import {useSave} from '@/shared/form';
import {getCalorieIntake} from '@/shared/measurement';
import {Button, ignoreSecondPress, ScrollView, Stack, Text, XStack, YStack} from '@/ui';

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

/** Asks for the check-ins again. Given where that part of them has failed alone: what isn't there may well exist. */
interface RetryProps {
  onRetryPhotos?: () => Promise<unknown>;
  onRetryWords?: () => Promise<unknown>;
}

interface ClientProgressProps extends RetryProps {
  onRetryMeasures?: () => Promise<unknown>;
  client: UseClientProgress_ProfileFragment;
  /** While a finger is on the graph, the tabs around it stand still. */
  lockTabs: (isLocked: boolean) => void;
}

/** How a client is doing: one check-in after the other, along the course of the weight. */
export function ClientProgress({client, lockTabs, onRetryPhotos, onRetryWords, onRetryMeasures}: ClientProgressProps) {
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
  const lacksMeasures =
    onRetryMeasures !== undefined &&
    (client.measurementHistoryWithPreviousWeight?.some(({metrics}) => !metrics) ?? false);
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
      {lacksMeasures && <RetryAlert mx="$16" onRetry={onRetryMeasures} />}
      {(hasAnyWeightMeasurements || !lacksMeasures) && (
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
      <SettledDetails
        isDragged={isDragged}
        lacksMeasures={lacksMeasures}
        onRetryPhotos={onRetryPhotos}
        onRetryWords={onRetryWords}
        profileId={progress.profileId}
        energyHistory={progress.energyHistory}
        hasAnyWeightMeasurements={hasAnyWeightMeasurements}
        measurementHistory={measurementHistory}
        measurement={measurement}
      />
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
    await refetchShown(client, [ClientInfo_DataDocument]);
    return true;
  };
  const send = async () => {
    if (await hasNews()) return showLatest();
    const answer = await client.mutate({
      mutation: ClientProgress_MeasurementsReadDocument,
      variables: {profileId},
      context: {isRepeatable: true},
    });
    trackEvent({feature: 'Chat', action: 'ProgressMarkAsSeen', pageOrScreen: 'Chat'});
    return answer;
  };
  return {
    hasUnseen: !isSaving && measurementHistory.some(({readAt}) => !readAt),
    markAsSeen: () => {
      void save(send);
      // What moves up takes the button's place.
      ignoreSecondPress();
    },
  };
}

type DetailsProps = Pick<Progress, 'profileId' | 'energyHistory' | 'hasAnyWeightMeasurements' | 'measurementHistory'> &
  RetryProps & {measurement: MeasurementRecord; lacksMeasures: boolean};

/** Follows the selection once the finger has let go and the selection rests. */
function SettledDetails({isDragged, measurement, ...props}: DetailsProps & {isDragged: boolean}) {
  const {id} = measurement;
  const [settledId, setSettledId] = useState(id);
  useEffect(() => {
    if (isDragged) return undefined;
    const timer = setTimeout(setSettledId, RESTED_AFTER_MS, id);
    return () => clearTimeout(timer);
  }, [isDragged, id]);
  return <Details {...props} measurement={props.measurementHistory.find(one => one.id === settledId) ?? measurement} />;
}

const Details = memo(function Details({
  profileId,
  energyHistory,
  hasAnyWeightMeasurements,
  measurementHistory,
  measurement,
  lacksMeasures,
  onRetryPhotos,
  onRetryWords,
}: DetailsProps) {
  const {t} = useMessengerTranslation();
  return (
    <YStack gap="$24">
      <ClientStatus measurement={measurement} onRetry={onRetryWords} />
      <YStack px="$24">
        <Text variant="headline" pb="$4">
          {t('details')}
        </Text>
        <ClientMetrics
          hasAnyWeightMeasurements={hasAnyWeightMeasurements}
          hasGaps={lacksMeasures}
          measurement={measurement}
          measurementHistory={measurementHistory}
          dailyIntake={getCalorieIntake({energyHistory, date: measurement.measuredAt})}
        />
        <ClientTrackedData profileId={profileId} measurement={measurement} measurementHistory={measurementHistory} />
      </YStack>
      <BodySnapshots measurement={measurement} measurementHistory={measurementHistory} onRetry={onRetryPhotos} />
    </YStack>
  );
});
