/*
 * Builds the lists of activities to choose from, and a calorie estimate for a single type. Names
 * come from the getName passed in, so nothing here depends on the translation hooks. Unsupported
 * types are left out of both lists and get no estimate.
 */
import type {AddActivityScreen_PopularActivitiesQuery} from '@/api/operations/activities/LogActivity.generated';
import {TrackingActivityLogIntensity, TrackingActivityType as Type} from '@/api/schemaTypes.generated';
import {isSupportedTrackingActivity, SUPPORTED_TRACKING_ACTIVITIES} from '@/shared/tracking/trackableActivities';

import {calculateCalories} from '../calculateCalories';

export interface ActivityChoice {
  type: Type;
  /** Translated, or the client's own name for a custom activity. */
  name: string;
}

type GetName = (type: Type) => string;

/**
 * The sort works in place, but on the new array made by filter and map, so the shared
 * SUPPORTED_TRACKING_ACTIVITIES keeps its order.
 */
export const getAllActivities = (getName: GetName): ActivityChoice[] =>
  SUPPORTED_TRACKING_ACTIVITIES.filter(type => type !== Type.Custom)
    .map(type => ({type, name: getName(type)}))
    .sort((a, b) => a.name.localeCompare(b.name));

type Profile = NonNullable<NonNullable<AddActivityScreen_PopularActivitiesQuery['me']>['profile']>;
type History = NonNullable<Profile['trackingActivityHistory']>;

/** Starts with the most common activities, followed by the client's recent ones. */
export function getPopularActivities(history: History, getName: GetName): ActivityChoice[] {
  // Keyed by type and name, so custom activities with different names stay apart while repeats
  // merge. A Map keeps the place of the first insertion: a history of Running, Tennis, Running
  // gives Cycling, Running, Walking, Tennis.
  const choices = new Map<string, ActivityChoice>();
  const add = ({type, customActivityName}: Pick<History[number], 'type' | 'customActivityName'>) => {
    if (!isSupportedTrackingActivity(type)) return;
    // An empty custom name also falls back to the translated one.
    const name = customActivityName || getName(type);
    choices.set(`${type} ${name}`, {type, name});
  };
  [Type.Cycling, Type.Running, Type.Walking].forEach(type => add({type, customActivityName: null}));
  history.forEach(add);
  return [...choices.values()];
}

export const CALORIES_HINT_MINUTES = 30;
const UNKNOWN = '...';

/** Estimate for 30 minutes. Undefined if it can't be calculated. */
export function getCaloriesHint(type: Type, bodyWeight: number | undefined) {
  if (type === Type.Custom || !isSupportedTrackingActivity(type)) return undefined;
  // A weight of 0 counts as unknown too. The placeholder differs from the undefined above, which
  // means that the type has no estimate.
  if (!bodyWeight) return UNKNOWN;
  return calculateCalories({
    activity: type,
    intensity: TrackingActivityLogIntensity.Moderate,
    weightInKg: bodyWeight,
    durationInMinutes: CALORIES_HINT_MINUTES,
  });
}
