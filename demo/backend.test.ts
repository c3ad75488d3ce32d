/*
 * Tests the demo backend from the outside: requests are handed directly to its fetch method,
 * without a server or a network. Small helpers sign in and send GraphQL operations, while the
 * tests read and prepare data through backend.store(). Every test begins with a new backend, so
 * changes to the store don't carry over, but a mocked clock does and has to be restored. Several
 * tests use moments at which the day differs between New York and Auckland, to show whose calendar
 * counts.
 */
import {authenticatorCode} from './authenticator';
import {createDemoBackend, type DemoBackend} from './backend';
import {daysAgo} from './dates';
import {PASSWORD} from './store';
import {createTabs} from './tabs';

/**
 * Replaced before each test, and once within a test to imitate a restart. Helpers must therefore
 * read this variable when they are called instead of keeping a store.
 */
let backend: DemoBackend;
beforeEach(() => {
  backend = createDemoBackend();
});

/**
 * Also the origin that the backend has to recognise as its own in the test of accepted origins.
 */
const ORIGIN = 'http://demo.test';
const post = (path: string, body: unknown, headers = {}) =>
  backend.fetch(new Request(ORIGIN + path, {method: 'POST', body: JSON.stringify(body), headers}));
/**
 * An undefined code is dropped by JSON.stringify, so the request then has no such field at all, as
 * from a user who hasn't been asked for a code yet.
 */
const logIn = (email: string, {region = 'eu', password = PASSWORD, code = undefined as string | undefined} = {}) =>
  post(`/${region}/login/password`, {email, password, twoFactorAuthenticationCode: code});

/**
 * Only suits accounts that sign in with just a password. Without a region, the default of logIn
 * applies.
 */
async function tokenOf(email: string, region?: string) {
  const {token} = (await (await logIn(email, {region})).json()) as {token: string};
  return token;
}

/**
 * Sends one operation as a batch of one, and unwraps the only result. An empty token leaves the
 * authorization header empty, for operations of users who aren't signed in.
 */
async function ask<Data>(token: string, query: string, variables = {}, region = 'eu', timeZone = '') {
  // The tests with faults select operations by this name. An anonymous 'mutation { … }' has none,
  // and the field is then left out of the request.
  const operationName = /(?:query|mutation) (\w+)/.exec(query)?.[1];
  const response = await post(`/${region}/graphql`, [{operationName, query, variables}], {
    authorization: token && `Token ${token}`,
    'x-user-mobile-timezone': timeZone,
  });
  // Such a response isn't parsed, so that tests can check the status alone. Errors of GraphQL
  // itself arrive with status 200 and are returned in errors.
  if (response.status !== 200) return {status: response.status, data: undefined, errors: undefined};
  const [result] = (await response.json()) as [{data: Data; errors?: {message: string; extensions?: {code: string}}[]}];
  return {status: 200, ...result};
}

