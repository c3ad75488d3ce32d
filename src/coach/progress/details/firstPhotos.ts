import type {MeasurementRecord} from '../progressRecord';

type Snapshot = NonNullable<MeasurementRecord['bodySnapshot']>;
const POSITIONS = ['front', 'side', 'back'] as const;

export type SnapshotPhoto = Snapshot[(typeof POSITIONS)[number]];

/** The photos of a check-in, and beside them the first that there is of each side. */
export const getSnapshots = (
  measurementHistory: readonly Pick<MeasurementRecord, 'bodySnapshot'>[],
  {bodySnapshot}: Pick<MeasurementRecord, 'bodySnapshot'>,
) => ({
  current: POSITIONS.map(position => bodySnapshot?.[position] ?? null),
  first: POSITIONS.map(
    position => measurementHistory.find(record => record.bodySnapshot?.[position])?.bodySnapshot?.[position] ?? null,
  ),
});
