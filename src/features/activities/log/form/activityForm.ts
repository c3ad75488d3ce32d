import {min, set} from 'date-fns';
import {z} from 'zod';

import type {ActivityLogFragment as ActivityLog} from '@/api/operations/activities/ActivityLog.generated';
import {
  TrackingActivityLogIntensity as Intensity,
  type TrackingActivityLogUpdateInput,
  TrackingActivitySource,
  TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, type useMobileTranslation} from '@/i18n';
import {formDraftRecord, parseNumberInput, type ReadingOptions} from '@/shared/form';
import {ACTIVITIES_WITH_DISTANCE, isSupportedTrackingActivity} from '@/shared/tracking/trackableActivities';
import {countGraphemes} from '@/ui/text/graphemes';

import {calculateCalories} from '../calculateCalories';

export const MAX_COMMENT_LENGTH = 500;
/** In minutes, kilometres or miles, and kilocalories. */
const TOO_MUCH = 10_000;

/** What an activity is asked for. */
export const getActivityTraits = (type: TrackingActivityType, log: ActivityLog | undefined) => ({
  isCustom: type === TrackingActivityType.Custom,
  hasDistance: ACTIVITIES_WITH_DISTANCE.has(type),
  /** Its calories can't be estimated: the client enters them. */
  hasTypedCalories: type === TrackingActivityType.Custom || !isSupportedTrackingActivity(type),
  isEditMode: Boolean(log),
  /** It was measured, here or by another app. What was measured stays. */
  isImported: Boolean(log) && log?.source !== TrackingActivitySource.Manual,
});

type ActivityTraits = ReturnType<typeof getActivityTraits>;

/** "30 min" is 30 minutes. */
export const readNumber = (text: string, reading?: ReadingOptions) => {
  const number = parseNumberInput(text, {...reading, ignoresRest: true});
  return Number.isNaN(number) ? undefined : number;
};

/** "1,000,5" holds digits but no number. Nobody means it for an empty field. */
const isUnclear = (text: string, reading?: ReadingOptions) =>
  readNumber(text, reading) === undefined && /\d/.test(text);

/** Of a log that is corrected, `stored` is what its form began with. What the client keeps of it may be anything. */
export function getActivityLogSchema(
  t: ReturnType<typeof useMobileTranslation>['t'],
  {isCustom, hasDistance}: ActivityTraits,
  stored?: Record<'activityName' | 'duration' | 'distance' | 'comment', string>,
) {
  const required = t('error.required');
  const notANumber = t('error.must_be_a_number');
  const typedNumber = (reading?: ReadingOptions) =>
    z
      .string()
      .refine(text => !isUnclear(text, reading), notANumber)
      .transform(text => readNumber(text, reading));
  const calories = typedNumber({hasThousandths: false});
  const tooMuch = t('error.must_be_less_than', {value: TOO_MUCH});
  const amount = (kept: string | undefined) => {
    const isKeptOr = (holds: (amount: number) => boolean) => (text: string) =>
      text === kept || holds(readNumber(text) ?? NaN);
    return z
      .string()
      .refine(isKeptOr(Number.isFinite), {
        error: ({input}) => (isUnclear(String(input)) ? notANumber : required),
      })
      .refine(
        isKeptOr(value => value > 0),
        t('error.must_be_larger_than_0'),
      )
      .refine(
        isKeptOr(value => value < TOO_MUCH),
        tooMuch,
      )
      .transform(text => readNumber(text));
  };
  const intensity = z.enum(Intensity, required);
  return z.object({
    activityName: z
      .string()
      .trim()
      .refine(name => !isCustom || name !== '' || stored?.activityName === '', required),
    date: z.date(required),
    duration: amount(stored?.duration),
    distance: hasDistance ? amount(stored?.distance) : typedNumber(),
    intensity: stored ? intensity.nullable() : intensity,
    calories: isCustom ? calories.pipe(z.number().lt(TOO_MUCH, tooMuch).optional()) : calories,
    rating: z.number().nullable(),
    comment: z
      .string()
      .refine(
        comment => comment === stored?.comment || countGraphemes(comment) <= MAX_COMMENT_LENGTH,
        t('activity_tracker.comment_exceed_warning', {maxCommentLength: MAX_COMMENT_LENGTH}),
      ),
  });
}

type Schema = ReturnType<typeof getActivityLogSchema>;

/** As the fields hold them: numbers as they are typed. */
export type ActivityFormValues = Omit<z.input<Schema>, 'intensity'> & {intensity: Intensity | null};
export type ActivityFormData = z.output<Schema>;

export const unsavedActivity = formDraftRecord<ActivityFormValues>('LOG_ACTIVITY', {
  activityName: z.string(),
  date: z.coerce.date(),
  duration: z.string(),
  distance: z.string(),
  intensity: z.enum(Intensity).nullable(),
  calories: z.string(),
  rating: z.number().nullable(),
  comment: z.string(),
});