describe('signing in', () => {
  // The columns are the title, the e-mail address, the options for logIn, the status and a pattern
  // for the body. A missing code gives 400 and a wrong one 401, which lets the app tell whether to
  // ask for a code or to report a mistake.
  it.each([
    ['a correct password', 'client@demo.test', {}, 200, /token/],
    ['an e-mail address with capital letters', 'Client@Demo.test', {}, 200, /token/],
    ['a wrong password', 'client@demo.test', {password: 'nope'}, 401, /Unauthorized/],
    ['an account of the other region', 'us@demo.test', {}, 401, /Unauthorized/],
    ['an account of the US region', 'us@demo.test', {region: 'us'}, 200, /token/],
    ['a missing code of an authenticator app', 'authenticator@demo.test', {}, 400, /^2FA-CODE-MISSING$/],
    ['a wrong code of an authenticator app', 'authenticator@demo.test', {code: '12'}, 401, /^2FA-CODE-INVALID$/],
    ['a missing mailed code', 'code@demo.test', {}, 400, /^2FA-VIA-EMAIL$/],
  ])('returns the right status for %s', async (_, email, options, status, body) => {
    const response = await logIn(email, options);
    expect(response.status).toBe(status);
    // Compared as text because the 2FA patterns are anchored at both ends: the body must be the
    // bare code word, without JSON around it.
    expect(await response.text()).toMatch(body);
  });

  it('accepts the code of the authenticator app', async () => {
    // In the demo the e-mail address of this account doubles as the key of its authenticator app.
    const response = await logIn('authenticator@demo.test', {code: authenticatorCode('authenticator@demo.test')});
    expect(response.status).toBe(200);
  });

  it('sends a one-time code by e-mail', async () => {
    // Signing in without a code is what triggers the mail. The status of this first attempt is
    // covered by the table above.
    await logIn('code@demo.test');
    const {code} = backend.store().mails[0]!;
    expect((await logIn('code@demo.test', {code})).status).toBe(200);
    // The same code fails the second time, since using it makes it invalid.
    expect((await logIn('code@demo.test', {code})).status).toBe(401);
  });

  it('rejects even the correct password after five wrong ones', async () => {
    // The attempts run one after the other, so that all five have been counted before the correct
    // password is tried.
    for (let count = 0; count < 5; count++) await logIn('client@demo.test', {password: 'nope'});
    const response = await logIn('client@demo.test');
    expect(response.status).toBe(429);
    // The header holds seconds. The comparison leaves some room for the time that passes between
    // the last wrong attempt and the response.
    expect(Number(response.headers.get('retry-after'))).toBeGreaterThan(50);
  });

  it('accepts the token of a magic link only once', async () => {
    await backend.fetch(
      new Request(`${ORIGIN}/demo/magic-link`, {method: 'POST', body: 'account=EU+client%40demo.test'}),
    );
    // The mail can hold several links; this picks the one that opens the app instead of a web
    // page.
    const link = backend.store().mails[0]!.links!.find(({url}) => url.startsWith('vexia:'))!.url;
    expect(link).toMatch(/^vexia:\/\/auth\?region=EU&access_token=.{36}$/);
    // The token is the last 36 characters of the link, as the pattern above has just confirmed. It
    // is a function because the same exchange has to be made twice.
    const exchange = () => backend.fetch(new Request(`${ORIGIN}/eu/access-token?token=${link.slice(-36)}`));
    expect(await (await exchange()).json()).toEqual({jwtToken: expect.any(String)});
    expect((await exchange()).status).toBe(404);
  });

  it('changes the password with the link from the e-mail', async () => {
    // Sent without a token, as someone who forgot the password can't be signed in.
    const {errors} = await ask(
      '',
      'mutation Reset { passwordSendReset(email: "client@demo.test") { userErrors { message } } }',
    );
    expect(errors).toBeUndefined();
    const {url} = backend.store().mails[0]!.links![0]!;
    // The link from the mail is also the address to which the form with the new password is sent.
    await backend.fetch(new Request(url, {method: 'POST', body: 'password=a-new-one'}));
    // Both directions matter: the old password must stop working, not just the new one start.
    expect((await logIn('client@demo.test')).status).toBe(401);
    expect((await logIn('client@demo.test', {password: 'a-new-one'})).status).toBe(200);
  });
});

/**
 * Named so that faults can match it. It includes the coach for the test in which the client
 * selects one.
 */
const ME = 'query Me { me { id firstName profile { id coach { name } } } }';

