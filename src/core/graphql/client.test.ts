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
import {currentLogin, setLoginInForce} from './currentLogin';
import {queryUncached} from './queryUncached';
import {prefetchQuery} from './staleResponseLink';

interface Sent {
  url: string;
  headers: Record<string, string>;
}

const sent: Sent[] = [];
let answer: (operationName: string) => {status?: number; body: object};

globalThis.fetch = async (url, options) => {
  sent.push({url: String(url), headers: options?.headers as Record<string, string>});
  const batch = JSON.parse(String(options?.body)) as {operationName: string}[];
  const answers = batch.map(({operationName}) => answer(operationName));
  return new Response(JSON.stringify(answers.map(({body}) => body)), {
    status: answers.find(({status}) => status)?.status,
  });
};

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
const change = gql`
  mutation Change($token: String) {
    change(token: $token)
  }
`;

const getNames = () => sent.map(({url}) => url.split('operationName=')[1]);

const neverAnswer = () =>
  jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_url, options) =>
      new Promise((_resolve, reject) => {
        options?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
      }),
  );

describe('createGraphQLClient', () => {
  beforeEach(async () => {
    sent.length = 0;
    answer = name => ({body: {data: {[name.toLowerCase()]: 1}}});
    keyValueStore.remove(...keyValueStore.keys());
    await secureStore.remove('vexia_auth_token_key');
    setLoginInForce({token: 'mine', graphQLClient: createGraphQLClient()});
    jest.spyOn(updateService, 'reload').mockResolvedValue();
    jest.spyOn(console, 'warn').mockImplementation(() => undefined);
    jest.spyOn(console, 'info').mockImplementation(() => undefined);
  });
  afterEach(() => {
    AppState.currentState = 'active';
    jest.useRealTimers();
    jest.restoreAllMocks();
  });

  it('sends together what belongs together, and names it in the address', async () => {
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

  it('takes the token from the secure store after a restart', async () => {
    currentLogin.token = null;
    await secureStore.set('vexia_auth_token_key', 'stored');
    await createGraphQLClient().query({query: One});
    expect(sent[0]?.headers.authorization).toBe('Token stored');
  });

  it('speaks for a login that is not in force yet, leaving the current one alone', async () => {
    keyValueStore.set(COACH_ID_KEY, 'coach');
    await createGraphQLClient('candidate').query({query: One});
    expect(sent[0]?.headers).toMatchObject({authorization: 'Token candidate', 'x-vexia-coach-id': ''});
    expect(currentLogin.token).toBe('mine');
  });

  it('tries a lost request three times within six seconds, then fails', async () => {
    jest.useFakeTimers();
    answer = () => ({status: 500, body: {}});
    const outcome = createGraphQLClient()
      .query({query: One})
      .catch((error: Error) => error);
    const count = () => getNames().filter(name => name === 'One').length;
    await jest.advanceTimersByTimeAsync(5900);
    expect(count()).toBe(2);
    await jest.advanceTimersByTimeAsync(300);
    expect(count()).toBe(3);
    expect(await outcome).toBeInstanceOf(Error);
  });

  it('has no query wait for what is written', async () => {
    const client = createGraphQLClient();
    await Promise.all([client.query({query: One}), client.mutate({mutation: change}), client.query({query: Two})]);
    expect(getNames()).toEqual(['One,Two', 'Change']);
  });

  it('lets one sick question take no others along, and leaves a server that is down in peace', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    const ask = async () => {
      sent.length = 0;
      const outcomes = Promise.allSettled([One, Two, Three].map(query => client.query({query})));
      await jest.advanceTimersByTimeAsync(6200);
      return (await outcomes).map(({status}) => status === 'fulfilled');
    };
    answer = () => ({status: 500, body: {}});
    expect(await ask()).toEqual([false, false, false]);
    expect(getNames()).toEqual(['One,Two,Three', 'One,Two,Three', 'AppMaintenance', 'One,Two,Three']);

    answer = name => (name === 'Two' ? {status: 500, body: {}} : {body: {data: {[name.toLowerCase()]: 1}}});
    expect(await ask()).toEqual([true, false, true]);
    // From now on it is known for it.
    expect(await ask()).toEqual([true, false, true]);
    expect(getNames().slice(0, 3)).toEqual(['One,Three', 'AppMaintenance', 'Two']);
  });

  it('sends queries one by one when another one in their batch hangs', async () => {
    jest.useFakeTimers();
    const hang = neverAnswer().getMockImplementation()!;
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
    await jest.advanceTimersByTimeAsync(5200);
    expect(settled).toEqual(['One', 'Three']);
    await jest.advanceTimersByTimeAsync(15_000);
    expect(settled).toEqual(['One', 'Three', 'Two failed']);
    expect(names).toEqual(['One,Two,Three', 'AppMaintenance', 'One', 'Two', 'Three']);
  });

  it('asks on its own for what has run out of time', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    const ask = () => Promise.allSettled([One, Two].map(query => client.query({query})));
    const hanging = neverAnswer();
    const outcomes = ask();
    await jest.advanceTimersByTimeAsync(20_100);
    await outcomes;
    // While nothing at all is answered, that is known sooner.
    const again = ask();
    await jest.advanceTimersByTimeAsync(10_100);
    for (const outcome of await again) expect(outcome).toMatchObject({reason: expect.any(TimeoutError) as unknown});
    hanging.mockRestore();
    void ask();
    await jest.advanceTimersByTimeAsync(100);
    expect(getNames()).toEqual(['AppMaintenance', 'One', 'Two']);
  });

  it('sends without waiting for a timer in the background, where Android runs none', async () => {
    jest.useFakeTimers();
    AppState.currentState = 'background';
    const client = createGraphQLClient();
    await Promise.all([client.mutate({mutation: change}), client.query({query: One})]);
    expect(getNames()).toEqual(['Change', 'One']);
  });

  it('repeats a refused request with the token that has come since', async () => {
    jest.useFakeTimers();
    answer = () => {
      currentLogin.token = 'refreshed';
      return {status: 401, body: {}};
    };
    const outcome = createGraphQLClient()
      .query({query: One})
      .catch(() => undefined);
    await jest.advanceTimersByTimeAsync(1100);
    expect(sent.map(({headers}) => headers.authorization)).toEqual(['Token mine', 'Token refreshed']);
    await jest.advanceTimersByTimeAsync(5100);
    await outcome;
  });

  it.each([
    ['once, for it may have arrived', 500, {}, 1],
    ['again when it changes nothing the second time', 500, {canRetry: true}, 3],
    ['again when the token was refused, for nothing was stored', 401, {}, 3],
  ])('sends a write whose answer is lost %s', async (_case, status, context, times) => {
    jest.useFakeTimers();
    answer = () => ({status, body: {}});
    const outcome = createGraphQLClient()
      .mutate({mutation: change, context})
      .catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(6100);
    expect(sent).toHaveLength(times);
    expect(await outcome).toBeInstanceOf(Error);
  });

  it.each([
    ['a query only once', 1, (client: ApolloClient) => client.query({query: One})],
    [
      'a repeatable mutation again, since nothing else would',
      3,
      (client: ApolloClient) => client.mutate({mutation: change, context: {canRetry: true}}),
    ],
  ])('sends %s while the phone is offline', async (_case, times, send) => {
    jest.useFakeTimers();
    jest.spyOn(network, 'isOffline').mockReturnValue(true);
    const attempts = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
    const outcome = send(createGraphQLClient()).catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(6100);
    expect(await outcome).toBeInstanceOf(TypeError);
    expect(attempts).toHaveBeenCalledTimes(times);
  });

  it.each([
    ['no errors', {data: {one: 1, change: 1}, errors: null}, undefined],
    ['an error without a path', {data: {one: null}, errors: [{message: 'No', path: null}]}, 'No'],
    ['an error with nothing in it', {data: null, errors: [{path: null, extensions: null}]}, expect.any(String)],
  ])('understands a server that sends null for %s', async (_case, body, message) => {
    answer = () => ({body});
    const client = createGraphQLClient();
    const shown = client.watchQuery({query: One});
    shown.subscribe({});
    await waitFor(() => expect(shown.getCurrentResult().loading).toBe(false));
    const error = await client.mutate({mutation: change}).then(
      () => undefined,
      (reason: unknown) => reason,
    );
    for (const one of [shown.getCurrentResult().error, error]) {
      expect(CombinedGraphQLErrors.is(one)).toBe(message !== undefined);
      expect((one as Error | undefined)?.message).toEqual(message);
    }
  });

  it.each([
    ['no answer comes', {status: 500, body: {}}],
    ['the answer is an error', {body: {data: {one: null}, errors: [{message: 'No'}]}}],
  ])('keeps what a screen shows when it asks again and %s', async (_case, failure) => {
    const client = createGraphQLClient();
    const shown = client.watchQuery({query: One});
    const results: object[] = [];
    const subscription = shown.subscribe(({data, error}) => results.push({data, hasError: Boolean(error)}));
    await waitFor(() => expect(results.at(-1)).toEqual({data: {one: 1}, hasError: false}));
    answer = () => failure;
    jest.useFakeTimers();
    const again = shown.refetch().catch(() => undefined);
    await jest.advanceTimersByTimeAsync(6100);
    await again;
    expect(results.at(-1)).toEqual({data: {one: 1}, hasError: true});
    subscription.unsubscribe();
  });

  it('sends what sets the same thing in turn: a repetition never overtakes a newer choice', async () => {
    jest.useFakeTimers();
    let isLost = true;
    const arrived: unknown[] = [];
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (_url, options) => {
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
    const changes = ['old', 'new'].map(token => client.mutate({mutation: change, variables: {token}, context}));
    await jest.advanceTimersByTimeAsync(3000);
    await Promise.all(changes);
    expect(arrived).toEqual(['old', 'new']);
  });

  it.each([
    ['a query after 20 seconds', 20_000, (client: ApolloClient) => [client.query({query: One})]],
    ['a mutation after a minute', 60_000, (client: ApolloClient) => [client.mutate({mutation: change})]],
  ])('gives up %s, and doesn’t try again', async (_case, limit, send) => {
    jest.useFakeTimers();
    neverAnswer();
    const outcomes = Promise.allSettled(send(createGraphQLClient()));
    let isOver = false;
    void outcomes.then(() => {
      isOver = true;
    });
    await jest.advanceTimersByTimeAsync(limit - 100);
    expect(isOver).toBe(false);
    await jest.advanceTimersByTimeAsync(200);
    expect(isOver).toBe(true);
    for (const outcome of await outcomes) expect(outcome).toMatchObject({reason: expect.any(TypeError) as unknown});
    expect(jest.mocked(fetch).mock.calls.filter(([url]) => /=(One|Change)$/.test(String(url)))).toHaveLength(1);
  });

  it('doesn’t ask a second time for what was fetched ahead, save for news', async () => {
    const client = createGraphQLClient();
    await prefetchQuery(client)({query: One});
    const shown = client.watchQuery({query: One});
    const subscription = shown.subscribe({});
    await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: {one: 1}, loading: false}));
    expect(sent).toHaveLength(1);
    await shown.refetch();
    expect(sent).toHaveLength(2);
    subscription.unsubscribe();

    // What was written since may have changed it.
    await prefetchQuery(client)({query: Two});
    await client.mutate({mutation: change});
    client.watchQuery({query: Two}).subscribe({});
    await waitFor(() => expect(sent).toHaveLength(5));
  });

  it('looks once for what may have arrived, apart from a query that still waits for its next try', async () => {
    jest.useFakeTimers();
    const client = createGraphQLClient();
    const look = async () => {
      const outcome = queryUncached(client, One, {}).catch((error: Error) => error);
      await jest.advanceTimersByTimeAsync(100);
      return outcome;
    };
    answer = () => ({status: 500, body: {}});
    client.query({query: One}).catch(() => undefined);
    await jest.advanceTimersByTimeAsync(100);
    expect(await look()).toBeInstanceOf(Error);
    expect(getNames().filter(name => name === 'One')).toHaveLength(2);
    answer = () => ({body: {data: {one: null}, errors: [{message: 'No'}]}});
    expect(await look()).toBeInstanceOf(CombinedGraphQLErrors);
    answer = () => ({body: {data: {one: 1}}});
    expect(await look()).toEqual({one: 1});
  });

  it('gives up a look that nobody answers', async () => {
    jest.useFakeTimers();
    neverAnswer();
    const outcome = queryUncached(createGraphQLClient(), One, {}).catch((error: Error) => error);
    await jest.advanceTimersByTimeAsync(10_100);
    expect(await outcome).toBeInstanceOf(TypeError);
  });

  it('drops the errors inside an answer to a one-off query, and fails a mutation for them', async () => {
    answer = () => ({body: {data: {one: null}, errors: [{message: 'No'}]}});
    const client = createGraphQLClient();
    expect(await client.query({query: One})).toEqual({data: {one: null}});
    await expect(client.mutate({mutation: change})).rejects.toBeInstanceOf(CombinedGraphQLErrors);
    expect(sent).toHaveLength(2);
  });

  it('leaves the values of variables out of crash reports', async () => {
    const breadcrumb = jest.spyOn(crashReports, 'addBreadcrumb');
    answer = () => ({body: {errors: [{message: 'No'}]}});
    await createGraphQLClient()
      .mutate({mutation: change, variables: {token: 'secret'}})
      .catch(() => undefined);
    expect(breadcrumb).toHaveBeenCalledWith({
      message: 'GraphQL Error',
      type: 'http',
      category: 'graphql',
      data: {operation: 'Change', variables: ['token']},
    });
  });

  it.each([
    ['the login in force', true, {}, 1],
    ['nobody', false, {}, 0],
    ['a request without the token', true, {asUnauthenticated: true}, 0],
    ['a login that has ended', true, {token: 'earlier'}, 0],
  ])('a refusal of %s ends the login: %s, %j', async (_case, isAuthenticated, context, reloads) => {
    jest.useFakeTimers();
    if (!isAuthenticated) setLoginInForce(null);
    answer = () => ({status: 401, body: {}});
    createGraphQLClient()
      .query({query: One, context})
      .catch(() => undefined);
    await jest.advanceTimersByTimeAsync(6100);
    expect(updateService.reload).toHaveBeenCalledTimes(reloads);
    expect(currentLogin.token).toBe(isAuthenticated && !reloads ? 'mine' : null);
    expect(keyValueStore.get(LOGIN_ENDED_KEY)).toBe(reloads ? 'true' : null);
  });

  it('writes dates with plain letters, whatever the phone calls its time zone', async () => {
    jest
      .spyOn(Date.prototype, 'toString')
      .mockReturnValue('Fri Jan 01 2027 00:00:00 GMT+0100 (Mitteleuropäische Zeit)');
    updateService.createdAt = new Date();
    await createGraphQLClient().query({query: One});
    expect(sent[0]?.headers['x-user-mobile-applied-ota-created-at']).toBe('Fri Jan 01 2027 00:00:00 GMT+0100');
  });
});
