/*
 * Runs the queries from the app's .graphql files against a demo backend and expects each to return
 * no errors. The files are joined, parsed and split into one document per operation, and each
 * query becomes a test of its own. A client and a coach sign in first, and the operation's name
 * decides whose token is sent. The tests share one backend and one pool of variables, which single
 * operations can override.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import {Kind, parse, print, separateOperations} from 'graphql';

import {createDemoBackend} from './backend';
import {daysAgo} from './dates';
import {PASSWORD} from './store';

const folder = join(__dirname, '../src/api/operations');
const documents = readdirSync(folder, {recursive: true, encoding: 'utf8'})
  .filter(name => name.endsWith('.graphql'))
  .map(name => readFileSync(join(folder, name), 'utf8'));

/**
 * Joining the files first lets an operation use fragments from another file. Each separated
 * document then contains just the fragments that its operation needs. Names therefore have to be
 * unique across the files.
 */
const operations = separateOperations(parse(documents.join('\n')));
/**
 * Mutations and subscriptions are left out, so the tests don't run operations that are meant to
 * change the shared store.
 */
const queries = Object.entries(operations)
  .filter(([, document]) =>
    document.definitions.some(
      definition => definition.kind === Kind.OPERATION_DEFINITION && definition.operation === 'query',
    ),
  )
  .map(([name, document]) => ({name, query: print(document)}));

/**
 * Created while the module loads, not in beforeAll, because the variables below need ids from its
 * store.
 */
const backend = createDemoBackend();
const store = backend.store();
/**
 * The sample data must contain at least one of each record used here and below. Otherwise the
 * whole file fails while loading, before any test runs.
 */
const client = store.clients[0]!;
const group = store.groups[0]!;
const session = store.plans[0]!.latestPublishedVersion!.sessions![0]!;
const mealGroup = store.mealPlan.mealGroups![0]!;
const period = {
  from: daysAgo(7),
  to: daysAgo(-1),
  since: daysAgo(7),
  date: daysAgo(0),
  startDate: daysAgo(7),
  endDate: daysAgo(-7),
  until: daysAgo(0),
};

/**
 * GraphQL ignores variables that an operation doesn't declare, so one pool can serve all queries.
 * A new variable name in a query needs an entry here or below if it is required.
 */
const commonVariables = {
  ...period,
  first: 10,
  offset: 0,
  limit: 10,
  width: 100,
  height: 100,
  servings: 2,
  locale: 'en-US',
  filter: {},
  isClient: true,
  isHalvikApp: true,
  isComment: false,
  includeGoal: true,
  fetchOneCommentOnly: false,
  bundleTrackingEvents: true,
  type: 'running',
  profileId: client.id,
  coachId: client.coachId,
  globalClientId: Buffer.from(`Client:${client.id}`).toString('base64'),
  clientWorkoutId: client.workouts[0]!.id,
  workoutSessionId: session.id,
  workoutPlanId: store.plans[0]!.id,
  planId: store.plans[0]!.id,
  formId: store.forms[0]!.id,
  responseId: client.responses[0]!.id,
  clientGroupId: group.id,
  groupId: group.id,
  clientGroupPostId: group.posts[0]!.id,
  liveSessionId: store.liveSessions[0]!.id,
  mealPlanId: store.mealPlan.id,
  mealGroupId: mealGroup.id,
  mealId: mealGroup.meals![0]!.id,
  recipeId: client.recipes[0]!.id,
  leadId: store.leads[0]!.id,
};

/** The meaning of "id" and "input" depends on the operation. */
const variablesByOperation: Record<string, object> = {
  ActivityTrackerSummaryScreen_Log: {id: client.activities[0]!.id},
  GPSTrackingActivityLog: {id: client.activities.find(({type}) => type === 'running')!.id},
  activityHistory: {id: client.id},
  checkInResponse: {id: client.responses[0]!.id},
  fetch_check_in_response_query: {id: client.responses[0]!.id},
  ClientInfo_Data: {id: client.id},
  ClientTrackedData_Profile: {id: client.id},
  FoodSelectorRecents_Recents: {input: {limit: 10}},
  FoodSelectorSearchList_Search: {input: {query: 'a', sources: ['ingredients', 'mealPlan']}},
  FoodDetailsScreen_Food: {id: store.foods[0]!.id},
  useMemberSearch_ClientGroupMembers: {input: {clientGroupId: group.id, searchQuery: 'm'}},
  GroupPostReactionsScreen_ReactionSummary: {id: group.posts[0]!.id},
  useCommentReplies_PostCommentReply: {id: group.posts[0]!.comments[0]!.id},
  LeadScreenQuery: {id: store.leads[0]!.id},
  RichContentLessonScreen_LessonsQueryById: {id: client.lessons[0]!.id},
  PublishedMeal: {id: mealGroup.meals![0]!.id},
  PlannerTaskDetailScreen_Task: {id: client.tasks[0]!.id},
  PlannerTaskCreateScreen_Task: {id: client.tasks[0]!.id},
  mobileVersionStatus: {input: {version: '1.0.0', slug: 'vexia', platform: 'android'}},
  LoginScreen_CoachFreeProduct: {id: client.coachId},
  MealPlanPdf: {planId: store.mealPlan.id},
  GroupFeedScreen_ListPosts: {filter: 'participating'},
  ClientListTabs_FilterTotals: {filter: 'active'},
};

/**
 * Tested against the start of the operation's name: "LeadScreenQuery" is sent as the coach,
 * "ClientInfo_Data" as the client.
 */
const COACH_ONLY = /^(ClientList|Lead|EditLead|ClientTotals)/;

async function signIn(email: string) {
  // The request goes straight to the backend's fetch method, so the host in the URL is only a
  // placeholder.
  const response = await backend.fetch(
    new Request('http://demo.test/eu/login/password', {
      method: 'POST',
      body: JSON.stringify({email, password: PASSWORD}),
    }),
  );
  return ((await response.json()) as {token: string}).token;
}

let tokens: {client: string; coach: string};
beforeAll(async () => {
  tokens = {client: await signIn('client@demo.test'), coach: await signIn('coach@demo.test')};
});

// The list of tests is built before beforeAll has run, so the token has to be read inside the
// test.
it.each(queries)('$name returns no errors', async ({name, query}) => {
  const response = await backend.fetch(
    new Request('http://demo.test/eu/graphql', {
      method: 'POST',
      headers: {authorization: `Token ${COACH_ONLY.test(name) ? tokens.coach : tokens.client}`},
      body: JSON.stringify([
        {operationName: name, query, variables: {...commonVariables, ...variablesByOperation[name]}},
      ]),
    }),
  );
  // The request is a batch with a single operation, so the response is an array with a single
  // result.
  const [result] = (await response.json()) as [{errors?: {message: string}[]}];
  expect(result.errors).toBeUndefined();
});