describe('an access token', () => {
  it('is only valid in its own region', async () => {
    const token = await tokenOf('client@demo.test');
    expect((await ask(token, ME)).data).toMatchObject({me: {firstName: 'Maja'}});
    // The token is the same one that has just worked in the EU region.
    expect((await ask(token, ME, {}, 'us')).status).toBe(401);
  });

  it('is rejected after it has expired, and can’t be refreshed then', async () => {
    // Must be set before signing in, so that the token is already expired when it is issued and
    // the test needn't wait.
    backend.store().tokenLifetime = -1;
    const token = await tokenOf('client@demo.test');
    expect((await ask(token, ME)).status).toBe(401);
    // Sent without an authorization header; the expired token is only passed as a variable. The
    // answer is a null token, not an error.
    const refresh = await ask('', 'mutation Refresh($token: String!) { tokenRefresh(token: $token) { token } }', {
      token,
    });
    expect(refresh.data).toEqual({tokenRefresh: {token: null}});
  });

  it('returns the profile with the coach that the client has selected', async () => {
    const token = await tokenOf('two-coaches@demo.test');
    // Uses post directly because ask can't send the header with the coach's id. The body is a
    // single operation instead of a batch, so the response isn't wrapped in an array either.
    const headers = {authorization: `Token ${token}`, 'x-vexia-coach-id': backend.store().coaches[1]!.id};
    expect(await (await post('/eu/graphql', {query: ME}, headers)).json()).toMatchObject({
      data: {me: {profile: {coach: {name: 'North Peak Coaching'}}}},
    });
  });
});

it('stores an uploaded file and supports range requests for it', async () => {
  const token = await tokenOf('client@demo.test');
  const start = await ask<{fileUploadStart: {uploadUrl: string; fileSecret: string}}>(
    token,
    'mutation Start { fileUploadStart(input: {contentType: "video/webm"}) { uploadUrl fileSecret } }',
  );
  const {uploadUrl, fileSecret} = start.data!.fileUploadStart;
  // Called before and after the upload. The secret has to survive the first, failing attempt for
  // the second one to succeed.
  const complete = () =>
    ask<{fileUploadComplete: {publicPath: string}}>(
      token,
      'mutation End($secret: String!) { fileUploadComplete(input: {fileSecret: $secret}) { publicPath } }',
      {secret: fileSecret},
    );
  expect((await complete()).errors?.[0]?.message).toBe('The file has not been uploaded yet');

  // Carries no access token: the upload URL alone has to be enough.
  await backend.fetch(new Request(uploadUrl, {method: 'PUT', body: 'abcdef', headers: {'content-type': 'video/webm'}}));
  const {publicPath} = (await complete()).data!.fileUploadComplete;
  // Both ends of a range are inclusive and count from zero, so 2-3 of 'abcdef' is 'cd', and the 6
  // in the content-range header is the full size.
  const part = await backend.fetch(new Request(publicPath, {headers: {range: 'bytes=2-3'}}));
  expect(part.status).toBe(206);
  expect(part.headers.get('content-range')).toBe('bytes 2-3/6');
  expect(await part.text()).toBe('cd');
});

it('groups steps by day in the client’s time zone', async () => {
  const token = await tokenOf('client@demo.test');
  // Still New Year's Eve in New York, but already morning in Auckland.
  const trackedAt = '2026-12-31T20:00:00.000Z';
  // Replaces all existing steps, so that the day's total consists of this one walk.
  maja().steps = [{id: 'walk', count: 1000, source: 'manual', trackedAt}];
  // Start and end are the same moment, and the log must still be found and assigned to a day.
  // 20:00 UTC is 15:00 on 31 December in New York and 9:00 on 1 January in Auckland.
  const query = `query Days { me { profile { trackingStepKPIs(input: {startAt: "${trackedAt}", endAt: "${trackedAt}"}) {
    aggregatedLogs { trackedPeriod count }
  } } } }`;
  const response = await post('/eu/graphql', [{operationName: 'Days', query}], {
    authorization: `Token ${token}`,
    'x-user-mobile-timezone': 'Pacific/Auckland',
  });
  expect(await response.text()).toContain('{"trackedPeriod":"2027-01-01","count":1000}');
});

// 'localhost.example' guards against a check that merely looks at how the host begins. Browsers
// send the text 'null' as the origin of a sandboxed page.
it.each([
  ['its own pages', ORIGIN, true],
  ['a development server', 'http://localhost:8081', true],
  ['another website', 'https://shop.example', false],
  ['another website with a similar name', 'http://localhost.example', false],
  ['a sandboxed page', 'null', false],
])('only accepts requests from localhost and its own pages: %s', async (_, origin, isAccepted) => {
  const body = 'account=EU+client%40demo.test';
  const response = await backend.fetch(
    new Request(`${ORIGIN}/demo/magic-link`, {method: 'POST', body, headers: {origin}}),
  );
  // The accepted origin is echoed, not answered with a wildcard; for others the header is missing.
  expect(response.headers.get('access-control-allow-origin')).toBe(isAccepted ? origin : null);
  // A missing header would only hide the response from the page. Counting the mails shows that a
  // rejected request had no effect either.
  expect(backend.store().mails).toHaveLength(isAccepted ? 1 : 0);
});

