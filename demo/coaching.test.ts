/*
 * Checks what a coach sees by sending requests straight to the backend's `fetch`, without a
 * server, and by preparing or reading data in its store. Each test gets a new backend and signs in
 * as the coach, which sets the token that `post` sends from then on. `list` builds on `ask`, which
 * builds on `post`.
 */
import {SystemMeasurementMetric as Metric} from '../src/shared/measurement/systemMetrics';
import {createDemoBackend, type DemoBackend} from './backend';
import {time} from './dates';
import {measure} from './features/body';
import {PASSWORD} from './store';

let backend: DemoBackend;
let token: string;

/**
 * Without a token, as for the login itself, no header is sent. The answer must be JSON: a plain
 * text one, such as for status 401, makes the call reject.
 */
const post = async (path: string, body: string) =>
  (
    await backend.fetch(
      new Request(`http://demo.test${path}`, {method: 'POST', body, headers: token ? {authorization: token} : {}}),
    )
  ).json();

/**
 * Sends a batch of one, so the answer is a list of one.
 */
async function ask<Data>(query: string, variables = {}) {
  const [result] = (await post('/eu/graphql', JSON.stringify([{query, variables}]))) as [
    {data: Data; errors?: object[]},
  ];
  expect(result.errors).toBeUndefined();
  return result.data;
}

beforeEach(async () => {
  backend = createDemoBackend();
  // Cleared first, or the login would carry the token of the previous test's backend.
  token = '';
  const login = (await post('/eu/login/password', JSON.stringify({email: 'coach@demo.test', password: PASSWORD}))) as {
    token: string;
  };
  token = `Token ${login.token}`;
});

interface Listed {
  me: {coach: {clients: {edges: {node: {profile: {fullName: string; reminders: {remindAt: string}[]}}}[]}}};
}

/**
 * Asks for 99 clients, more than the 47 in the sample data, so that no result is cut off by
 * paging.
 */
const list = async (variables: object) =>
  (
    await ask<Listed>(
      `query ($filters: [ClientListFilter!], $followUp: FilterByFollowUp, $orderBy: String, $direction: String) {
        me { coach { clients(first: 99, filters: $filters, filterByFollowUp: $followUp, orderBy: $orderBy, orderBySort: $direction) {
          edges { node { profile { fullName reminders(includeDone: false, sortOrder: ASC, limit: 1) { remindAt } } } } } } } }`,
      variables,
    )
  ).me.coach.clients.edges.map(({node}) => node.profile);

it('filters by type of review only if the “follow up” filter is selected', async () => {
  const followUp = (meals: boolean, workouts: boolean) => ({filters: ['newFollowUp'], followUp: {meals, workouts}});
  // The first request sets the review types but not the filter, so it must return everyone.
  const [all, either, meals, workouts] = await Promise.all(
    [{followUp: {meals: true, workouts: true}}, followUp(true, true), followUp(true, false), followUp(false, true)].map(
      list,
    ),
  );
  expect(all).toHaveLength(47);
  // If 10 clients need a review of meals, 8 of workouts and 3 of both, `either` has 15: more than
  // 10, but less than 18.
  expect(either!.length).toBeGreaterThan(Math.max(meals!.length, workouts!.length));
  expect(either!.length).toBeLessThan(meals!.length + workouts!.length); // some clients need both
});

it.each(['asc', 'desc'])('lists clients without a reminder last when sorting %s', async direction => {
  const dates = (await list({orderBy: 'remind_at', direction})).map(({reminders}) => reminders[0]?.remindAt ?? '');
  const known = dates.filter(Boolean);
  expect(known.length).toBeLessThan(dates.length);
  // If the known dates fill the start of the list, the empty ones can only be at its end. ISO
  // dates sort correctly as text.
  expect(dates.slice(0, known.length)).toEqual(direction === 'asc' ? known.sort() : known.sort().reverse());
});

it('lists unread check-ins as new, but not weights that were logged by hand', async () => {
  const [first, second] = backend.store().clients;
  // Removes the sample measurements, so that only the two below can count as new.
  for (const client of backend.store().clients) client.measurements = [];
  const today = new Date().toISOString();
  measure(first!, {weight: 70}, today);
  measure(second!, {weight: 70}, today, {coachFormResponseId: 'check-in'});
  // `toMatchObject` also compares the length of lists, so this fails if the first client is listed
  // too.
  expect(await list({filters: ['newMeasurement']})).toMatchObject([{fullName: second!.profile.fullName}]);
});

it('creates a coaching of 12 weeks that lasts 84 days', () => {
  const {startAt, endAt} = backend.store().clients[0]!.period;
  // Rounded because a clock change within the period makes it an hour shorter or longer: 83.96
  // days still count as 84.
  expect(Math.round((time(endAt) - time(startAt)) / (24 * 60 * 60 * 1000))).toBe(84);
});

it('fills in the previous weight for check-ins without one, but none before the first weight', async () => {
  const id = backend.store().clients.find(({profile}) => profile.firstName === 'Niko')!.id;
  const read = async (fill: boolean) => {
    const {profile} = await ask<{profile: {measurementHistory: {metrics: Record<string, number>}[]}}>(
      'query ($id: ID!, $fill: Boolean) { profile(id: $id) { measurementHistory(fillWithPreviousWeight: $fill) { metrics } } }',
      {id, fill},
    );
    return profile.measurementHistory.map(({metrics}) => metrics[Metric.Weight]).reverse();
  };
  // Oldest first, because `read` reverses the list. The fourth check-in is the one without a
  // weight.
  const [, second, third, without, ...later] = await read(false);
  expect(without).toBeUndefined();
  // For example, weights of none, 80, 79, none, 78 become none, 80, 79, 79, 78: the gap takes the
  // value before it, but the first has nothing to take.
  expect(await read(true)).toEqual([undefined, second, third, third, ...later]);
});

it('creates the message that the notification is about, each time from another client', async () => {
  const notify = () =>
    post('/demo/notification', 'title=A client writes (to the coach)') as Promise<{clientProfileId: string}>;
  // The calls run one after the other, so the second one already sees the message of the first.
  const writers = [await notify(), await notify()].map(({clientProfileId}) => clientProfileId);
  expect(new Set(writers).size).toBe(2);
  for (const writer of writers) {
    const {messages} = backend.store().clients.find(({id}) => id === writer)!;
    // The new message must be the first in the client's list, and still unread.
    expect(messages[0]).toMatchObject({isFromCoach: false, readAt: null});
  }
});
