import {useApolloClient} from '@apollo/client/react';
import {memo, type ReactNode, useCallback, useEffect, useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  ClientList_ClientsDocument,
  ClientListTabs_FilterTotalsDocument,
} from '@/api/operations/clients/ClientList.generated';
import {
  ClientProgress_MeasurementsReadDocument,
  type UseClientProgress_ProfileFragment,
} from '@/api/operations/clients/ClientProgress.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMessengerTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {getCalorieIntake} from '@/shared/measurement';
import {Button, ignoreSecondPress, ScrollView, Stack, Text, XStack, YStack} from '@/ui';
import {getSelectedProps} from '@/ui/controls/getSelectedProps';
import {Palette, Spacing} from '@/ui/messenger';

import {BodySnapshots} from './details/BodySnapshots';
import {ClientMetrics} from './details/ClientMetrics';
import {ClientStatus} from './details/ClientStatus';
import {ClientTrackedData} from './details/ClientTrackedData';
import {ClientProgressGraph, GRAPH_GAP, GRAPH_WEIGHT_LABELS_WIDTH} from './graph/ClientProgressGraph';
import {GraphHeader} from './GraphHeader';
import {getWeight, hasOwnWeight, type MeasurementRecord} from './progressRecord';
import {useClientProgress} from './useClientProgress';
import {WeightFigures} from './WeightFigures';

const GRAPH_HEIGHT = 140;
/** A drag passes check-in after check-in: only one that it rests on is looked up. */
const RESTED_AFTER_MS = 250;

interface ClientProgressProps {
  client: UseClientProgress_ProfileFragment;
  /** While a finger is on the graph, the tabs around it stand still. */
  lockTabs: (isLocked: boolean) => void;
}

/** How a client is doing: one check-in after the other, along the course of the weight. */
export function ClientProgress({client, lockTabs}: ClientProgressProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const {bottom} = useSafeAreaInsets();
  const progress = useClientProgress({clientFragment: client});
  const markAsSeen = useMarkAsSeen(client);
  const [isDragged, setIsDragged] = useState(false);
  const {measurement, measurementHistory, hasAnyWeightMeasurements, clientPeriod, goalWeight} = progress;
  if (!measurement) {
    return (
      <Stack f={1} ai="center" jc="center" p="$16">
        <Text color="$textSecondary">{t('no_measurements')}</Text>
      </Stack>
    );
  }
  return (
    <ScrollView f={1} contentContainerStyle={{pb: bottom + 32, gap: '$16'}}>
      <GraphHeader
        clientPeriod={clientPeriod}
        measurement={measurement}
        measurementHistory={measurementHistory}
        setMeasurement={({id}) => progress.setMeasurementId(id)}
      />
      {measurementHistory.some(({readAt}) => !readAt) && (
        <XStack px="$16">
          <Button size="md" text={t('mark_seen')} onPress={markAsSeen} />
        </XStack>
      )}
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
      <SettledDetails
        isDragged={isDragged}
        profileId={progress.profileId}
        energyHistory={progress.energyHistory}
        hasAnyWeightMeasurements={hasAnyWeightMeasurements}
        measurementHistory={measurementHistory}
        measurement={measurement}
      />
    </ScrollView>
  );
}

function useMarkAsSeen({id: profileId, measurementHistoryWithPreviousWeight}: UseClientProgress_ProfileFragment) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {save} = useSave({
    module: 'ClientProgress',
    about: profileId,
    changes: [ClientList_ClientsDocument, ClientListTabs_FilterTotalsDocument],
  });
  return () => {
    const now = new Date().toISOString();
    const measurements = (measurementHistoryWithPreviousWeight ?? []).map(({id, readAt}) => ({
      __typename: 'Measurement' as const,
      id,
      readAt: readAt ?? now,
    }));
    void save(
      () =>
        client.mutate({
          mutation: ClientProgress_MeasurementsReadDocument,
          variables: {profileId},
          context: {isRepeatable: true},
          optimisticResponse: {measurementsRead: {__typename: 'MeasurementsReadPayload', measurements}},
        }),
      {onSaved: () => trackEvent({feature: 'Chat', action: 'ProgressMarkAsSeen', pageOrScreen: 'Chat'})},
    );
    // What moves up takes the button's place.
    ignoreSecondPress();
  };
}

