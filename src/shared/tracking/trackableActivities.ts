/*
 * Defines which activity types can be recorded by GPS, logged by clients or shown with a distance,
 * and provides type guards for the first two. The ordered arrays are the source, and the guards
 * look values up in sets built from them once at module load, so adding a type to an array extends
 * its guard as well.
 */
import {TrackingActivityType as Type} from '@/api/schemaTypes.generated';

/**
 * `Extract` silently drops a name that `Type` doesn't contain.
 */
export type GPSActivityType = Extract<Type, 'running' | 'walking' | 'cycling'>;

/** In display order. */
export const GPS_TRACKING_ACTIVITIES: readonly GPSActivityType[] = [Type.Running, Type.Walking, Type.Cycling];

/** Activities that clients can log. Imported activities can have other types. */
export const SUPPORTED_TRACKING_ACTIVITIES: readonly Type[] = [
  Type.AmericanFootball,
  Type.Badminton,
  Type.Baseball,
  Type.Basketball,
  Type.Boxing,
  Type.Canoeing,
  Type.Climbing,
  Type.Custom,
  Type.Cycling,
  Type.Dancing,
  Type.Football,
  Type.Frisbee,
  Type.FitnessWorkout,
  Type.Golfing,
  Type.Gymnastics,
  Type.Handball,
  Type.IceHockey,
  Type.Kayaking,
  Type.MartialArts,
  Type.PaddleBoat,
  Type.Pilates,
  Type.Rugby,
  Type.Running,
  Type.Sailing,
  Type.Skiing,
  Type.Swimming,
  Type.TableTennis,
  Type.Tennis,
  Type.Volleyball,
  Type.Walking,
  Type.Yoga,
  Type.Crossfit,
  Type.CrossTrainer,
  Type.Spinning,
  Type.Stairs,
  Type.HorsebackRiding,
  Type.Zumba,
  Type.PadelTennis,
  Type.CrossCountrySkiing,
  Type.RowingMachine,
  Type.Stretching,
  Type.HighIntensityIntervalTraining,
  Type.Aerobics,
  Type.GuidedBreathing,
  Type.Meditation,
];

/**
 * Includes hiking, which isn't in the supported list, so having a distance doesn't imply that
 * clients can log the activity.
 */
export const ACTIVITIES_WITH_DISTANCE: ReadonlySet<Type> = new Set([
  Type.Running,
  Type.Walking,
  Type.Cycling,
  Type.Hiking,
]);

/**
 * Typed as `unknown` so that the guards can look up any value, including `undefined`, without a
 * cast.
 */
const gpsTypes = new Set<unknown>(GPS_TRACKING_ACTIVITIES);
const supportedTypes = new Set<unknown>(SUPPORTED_TRACKING_ACTIVITIES);

export const isGPSTrackingActivity = (type: unknown): type is GPSActivityType => gpsTypes.has(type);

export const isSupportedTrackingActivity = (type: unknown): type is Type => supportedTypes.has(type);
