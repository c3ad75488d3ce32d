import {useWindowDimensions} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {MediaPreview} from '@/shared/media';
import {Stack, Text, XStack, YStack} from '@/ui';
import {getSpokenName} from '@/ui/getAccessibilityProps';
import {Border, Overline, Spacing} from '@/ui/messenger';

import type {MeasurementRecord} from '../progressRecord';
import {getSnapshots, type SnapshotPhoto} from './firstPhotos';

const day: FormatDateOptions = {format: 'date'};

interface BodySnapshotsProps {
  measurement: MeasurementRecord;
  measurementHistory: readonly MeasurementRecord[];
}

/** The client's photos, then and now. */
export function BodySnapshots({measurement, measurementHistory}: BodySnapshotsProps) {
  const {t} = useMessengerTranslation();
  const {formatDate} = useFormatDate(day);
  const {first, current} = getSnapshots(measurementHistory, measurement);
  if (![...first, ...current].some(Boolean)) {
    return (
      <Text color="$textSecondary" ta="center" p="$16">
        {t('status.no_progress_photos')}
      </Text>
    );
  }
  return (
    <YStack px="$16" gap="$12">
      <Text variant="headline">{t('info.pictures')}</Text>
      <XStack jc="space-between">
        <Snapshots title={t('info.first_pictures')} snapshotPaths={first} />
        <Snapshots title={formatDate(measurement.measuredAt)} snapshotPaths={current} />
      </XStack>
    </YStack>
  );
}

const Snapshots = ({title, snapshotPaths}: {title: string; snapshotPaths: SnapshotPhoto[]}) => (
  <YStack width="45%" gap="$8">
    <Overline text={title} />
    {snapshotPaths.map((snapshot, position) => (
      <BodySnapshotItem key={snapshot?.id ?? position} name={NAMES[position]!} snapshot={snapshot} />
    ))}
  </YStack>
);

/** In the order in which the photos come. */
const NAMES = ['Front snapshot', 'Side snapshot', 'Back snapshot'] as const;
const HEIGHT = 200;

function BodySnapshotItem({name, snapshot}: {name: (typeof NAMES)[number]; snapshot: SnapshotPhoto}) {
  const {t} = useMessengerTranslation({keyPrefix: 'info'});
  const {width} = useWindowDimensions();
  if (snapshot?.imagePath && snapshot.thumbnailPath) {
    return (
      <MediaPreview
        alt={getSpokenName(name)}
        uri={snapshot.imagePath}
        thumbnailUri={snapshot.thumbnailPath}
        width={Math.floor(0.45 * (width - 2 * Spacing.medium))}
        height={HEIGHT}
        contentFit="cover"
      />
    );
  }
  return (
    <Stack height={HEIGHT} ai="center" jc="center" bg="$surfaceTertiary" borderRadius={Border.radius}>
      <Text color="$textSecondary" ta="center">
        {t('no_picture')}
      </Text>
    </Stack>
  );
}
