/*
 * Reads workouts and daily steps from HealthKit and converts them to the shapes of `Health`. Both
 * permission methods send the same authorization request, and its result doesn't tell whether the
 * user agreed. An empty list can therefore mean either no data or no permission.
 */
import {
  isHealthDataAvailable,
  queryStatisticsCollectionForQuantity,
  queryWorkoutSamples,
  requestAuthorization,
  WorkoutActivityType,
} from '@kingstinct/react-native-healthkit';
import {formatISO} from 'date-fns';
import {Linking} from 'react-native';

import type {Health} from './health.types';

const STEPS = 'HKQuantityTypeIdentifierStepCount';

const AHKPermissions = {toRead: [STEPS, 'HKWorkoutTypeIdentifier']} as const;

/** The server expects a capital letter, as in "TraditionalStrengthTraining". */
const getWorkoutName = (type: WorkoutActivityType) => {
  // A numeric enum also maps values back to their keys, so the type for running gives "running",
  // and the next line makes it "Running".
  const name = WorkoutActivityType[type];
  return name.charAt(0).toUpperCase() + name.slice(1);
};

/** iOS only asks once and never reveals the user's choice. Without permission, the data is empty. */
const requestPermission = () => requestAuthorization(AHKPermissions);

export const health: Health = {
  connect: async () =>
    isHealthDataAvailable() ? {success: true} : {success: false, message: 'HealthKit is not available'},
  hasPermission: requestPermission,
  // "granted" only means that the request succeeded, not that the user allowed reading.
  requestPermission: async () => ((await requestPermission()) ? 'granted' : 'denied'),
  openSettings: () => Linking.openURL('x-apple-health://'),
  getActivities: async since => {
    // A limit of 0 means no limit in HealthKit, so all workouts since that date are returned.
    const workouts = await queryWorkoutSamples({filter: {date: {startDate: since}}, limit: 0});
    return workouts.map(({uuid, workoutActivityType, startDate, endDate, totalDistance, totalEnergyBurned}) => ({
      id: uuid,
      activityName: getWorkoutName(workoutActivityType),
      start: startDate,
      end: endDate,
      distanceInMeters: totalDistance?.quantity,
      energyInCalories: totalEnergyBurned?.quantity,
    }));
  },
  getDailySteps: async startDay => {
    const options = {filter: {date: {startDate: startDay}}, unit: 'count'} as const;
    // The intervals of one day are counted from `startDay`. It should be the start of a local day,
    // or each sum would cover parts of two dates.
    const days = await queryStatisticsCollectionForQuantity(STEPS, ['cumulativeSum'], startDay, {day: 1}, options);
    // Days without a sum are left out instead of being reported as 0. The date is formatted in
    // local time, to match the intervals.
    return days.flatMap(({startDate, sumQuantity}) =>
      startDate && sumQuantity
        ? [{day: formatISO(startDate, {representation: 'date'}), count: sumQuantity.quantity}]
        : [],
    );
  },
};