describe('push notifications', () => {
  /** Opens the stream on which a browser receives its notifications. */
  async function connect(pushToken: string, lastEventId = '') {
    // Browsers send this header when they reconnect to an event stream; it is empty on a first
    // connection.
    const headers = {'last-event-id': lastEventId};
    const {body} = await backend.fetch(new Request(`${ORIGIN}/demo/notifications/${pushToken}`, {headers}));
    const reader = body!.getReader();
    // Expects one event per chunk, so each call consumes exactly one event.
    const read = async () => Buffer.from((await reader.read()).value as Uint8Array).toString();
    // Skips the first chunk of the stream, which the tests don't need.
    await read();
    // Both methods read from the same stream, so a test must call them in the order in which the
    // events arrive.
    return {
      readId: async () => /^id: (.+)/.exec(await read())?.[1],
      // Only the prefix of a notification is removed, so any other kind of event makes JSON.parse
      // throw and the test fail.
      readNotification: async () => JSON.parse((await read()).replace('event: notification\ndata: ', '')) as object,
    };
  }

  // Imitates a browser that opens its stream first and then registers its push token for the
  // account. The e-mail address serves as the token, which keeps the two devices apart.
  async function signInOnDevice(email: string) {
    const device = await connect(email);
    const token = await tokenOf(email);
    // Takes the text of a single field and fails at once if the mutation reports an error, so that
    // a test doesn't wait for a notification that never comes.
    const mutate = async (field: string) => {
      const {data, errors} = await ask<Record<string, {id: string}>>(token, `mutation { ${field} }`);
      expect(errors).toBeUndefined();
      return data!;
    };
    await mutate(`pushTokenStore(input: {token: "${email}"}) { userErrors { message } }`);
    return {...device, mutate};
  }

  it('are sent to the other users, with the data that the app expects', async () => {
    const client = await signInOnDevice('client@demo.test');
    const coach = await signInOnDevice('coach@demo.test');
    // Registering the push token puts an id event on each stream. It has to be read first, or
    // readNotification would receive it.
    await Promise.all([client.readId(), coach.readId()]);
    // posts is the live array of the group, which is why posts[0] below finds the post that is
    // created later.
    const {id: clientGroupId, posts} = backend.store().groups[0]!;

    // Both users send the same text; only their token decides who is the sender.
    const message = `messageSend(input: {profileId: "${maja().id}", body: "Hello"}) { message { id } }`;
    await client.mutate(message);
    expect(await coach.readNotification()).toEqual({type: 'newClientMessage', clientProfileId: maja().id});
    await coach.mutate(message);
    // Also shows that the client wasn't notified of their own message: that notification would
    // have been next on this stream and would have been read here instead.
    expect(await client.readNotification()).toEqual({type: 'newMessage'});

    await coach.mutate(
      `clientGroupPostCreate(input: {clientGroupId: "${clientGroupId}", body: "News"}) { post { id } }`,
    );
    const postId = posts[0]!.id;
    expect(await client.readNotification()).toEqual({clientGroupId, postId});
    await client.mutate(`clientGroupPostCommentCreate(input: {postId: "${postId}", body: "Great"}) { post { id } }`);
    const commentId = posts[0]!.comments[0]!.id;
    expect(await coach.readNotification()).toEqual({clientGroupId, postId, commentId});
    await coach.mutate(
      `clientGroupPostCommentReplyCreate(input: {postId: "${postId}", masterCommentId: "${commentId}", body: "Yes"}) { post { id } }`,
    );
    // A reply is announced with the id of the comment it answers, not with an id of its own.
    expect(await client.readNotification()).toEqual({clientGroupId, postId, commentId});

    // Empties the array in place, so that the session created below is the only one.
    backend.store().liveSessions.length = 0;
    const scheduledAt = new Date().toISOString();
    const {createLiveSession} = await coach.mutate(
      `createLiveSession(input: {coachId: "${maja().coachId}", name: "Questions", scheduledAt: "${scheduledAt}"}) { id }`,
    );
    const {id} = createLiveSession!;
    expect(await client.readNotification()).toEqual({type: 'liveSessionScheduled', id});
    await coach.mutate(`startLiveSession(id: "${id}") { id }`);
    expect(await client.readNotification()).toEqual({type: 'liveSessionStarting', id});
  });

  it('are still received after the backend has restarted', async () => {
    // The id event carries the account's id, which a browser returns as the last event id when it
    // reconnects.
    const accountId = await (await signInOnDevice('client@demo.test')).readId();
    // The new backend has never seen the push token being stored, so only the last event id can
    // tell it to whom the stream belongs.
    backend = createDemoBackend();
    const client = await connect('client@demo.test', accountId);
    // Notifies the account directly, because nobody has signed in to the new backend.
    backend.store().pushService.notify([maja().accountId], {type: 'newMessage'});
    expect(await client.readNotification()).toEqual({type: 'newMessage'});
  });
});

