/*
 * Compares photos in two columns: the first ones of the client on the left, those of the selected
 * check-in on the right. Both columns list the same sides in the same order, with a box of equal
 * height where a photo is missing, so each row shows one side. If photos failed to load, the texts
 * that claim there are none are left out.
 */
import {useWindowDimensions} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {type FormatDateOptions, useFormatDate} from '@/shared/formatting';
import {MediaPreview} from '@/shared/media';
import {Stack, Text, XStack, YStack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {Border, Overline, Spacing} from '@/ui/messenger';

import type {MeasurementRecord} from '../progressRecord';

type Snapshot = NonNullable<MeasurementRecord['bodySnapshot']>;
/**
 * Sets the order of the rows. NAMES below is read by the same index and has to keep this order.
 */
const POSITIONS = ['front', 'side', 'back'] as const;

type SnapshotPhoto = Snapshot[(typeof POSITIONS)[number]];

/** The photos of a check-in, and the first photo ever taken of each side. */
const getSnapshots = (
  measurementHistory: readonly Pick<MeasurementRecord, 'bodySnapshot'>[],
  {bodySnapshot}: Pick<MeasurementRecord, 'bodySnapshot'>,
) => ({
  current: POSITIONS.map(position => bodySnapshot?.[position] ?? null),
  first: POSITIONS.map(
    position => measurementHistory.find(record => record.bodySnapshot?.[position])?.bodySnapshot?.[position] ?? null,
  ),
});

const day: FormatDateOptions = {format: 'date'};

interface BodySnapshotsProps {
  measurement: MeasurementRecord;
  measurementHistory: readonly MeasurementRecord[];
  /** Some photos failed to load, so a missing one may exist on the server. */
  isIncomplete: boolean;
}

export function BodySnapshots({measurement, measurementHistory, isIncomplete}: BodySnapshotsProps) {
  const {t} = useMessengerTranslation();
  const {formatDate} = useFormatDate(day);
  // The first photos are searched for each side separately, so they can come from different
  // check-ins, for example the front from the first and the back from the third. The history must
  // run from old to new for this.
  const {first, current} = getSnapshots(measurementHistory, measurement);
  // The message appears only if neither column has a photo. A check-in without photos still shows
  // the first ones.
  if (![...first, ...current].some(Boolean)) {
    return isIncomplete ? null : (
      <Text color="$textSecondary" ta="center" p="$16">
        {t('status.no_progress_photos')}
      </Text>
    );
  }
  // An empty text keeps the box but doesn't claim that the photo was never taken.
  const emptyText = isIncomplete ? '' : t('info.no_picture');
  return (
    <YStack px="$16" gap="$12">
      <Text variant="headline">{t('info.pictures')}</Text>
      <XStack jc="space-between">
        <Snapshots title={t('info.first_pictures')} snapshotPaths={first} emptyText={emptyText} />
        <Snapshots title={formatDate(measurement.measuredAt)} snapshotPaths={current} emptyText={emptyText} />
      </XStack>
    </YStack>
  );
}

interface SnapshotsProps {
  title: string;
  snapshotPaths: SnapshotPhoto[];
  /** Shown if there is no photo. */
  emptyText: string;
}

/**
 * The photo's id as key gives another photo a new item instead of reusing the old one. Missing
 * photos have no id and use their position. The same photo may appear in both columns, since keys
 * need to be unique only within one list.
 */
const Snapshots = ({title, snapshotPaths, emptyText}: SnapshotsProps) => (
  <YStack width="45%" gap="$8">
    <Overline text={title} />
    {snapshotPaths.map((snapshot, position) => (
      <BodySnapshotItem
        key={snapshot?.id ?? position}
        name={NAMES[position]!}
        snapshot={snapshot}
        emptyText={emptyText}
      />
    ))}
  </YStack>
);

/** In the order of the photos. */
const NAMES = ['Front snapshot', 'Side snapshot', 'Back snapshot'] as const;
/**
 * Used for photos and empty boxes alike, which keeps the two columns aligned.
 */
const HEIGHT = 200;

interface BodySnapshotItemProps extends Pick<SnapshotsProps, 'emptyText'> {
  name: (typeof NAMES)[number];
  snapshot: SnapshotPhoto;
}

function BodySnapshotItem({name, snapshot, emptyText}: BodySnapshotItemProps) {
  const {width} = useWindowDimensions();
  // Both paths are needed. If one is missing, the empty box appears.
  if (snapshot?.imagePath && snapshot.thumbnailPath) {
    // The width repeats the column's 45 percent in whole points, after subtracting the margins on
    // both sides. With a window of 390 and margins of 16, 0.45 * 358 = 161.1 becomes 161. It has
    // to change together with the column's width and the padding.
    return (
      <MediaPreview
        alt={getAccessibleName(name)}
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
        {emptyText}
      </Text>
    </Stack>
  );
}
