/*
 * Turns the profile from the server into a record with parsed dates and ordered check-ins.
 * `createProgressRecord` drops undated check-ins, sorts the others and then looks whether
 * `getWeight` finds a weight in at least one of them. If none has one, all of them get the weight
 * from the fitness package, and `hasAnyWeightMeasurements` tells callers that these weights
 * weren't measured.
 */
import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';
import {mapNumsToDates, type WithDates} from '@/shared/dates';
import {SystemMeasurementMetric} from '@/shared/measurement';

type Profile = WithDates<UseClientProgress_ProfileFragment>;
type StoredMeasurement = NonNullable<Profile['measurementHistoryWithPreviousWeight']>[number];

/** A check-in. Its weight may come from an earlier one. */
export interface MeasurementRecord extends StoredMeasurement {
  measuredAt: Date;
}

export interface EnergyEntry {
  date: Date;
  /** Kilocalories per day from that date on. */
  energy: number;
}

export type ClientPeriod = Pick<NonNullable<Profile['clientPeriod']>, 'startAt' | 'endAt' | 'periodTotalWeeks'>;

/** In kilograms. Zero means "not measured". */
export const getWeight = ({metrics}: Pick<MeasurementRecord, 'metrics'>) =>
  metrics?.[SystemMeasurementMetric.Weight] || undefined;

/** False if the weight comes from an earlier check-in. */
export const hasOwnWeight = ({
  measuredAt,
  weightMeasuredAt,
}: Pick<MeasurementRecord, 'measuredAt' | 'weightMeasuredAt'>) => measuredAt.getTime() === weightMeasuredAt?.getTime();

/** Parses dates and sorts the check-ins, oldest first. */
export function createProgressRecord(client: UseClientProgress_ProfileFragment) {
  const profile = mapNumsToDates(client);
  const baseWeight = profile.fitnessPackage?.profileDataTyped?.body?.weight ?? 0;
  // `filter` returns a new array, so the in-place `sort` leaves the profile's own list alone. The
  // order matters to `useClientProgress`, which takes the last element as the latest check-in.
  const checkIns = (profile.measurementHistoryWithPreviousWeight ?? [])
    .filter((record): record is MeasurementRecord => record.measuredAt !== null)
    .sort((one, other) => one.measuredAt.getTime() - other.measuredAt.getTime());
  const hasAnyWeightMeasurements = checkIns.some(getWeight);
  // With a package weight of 80 and two check-ins without a weight, both report 80. Without a
  // package weight they get 0, which `getWeight` still reads as "not measured".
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
    measurementHistory: hasAnyWeightMeasurements ? checkIns : checkIns.map(withBaseWeight),
    hasAnyWeightMeasurements,
    goalWeight: profile.weightGoalOverall?.targetInKilograms ?? null,
  };
}
