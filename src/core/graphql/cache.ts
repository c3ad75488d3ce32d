import {type FieldMergeFunction, InMemoryCache, type Reference, type TypePolicies} from '@apollo/client';

/** Settings and other small records that live inside the object that holds them; partial answers add up. */
const MERGED_INTO_PARENT = [
  'ProfileSettings',
  'TrainingTrackerSettings',
  'CoachSettings',
  'CoachFeatureFlags',
  'ProfileData',
  'Nutrients',
  'Macros',
  'ClientGroupPostData',
  'FileMetadata',
  'SharedWorkoutPlanDetails',
  'MealPlanFile',
  'AuthUserActionScope',
  'AuthUserCreateEntity',
  'AuthUserReadEntity',
  'AuthUserUpdateEntity',
];

/** The stored objects, then the incoming ones that are not among them. */
function withoutRepeats(existing: readonly Reference[] = [], incoming: readonly Reference[] = []) {
  const known = new Set(existing.map(({__ref}) => __ref));
  return [...existing, ...incoming.filter(({__ref}) => !known.has(__ref))];
}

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

const typePolicies: TypePolicies = {
  ...Object.fromEntries(MERGED_INTO_PARENT.map(type => [type, {keyFields: false, merge: true}])),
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
      foodDiaryRecents: {keyArgs: false, merge: mergeNewestFirst},
    },
  },
  ClientPlannerTask: {fields: {metadata: {merge: true}}},
  TrackingGoalWithLogs: {fields: {logs: {merge: false}}},
};

export const createGraphQLCache = () =>
  new InMemoryCache({
    typePolicies,
    possibleTypes: {},
    dataIdFromObject: object => {
      // A meal exists once for each version. Documents that leave the hash out share one entry.
      if (object.__typename === 'Meal' && object.id) return `${String(object.id)}:${String(object.hash ?? '')}`;
      return object.__typename && object.id ? `${object.__typename}:${String(object.id)}` : undefined;
    },
  });
