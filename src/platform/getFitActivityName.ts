import {ExerciseType} from 'react-native-health-connect';

type ExerciseKey = keyof typeof ExerciseType;

/** Names that differ from the lower-case key. */
const NAMES: Partial<Record<ExerciseKey, string>> = {
  BIKING_STATIONARY: 'biking.stationary',
  BOOT_CAMP: 'circuit_training',
  EXERCISE_CLASS: 'aerobics',
  FOOTBALL_AMERICAN: 'football.american',
  FOOTBALL_AUSTRALIAN: 'football.australian',
  HIGH_INTENSITY_INTERVAL_TRAINING: 'interval_training.high_intensity',
  ICE_HOCKEY: 'hockey',
  PADDLING: 'kayaking',
  ROLLER_HOCKEY: 'skating.inline',
  ROWING_MACHINE: 'rowing.machine',
  RUNNING_TREADMILL: 'running.treadmill',
  SOCCER: 'football.soccer',
  STAIR_CLIMBING_MACHINE: 'stair_climbing.machine',
  SWIMMING_OPEN_WATER: 'swimming.open_water',
  SWIMMING_POOL: 'swimming.pool',
};

const namesByType = new Map(
  Object.entries(ExerciseType).map(([key, type]) => [type as number, NAMES[key as ExerciseKey] ?? key.toLowerCase()]),
);

/**
 * The Google Fit name of a Health Connect exercise type. The server still uses these names, because activities were first
 * imported from Google Fit.
 */
export const getFitActivityName = (exerciseType: number) => namesByType.get(exerciseType) ?? 'unknown';
