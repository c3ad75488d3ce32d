import {
  type Cache,
  type FieldMergeFunction,
  type FieldPolicy,
  InMemoryCache,
  isReference,
  ObservableQuery,
  type OperationVariables,
  type Reference,
  type StoreObject,
  type TypePolicies,
  type TypePolicy,
} from '@apollo/client';
import {relayStylePagination} from '@apollo/client/utilities';

import {possibleTypes} from '@/api/possibleTypes';

import {conversationPages} from './conversationPages';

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

/** What a merge rule gets: a list that has failed is null, and so is what it has left in the store. */
type Nullish<Value> = Value | null | undefined;

/** The stored objects, then the incoming ones that are not among them. */
const withoutRepeats = (existing: Nullish<readonly Reference[]>, incoming: Nullish<readonly Reference[]>) => [
  ...new Map([...(existing ?? []), ...(incoming ?? [])].map(reference => [reference.__ref, reference])).values(),
];

type KeyArgs = Exclude<FieldPolicy['keyArgs'], undefined>;
type Row = Reference | StoreObject;

interface OffsetPages {
  /** The field of the answer that holds the rows, where the answer is no list itself. */
  rowsIn?: string;
  /** Tells rows without an id apart. */
  identify?: (row: StoreObject) => unknown;
}

interface PageArgs {
  offset?: number | null;
  input?: {offset?: number | null} | null;
}

const getOffset = (args: PageArgs | null) => args?.offset ?? args?.input?.offset ?? 0;

/**
 * For a list that the server gives out by offset: the first page begins it anew, a later one is appended without what is there.
 * `keyArgs` names the arguments that make a list of its own, such as a filter. Name the page's size among them where one list
 * is asked for in two sizes: a short look at its beginning would otherwise cut what somebody has scrolled through.
 */
export function offsetPagination(keyArgs: KeyArgs = false, {rowsIn, identify}: OffsetPages = {}): FieldPolicy {
  const getKey = (row: Row) => (isReference(row) ? row.__ref : (identify?.(row) ?? row));
  const join = (existing: readonly Row[], incoming: readonly Row[], offset: number) => {
    // Asked for before the list began anew: it would leave a gap.
    if (offset > existing.length) return existing;
    return [...new Map([...existing, ...incoming].map(row => [getKey(row), row])).values()];
  };
  return {
    keyArgs,
    merge: (existing, incoming, {args}) => {
      const offset = getOffset(args);
      if (offset === 0 || !existing) return incoming;
      if (!incoming) return existing;
      if (!rowsIn) return join(existing, incoming, offset);
      return {...existing, [rowsIn]: join(existing[rowsIn] ?? [], incoming[rowsIn] ?? [], offset)};
    },
  };
}

interface Connection {
  edges?: readonly Row[];
  pageInfo?: {endCursor?: string | null};
}

/** For a list that the server gives out by cursor, as `edges` and `pageInfo`. `keyArgs` as above. */
export function cursorPages(keyArgs: KeyArgs = false): FieldPolicy {
  const policy = relayStylePagination(keyArgs) as FieldPolicy;
  const append = policy.merge as FieldMergeFunction<Connection, Connection>;
  const merge: FieldMergeFunction<Nullish<Connection>> = (existing, incoming, options) => {
    if (!incoming) return existing ?? incoming;
    const after = options.args?.after as string | null | undefined;
    // Asked for before the list began anew: it would leave a gap.
    if (after && existing?.pageInfo && existing.pageInfo.endCursor !== after) return existing;
    const pages = append(existing ?? undefined, incoming, options);
    const nodes = new Set<unknown>();
    const isNew = (edge: Row) => {
      const node = options.readField<Reference>('node', edge);
      return !node?.__ref || (!nodes.has(node.__ref) && nodes.add(node.__ref));
    };
    return {...pages, edges: pages.edges?.filter(isNew)};
  };
  return {...policy, merge};
}

interface FoodPage {
  foods?: readonly Reference[];
}

const mergeFoodPages: FieldMergeFunction<Nullish<FoodPage>> = (existing, incoming) =>
  incoming ? {...incoming, foods: withoutRepeats(existing?.foods, incoming.foods)} : (existing ?? incoming);

