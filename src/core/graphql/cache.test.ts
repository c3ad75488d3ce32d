/*
 * Tests how the Apollo cache identifies, merges and pages the server's data. Most tests write
 * results as if they came from queries, in a chosen order, and then read them back, so what they
 * check is the outcome of the cache's policies and not the policies themselves. The first and the
 * last test instead compare the cache's configuration with the schema file, so they can fail after
 * a change of the schema alone.
 */
import {type DocumentNode, gql} from '@apollo/client';
import {buildSchema, isAbstractType, isObjectType} from 'graphql';
import {readFileSync} from 'node:fs';

import {possibleTypes} from '@/api/possibleTypes';

import {createGraphQLCache} from './cache';

const sorted = (names: string[]) => [...names].sort();

// Apollo needs this map to match fragments on interfaces and unions. A type that is new in the
// schema, or has gained a member, fails here until `possibleTypes` agrees. The schema's path is
// relative, so tests must run from the project's root.
it('knows the members of every abstract type of the schema', () => {
  const schema = buildSchema(readFileSync('src/api/schema.graphql', 'utf8'));
  const abstractTypes = Object.values(schema.getTypeMap()).filter(isAbstractType);
  const members = abstractTypes.map(type => [type.name, sorted(schema.getPossibleTypes(type).map(({name}) => name))]);
  const known = Object.entries(possibleTypes).map(([name, types]) => [name, sorted(types)]);
  expect(Object.fromEntries(known)).toEqual(Object.fromEntries(members));
});

