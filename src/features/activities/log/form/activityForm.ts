/*
 * Holds the rules of the activity form apart from its rendering: which fields apply, how text is
 * validated and parsed, and how values convert between a stored log and the form.
 * `getDefaultValues` turns a log into text, the schema turns text into numbers, and
 * `formatFormData` turns those into a record in seconds and meters. Converting to text loses
 * precision, so `getCorrection` takes only changed fields from the record and the rest from the
 * log.
 */
import {min, set} from 'date-fns';
import {z} from 'zod';

import type {ActivityLogFragment as ActivityLog} from '@/api/operations/activities/ActivityLog.generated';
import {
  TrackingActivityLogIntensity as Intensity,
  type TrackingActivityLogUpdateInput,
  TrackingActivitySource,
  TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {formatLocaleNumber, type Translate} from '@/i18n';
import {formDraftRecord, type NumberInputOptions, parseNumberInput} from '@/shared/form';
import {ACTIVITIES_WITH_DISTANCE, isSupportedTrackingActivity} from '@/shared/tracking/trackableActivities';
import {countGraphemes} from '@/ui/text/graphemes';

import {calculateCalories} from '../calculateCalories';

export const MAX_COMMENT_LENGTH = 500;
/** In minutes, kilometres or miles, and kilocalories. */
const UPPER_LIMIT = 10_000;

/**
 * A log whose source is anything but manual counts as imported, even if the source is missing.
 * Without a log, both `isEditMode` and `isImported` are false.
 */
export const getActivityTraits = (type: TrackingActivityType, log: ActivityLog | undefined) => ({
  isCustom: type === TrackingActivityType.Custom,
  hasDistance: ACTIVITIES_WITH_DISTANCE.has(type),
  /** The client enters the calories, because they can't be estimated. */
  hasTypedCalories: type === TrackingActivityType.Custom || !isSupportedTrackingActivity(type),
  isEditMode: Boolean(log),
  /** Recorded with GPS or imported from another app. Measured values can't be edited. */
  isImported: Boolean(log) && log?.source !== TrackingActivitySource.Manual,
});

type ActivityTraits = ReturnType<typeof getActivityTraits>;

/** Accepts units, e.g. "30 min". */
export const readNumber = (text: string, options?: NumberInputOptions) => {
  // Set after the spread, so that callers can't turn trailing text off.
  const number = parseNumberInput(text, {...options, allowTrailingText: true});
  return Number.isNaN(number) ? undefined : number;
};

/** True for texts such as "1,000,5", which must not be treated as an empty field. */
const isMalformed = (text: string, options?: NumberInputOptions) =>
  readNumber(text, options) === undefined && /\d/.test(text);

/** `stored` contains the initial form values when editing. Unchanged values are always valid. */
export function getActivityLogSchema(
  t: Translate,
  {isCustom, hasDistance}: ActivityTraits,
  stored?: Record<'activityName' | 'duration' | 'distance' | 'comment', string>,
) {
  const required = t('error.required');
  const notANumber = t('error.must_be_a_number');
  // For optional numbers: text without digits passes and becomes `undefined`, while malformed
  // numbers are rejected.
  const typedNumber = (options?: NumberInputOptions) =>
    z
      .string()
      .refine(text => !isMalformed(text, options), notANumber)
      .transform(text => readNumber(text, options));
  const calories = typedNumber({hasThousandths: false});
  const tooLarge = t('error.must_be_less_than', {value: UPPER_LIMIT});
  // For required numbers above 0 and below the limit, so 10,000 itself is too large. Empty text
  // fails all three checks, and the order puts the message about the missing value first.
  const amount = (storedText: string | undefined) => {
    // A log of 20 seconds is displayed as "0" minutes, which would fail the check for positive
    // values. Accepting the unchanged text lets the client still edit its comment. The `NaN`
    // fallback makes unreadable text fail each comparison.
    const isUnchangedOr = (isValid: (amount: number) => boolean) => (text: string) =>
      text === storedText || isValid(readNumber(text) ?? NaN);
    return z
      .string()
      .refine(isUnchangedOr(Number.isFinite), {
        error: ({input}) => (isMalformed(String(input)) ? notANumber : required),
      })
      .refine(
        isUnchangedOr(value => value > 0),
        t('error.must_be_larger_than_0'),
      )
      .refine(
        isUnchangedOr(value => value < UPPER_LIMIT),
        tooLarge,
      )
      .transform(text => readNumber(text));
  };
  // A saved log may lack an intensity, so `null` is accepted when editing.
  const intensity = z.enum(Intensity, required);
  // Fields that aren't shown must pass too, or the form could never be submitted. The name is
  // therefore required only for custom activities, and a hidden distance may be empty. Names are
  // trimmed first, so one made of spaces counts as empty.
  return z.object({
    activityName: z
      .string()
      .trim()
      .refine(name => !isCustom || name !== '' || stored?.activityName === '', required),
    date: z.date(required),
    duration: amount(stored?.duration),
    distance: hasDistance ? amount(stored?.distance) : typedNumber(),
    intensity: stored ? intensity.nullable() : intensity,
    calories: isCustom ? calories.pipe(z.number().lt(UPPER_LIMIT, tooLarge).optional()) : calories,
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

/**
 * The schema allows `null` for the intensity only when editing. The form's type allows it in both
 * cases, so that one type fits new and saved activities.
 */
export type ActivityFormValues = Omit<z.input<Schema>, 'intensity'> & {intensity: Intensity | null};
export type ActivityFormData = z.output<Schema>;

/**
 * Must match `ActivityFormValues`. The date is coerced so that one restored as text becomes a
 * `Date` again.
 */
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
  /** When the planned task is due. */
  plannedAt?: string;
  metersInUnit: number;
  now: Date;
}

/**
 * Without grouping, because the text goes into an input and is parsed again.
 */
const twoDecimals = {isGrouped: false, minimumFractionDigits: 2, maximumFractionDigits: 2};

export function getDefaultValues(
  log: ActivityLog | undefined,
  {customActivityName = '', plannedAt, metersInUnit, now}: DefaultValuesOptions,
): ActivityFormValues {
  const {trackedAt, durationInSeconds, distanceInMeters, energyInCalories, additionalStats, rating, comment} =
    log ?? {};
  // A planned activity that is done early counts for today.
  const day = plannedAt ? min([new Date(plannedAt), now]) : now;
  // 1,830 seconds become "31" minutes, and 5,234 meters become 5.23 km. A stored distance of 0 is
  // displayed, whereas a duration or calories of 0 leave the field empty. Only a new activity
  // starts at moderate intensity; a log without one stays `null`.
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
  /** In minutes, as typed. */
  duration: string;
  /** In kilograms. */
  bodyWeight: number | undefined;
  /** Used if the calories can't be estimated. */
  storedCalories: number;
}

/**
 * The order of the checks matters: without a body weight the stored calories win even if the
 * duration is empty, and only then does a missing or zero duration give 0.
 */
export function estimateCalories({type, intensity, duration, bodyWeight, storedCalories}: EstimateOptions) {
  if (!bodyWeight) return storedCalories;
  const durationInMinutes = readNumber(duration);
  if (!durationInMinutes) return 0;
  // Walking at moderate intensity for 30 minutes at 80 kg gives 3.31 * 80 * 0.5 = 132.4, rounded
  // to 130. A missing intensity gives `null` and an activity without a rate `NaN`; both fall back
  // to the stored calories.
  const calories =
    intensity && calculateCalories({activity: type, intensity, weightInKg: bodyWeight, durationInMinutes});
  return calories !== null && Number.isFinite(calories) ? calories : storedCalories;
}

interface RecordOptions extends Pick<ActivityTraits, 'isCustom' | 'hasTypedCalories'> {
  estimatedCalories: number;
  metersInUnit: number;
  now: Date;
}

export function formatFormData(
  {activityName, date, duration, distance, intensity, calories, rating, comment}: ActivityFormData,
  {isCustom, hasTypedCalories, estimatedCalories, metersInUnit, now}: RecordOptions,
) {
  // 30 minutes become 1,800 seconds, and 3.1 miles 4,988.9664 meters. Empty numbers stay
  // `undefined`, except for typed calories, where an empty field becomes `null`.
  return {
    customActivityName: isCustom ? activityName : undefined,
    // The selected day with the current time, so that it's never in the future.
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

/**
 * Typed by every form field, so a new field can't be added without naming the record field it
 * changes.
 */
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

/** The update contains every field. Unchanged ones are sent as stored, because the form displays rounded values. */
export function getCorrection(
  log: ActivityLog,
  record: ActivityRecord,
  changed: Partial<Record<keyof ActivityFormValues, boolean>>,
  {hasTypedCalories}: Pick<ActivityTraits, 'hasTypedCalories'>,
): Omit<TrackingActivityLogUpdateInput, 'id'> {
  const {trackedAt, durationInSeconds, distanceInMeters, energyInCalories, rating, comment} = log;
  const intensity = log.additionalStats?.intensity;
  // Estimated calories have no input that could become dirty. They count as changed if a value
  // they depend on did.
  const hasNewEstimate = !hasTypedCalories && (changed.duration || changed.intensity);
  const fields = Object.entries(recordFields).filter(
    ([name]) => changed[name as keyof ActivityFormValues] || (name === 'calories' && hasNewEstimate),
  );
  // Changed fields are spread last to override the stored ones. If only the duration goes from 30
  // to 45 minutes, the update has 2,700 seconds and new calories, but keeps a distance of 5,234
  // meters instead of the 5,230 that the displayed 5.23 km would give.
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