describe('for a client in another time zone', () => {
  async function askFromAuckland(query: string, variables = {}) {
    const result = await ask(await tokenOf('client@demo.test'), query, variables, 'eu', 'Pacific/Auckland');
    expect(result.errors).toBeUndefined();
    return result;
  }
  // Both are 3 January in New York, where the backend runs.
  const lateOnJanuary3 = '2027-01-03T10:30:00.000Z';
  // In Auckland the first moment is 23:30 on 3 January and the second 8:00 on 4 January, so the
  // two fall on different days only there.
  const earlyOnJanuary4 = '2027-01-03T19:00:00.000Z';

  // Also runs after a failed test, so that a mocked clock can't affect the tests that follow.
  afterEach(() => jest.restoreAllMocks());

  it('adds synced steps to the client’s day', async () => {
    maja().steps = [{id: 'yesterday', count: 9000, source: 'googleFit', trackedAt: lateOnJanuary3}];
    const sync = (count: number) =>
      askFromAuckland(
        'mutation Sync($input: TrackingStepLogSyncInput!) { trackingStepLogSync(input: $input) { trackingStepLogs { id } } }',
        {input: {source: 'googleFit', startDay: earlyOnJanuary4, dailyStepLogs: [{count, trackedAt: earlyOnJanuary4}]}},
      );
    await sync(400);
    await sync(500);
    // The second sync replaces the count of its day, giving 500 and not 900, and leaves the steps
    // of the day before alone. Grouped by the days of New York, the two days would be one.
    expect(maja().steps.map(({count}) => count)).toEqual([500, 9000]);
  });

  it('counts a habit’s streak in days of the client’s time zone', async () => {
    const [habit] = maja().habits;
    habit!.done = [lateOnJanuary3, earlyOnJanuary4].map(trackedAt => ({id: trackedAt, trackedAt}));
    // Makes 4 January the current day, so that the streak reaches up to today. It happens before
    // signing in, so the token is issued at the mocked time as well.
    jest.spyOn(Date, 'now').mockReturnValue(Date.parse(earlyOnJanuary4));
    const {data} = await askFromAuckland('query Habits { me { profile { tinyHabits { streakDaysCount } } } }');
    // Counted in days of New York the streak would be 1. The empty objects match anything, but
    // there must be exactly three habits.
    expect(data).toMatchObject({me: {profile: {tinyHabits: [{streakDaysCount: 2}, {}, {}]}}});
  });

  it('repeats a task on the client’s weekdays, at the same local time after the clocks change', async () => {
    // Friday, 7:00; the clocks go back on Sunday.
    const input = {
      title: 'Nap',
      category: 'sleep',
      time: '2027-04-01T18:00:00.000Z',
      remindAt: '2027-04-01T17:45:00.000Z',
      durationMinutes: 30,
      recurrence: 'everyWeekDay',
    };
    await askFromAuckland(
      'mutation Plan($input: ClientPlannerTaskCreateInput!) { clientPlannerTaskCreate(input: $input) { clientPlannerTask { id } } }',
      {input},
    );
    const naps = maja().tasks.filter(({title}) => title === 'Nap');
    // Friday 7:00 in Auckland is 18:00 UTC on Thursday. The weekend is skipped, and on Monday 7:00
    // has become 19:00 UTC, because the offset has shrunk from 13 to 12 hours. The reminder stays
    // 15 minutes ahead.
    expect(naps.slice(0, 3).map(({time, remindAt}) => [time, remindAt])).toEqual([
      [input.time, input.remindAt],
      ['2027-04-04T19:00:00.000Z', '2027-04-04T18:45:00.000Z'],
      ['2027-04-05T19:00:00.000Z', '2027-04-05T18:45:00.000Z'],
    ]);
  });
});

