import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';
import {mapNumsToDates, type WithDates} from '@/shared/dates';
import {SystemMeasurementMetric} from '@/shared/measurement';

type Profile = WithDates<UseClientProgress_ProfileFragment>;
type StoredMeasurement = NonNullable<Profile['measurementHistoryWithPreviousWeight']>[number];

/** What a client sent with one check-in. Its weight may be the one of an earlier check-in. */
export interface MeasurementRecord extends StoredMeasurement {
  measuredAt: Date;
}

export interface EnergyEntry {
  date: Date;
  /** Kilocalories a day, from that date on. */
  energy: number;
}

export type ClientPeriod = Pick<NonNullable<Profile['clientPeriod']>, 'startAt' | 'endAt' | 'periodTotalWeeks'>;

/** In kilograms. Zero is no weight. */
export const getWeight = ({metrics}: Pick<MeasurementRecord, 'metrics'>) =>
  metrics?.[SystemMeasurementMetric.Weight] || undefined;

/** Whether the client has weighed in with this very check-in. */
export const hasOwnWeight = ({
  measuredAt,
  weightMeasuredAt,
}: Pick<MeasurementRecord, 'measuredAt' | 'weightMeasuredAt'>) => measuredAt.getTime() === weightMeasuredAt?.getTime();

/** The client's profile as the progress page shows it: dates in place of texts, the check-ins oldest first. */
export function createProgressRecord(client: UseClientProgress_ProfileFragment) {
  const profile = mapNumsToDates(client);
  const baseWeight = profile.fitnessPackage?.profileDataTyped?.body?.weight ?? 0;
  const measured = (profile.measurementHistoryWithPreviousWeight ?? [])
    .filter((record): record is MeasurementRecord => record.measuredAt !== null)
    .sort((one, other) => one.measuredAt.getTime() - other.measuredAt.getTime());
  const hasAnyWeightMeasurements = measured.some(getWeight);
  const withBaseWeight = (record: MeasurementRecord) => ({
    ...record,
    metrics: {...record.metrics, [SystemMeasurementMetric.Weight]: baseWeight},
  });
  return {
    profileId: profile.id,
    clientPeriod: profile.clientPeriod,
    energyHistory: (profile.energyHistory ?? []).flatMap(({date, energy}) =>
      date ? [{date, energy: energy ?? 0}] : [],
    ) satisfies EnergyEntry[],
    measurementHistory: hasAnyWeightMeasurements ? measured : measured.map(withBaseWeight),
    hasAnyWeightMeasurements,
    goalWeight: profile.weightGoalOverall?.targetInKilograms ?? null,
  };
}