interface DefaultValuesOptions {
  customActivityName: string | undefined;
  /** Of the task that it fulfils. */
  plannedAt?: string;
  metersInUnit: number;
  now: Date;
}

const twoDecimals = {isGrouped: false, minimumFractionDigits: 2, maximumFractionDigits: 2};

export function getDefaultValues(
  log: ActivityLog | undefined,
  {customActivityName = '', plannedAt, metersInUnit, now}: DefaultValuesOptions,
): ActivityFormValues {
  const {trackedAt, durationInSeconds, distanceInMeters, energyInCalories, additionalStats, rating, comment} =
    log ?? {};
  // One that is done before its day counts today.
  const day = plannedAt ? min([new Date(plannedAt), now]) : now;
  return {
    activityName: customActivityName,
    date: trackedAt ? new Date(trackedAt) : day,
    duration: durationInSeconds ? String(Math.round(durationInSeconds / 60)) : '',
    distance:
      typeof distanceInMeters === 'number' ? formatLocaleNumber(distanceInMeters / metersInUnit, twoDecimals) : '',
    intensity: log ? (additionalStats?.intensity ?? null) : Intensity.Moderate,
    calories: energyInCalories
      ? formatLocaleNumber(energyInCalories, {isGrouped: false, maximumFractionDigits: 2})
      : '',
    rating: rating ?? null,
    comment: comment ?? '',
  };
}

interface EstimateOptions {
  type: TrackingActivityType;
  intensity: Intensity | null;
  /** As it is typed, in minutes. */
  duration: string;
  /** In kilograms. */
  bodyWeight: number | undefined;
  /** Holds where nothing can be estimated. */
  storedCalories: number;
}

export function estimateCalories({type, intensity, duration, bodyWeight, storedCalories}: EstimateOptions) {
  if (!bodyWeight) return storedCalories;
  const durationInMinutes = readNumber(duration);
  if (!durationInMinutes) return 0;
  const calories =
    intensity && calculateCalories({activity: type, intensity, weightInKg: bodyWeight, durationInMinutes});
  return calories !== null && Number.isFinite(calories) ? calories : storedCalories;
}

interface RecordOptions extends Pick<ActivityTraits, 'isCustom' | 'hasTypedCalories'> {
  estimatedCalories: number;
  metersInUnit: number;
  now: Date;
}

/** What the server is told of an activity. */
export function formatFormData(
  {activityName, date, duration, distance, intensity, calories, rating, comment}: ActivityFormData,
  {isCustom, hasTypedCalories, estimatedCalories, metersInUnit, now}: RecordOptions,
) {
  return {
    customActivityName: isCustom ? activityName : undefined,
    // The chosen day at the present time: never ahead of now.
    trackedAt: set(now, {year: date.getFullYear(), month: date.getMonth(), date: date.getDate()}).toISOString(),
    durationInSeconds: duration && duration * 60,
    distanceInMeters: distance && distance * metersInUnit,
    energyInCalories: hasTypedCalories ? (calories ?? null) : estimatedCalories,
    additionalStats: intensity ? {intensity} : undefined,
    rating,
    comment: comment.trim(),
  };
}

export type ActivityRecord = ReturnType<typeof formatFormData>;

const recordFields: Record<keyof ActivityFormValues, keyof ActivityRecord> = {
  activityName: 'customActivityName',
  date: 'trackedAt',
  duration: 'durationInSeconds',
  distance: 'distanceInMeters',
  intensity: 'additionalStats',
  calories: 'energyInCalories',
  rating: 'rating',
  comment: 'comment',
};

/**
 * What the server is told of a corrected log: all of it. What the client has left alone goes back as it was stored, since the form
 * shows it rounded.
 */
export function getCorrection(
  log: ActivityLog,
  record: ActivityRecord,
  changed: Partial<Record<keyof ActivityFormValues, boolean>>,
  {hasTypedCalories}: Pick<ActivityTraits, 'hasTypedCalories'>,
): Omit<TrackingActivityLogUpdateInput, 'id'> {
  const {trackedAt, durationInSeconds, distanceInMeters, energyInCalories, rating, comment} = log;
  const intensity = log.additionalStats?.intensity;
  const isEstimateNew = !hasTypedCalories && (changed.duration || changed.intensity);
  const fields = Object.entries(recordFields).filter(
    ([name]) => changed[name as keyof ActivityFormValues] || (name === 'calories' && isEstimateNew),
  );
  return {
    customActivityName: log.customActivityName || undefined,
    trackedAt,
    durationInSeconds,
    distanceInMeters,
    energyInCalories,
    additionalStats: intensity ? {intensity} : undefined,
    rating,
    comment,
    ...Object.fromEntries(fields.map(([, field]) => [field, record[field]])),
  };
}
