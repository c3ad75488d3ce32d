/*
 * Runs real clients from `createGraphQLClient` against a replaced `fetch`, and checks which
 * requests leave, when they leave and how their results reach the caller. The replacement records
 * each request in `sent` and builds its answer from `respond`, which a test swaps to change the
 * server's behaviour, even between two attempts of one query. Tests about hanging or lost requests
 * put a spy over that `fetch`, so their requests don't show up in `sent`. Both variables, the
 * stores and the current login are shared by the tests and reset before each one. Retries and time
 * limits are checked with fake timers, which a test turns on before it sends the request that it
 * times.
 */
import {type ApolloClient, CombinedGraphQLErrors, gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';
import {AppState} from 'react-native';

import {COACH_ID_KEY, LOGIN_ENDED_KEY} from '@/core/storageKeys';
import {TimeoutError} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {network} from '@/platform/network';
import {secureStore} from '@/platform/secureStore';
import {updateService} from '@/platform/updateService';

import {createGraphQLClient} from './client';
import {currentLogin, setCurrentLogin} from './currentLogin';
import {queryUncached} from './queryUncached';
import {prefetchQuery} from './staleResponseLink';

interface SentRequest {
  url: string;
  headers: Record<string, string>;
}

/**
 * Emptied through `length`, never reassigned, because the `fetch` replacement and `getNames` keep
 * using this same array.
 */
const sent: SentRequest[] = [];
/**
 * Called once for each operation in a batch, at the moment the request is sent. A retry therefore
 * sees whatever function is assigned by then.
 */
let respond: (operationName: string) => {status?: number; body: object};

// The body is an array of operations, and the answer is an array of results in the same order. A
// batch has a single HTTP status, so the first status found fails all of it: if `Two` gives 500
// and `One` gives none, both receive a 500. Without any status, `Response` defaults to 200. Since
// this is assigned once for the whole module, restoring a spy on `fetch` brings it back.
globalThis.fetch = async (url, options) => {
  sent.push({url: String(url), headers: options?.headers as Record<string, string>});
  const batch = JSON.parse(String(options?.body)) as {operationName: string}[];
  const responses = batch.map(({operationName}) => respond(operationName));
  return new Response(JSON.stringify(responses.map(({body}) => body)), {
    status: responses.find(({status}) => status)?.status,
  });
};

/**
 * Each query selects a field that is its operation name in lower case. The default `respond`
 * relies on this to build matching data from the name alone.
 */
const One = gql`
  query One {
    one
  }
`;
const Two = gql`
  query Two {
    two
  }
`;
const Three = gql`
  query Three {
    three
  }
`;
const Four = gql`
  query Four {
    four
  }
`;
const Change = gql`
  mutation Change($token: String) {
    change(token: $token)
  }
`;

/**
 * Gives one entry per request, not per query: a batch stays together as 'One,Two'. Server checks
 * appear as well, under the name 'AppMaintenance'.
 */
const getNames = () => sent.map(({url}) => url.split('operationName=')[1]);

/**
 * The promise never resolves and rejects only when the request's signal is aborted, so a test gets
 * past it only through the client's own time limits. The returned spy lets a test count the calls
 * or bring the server back with `mockRestore`.
 */
const mockHangingServer = () =>
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_url, options) =>
      new Promise((_resolve, reject) => {
        options?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );

describe('createGraphQLClient', () => {
  beforeEach(async () => {
    sent.length = 0;
    respond = name => ({body: {data: {[name.toLowerCase()]: 1}}});
    keyValueStore.remove(...keyValueStore.keys());
    await secureStore.remove('vexia_auth_token_key');
    // Has to follow the cleared stores, so that each test starts signed in with the token 'mine'
    // and nothing left over from the test before. Most tests then create a client of their own,
    // which reads this login.
    setCurrentLogin({token: 'mine', graphQLClient: createGraphQLClient()});
    // Signing out reloads the app. The mock keeps that from happening in a test and makes the
    // reloads countable.
    jest.spyOn(updateService, 'reload').mockResolvedValue();
    jest.spyOn(console, 'warn').mockImplementation(() => undefined);
    jest.spyOn(console, 'info').mockImplementation(() => undefined);
  });
  afterEach(() => {
    // This is set by plain assignment in the background test, so `restoreAllMocks` wouldn't undo
    // it.
    AppState.currentState = 'active';
    jest.useRealTimers();
    jest.restoreAllMocks();
  });

  // The four queries start together, so only their region and token can separate them. `One` and
  // `Two` share both, `Three` goes to another region and `Four` has no token, which makes three
  // requests. A request without a token still has the authorization header, but with an empty
  // value.
  it('batches queries that have the same region and token, and adds their names to the URL', async () => {
    keyValueStore.set(COACH_ID_KEY, 'coach');
    const client = createGraphQLClient();
    await Promise.all([
      client.query({query: One}),
      client.query({query: Two}),
      client.query({query: Three, context: {region: 'US'}}),
      client.query({query: Four, context: {asUnauthenticated: true}}),
    ]);
    expect(sent.map(({url, headers}) => [url, headers.authorization])).toEqual([
      ['https://eu.test/graphql?operationName=One,Two', 'Token mine'],
      ['https://us.test/graphql?operationName=Three', 'Token mine'],
      ['https://eu.test/graphql?operationName=Four', ''],
    ]);
    expect(sent[0]?.headers).toMatchObject({platform: 'android', 'x-platform': 'mobile', 'x-vexia-coach-id': 'coach'});
  });

  // Clearing the token in memory while one is stored is the state after a restart. The expected
  // header shows that the stored token is read before the first request goes out.
  it('takes the token from the secure store after a restart', async () => {
    currentLogin.token = null;
    await secureStore.set('vexia_auth_token_key', 'stored');
    await createGraphQLClient().query({query: One});
    expect(sent[0]?.headers.authorization).toBe('Token stored');
  });

  // A pending login may belong to a different user. So the coach ID in the store, which goes with
  // the current login, must not be sent along with the candidate's token.
  it('uses the token of a pending login without changing the current one', async () => {
    keyValueStore.set(COACH_ID_KEY, 'coach');
    await createGraphQLClient('candidate').query({query: One});
    expect(sent[0]?.headers).toMatchObject({authorization: 'Token candidate', 'x-vexia-coach-id': ''});
    expect(currentLogin.token).toBe('mine');
  });

  it('sends a failing query three times within about six seconds, then rejects', async () => {
    jest.useFakeTimers();
    respond = () => ({status: 500, body: {}});
    // The `catch` is attached before the timers advance. Otherwise the promise would reject while
    // nothing handles it, and that could fail the test run.
    const outcome = createGraphQLClient()
      .query({query: One})
      .catch((error: Error) => error);
    // Counts by name, because a server check may be sent between the attempts.
    const count = () => getNames().filter(name => name === 'One').length;
    await jest.advanceTimersByTimeAsync(5900);
    expect(count()).toBe(2);
    await jest.advanceTimersByTimeAsync(300);
    expect(count()).toBe(3);
    expect(await outcome).toBeInstanceOf(Error);
  });

  // The mutation is started between the two queries, yet it doesn't split their batch: `One` and
  // `Two` still travel together.
  it('sends mutations and queries in separate requests', async () => {
    const client = createGraphQLClient();
    await Promise.all([client.query({query: One}), client.mutate({mutation: Change}), client.query({query: Two})]);
    expect(getNames()).toEqual(['One,Two', 'Change']);
  });

  it('sends queries separately after two failed batches, unless the server is down', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    // Clears `sent`, so that the names belong to this round only. The 6.2 seconds are enough for
    // three attempts, so each query has settled by the end of a round.
    const sendQueries = async () => {
      sent.length = 0;
      const outcomes = Promise.allSettled([One, Two, Three].map(query => client.query({query})));
      await jest.advanceTimersByTimeAsync(6200);
      return (await outcomes).map(({status}) => status === 'fulfilled');
    };
    // The server check gets a 500 too, so the server counts as down. That's why the last attempt
    // is still one batch instead of three separate requests.
    respond = () => ({status: 500, body: {}});
    expect(await sendQueries()).toEqual([false, false, false]);
    expect(getNames()).toEqual(['One,Two,Three', 'One,Two,Three', 'AppMaintenance', 'One,Two,Three']);

    // Now the server check succeeds and only `Two` fails. `One` and `Three` can succeed only once
    // they no longer share a request with `Two`, because its status would fail them as well.
    respond = name => (name === 'Two' ? {status: 500, body: {}} : {body: {data: {[name.toLowerCase()]: 1}}});
    expect(await sendQueries()).toEqual([true, false, true]);
    // The failing query is no longer batched with the others.
    expect(await sendQueries()).toEqual([true, false, true]);
    // Only the first three names are compared, since the retries of `Two` follow them.
    expect(getNames().slice(0, 3)).toEqual(['One,Three', 'AppMaintenance', 'Two']);
  });

  it('sends queries one by one when another one in their batch hangs', async () => {
    jest.useFakeTimers();
    // Takes the hanging behaviour out of the spy, so that the next mock can apply it to requests
    // containing `Two` and answer the others. The batch hangs for about 10 seconds, then a server
    // check succeeds and each query is sent alone. `One` and `Three` have settled by 10.2 seconds,
    // while `Two` fails by 20.2 seconds.
    const hang = mockHangingServer().getMockImplementation()!;
    const names: string[] = [];
    jest.mocked(fetch).mockImplementation(async (url, options) => {
      const name = String(url).split('=')[1]!;
      names.push(name);
      return name.includes('Two') ? hang(url, options) : Response.json([{data: {[name.toLowerCase()]: 1}}]);
    });
    const client = createGraphQLClient();
    const settled: string[] = [];
    const send = (query: typeof One, name: string) =>
      client.query({query}).then(
        () => settled.push(name),
        () => settled.push(`${name} failed`),
      );
    void Promise.all([send(One, 'One'), send(Two, 'Two'), send(Three, 'Three')]);
    await jest.advanceTimersByTimeAsync(9900);
    expect(names).toEqual(['One,Two,Three']);
    await jest.advanceTimersByTimeAsync(300);
    expect(settled).toEqual(['One', 'Three']);
    await jest.advanceTimersByTimeAsync(10_000);
    expect(settled).toEqual(['One', 'Three', 'Two failed']);
    expect(names).toEqual(['One,Two,Three', 'AppMaintenance', 'One', 'Two', 'Three']);
  });

  it('sends a query separately after it has timed out', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    const sendQueries = () => Promise.allSettled([One, Two].map(query => client.query({query})));
    // Two rounds hang before the server recovers: the first uses up the full 20 seconds of a
    // query, the second ends early with the server check. Neither is recorded in `sent`, so the
    // names compared at the end belong to the third round alone.
    const hanging = mockHangingServer();
    const outcomes = sendQueries();
    await jest.advanceTimersByTimeAsync(20_100);
    await outcomes;
    // The server check times out after 10 seconds, sooner than a query.
    const again = sendQueries();
    await jest.advanceTimersByTimeAsync(10_100);
    for (const outcome of await again) expect(outcome).toMatchObject({reason: expect.any(TimeoutError) as unknown});
    hanging.mockRestore();
    void sendQueries();
    await jest.advanceTimersByTimeAsync(100);
    expect(getNames()).toEqual(['AppMaintenance', 'One', 'Two']);
  });

  it('doesn’t send a slow query twice if it was alone in its batch', async () => {
    jest.useFakeTimers();
    const hanging = mockHangingServer();
    const client = createGraphQLClient();
    // The 100 ms between the queries put them into separate batches. Sending either again after 10
    // seconds couldn't help, as there is no other query to split off. The check stops at 19.2
    // seconds, before the limit of 20, and would also count a server check as an extra call.
    for (const query of [One, Two]) {
      client.query({query}).catch(() => undefined);
      await jest.advanceTimersByTimeAsync(100);
    }
    await jest.advanceTimersByTimeAsync(19_000);
    expect(hanging).toHaveBeenCalledTimes(2);
  });

  it('sends immediately in the background, where Android pauses timers', async () => {
    jest.useFakeTimers();
    AppState.currentState = 'background';
    const client = createGraphQLClient();
    // The fake timers are never advanced here. If either request waited for a batching timer, this
    // line would never finish.
    await Promise.all([client.mutate({mutation: Change}), client.query({query: One})]);
    expect(getNames()).toEqual(['Change', 'One']);
  });

  it('retries a 401 with the refreshed token', async () => {
    jest.useFakeTimers();
    // Changes the token while the first request is being answered. The second attempt has to read
    // the token again instead of reusing the header of the first.
    respond = () => {
      currentLogin.token = 'refreshed';
      return {status: 401, body: {}};
    };
    const outcome = createGraphQLClient()
      .query({query: One})
      .catch(() => undefined);
    await jest.advanceTimersByTimeAsync(1100);
    expect(sent.map(({headers}) => headers.authorization)).toEqual(['Token mine', 'Token refreshed']);
    // Lets the remaining attempt run out, so that no request is left over when the test ends.
    await jest.advanceTimersByTimeAsync(5100);
    await outcome;
  });

  // The columns are the status, the mutation's context and the expected number of requests. `sent`
  // is counted as a whole, so a server check after a failed mutation would also break these
  // numbers.
  it.each([
    ['once, because it may have gone through', 500, {}, 1],
    ['again if it is idempotent', 500, {canRetry: true}, 3],
    ['again after a 401, because nothing was saved', 401, {}, 3],
  ])('sends a failed mutation %s', async (_case, status, context, times) => {
    jest.useFakeTimers();
    respond = () => ({status, body: {}});
    const outcome = createGraphQLClient()
      .mutate({mutation: Change, context})
      .catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(6100);
    expect(sent).toHaveLength(times);
    expect(await outcome).toBeInstanceOf(Error);
  });

  it.each([
    ['a query only once', 1, (client: ApolloClient) => client.query({query: One})],
    [
      'an idempotent mutation three times',
      3,
      (client: ApolloClient) => client.mutate({mutation: Change, context: {canRetry: true}}),
    ],
  ])('sends %s while offline', async (_case, times, send) => {
    jest.useFakeTimers();
    jest.spyOn(network, 'isOffline').mockReturnValue(true);
    const attempts = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
    const outcome = send(createGraphQLClient()).catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(6100);
    expect(await outcome).toBeInstanceOf(TypeError);
    expect(attempts).toHaveBeenCalledTimes(times);
  });

  // One body serves both operations, which is why the first row has data for `one` and `change`.
  // An undefined message means that no error is expected. The query is watched because
  // `client.query` would leave out its error.
  it.each([
    ['no errors', {data: {one: 1, change: 1}, errors: null}, undefined],
    ['an error without a path', {data: {one: null}, errors: [{message: 'No', path: null}]}, 'No'],
    ['all fields of an error', {data: null, errors: [{path: null, extensions: null}]}, expect.any(String)],
  ])('handles a server that sends null for %s', async (_case, body, message) => {
    respond = () => ({body});
    const client = createGraphQLClient();
    const shown = client.watchQuery({query: One});
    shown.subscribe({});
    await waitFor(() => expect(shown.getCurrentResult().loading).toBe(false));
    const error = await client.mutate({mutation: Change}).then(
      () => undefined,
      (reason: unknown) => reason,
    );
    for (const one of [shown.getCurrentResult().error, error]) {
      expect(CombinedGraphQLErrors.is(one)).toBe(message !== undefined);
      expect((one as Error | undefined)?.message).toEqual(message);
    }
  });

  // The subscriber must end up with the old data and the error together. In the second row the
  // error has no path, so it concerns the whole query, and the `null` in the response must not
  // replace the cached 1.
  it.each([
    ['the request fails', {status: 500, body: {}}],
    ['the response contains an error', {body: {data: {one: null}, errors: [{message: 'No'}]}}],
  ])('keeps the data of a query when it is refetched and %s', async (_case, failure) => {
    const client = createGraphQLClient();
    const shown = client.watchQuery({query: One});
    const results: object[] = [];
    const subscription = shown.subscribe(({data, error}) => results.push({data, hasError: Boolean(error)}));
    await waitFor(() => expect(results.at(-1)).toEqual({data: {one: 1}, hasError: false}));
    respond = () => failure;
    jest.useFakeTimers();
    const again = shown.refetch().catch(() => undefined);
    await jest.advanceTimersByTimeAsync(6100);
    await again;
    expect(results.at(-1)).toEqual({data: {one: 1}, hasError: true});
    subscription.unsubscribe();
  });

  // The first request is lost and has to be retried. Without the queue, 'new' could arrive during
  // that wait and 'old' after it, which would leave the outdated value on the server. Only
  // requests that get through are added to `arrived`.
  it('sends mutations with the same queueKey one at a time, including their retries', async () => {
    jest.useFakeTimers();
    let isLost = true;
    const arrived: unknown[] = [];
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, options) => {
      // Reads only the first operation of the body, which is enough as long as each request
      // carries a single mutation.
      const [{variables}] = JSON.parse(String(options?.body)) as [{variables: {token: string}}];
      if (isLost) {
        isLost = false;
        throw new TypeError('Network request failed');
      }
      arrived.push(variables.token);
      return new Response(JSON.stringify([{data: {change: true}}]));
    });
    const client = createGraphQLClient();
    const context = {canRetry: true, queueKey: 'token'};
    const changes = ['old', 'new'].map(token => client.mutate({mutation: Change, variables: {token}, context}));
    await jest.advanceTimersByTimeAsync(3000);
    await Promise.all(changes);
    expect(arrived).toEqual(['old', 'new']);
  });

  it.each([
    ['a query after 20 seconds', 20_000, (client: ApolloClient) => [client.query({query: One})]],
    ['a mutation after a minute', 60_000, (client: ApolloClient) => [client.mutate({mutation: Change})]],
  ])('aborts %s, without a retry', async (_case, limit, send) => {
    jest.useFakeTimers();
    mockHangingServer();
    const outcomes = Promise.allSettled(send(createGraphQLClient()));
    // A promise can't be asked whether it has settled, so this flag records it. It is checked 100
    // ms before and 100 ms after the limit.
    let isOver = false;
    void outcomes.then(() => {
      isOver = true;
    });
    await jest.advanceTimersByTimeAsync(limit - 100);
    expect(isOver).toBe(false);
    await jest.advanceTimersByTimeAsync(200);
    expect(isOver).toBe(true);
    for (const outcome of await outcomes) expect(outcome).toMatchObject({reason: expect.any(TypeError) as unknown});
    // Matches URLs that end in exactly one of the two names, which leaves out the server check
    // that may follow an aborted query.
    expect(jest.mocked(fetch).mock.calls.filter(([url]) => /=(One|Change)$/.test(String(url)))).toHaveLength(1);
  });

  // The counts trace where data comes from. The prefetch is request 1 and the watched query adds
  // none, while the refetch is request 2. Prefetching `Two` is request 3 and the mutation request
  // 4. Watching `Two` then needs request 5, because the mutation has made the prefetched response
  // outdated.
  it('uses a prefetched response for the first query, but not for a refetch or after a mutation', async () => {
    const client = createGraphQLClient();
    await prefetchQuery(client)({query: One});
    const shown = client.watchQuery({query: One});
    const subscription = shown.subscribe({});
    await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: {one: 1}, loading: false}));
    expect(sent).toHaveLength(1);
    await shown.refetch();
    expect(sent).toHaveLength(2);
    subscription.unsubscribe();

    await prefetchQuery(client)({query: Two});
    await client.mutate({mutation: Change});
    client.watchQuery({query: Two}).subscribe({});
    await waitFor(() => expect(sent).toHaveLength(5));
  });

  it('queryUncached sends its own request, even while the same query is waiting for a retry, and rejects on any error', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    // Waits only 100 ms, too short for any retry. A result within that time shows that
    // `queryUncached` neither retries nor joins the query that is already waiting.
    const check = async () => {
      const outcome = queryUncached(client, One, {}).catch((error: Error) => error);
      await jest.advanceTimersByTimeAsync(100);
      return outcome;
    };
    respond = () => ({status: 500, body: {}});
    client.query({query: One}).catch(() => undefined);
    await jest.advanceTimersByTimeAsync(100);
    expect(await check()).toBeInstanceOf(Error);
    expect(getNames().filter(name => name === 'One')).toHaveLength(2);
    respond = () => ({body: {data: {one: null}, errors: [{message: 'No'}]}});
    expect(await check()).toBeInstanceOf(CombinedGraphQLErrors);
    respond = () => ({body: {data: {one: 1}}});
    // Resolves with the data itself, not with a result object that contains it.
    expect(await check()).toEqual({one: 1});
  });

  // This is half the limit of an ordinary query, which is aborted after 20 seconds.
  it('queryUncached times out after ten seconds', async () => {
    jest.useFakeTimers();
    mockHangingServer();
    const outcome = queryUncached(createGraphQLClient(), One, {}).catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(10_100);
    expect(await outcome).toBeInstanceOf(TypeError);
  });

  // The same response has two outcomes: the query resolves with `null` in the failed field, the
  // mutation rejects. Two requests in total mean that an error inside a response isn't retried.
  it('ignores errors inside the response to a query, but rejects a mutation', async () => {
    respond = () => ({body: {data: {one: null}, errors: [{message: 'No'}]}});
    const client = createGraphQLClient();
    expect(await client.query({query: One})).toEqual({data: {one: null}});
    await expect(client.mutate({mutation: Change})).rejects.toBeInstanceOf(CombinedGraphQLErrors);
    expect(sent).toHaveLength(2);
  });

  it('doesn’t include the values of variables in crash reports', async () => {
    const breadcrumb = jest.spyOn(crashReports, 'addBreadcrumb');
    respond = () => ({body: {errors: [{message: 'No'}]}});
    await createGraphQLClient()
      .mutate({mutation: Change, variables: {token: 'secret'}})
      .catch(() => undefined);
    expect(breadcrumb).toHaveBeenCalledWith({
      message: 'GraphQL Error',
      type: 'http',
      category: 'graphql',
      data: {operation: 'Change', variables: ['token']},
    });
  });

  // Only a 401 for the token that is currently in use may end the login. The 6.1 seconds cover all
  // three attempts, so the first row also shows that repeated 401s cause a single reload.
  // Afterwards the token is 'mine' only if the user was signed in and no reload took place.
  it.each([
    ['signs the user out after a 401 for the current login', true, {}, 1],
    ['ignores a 401 while signed out', false, {}, 0],
    ['ignores a 401 for a request without a token', true, {asUnauthenticated: true}, 0],
    ['ignores a 401 for another login’s token', true, {token: 'earlier'}, 0],
  ])('%s', async (_case, isAuthenticated, context, reloads) => {
    jest.useFakeTimers();
    if (!isAuthenticated) setCurrentLogin(null);
    respond = () => ({status: 401, body: {}});
    createGraphQLClient()
      .query({query: One, context})
      .catch(() => undefined);
    await jest.advanceTimersByTimeAsync(6100);
    expect(updateService.reload).toHaveBeenCalledTimes(reloads);
    expect(currentLogin.token).toBe(isAuthenticated && !reloads ? 'mine' : null);
    expect(keyValueStore.get(LOGIN_ENDED_KEY)).toBe(reloads ? 'true' : null);
  });

  it('omits the localised time zone name from dates in headers', async () => {
    // The real output depends on the time zone and language of the machine, so a fixed text with a
    // localised name is returned. The header must end before the space and the bracket.
    jest
      .spyOn(Date.prototype, 'toString')
      .mockReturnValue('Fri Jan 01 2027 00:00:00 GMT+0100 (Mitteleuropäische Zeit)');
    updateService.createdAt = new Date();
    await createGraphQLClient().query({query: One});
    expect(sent[0]?.headers['x-user-mobile-applied-ota-created-at']).toBe('Fri Jan 01 2027 00:00:00 GMT+0100');
  });
});
