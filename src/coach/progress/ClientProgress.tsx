/*
 * Shows a client's check-ins, with one of them selected. The selection lives in useClientProgress,
 * which the header and the graph share. Header and weights follow it at once, while the details
 * wait until a drag has ended and the selection has rested for a moment. Marking as seen first
 * checks for check-ins that the coach hasn't been shown, and sends the mutation only if there are
 * none.
 */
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

/** Dragging passes many check-ins. Load the details only of the one where the user stops. */
const DETAILS_DELAY_MS = 250;

interface ClientProgressProps {
  client: UseClientProgress_ProfileFragment;
  /** Reloads the check-ins. Set if some of their fields failed to load. */
  onRetry?: () => Promise<unknown>;
  /** Disables swiping between tabs while the user drags the graph. */
  lockTabs: (isLocked: boolean) => void;
}

export function ClientProgress({client, lockTabs, onRetry}: ClientProgressProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {bottom} = useSafeAreaInsets();
  const progress = useClientProgress({clientFragment: client});
  // The hooks stand before the early return below, since React needs the same hooks in the same
  // order on each render.
  const {hasUnseen, markAsSeen} = useMarkAsSeen(progress);
  const [isDragging, setIsDragging] = useState(false);
  const {measurement, measurementHistory, hasAnyWeightMeasurements, clientPeriod, goalWeight} = progress;
  if (!measurement) {
    return (
      <Stack f={1} ai="center" jc="center" p="$16">
        <Text color="$textSecondary">{t('no_measurements')}</Text>
      </Stack>
    );
  }
  // If fields failed to load, a history without weights doesn't prove that there are none. The
  // weights and the graph are left out then, instead of claiming that nothing was measured.
  const isIncomplete = onRetry !== undefined;
  // The start weight is the first one found from the oldest check-in on. For the weights none, 80,
  // 80 and 78.3 it is 80, whichever check-in is selected.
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
      {(hasAnyWeightMeasurements || !isIncomplete) && (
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
            isDragging={isDragging}
            onDrag={setIsDragging}
          />
        </>
      )}
      <DelayedDetails
        isDragging={isDragging}
        record={progress.record}
        measurement={measurement}
        isIncomplete={isIncomplete}
      />
    </ScrollView>
  );
}

type Progress = ReturnType<typeof useClientProgress>;

/** The server marks all check-ins as seen. If there are new ones, show them first and let the coach press again. */
function useMarkAsSeen({profileId, measurementHistory, hasSeenLatest, showLatest}: Progress) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({
    module: 'ClientProgress',
    itemKey: profileId,
    changes: clientListQueries,
  });
  // Tells whether the coach has to look at something before marking. If the latest loaded check-in
  // hasn't been seen, no request is needed. Otherwise the newest id on the server is compared with
  // the loaded ones.
  const hasNewCheckIns = async () => {
    if (!hasSeenLatest) return true;
    // The cache would only return what is already known, so the request bypasses it. An error
    // rejects, and send then stops before the mutation.
    const {data} = await client.query({
      query: ClientProgress_NewestMeasurementDocument,
      variables: {profileId},
      fetchPolicy: 'no-cache',
      errorPolicy: 'none',
    });
    const newest = data?.profile?.measurementHistory?.[0];
    // A client without check-ins has nothing new to show either.
    if (!newest || measurementHistory.some(({id}) => id === newest.id)) return false;
    // Waits for the reload, so the new check-in has been fetched before send calls showLatest.
    await refetchActive(client, [ClientInfo_DataDocument]);
    return true;
  };
  const send = async () => {
    // Ends here without mutation or tracking. The button stays, and the next press starts over
    // with the check.
    if (await hasNewCheckIns()) return showLatest();
    const response = await client.mutate({
      mutation: ClientProgress_MeasurementsReadDocument,
      variables: {profileId},
      context: {canRetry: true},
    });
    // Comes after the awaited mutation, so a rejected one isn't tracked.
    trackEvent({feature: 'Chat', action: 'ProgressMarkAsSeen', pageOrScreen: 'Chat'});
    return response;
  };
  // The button is hidden while saving. If saving fails, the check-ins still have no readAt and the
  // button comes back for another try.
  return {
    hasUnseen: !isSaving && measurementHistory.some(({readAt}) => !readAt),
    markAsSeen: () => {
      void save(send);
      // A second tap would hit whatever moves up into the button's place.
      ignoreDoublePress();
    },
  };
}

/**
 * Takes the record instead of the whole progress object, which also holds the selection and would
 * change with each step of a drag.
 */
interface DetailsProps extends Pick<Progress, 'record'> {
  measurement: MeasurementRecord;
  isIncomplete: boolean;
}

/** Updates after the drag has ended and the selection hasn't changed for a moment. */
function DelayedDetails({isDragging, measurement, ...props}: DetailsProps & {isDragging: boolean}) {
  const {id} = measurement;
  // Starts with the selected id, so the first details appear without a delay.
  const [displayedId, setDisplayedId] = useState(id);
  // A change of the selection or the start of a drag clears the pending timer. Two steps within
  // 250 ms therefore load only the second check-in. During a drag no timer runs; its end runs the
  // effect again and starts one.
  useEffect(() => {
    if (isDragging) return undefined;
    const timer = setTimeout(setDisplayedId, DETAILS_DELAY_MS, id);
    return () => clearTimeout(timer);
  }, [isDragging, id]);
  // Looks up the check-in by id, so reloaded data shows up without a new selection. If the
  // displayed check-in is no longer in the history, the selected one replaces it.
  return (
    <Details
      {...props}
      measurement={props.record.measurementHistory.find(one => one.id === displayedId) ?? measurement}
    />
  );
}

/**
 * While the user drags, the parent renders for each check-in passed, but these props stay the same
 * objects. The memo then skips the costly details. A new record object on each render would defeat
 * it.
 */
const Details = memo(function Details({record, measurement, isIncomplete}: DetailsProps) {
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
          isIncomplete={isIncomplete}
          measurement={measurement}
          measurementHistory={measurementHistory}
          dailyIntake={getCalorieIntake({energyHistory, date: measurement.measuredAt})}
        />
        <ClientTrackedData profileId={profileId} measurement={measurement} measurementHistory={measurementHistory} />
      </YStack>
      <BodySnapshots measurement={measurement} measurementHistory={measurementHistory} isIncomplete={isIncomplete} />
    </YStack>
  );
});