type Progress = ReturnType<typeof useClientProgress>;

interface GraphAreaProps {
  progress: Progress;
  measurement: MeasurementRecord;
  lockTabs: (isLocked: boolean) => void;
  isDragged: boolean;
  onDrag: (isDragged: boolean) => void;
}

function GraphArea({progress, measurement, lockTabs, isDragged, onDrag}: GraphAreaProps) {
  const {width} = useWindowDimensions();
  const [isOverview, setIsOverview] = useState(true);
  const startDragging = useCallback(() => onDrag(true), [onDrag]);
  const stopDragging = useCallback(() => onDrag(false), [onDrag]);
  const changePeriod = useCallback(
    (toOverview: boolean) => {
      setIsOverview(toOverview);
      // A graph that goes while it still moves reports no end.
      onDrag(false);
    },
    [onDrag],
  );

  const graph = {
    measurementHistory: progress.measurementHistory,
    energyHistory: progress.energyHistory,
    hasAnyWeightMeasurements: progress.hasAnyWeightMeasurements,
    goalWeight: progress.goalWeight,
    clientPeriod: progress.clientPeriod,
    setMeasurementByPoint: progress.setMeasurementByPoint,
    measurement,
    lockTabs,
    height: GRAPH_HEIGHT,
    widthUnit: width - 2 * Spacing.medium - GRAPH_WEIGHT_LABELS_WIDTH - GRAPH_GAP,
  };
  return (
    <YStack px="$16" gap="$8">
      {/* The arrows above lead to the same check-ins, and the figures say what the lines show. */}
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <ClientProgressGraph
          key={String(isOverview)}
          {...graph}
          areDotsPressable={!isOverview}
          onStartScroll={startDragging}
          onEndScroll={stopDragging}
        />
        {isOverview && (
          <Cover isAway={isDragged}>
            <ClientProgressGraph {...graph} isOverview />
          </Cover>
        )}
      </View>
      <PeriodToggle isOverview={isOverview} onChange={changePeriod} />
    </YStack>
  );
}

interface PeriodToggleProps {
  isOverview: boolean;
  onChange: (isOverview: boolean) => void;
}

const PeriodToggle = memo(function PeriodToggle({isOverview, onChange}: PeriodToggleProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const choice = (text: string, value: boolean) => (
    <Button
      fill
      size="md"
      text={text}
      colorVariant={value === isOverview ? 'primary' : 'secondary'}
      onPress={() => onChange(value)}
      {...getSelectedProps(value === isOverview)}
    />
  );
  return (
    <XStack gap="$8">
      {choice(t('all_time'), true)}
      {choice(t('month'), false)}
    </XStack>
  );
});

const FADES_AFTER_MS = 200;

/** Lies over the months and lets every touch through to them. While they are dragged it gives them free. */
function Cover({isAway, children}: {isAway: boolean; children: ReactNode}) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    // A later change takes the place of one that still waits: a short touch shows nothing.
    opacity.set(withDelay(FADES_AFTER_MS, withTiming(isAway ? 0 : 1, {duration: 300})));
  }, [isAway, opacity]);
  const fadeStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.cover, fadeStyle]}>
      {children}
    </Animated.View>
  );
}

type DetailsProps = Pick<
  Progress,
  'profileId' | 'energyHistory' | 'hasAnyWeightMeasurements' | 'measurementHistory'
> & {measurement: MeasurementRecord};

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
}: DetailsProps) {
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
          measurement={measurement}
          measurementHistory={measurementHistory}
          dailyIntake={getCalorieIntake({energyHistory, date: measurement.measuredAt})}
        />
        <ClientTrackedData profileId={profileId} measurement={measurement} measurementHistory={measurementHistory} />
      </YStack>
      <BodySnapshots measurement={measurement} measurementHistory={measurementHistory} />
    </YStack>
  );
});

const styles = StyleSheet.create({cover: {backgroundColor: Palette.white}});