it('doesn’t let a client read another client’s data', async () => {
  const token = await tokenOf('client@demo.test');
  // Any client other than the one who signs in would do; the id is real, so the refusal can't be
  // due to an unknown profile.
  const other = backend.store().clients.find(({profile}) => profile.firstName === 'Emil')!;
  const {errors} = await ask(token, 'query Other($id: ID!) { profile(id: $id) { id } }', {id: other.id});
  expect(errors?.[0]?.extensions?.code).toBe('FORBIDDEN');
});

const maja = () => backend.store().clients[0]!;

it('doesn’t restore a deleted activity with the next sync', async () => {
  const token = await tokenOf('client@demo.test');
  const log = {type: 'walking', source: 'googleFit', externalId: 'walk 1', trackedAt: new Date().toISOString()};
  // Sends the same log each time and returns how many logs were added.
  const sync = async () => {
    const {data} = await ask<{trackingActivityLogSync: {trackingActivityLogsAdded: number}}>(
      token,
      'mutation Sync($input: TrackingActivityLogSyncInput!) { trackingActivityLogSync(input: $input) { trackingActivityLogsAdded } }',
      {input: {source: 'googleFit', startDay: log.trackedAt, logs: [log]}},
    );
    return data!.trackingActivityLogSync.trackingActivityLogsAdded;
  };
  expect(await sync()).toBe(1);
  const {id} = maja().activities.find(({externalId}) => externalId === 'walk 1')!;
  await ask(token, 'mutation Delete($id: ID!) { trackingActivityLogArchive(id: $id) { trackingActivityLog { id } } }', {
    id,
  });
  // Zero means that the backend remembers the deleted log by its external id, instead of treating
  // it as new because it is no longer in the list.
  expect(await sync()).toBe(0);
});

it('completes the weight goal with the weight of a check-in', async () => {
  const token = await tokenOf('client@demo.test');
  const {id: coachFormVersionId, sections} = backend.store().forms[0]!.formVersion!;
  // Questions are nested in blocks and blocks in sections; the flat list lets answer find them by
  // their kind.
  const questions = sections!.flatMap(({blocks}) => blocks!.flatMap(block => block.questions!));
  const answer = (key: 'metricType' | 'type', name: string, value: string) => ({
    coachFormQuestionId: questions.find(question => question[key] === name)!.id,
    values: [value],
  });
  const submit = (data: object[]) =>
    ask(token, 'mutation Submit($input: SubmitCheckinInput!) { submitCheckin(input: $input) }', {
      input: {coachFormVersionId, data},
    });
  // Read again on each call, so that the expectations see the goal as it is after the submission.
  const goal = () => maja().weightGoals.at(-1)!;
  const weight = answer('metricType', 'weight', String(goal().targetInKilograms));
  // The required question about the intensity is missing, and the error has to name it.
  expect((await submit([weight])).errors?.[0]?.message).toMatch('How hard was the training?');
  // The rejected check-in did contain the target weight, but nothing of it may be applied.
  expect(goal().completedAt).toBeUndefined();
  await submit([weight, answer('type', 'intensity', '4')]);
  expect(goal()).toMatchObject({completedInKilograms: goal().targetInKilograms, completedAt: expect.any(String)});
});