const mergeNewestFirst: FieldMergeFunction<Nullish<readonly Reference[]>> = (existing, incoming, {readField}) => {
  if (!incoming) return existing ?? incoming;
  const time = (entry: Reference) => new Date(readField<string>('createdAt', entry) ?? 0).getTime();
  return withoutRepeats(existing, incoming).sort((a, b) => time(b) - time(a));
};

/**
 * For lists of records without an id. Screens that ask for different fields of the same records would otherwise take them
 * from each other, and each would ask the server again, without end.
 */
const mergeItems =
  (identify: (item: StoreObject, place: number) => unknown): FieldMergeFunction<Nullish<readonly StoreObject[]>> =>
  (existing, incoming, {mergeObjects}) => {
    const known = new Map(existing?.map((item, place) => [identify(item, place), item]));
    if (!incoming) return incoming;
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

/** A meal is a favourite once in each part of the plan. */
const getFavorite = ({meal}: StoreObject) => (isReference(meal) ? meal.__ref : undefined);

/** Finds an object that a list has already loaded. */
const knownById = (__typename: string): FieldPolicy<Reference | null> => ({
  read: (known, {args, toReference}) =>
    known === undefined ? toReference({__typename, id: args?.id as string}) : known,
});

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
  Client: {fields: {events: conversationPages(['filters', 'bundleTrackingEvents'])}},
  Coach: {
    fields: {
      clients: cursorPages([
        'filters',
        'includeTags',
        'excludeTags',
        'filterByFollowUp',
        'search',
        'orderBy',
        'orderBySort',
      ]),
    },
  },
  ClientGroup: {fields: {posts: offsetPagination(['orderBy', 'filter'])}},
  // The feed shows a post's last two.
  ClientGroupPost: {fields: {comments: offsetPagination(['limit'])}},
  ClientGroupPostComment: {fields: {replies: offsetPagination()}},
  Query: {
    fields: {
      clientWorkoutHistory: offsetPagination(),
      leadList: offsetPagination(['filters', 'filterByTags'], {rowsIn: 'leads'}),
      // The library knows it already: it opens without a network.
      clientLesson: knownById('ClientLesson'),
      // The list of groups has counted what is new in each.
      clientGroup: knownById('ClientGroup'),
      // A reaction or a check while the details load must show in the cache: `staleResponseLink` compares.
      clientGroupPost: knownById('ClientGroupPost'),
      clientPlannerTask: knownById('ClientPlannerTask'),
      foodDiaryFoodSearch: {keyArgs: ['input', ['query', 'sources']], merge: mergeFoodPages},
    },
  },
  Profile: {
    fields: {
      workoutPreferences: {merge: true},
      // The widget shows the first of all, the screen one part after another.
      favoriteMeals: offsetPagination(['first', 'mealGroupId', 'includeRecipeBook'], {identify: getFavorite}),
      measurementHistoryWithPagination: offsetPagination(false, {rowsIn: 'measurements'}),
      foodDiaryRecents: {keyArgs: ['input', ['foodSources']], merge: mergeNewestFirst},
      trackingGoalsWithLogs: {merge: mergeItems(({id}) => id)},
      trackingActivitiesKPIs: {merge: mergeItems(({type}) => type)},
      // One may have been deleted.
      notes: {merge: false},
      reminders: {merge: false},
    },
  },
  ClientPlannerTask: {fields: {metadata: {merge: true}}},
};

class PatientCache extends InMemoryCache {
  /**
   * When others bring a part of what a query waits for, the library drops its request and sends another. Here a query that has
   * nothing to show yet waits for its answer.
   */
  override watch<Data, Variables extends OperationVariables>(watch: Cache.WatchOptions<Data, Variables>) {
    const {callback, watcher} = watch;
    const isWaiting = () => watcher instanceof ObservableQuery && watcher.getCurrentResult().data === undefined;
    watch.callback = (diff, before) => {
      if (diff.complete || !isWaiting()) callback(diff, before);
    };
    return super.watch(watch);
  }
}

export const createGraphQLCache = () =>
  new PatientCache({typePolicies: {...typePolicies, Meal: identifyMeals()}, possibleTypes});
