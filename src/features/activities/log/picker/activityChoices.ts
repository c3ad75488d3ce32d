import type {AddActivityScreen_PopularActivitiesQuery} from '@/api/operations/activities/LogActivity.generated';
import {TrackingActivityLogIntensity, TrackingActivityType as Type} from '@/api/schemaTypes.generated';
import {isSupportedTrackingActivity, SUPPORTED_TRACKING_ACTIVITIES} from '@/shared/tracking/trackableActivities';

import {calculateCalories} from '../calculateCalories';

export interface ActivityChoice {
  type: Type;
  /** The client's own, if they gave it one. */
  name: string;
}

type GetName = (type: Type) => string;

/** By name, as the language sorts. */
export const getAllActivities = (getName: GetName): ActivityChoice[] =>
  SUPPORTED_TRACKING_ACTIVITIES.filter(type => type !== Type.Custom)
    .map(type => ({type, name: getName(type)}))
    .sort((a, b) => a.name.localeCompare(b.name));

type Profile = NonNullable<NonNullable<AddActivityScreen_PopularActivitiesQuery['me']>['profile']>;
type History = NonNullable<Profile['trackingActivityHistory']>;

/** What most clients do, then what this one has done lately. */
export function getPopularActivities(history: History, getName: GetName): ActivityChoice[] {
  const choices = new Map<string, ActivityChoice>();
  const add = ({type, customActivityName}: Pick<History[number], 'type' | 'customActivityName'>) => {
    if (!isSupportedTrackingActivity(type)) return;
    const name = customActivityName || getName(type);
    choices.set(`${type} ${name}`, {type, name});
  };
  [Type.Cycling, Type.Running, Type.Walking].forEach(type => add({type, customActivityName: null}));
  history.forEach(add);
  return [...choices.values()];
}

export const HINTED_MINUTES = 30;
const UNKNOWN = '...';

/** What half an hour of it burns, where that can be said. */
export function getCaloriesHint(type: Type, bodyWeight: number | undefined) {
  if (type === Type.Custom || !isSupportedTrackingActivity(type)) return undefined;
  if (!bodyWeight) return UNKNOWN;
  return calculateCalories({
    activity: type,
    intensity: TrackingActivityLogIntensity.Moderate,
    weightInKg: bodyWeight,
    durationInMinutes: HINTED_MINUTES,
  });
}
