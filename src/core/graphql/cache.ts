import {
  type FieldMergeFunction,
  InMemoryCache,
  type Reference,
  type StoreObject,
  type TypePolicies,
  type TypePolicy,
} from '@apollo/client';

import {possibleTypes} from '@/api/possibleTypes';

/** Settings and other small records that live inside the object that holds them; partial answers add up. */
const MERGED_INTO_PARENT = [
  'ProfileSettings',
  'TrainingTrackerSettings',
  'CoachSettings',
  'CoachFeatureFlags',
  'ProfileData',
  'Nutrients',
  'Macros',
  'FileMetadata',
  'SharedWorkoutPlanDetails',
  'MealPlanFile',
  'AuthUserActionScope',
  'AuthUserCreateEntity',
  'AuthUserReadEntity',
  'AuthUserUpdateEntity',
  'ProfileDataBody',
  'PushNotificationSettings',
  'TrackingActivityLogStats',
  'WorkoutPlanSessionData',
];

/** The stored objects, then the incoming ones that are not among them. */
const withoutRepeats = (existing: readonly Reference[] = [], incoming: readonly Reference[] = []) => [
  ...new Map([...existing, ...incoming].map(reference => [reference.__ref, reference])).values(),
];

interface FoodPage {
  foods?: readonly Reference[];
}

const mergeFoodPages: FieldMergeFunction<FoodPage> = (existing, incoming) => ({
  ...incoming,
  foods: withoutRepeats(existing?.foods, incoming.foods),
});

const mergeNewestFirst: FieldMergeFunction<readonly Reference[]> = (existing, incoming, {readField}) => {
  const time = (entry: Reference) => new Date(readField<string>('createdAt', entry) ?? 0).getTime();
  return withoutRepeats(existing, incoming).sort((a, b) => time(b) - time(a));
};

/**
 * For lists of records without an id. Screens that ask for different fields of the same records would otherwise take them
 * from each other, and each would ask the server again, without end.
 */
const mergeItems =
  (identify: (item: StoreObject, place: number) => unknown): FieldMergeFunction<readonly StoreObject[]> =>
  (existing = [], incoming, {mergeObjects}) => {
    const known = new Map(existing.map((item, place) => [identify(item, place), item]));
    return incoming.map((item, place) => {
      const earlier = known.get(identify(item, place));
      return earlier ? mergeObjects(earlier, item) : item;
    });
  };

/**
 * A meal exists once for each version, which its hash tells. Some documents leave the hash out: they mean the version that
 * was seen last.
 */
function identifyMeals(): TypePolicy {
  const latestHashes = new Map<unknown, unknown>();
  return {
    keyFields: ({id, hash}) => {
      if (hash) latestHashes.set(id, hash);
      return `${String(id)}:${String(latestHashes.get(id) ?? '')}`;
    },
    // The ingredients of a version keep their places.
    fields: {ingredients: {merge: mergeItems((_ingredient, place) => place)}},
  };
}

const typePolicies: TypePolicies = {
  ...Object.fromEntries(MERGED_INTO_PARENT.map(type => [type, {keyFields: false, merge: true}])),
  ClientGroupPostData: {keyFields: false, merge: true, fields: {reactions: {merge: mergeItems(({type}) => type)}}},
  // Each answer counts for the time that was asked for, under an id that is the same for any time. So the records stay inside
  // the lists below, which are kept apart by their time.
  TrackingGoalWithLogs: {keyFields: false, fields: {logs: {merge: false}}},
  TrackingActivityKPIs: {keyFields: false},
  TrackingStepKPIs: {keyFields: false, merge: true},
  TinyHabitDefaultBehaviourMetadata: {keyFields: false, merge: false},
  OnboardingTask: {keyFields: ['task']},
  Query: {
    fields: {
      foodDiaryFoodSearch: {keyArgs: ['input', ['query', 'sources']], merge: mergeFoodPages},
    },
  },
  Profile: {
    fields: {
      workoutPreferences: {merge: true},
      foodDiaryRecents: {keyArgs: ['input', ['foodSources']], merge: mergeNewestFirst},
      trackingGoalsWithLogs: {merge: mergeItems(({id}) => id)},
      trackingActivitiesKPIs: {merge: mergeItems(({type}) => type)},
    },
  },
  ClientPlannerTask: {fields: {metadata: {merge: true}}},
};

export const createGraphQLCache = () =>
  new InMemoryCache({typePolicies: {...typePolicies, Meal: identifyMeals()}, possibleTypes});