it('creates the PDF of a plan within some seconds of the request', async () => {
  const token = await tokenOf('client@demo.test');
  const {id} = backend.store().plans[1]!;
  const status = async () => {
    const {data} = await ask<{workoutPlan: object}>(
      token,
      'query Pdf($id: ID!) { workoutPlan(id: $id) { pdfStatus latestPdf { mimeType } } }',
      {id},
    );
    return data!.workoutPlan;
  };
  expect(await status()).toEqual({pdfStatus: 'none', latestPdf: null});
  await ask(token, 'mutation Make($ids: [ID!]!) { workoutPlanRegeneratePdfs(ids: $ids) { success } }', {ids: [id]});
  expect(await status()).toEqual({pdfStatus: 'creating', latestPdf: null});
  // The new spy still calls the real function while its return value is being calculated, so the
  // clock ends up six seconds after the real time and stays there.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 6000);
  expect(await status()).toEqual({pdfStatus: 'ready', latestPdf: {mimeType: 'application/pdf'}});
  jest.restoreAllMocks();
});

it('creates tabs with the supported widgets, in the defined order', () => {
  const tabs = createTabs(
    new Set(['steps', 'todo', 'mealPlan', 'recipes', 'progressTab', 'weightGoal', 'communication'] as const),
  );
  // 'steps' appears in two tabs, and 'weightGoal' is nested inside 'progressTab' instead of
  // standing beside it.
  expect(tabs).toEqual([
    {name: 'today', children: ['todo', 'steps'].map(name => ({name, children: []}))},
    {name: 'communication', children: []},
    {name: 'activities', children: [{name: 'steps', children: []}]},
    {name: 'nutrition', children: [{name: 'mealPlan', children: []}]},
    {name: 'you', children: [{name: 'progressTab', children: [{name: 'weightGoal', children: []}]}]},
  ]);
});

it('fails an operation as often as the fault says', async () => {
  const token = await tokenOf('client@demo.test');
  // With times: 1 the fault is used up by the first request, and the second succeeds.
  backend.faults.add({match: 'Me', status: 503, times: 1});
  expect((await ask(token, ME)).status).toBe(503);
  expect((await ask(token, ME)).status).toBe(200);
  // Without a status the response keeps status 200 and the message arrives as a GraphQL error.
  backend.faults.add({match: 'Me', message: 'Out of order'});
  expect((await ask(token, ME)).errors?.[0]?.message).toBe('Out of order');
});

// A plain field name hits every row of a list, while a path with an index hits only that row.
it.each([
  ['in all rows', 'note', [0, 1, 2]],
  ['in one row', 'plannerTasks.1.note', [1]],
])('fails only the selected field %s', async (_, field, rows) => {
  const token = await tokenOf('client@demo.test');
  const {tasks} = backend.store().clients[0]!;
  // Shortens the client's own list in place, so that the three rows match the indexes in the
  // table.
  tasks.splice(3);
  // Moves the tasks to today, inside the requested range from yesterday to tomorrow, so that the
  // query returns all three.
  for (const task of tasks) task.time = daysAgo(0);
  backend.faults.add({match: 'Tasks', field});
  const {data, errors} = await ask(
    token,
    'query Tasks($from: Date!, $to: Date!) { me { profile { plannerTasks(startDate: $from, endDate: $to) { title note } } } }',
    {from: daysAgo(1), to: daysAgo(-1)},
  );
  // The titles must still arrive: a failing field may not take the rest of its row with it.
  expect(data).toMatchObject({
    me: {profile: {plannerTasks: tasks.map(() => ({title: expect.any(String) as unknown}))}},
  });
  // The arrays must have the same length, so an error in a row that wasn't selected fails the test
  // too.
  expect(errors).toMatchObject(rows.map(row => ({path: ['me', 'profile', 'plannerTasks', row, 'note']})));
});