describe('createGraphQLCache', () => {
  let cache = createGraphQLCache();
  // A fresh cache for each test. `write` and `read` look `cache` up when they are called, so they
  // use the new one.
  beforeEach(() => {
    cache = createGraphQLCache();
  });
  const write = (query: DocumentNode, data: object, variables = {}) => cache.writeQuery({query, data, variables});
  // `readQuery` returns null if a requested field is missing, so a field that was lost in a merge
  // makes the expectation fail.
  const read = (query: DocumentNode, variables = {}) => cache.readQuery<Record<string, never>>({query, variables});

  // The ids are fixed, so all writes through this helper land on the same account and profile.
  // What differs between them is how the given fields are merged.
  const profile = (fields: object) => ({
    me: {__typename: 'AccountProfile', id: 'a', profile: {__typename: 'Profile', id: 'p', ...fields}},
  });

  it('merges fields of embedded objects from different queries', () => {
    const chat = gql`
      {
        me {
          id
          profile {
            id
            settings {
              chatEnabled
            }
          }
        }
      }
    `;
    const units = gql`
      {
        me {
          id
          profile {
            id
            settings {
              measurementSystem
            }
          }
        }
      }
    `;
    // The settings have no id and are stored inside the profile. By default, Apollo would replace
    // the whole object on the second write, and `chatEnabled` would be gone.
    write(chat, profile({settings: {__typename: 'ProfileSettings', chatEnabled: true}}));
    write(units, profile({settings: {__typename: 'ProfileSettings', measurementSystem: 'metric'}}));
    expect(read(chat)).toMatchObject({me: {profile: {settings: {chatEnabled: true}}}});
    expect(read(units)).toMatchObject({me: {profile: {settings: {measurementSystem: 'metric'}}}});
  });

  // Both versions have the id 'm'. Stored under the id alone, the second would overwrite the
  // first, and an old plan would show the new meal.
  it('stores each version of a meal separately, and uses the latest if the query has no hash', () => {
    const meal = gql`
      query ($plan: ID) {
        publishedMeal(mealPlanId: $plan) {
          id
          hash
          name
          ingredients {
            name
          }
        }
      }
    `;
    // This query asks for no hash, so its result doesn't say which version it belongs to.
    const amounts = gql`
      query ($plan: ID) {
        publishedMeal(mealPlanId: $plan) {
          id
          ingredients {
            amountPrint(servings: 2)
          }
        }
      }
    `;
    const ingredient = {__typename: 'MealIngredient'};
    // The order matters: 'new' is written last, which makes it the latest version.
    for (const hash of ['old', 'new']) {
      const ingredients = [{...ingredient, name: `${hash} rice`}];
      write(meal, {publishedMeal: {__typename: 'Meal', id: 'm', hash, name: hash, ingredients}}, {plan: hash});
    }
    const printed = [{...ingredient, amountPrint: '200 g'}];
    // Goes to the 'new' version. Its ingredients have no id either, so the amount must be merged
    // into the existing row: below, both 'new rice' and '200 g' can be read.
    write(amounts, {publishedMeal: {__typename: 'Meal', id: 'm', ingredients: printed}}, {plan: 'new'});

    expect(read(meal, {plan: 'old'})).toMatchObject({publishedMeal: {name: 'old'}});
    expect(read(meal, {plan: 'new'})).toMatchObject({publishedMeal: {name: 'new', ingredients: [{name: 'new rice'}]}});
    expect(read(amounts, {plan: 'new'})).toMatchObject({publishedMeal: {ingredients: [{amountPrint: '200 g'}]}});
  });

  it('appends the pages of a food search without duplicates', () => {
    const search = gql`
      query ($input: X) {
        foodDiaryFoodSearch(input: $input) {
          hasMore
          cursor
          foods {
            id
          }
        }
      }
    `;
    const page = (cursor: string, hasMore: boolean, ...ids: string[]) => ({
      foodDiaryFoodSearch: {
        __typename: 'FoodSearch',
        hasMore,
        cursor,
        foods: ids.map(id => ({__typename: 'FoodDiaryFood', id})),
      },
    });
    const rice = {query: 'rice', sources: ['recipeBook']};
    // The cursor only selects a page, so both writes for 'rice' fill one list. The search text is
    // a filter and gets a list of its own, which is why 'x' doesn't show up.
    write(search, page('2', true, 'a', 'b'), {input: rice});
    write(search, page('3', false, 'b', 'c'), {input: {...rice, cursor: '2'}});
    write(search, page('9', false, 'x'), {input: {...rice, query: 'bread'}});
    // Food 'b' is on both pages but is listed once. `hasMore` and `cursor` come from the second
    // page, so that loading can go on from there.
    expect(read(search, {input: rice})).toEqual(page('3', false, 'a', 'b', 'c'));
  });

  describe('pagination', () => {
    const history = gql`
      query ($offset: Int) {
        clientWorkoutHistory(offset: $offset) {
          id
        }
      }
    `;
    const workouts = (...ids: string[]) => ids.map(id => ({__typename: 'ClientWorkoutHistoryItem', id}));
    // Each case lists pages in the order in which they arrive, as an offset with its ids, followed
    // by the expected list. In the last case one row is loaded and a page for offset 4 arrives:
    // rows 1 to 3 would be missing, so the page is dropped.
    it.each<[string, [offset: number, ids: string[] | null][], string[]]>([
      ['appends the next page', [[0, ['a', 'b']], [2, ['c']]], ['a', 'b', 'c']], // prettier-ignore
      ['drops duplicates if items have moved to the next page', [[0, ['a', 'b']], [2, ['b', 'c']]], ['a', 'b', 'c']], // prettier-ignore
      ['ignores a page that failed', [[0, ['a', 'b']], [2, null]], ['a', 'b']], // prettier-ignore
      ['replaces the list with a new first page', [[0, ['a', 'b']], [2, ['c']], [0, ['n', 'a']]], ['n', 'a']], // prettier-ignore
      ['ignores a stale page that would leave a gap', [[0, ['a']], [4, ['e']]], ['a']], // prettier-ignore
    ])('%s', (_case, pages, expected) => {
      // Null ids stand for a page that failed, and are written as a null list.
      for (const [offset, ids] of pages) write(history, {clientWorkoutHistory: ids && workouts(...ids)}, {offset});
      // Reads without an offset and expects the whole list, not a single page.
      expect(read(history)).toEqual({clientWorkoutHistory: workouts(...expected)});
    });

    it('appends rows that are inside an object, and keeps the other fields of the first page', () => {
      const checkIns = gql`
        query ($input: X) {
          me {
            id
            profile {
              id
              measurementHistoryWithPagination(input: $input) {
                total
                measurements {
                  id
                }
              }
            }
          }
        }
      `;
      const getData = (total: number, ...ids: string[]) =>
        profile({
          measurementHistoryWithPagination: {
            __typename: 'MeasurementHistory',
            total,
            measurements: ids.map(id => ({__typename: 'Measurement', id})),
          },
        });
      // The two pages have different limits, yet belong to one list: neither the limit nor the
      // offset inside `input` separates them.
      write(checkIns, getData(4, 'a', 'b'), {input: {limit: 2}});
      write(checkIns, getData(5, 'b', 'c'), {input: {limit: 4, offset: 2}});
      // The total stays 4, although the second page reported 5. A later page adds rows and changes
      // nothing else.
      expect(read(checkIns)).toEqual(getData(4, 'a', 'b', 'c'));
    });

    it('appends rows without an id, and isn’t affected by a query with another page size', () => {
      const favourites = gql`
        query ($first: Int, $offset: Int) {
          me {
            id
            profile {
              id
              favoriteMeals(first: $first, offset: $offset) {
                mealPlanId
                meal {
                  id
                  hash
                }
              }
            }
          }
        }
      `;
      // The rows have no id and share one `mealPlanId`, so the meal is what tells them apart.
      const getData = (...ids: string[]) =>
        profile({
          favoriteMeals: ids.map(id => ({
            __typename: 'FavoriteMeal',
            mealPlanId: 'p',
            meal: {__typename: 'Meal', id, hash: ''},
          })),
        });
      write(favourites, getData('a', 'b'), {first: 2, offset: 0});
      write(favourites, getData('b', 'c'), {first: 2, offset: 2});
      // Another part of the app may ask for a single favourite. With offset 0 this would replace
      // the list if both page sizes shared one, so a list is read with the `first` it was loaded
      // with.
      write(favourites, getData('n'), {first: 1, offset: 0});
      expect(read(favourites, {first: 2})).toEqual(getData('a', 'b', 'c'));
    });

    it('appends pages by cursor without duplicates, and ignores a stale page', () => {
      const clientList = gql`
        query ($after: String) {
          coach {
            id
            clients(first: 2, after: $after) {
              pageInfo {
                hasNextPage
                endCursor
              }
              edges {
                node {
                  id
                }
              }
            }
          }
        }
      `;
      // `after` is the cursor at which the previous page ended, and null for the first page.
      const writePage = (after: string | null, endCursor: string, ...ids: string[]) =>
        write(
          clientList,
          {
            coach: {
              __typename: 'Coach',
              id: 'c',
              clients: {
                __typename: 'ClientConnection',
                pageInfo: {__typename: 'PageInfo', hasNextPage: true, endCursor},
                edges: ids.map(id => ({__typename: 'ClientEdge', node: {__typename: 'Client', id}})),
              },
            },
          },
          {after},
        );
      const getIds = () =>
        (read(clientList) as unknown as {coach: {clients: {edges: {node: {id: string}}[]}}}).coach.clients.edges.map(
          ({node}) => node.id,
        );
      writePage(null, '2', 'a', 'b');
      writePage('2', '4', 'b', 'c');
      writePage('4', '6', 'd');
      expect(getIds()).toEqual(['a', 'b', 'c', 'd']);
      // Replaces the four loaded clients, so the list now ends at cursor '2' again.
      writePage(null, '2', 'n', 'a');
      // This page continues from '6', where the replaced list was heading. The list now ends at
      // '2', so appending 'e' would hide the clients in between.
      writePage('6', '8', 'e');
      expect(getIds()).toEqual(['n', 'a']);
    });
  });

  it('sorts recent food by date, with a separate list for each source', () => {
    const recents = gql`
      query ($input: X) {
        me {
          id
          profile {
            id
            foodDiaryRecents(input: $input) {
              id
              createdAt
            }
          }
        }
      }
    `;
    // The day serves as both the id and the date. It must have one digit, because the date puts a
    // zero before it.
    const getData = (...days: number[]) =>
      profile({
        foodDiaryRecents: days.map(day => ({__typename: 'FoodDiaryEntry', id: day, createdAt: `2026-01-0${day}`})),
      });
    write(recents, getData(4, 2), {input: {offset: 0}});
    // The second page brings 5, which is newer than the first page, and repeats 4. Appending by
    // position would give 4, 2, 5, 3; sorting by date without duplicates gives 5, 4, 3, 2.
    write(recents, getData(5, 4, 3), {input: {offset: 2}});
    write(recents, getData(1), {input: {foodSources: ['recipeBook']}});
    // An empty input reads the list that was written with offsets, so the offset isn't part of its
    // key, whereas `foodSources` is.
    expect(read(recents, {input: {}})).toEqual(getData(5, 4, 3, 2));
    expect(read(recents, {input: {foodSources: ['recipeBook']}})).toEqual(getData(1));
  });

  it('stores goals and stats separately for each week, and merges queries for the same week', () => {
    // Builds two queries over the same rows. Passing 'target' selects the sessions of the
    // activities, and anything else selects their duration, so the two queries have just the
    // identifying fields in common.
    const week = (fields: string) => gql`
      query ($from: Date) {
        me {
          id
          profile {
            id
            trackingGoalsWithLogs(from: $from) {
              id
              ${fields}
            }
            trackingActivitiesKPIs(input: {startAt: $from}) {
              id
              type
              ${fields === 'target' ? 'sessions' : 'durationInSeconds'}
            }
          }
        }
      }
    `;
    // The goal and the activity have the same ids in both weeks. Stored by id, the logs of one
    // week would overwrite those of the other.
    const goal = (fields: object) => ({__typename: 'TrackingGoalWithLogs', id: 'g', ...fields});
    const run = (fields: object) => ({__typename: 'TrackingActivityKPIs', id: 'k', type: 'running', ...fields});
    const getData = (logs: number[], seconds: number) =>
      profile({
        trackingGoalsWithLogs: [goal({logs: logs.map(trackedAt => ({__typename: 'TrackingGoalLog', trackedAt}))})],
        trackingActivitiesKPIs: [run({durationInSeconds: seconds})],
      });
    const logs = week('logs { trackedAt }');
    write(logs, getData([1, 2], 600), {from: 'last week'});
    write(logs, getData([8, 9], 900), {from: 'this week'});
    const targets = profile({trackingGoalsWithLogs: [goal({target: 3})], trackingActivitiesKPIs: [run({sessions: 1})]});
    // Adds the target and the sessions to rows that already hold logs and durations. The reads
    // below show that neither query removes the other's fields.
    write(week('target'), targets, {from: 'this week'});

    expect(read(logs, {from: 'last week'})).toEqual(getData([1, 2], 600));
    expect(read(logs, {from: 'this week'})).toEqual(getData([8, 9], 900));
    expect(read(week('target'), {from: 'this week'})).toEqual(targets);

    // Within a row, a newer value replaces the older one: the logs go from 8 and 9 to just 8, as
    // they must after a log is deleted.
    write(logs, getData([8], 300), {from: 'this week'});
    expect(read(logs, {from: 'this week'})).toEqual(getData([8], 300));
  });

  // These fields have rows to merge into, so a null left by a failed request must not break the
  // next write. Each case names the field, a subfield to select and a row to load.
  it.each([
    ['trackingGoalsWithLogs', 'id', {__typename: 'TrackingGoalWithLogs', id: 'g'}],
    ['trackingActivitiesKPIs', 'type', {__typename: 'TrackingActivityKPIs', type: 'running'}],
    ['foodDiaryRecents', 'id', {__typename: 'FoodDiaryEntry', id: 'e'}],
    ['measurementHistoryWithPagination', 'total', {__typename: 'MeasurementHistory', total: 1}],
  ])('replaces "%s" after it failed to load', (name, field, row) => {
    const query = gql`{ me { id profile { id ${name} { ${field} } } } }`;
    // The measurement history is an object with a total, whereas the other fields are lists.
    const rows = 'total' in row ? row : [row];
    write(query, profile({[name]: null}));
    // The null is stored as a value. If it were treated as missing, this read would return null
    // for the whole query.
    expect(read(query)).toEqual(profile({[name]: null}));
    write(query, profile({[name]: rows}));
    expect(read(query)).toMatchObject(profile({[name]: rows}));
  });

  // Reactions have no id, so the type, here 'heart', has to identify them when the second query's
  // list is merged into the first.
  it('keeps the number of reactions when another query loads their names', () => {
    const post = (fields: string) => gql`{ clientGroupPost { id data { reactions { type ${fields} } } } }`;
    const getData = (type: string, fields: object) => ({
      clientGroupPost: {
        __typename: 'ClientGroupPost',
        id: 'p',
        data: {__typename: 'ClientGroupPostData', reactions: [{__typename: 'ReactionSummary', type, ...fields}]},
      },
    });
    write(post('count'), getData('heart', {count: 2}));
    write(post('names'), getData('heart', {names: ['Ann', 'Ben']}));
    expect(read(post('count'))).toEqual(getData('heart', {count: 2}));
  });
});

