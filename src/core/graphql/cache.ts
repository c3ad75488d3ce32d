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

import {conversationPagination} from './conversationPagination';

/** Objects that belong to their parent. Their fields are merged, because queries select different ones. */
const EMBEDDED_TYPES = [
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

/** Lists that failed to load are `null`, both in the response and in the cache. */
type Nullish<Value> = Value | null | undefined;

const mergeUnique = (existing: Nullish<readonly Reference[]>, incoming: Nullish<readonly Reference[]>) => [
  ...new Map([...(existing ?? []), ...(incoming ?? [])].map(reference => [reference.__ref, reference])).values(),
];

type KeyArgs = Exclude<FieldPolicy['keyArgs'], undefined>;
type Row = Reference | StoreObject;

interface OffsetPaginationOptions {
  /** The field that contains the rows, if the result isn't a list itself. */
  rowsField?: string;
  /** Returns a unique key for rows that have no id. */
  identify?: (row: StoreObject) => unknown;
}

interface PageArgs {
  offset?: number | null;
  input?: {offset?: number | null} | null;
}

const getOffset = (args: PageArgs | null) => args?.offset ?? args?.input?.offset ?? 0;

/**
 * Pagination by offset: the first page replaces the list, later pages are appended without duplicates. `keyArgs` are the
 * arguments that identify a separate list, such as a filter. Include the page size if a preview queries the same list with fewer
 * rows. Otherwise the preview would truncate the full list.
 */
export function offsetPagination(
  keyArgs: KeyArgs = false,
  {rowsField, identify}: OffsetPaginationOptions = {},
): FieldPolicy {
  const getKey = (row: Row) => (isReference(row) ? row.__ref : (identify?.(row) ?? row));
  const append = (existing: readonly Row[], incoming: readonly Row[], offset: number) => {
    // Stale page, requested before the list was reset.
    if (offset > existing.length) return existing;
    return [...new Map([...existing, ...incoming].map(row => [getKey(row), row])).values()];
  };
  return {
    keyArgs,
    merge: (existing, incoming, {args}) => {
      const offset = getOffset(args);
      if (offset === 0 || !existing) return incoming;
      if (!incoming) return existing;
      if (!rowsField) return append(existing, incoming, offset);
      return {...existing, [rowsField]: append(existing[rowsField] ?? [], incoming[rowsField] ?? [], offset)};
    },
  };
}

interface Connection {
  edges?: readonly Row[];
  pageInfo?: {endCursor?: string | null};
}

/** Pagination by cursor, for connections with `edges` and `pageInfo`. See `offsetPagination` for `keyArgs`. */
export function cursorPagination(keyArgs: KeyArgs = false): FieldPolicy {
  const policy = relayStylePagination(keyArgs) as FieldPolicy;
  const append = policy.merge as FieldMergeFunction<Connection, Connection>;
  const merge: FieldMergeFunction<Nullish<Connection>> = (existing, incoming, options) => {
    if (!incoming) return existing ?? incoming;
    const after = options.args?.after as string | null | undefined;
    // Stale page, requested before the list was reset.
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
  incoming ? {...incoming, foods: mergeUnique(existing?.foods, incoming.foods)} : (existing ?? incoming);

const mergeNewestFirst: FieldMergeFunction<Nullish<readonly Reference[]>> = (existing, incoming, {readField}) => {
  if (!incoming) return existing ?? incoming;
  const time = (entry: Reference) => new Date(readField<string>('createdAt', entry) ?? 0).getTime();
  return mergeUnique(existing, incoming).sort((a, b) => time(b) - time(a));
};

/**
 * Merges list items that aren't normalised. Without this, two screens that query different fields of them would overwrite each
 * other's data and refetch in an endless loop.
 */
const mergeItems =
  (identify: (item: StoreObject, index: number) => unknown): FieldMergeFunction<Nullish<readonly StoreObject[]>> =>
  (existing, incoming, {mergeObjects}) => {
    const existingItems = new Map(existing?.map((item, index) => [identify(item, index), item]));
    if (!incoming) return incoming;
    return incoming.map((item, index) => {
      const existingItem = existingItems.get(identify(item, index));
      return existingItem ? mergeObjects(existingItem, item) : item;
    });
  };

/** The `hash` identifies a meal's version. Queries without it refer to the version that was loaded last. */
function createMealPolicy(): TypePolicy {
  const latestHashes = new Map<unknown, unknown>();
  return {
    keyFields: ({id, hash}) => {
      if (hash) latestHashes.set(id, hash);
      return `${String(id)}:${String(latestHashes.get(id) ?? '')}`;
    },
    // The order of the ingredients never changes within a version.
    fields: {ingredients: {merge: mergeItems((_ingredient, index) => index)}},
  };
}

/** Each group of a meal plan lists a favourite meal only once. */
const getFavoriteMealRef = ({meal}: StoreObject) => (isReference(meal) ? meal.__ref : undefined);

/** Finds an object that was already loaded as part of a list. */
const cachedById = (__typename: string): FieldPolicy<Reference | null> => ({
  read: (existing, {args, toReference}) =>
    existing === undefined ? toReference({__typename, id: args?.id as string}) : existing,
});

const typePolicies: TypePolicies = {
  ...Object.fromEntries(EMBEDDED_TYPES.map(type => [type, {keyFields: false, merge: true}])),
  ClientGroupPostData: {keyFields: false, merge: true, fields: {reactions: {merge: mergeItems(({type}) => type)}}},
  // These objects have the same id for every time range, but different values. So they are stored in the list for their time
  // range instead of under their id.
  TrackingGoalWithLogs: {keyFields: false, fields: {logs: {merge: false}}},
  TrackingActivityKPIs: {keyFields: false},
  TrackingStepKPIs: {keyFields: false, merge: true},
  TinyHabitDefaultBehaviourMetadata: {keyFields: false, merge: false},
  OnboardingTask: {keyFields: ['task']},
  Client: {fields: {events: conversationPagination(['filters', 'bundleTrackingEvents'])}},
  Coach: {
    fields: {
      clients: cursorPagination([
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
  // The feed queries only a post's last two comments.
  ClientGroupPost: {fields: {comments: offsetPagination(['limit'])}},
  ClientGroupPostComment: {fields: {replies: offsetPagination()}},
  Query: {
    fields: {
      clientWorkoutHistory: offsetPagination(),
      leadList: offsetPagination(['filters', 'filterByTags'], {rowsField: 'leads'}),
      // Lets lessons from the library open offline.
      clientLesson: cachedById('ClientLesson'),
      // The list of groups has already loaded the number of new posts.
      clientGroup: cachedById('ClientGroup'),
      // Without these, `staleResponseLink` wouldn't notice a reaction or a completed task that is saved while the details load.
      clientGroupPost: cachedById('ClientGroupPost'),
      clientPlannerTask: cachedById('ClientPlannerTask'),
      foodDiaryFoodSearch: {keyArgs: ['input', ['query', 'sources']], merge: mergeFoodPages},
    },
  },
  Profile: {
    fields: {
      workoutPreferences: {merge: true},
      // The widget queries the first few of all groups, the screen one group at a time.
      favoriteMeals: offsetPagination(['first', 'mealGroupId', 'includeRecipeBook'], {identify: getFavoriteMealRef}),
      measurementHistoryWithPagination: offsetPagination(false, {rowsField: 'measurements'}),
      foodDiaryRecents: {keyArgs: ['input', ['foodSources']], merge: mergeNewestFirst},
      trackingGoalsWithLogs: {merge: mergeItems(({id}) => id)},
      trackingActivitiesKPIs: {merge: mergeItems(({type}) => type)},
      // Replace instead of merging: items may have been deleted.
      notes: {merge: false},
      reminders: {merge: false},
    },
  },
  ClientPlannerTask: {fields: {metadata: {merge: true}}},
};

class GraphQLCache extends InMemoryCache {
  /**
   * Apollo restarts a query's request when another query loads part of its data. So as long as a query has no data, don't notify
   * it of partial data.
   */
  override watch<Data, Variables extends OperationVariables>(watch: Cache.WatchOptions<Data, Variables>) {
    const {callback, watcher} = watch;
    const isWaiting = () => watcher instanceof ObservableQuery && watcher.getCurrentResult().data === undefined;
    watch.callback = (diff, previousDiff) => {
      if (diff.complete || !isWaiting()) callback(diff, previousDiff);
    };
    return super.watch(watch);
  }
}

export const createGraphQLCache = () =>
  new GraphQLCache({typePolicies: {...typePolicies, Meal: createMealPolicy()}, possibleTypes});