/** Arguments for pagination. An `input` can contain both pagination and filters. */
const PAGING = ['input', 'first', 'after', 'limit', 'offset', 'pageSize'];

// Goes through the fields of all object types in the schema. An argument that isn't part of a
// field's key would let the results for one value overwrite those for another. Arguments in
// `PAGING` are left out because pages may share a list, so filters inside an `input` aren't
// covered here.
it('stores results separately for each filter', () => {
  const schema = buildSchema(readFileSync('src/api/schema.graphql', 'utf8'));
  const {policies} = createGraphQLCache();
  const fields = Object.values(schema.getTypeMap())
    .filter(isObjectType)
    .flatMap(type => Object.values(type.getFields()).map(({name, args}) => ({typename: type.name, name, args})));
  const conflicts = fields.flatMap(({typename, name: fieldName, args}) => {
    // The name under which the cache stores the field when it is called with this single argument.
    const getKey = (filter: string, value: string) =>
      policies.getStoreFieldName({typename, fieldName, args: {[filter]: value}});
    const filters = args.map(({name}) => name).filter(name => !PAGING.includes(name));
    // Two different values must lead to two different names. Arguments for which they don't are
    // reported as type, field and argument, so a failure shows which policy to change.
    return filters
      .filter(name => getKey(name, 'a') === getKey(name, 'b'))
      .map(name => `${typename}.${fieldName}(${name})`);
  });
  expect(conflicts).toEqual([]);
});
