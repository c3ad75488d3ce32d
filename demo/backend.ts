/*
 * Answers the app's HTTP requests from data in memory, for two regions, and serves the pages under
 * /demo that control it. A request enters through `fetch`, which checks its origin, runs `route`
 * in the user's time zone and adds the CORS headers. `route` hands /demo paths to
 * `handleDemoPage`; for other paths it first applies a matching fault, then picks the region's
 * store for `handleRegion`. The stores, faults and push service live in the closure of
 * `createDemoBackend`, so each backend has its own. Handlers get their store as an argument, so a
 * request that is running during a reset finishes with the old one.
 */
import {coachAccountIds} from './access';
import type {DemoContext, Region} from './context';
import {inTimeZone} from './dates';
import {createPushService, streamEvents} from './eventStreams';
import {createFaults, type Fault, wait} from './faults';
import {getProduct} from './features/foodDiary';
import {executeOperation, type Operation} from './graphql';
import {type Content, sampleFile} from './media';
import {homePage, mailPage, page, triggerNotification} from './pages';
import {draw} from './pictures';
import {MaintenanceStatus} from './resolverTypes.generated';
import {handleSignIn, mailMagicLink} from './signIn';
import {createStore, type DemoStore} from './store';
import {readToken} from './tokens';

/** Whether the path belongs to the backend. All others belong to the app. */
export const isBackendPath = (path: string) => /^\/(eu|us|demo|food-facts)(\/|$)/.test(path);

const html = (content: string) => new Response(content, {headers: {'content-type': 'text/html; charset=utf-8'}});
const json = (value: unknown, status = 200) =>
  new Response(JSON.stringify(value), {status, headers: {'content-type': 'application/json'}});
const notFound = () => new Response('Not found', {status: 404});
/**
 * Status 303 makes the browser load the next page with GET, so reloading that page doesn't submit
 * the form again.
 */
const seeOther = (location: string) => new Response(null, {status: 303, headers: {location}});

/**
 * Simulates a broken connection. Over a kept-alive connection, browsers automatically retry a request that gets no response, so send
 * an invalid one: it has two lengths.
 */
function breakConnection({headers}: Request) {
  // Without this header, as for a `Request` that a test builds, `fetch` rejects with the error
  // type that the platform's own fetch uses for network failures.
  if (headers.get('connection') !== 'keep-alive') throw new TypeError('Network request failed');
  return new Response(null, {headers: {'content-length': '1, 2'}});
}

/** Null if the token is invalid. */
function createContext(request: Request, store: DemoStore, baseUrl: string): DemoContext | null {
  const token = request.headers.get('authorization')?.replace(/^Token /, '');
  // A missing token isn't an error: operations still run, but without an account. Null is kept for
  // a token that was sent and doesn't hold.
  if (!token) return {store, baseUrl, account: null, client: null, coachId: null};
  const claims = readToken(token);
  const account = store.accounts.find(({id}) => id === claims?.accountId);
  // The token must name an account of this store, its region and its current generation.
  // /demo/expire raises the generation, so a token that carries 3 is refused once the store is at
  // 4.
  if (!account || claims?.region !== store.region || claims.generation !== store.generation) return null;
  const selectedCoachId = request.headers.get('x-vexia-coach-id');
  // Revoked memberships go first. A header that names a revoked or unknown coach therefore falls
  // back to the first remaining membership, and without one both `client` and `coachId` are null.
  const memberships = account.memberships.filter(({isRevoked}) => !isRevoked);
  const membership = memberships.find(({coachId}) => coachId === selectedCoachId) ?? memberships[0];
  const client = store.clients.find(({id}) => id === membership?.clientId) ?? null;
  return {store, baseUrl, account, client, coachId: membership?.coachId ?? null};
}

/** Supports range requests, which video players need. */
function sendContent({type, bytes}: Content, range: string | null, isDownload: boolean) {
  const headers: Record<string, string> = {
    'content-type': type,
    'accept-ranges': 'bytes',
    'cache-control': 'private, max-age=86400',
    // Uploaded files must not run scripts on this origin.
    'content-security-policy': "sandbox; default-src 'none'; style-src 'unsafe-inline'",
    'x-content-type-options': 'nosniff',
    ...(isDownload ? {'content-disposition': 'attachment'} : {}),
  };
  // Only a single range matches. Anything else, such as a list of ranges, leaves both parts
  // undefined, and the whole content is sent with status 200.
  const [, first, last] = range?.match(/^bytes=(\d*)-(\d*)$/) ?? [];
  if (!first && !last) return new Response(Buffer.from(bytes), {headers});
  // Without a first position, the number counts from the end: for 2000 bytes, "bytes=-500" starts
  // at 1500 and ends at 1999.
  const start = first ? Number(first) : bytes.length - Number(last);
  // `end` is inclusive and limited to the last byte: for 2000 bytes, "bytes=0-9999" ends at 1999.
  // "bytes=2000-" starts after that and gets status 416 below.
  const end = first && last ? Math.min(Number(last), bytes.length - 1) : bytes.length - 1;
  if (start < 0 || start > end)
    return new Response(null, {status: 416, headers: {'content-range': `bytes */${bytes.length}`}});
  headers['content-range'] = `bytes ${start}-${end}/${bytes.length}`;
  // `subarray` excludes its end, but the header includes it, hence the 1: "bytes=0-1" sends two
  // bytes.
  return new Response(Buffer.from(bytes.subarray(start, end + 1)), {status: 206, headers});
}

function sendFile(id: string, query: URLSearchParams, range: string | null, store: DemoStore) {
  // A missing, zero or unreadable size becomes undefined, and 5000 becomes 2000, which limits how
  // large a drawing can be requested.
  const size = (name: string) => Math.min(Number(query.get(name)) || 0, 2000) || undefined;
  const drawing = draw(id, size('width'), size('height'));
  // The first source that knows the id wins: a drawing, then an upload, then a sample file.
  const content = drawing
    ? {type: 'image/svg+xml', bytes: Buffer.from(drawing)}
    : (store.uploadedContent(id) ?? sampleFile(id));
  return content ? sendContent(content, range, query.has('download')) : notFound();
}

/** The chat of a live session. */
const streamChat = (sessionId: string, {chatListeners}: DemoStore) =>
  streamEvents(send => {
    // Each connection creates its own function, which is the key in the map. Several connections
    // can thus follow the same session, and closing one removes only its own entry.
    const listener = (message: object) => send('newLiveSessionMessage', message);
    // Register before announcing that the stream is ready, or a message sent right after the
    // announcement could be missed.
    chatListeners.set(listener, sessionId);
    send('streamReady', {});
    return () => void chatListeners.delete(listener);
  });

export function createDemoBackend() {
  const faults = createFaults();
  // Created once, outside `create`, so both regions share it, and open connections and registered
  // devices survive a reset.
  const pushService = createPushService();
  const create = () => ({EU: createStore('EU', pushService), US: createStore('US', pushService)});
  let stores: Record<Region, DemoStore> = create();
  // A function rather than an array, because `reset` replaces `stores` and an array would keep the
  // old ones.
  const all = () => Object.values(stores);

  function reset() {
    stores = create();
    faults.clear();
  }

  async function handleGraphQL(request: Request, store: DemoStore, baseUrl: string) {
    const context = createContext(request, store, baseUrl);
    if (!context) return new Response('Unauthorized', {status: 401});
    const body = (await request.json()) as Operation | Operation[];
    // A single operation is treated as a batch of one. The operations of a batch run concurrently,
    // but the results keep the order of the request, by which the client matches them.
    const results = await Promise.all([body].flat().map(operation => executeOperation(operation, context, faults)));
    // A response has only one status, so the first result with a status decides for the whole
    // batch and the other answers are dropped. The check is for undefined because 0 is a valid
    // value: it breaks the connection.
    const status = results.find(result => result.status !== undefined)?.status;
    if (status === 0) return breakConnection(request);
    if (status !== undefined) return new Response('Simulated failure', {status});
    const answers = results.map(({data, errors}) => ({data, errors}));
    // Answers in the shape of the request: a list for a list, a single object for a single
    // operation.
    return json(Array.isArray(body) ? answers : answers[0]);
  }

  async function handleRegion(
    request: Request,
    store: DemoStore,
    path: string,
    query: URLSearchParams,
    baseUrl: string,
  ) {
    if (path === '/graphql' && request.method === 'POST') return handleGraphQL(request, store, baseUrl);
    const [, folder, id = ''] = path.match(/^\/(files|posters|uploads|api\/events\/liveSessionChat)\/(.+)$/) ?? [];
    if (folder === 'files') return sendFile(decodeURIComponent(id), query, request.headers.get('range'), store);
    // The id gets a prefix that selects a drawing: "7" becomes "drawn.workout.7". Ranges are
    // ignored here, so the whole picture is sent.
    if (folder === 'posters') return sendFile(`drawn.workout.${id}`, query, null, store);
    if (folder === 'uploads' && request.method === 'PUT') {
      const type = request.headers.get('content-type') ?? 'application/octet-stream';
      // The store decides whether it expects this id. If not, the upload gets status 404, after
      // its body has been read.
      const isKnown = store.receiveUpload(id, {type, bytes: new Uint8Array(await request.arrayBuffer())});
      return isKnown ? new Response('Stored') : notFound();
    }
    // The context is null for an invalid token and has no account without a token. The optional
    // chaining refuses both.
    if (folder)
      return createContext(request, store, baseUrl)?.account
        ? streamChat(id, store)
        : new Response('Unauthorized', {status: 401});
    // A web page that a lesson embeds.
    if (path === '/pages/stretching')
      return html(
        page(
          'Two minutes for the hips',
          '<p>Kneel, push the hip forward, breathe.</p><p><a href="/demo/mail">More</a></p>',
        ),
      );
    if (path.endsWith('/data-policy'))
      return html(page('Data policy', '<p>The demo only keeps your data in memory, until it restarts.</p>'));
    if (path === '/referral-terms')
      return html(page('Referral terms', '<p>The gift cards in the demo have no value.</p>'));
    // Sign-in comes last and returns nothing for a path that it doesn't handle.
    return (await handleSignIn(request, path, query, store)) ?? notFound();
  }

  async function handleDemoPage(request: Request, path: string, origin: string) {
    if (request.method !== 'POST') {
      // Tells the browser version that it runs with the demo backend.
      if (path === '/demo/health') return json({hasSamples: true});
      const [, pushToken] = path.match(/^\/demo\/notifications\/(.+)$/) ?? [];
      if (pushToken) return pushService.connect(pushToken, request.headers.get('last-event-id'));
      return path === '/demo/mail'
        ? html(mailPage(all()))
        : path === '/demo'
          ? html(homePage(all(), faults))
          : notFound();
    }
    const form = new URLSearchParams(await request.text());
    // The field holds a region and an email address, separated by a space. Without the field, no
    // account is found and the region falls back to EU.
    const [region, email] = (form.get('account') ?? '').split(' ');
    const selectedStore = stores[region === 'US' ? 'US' : 'EU'];
    const account = selectedStore.accounts.find(one => one.email === email);
    if (path === '/demo/magic-link') {
      if (account) mailMagicLink(selectedStore, account, origin);
      return seeOther('/demo/mail');
    }
    if (path === '/demo/notification') {
      const [client] = stores.EU.clients;
      const data = triggerNotification(form.get('title') ?? '', stores.EU);
      // The recipients are the first EU client and the accounts of that client's coach, whatever
      // the title.
      if (data)
        pushService.notify([client!.accountId, ...coachAccountIds({store: stores.EU, coachId: client!.coachId})], data);
      return json(data);
    }
    if (path === '/demo/faults') {
      // An empty field must become undefined, not 0, since a status of 0 breaks the connection.
      // The text "0" is truthy, so it still gives 0.
      const number = (name: string) => (form.get(name) ? Number(form.get(name)) : undefined);
      const fault: Fault = {
        match: form.get('match') ?? '',
        delay: number('delay'),
        status: number('status'),
        message: form.get('message') || undefined,
        field: form.get('field') || undefined,
        times: number('times'),
      };
      faults.add(fault);
    } else if (path === '/demo/faults/clear') faults.clear();
    else if (path === '/demo/language' && account) account.locale = form.get('locale') ?? account.locale;
    else if (path === '/demo/expire') for (const store of all()) store.generation++;
    else if (path === '/demo/maintenance') {
      // A missing or unknown status becomes null, which ends the maintenance in both regions.
      const status = Object.values(MaintenanceStatus).find(one => one === form.get('status')) ?? null;
      for (const store of all()) store.maintenanceStatus = status;
    } else if (path === '/demo/reset') reset();
    else return notFound();
    return seeOther('/demo');
  }

  async function route(request: Request) {
    const {origin, pathname, searchParams} = new URL(request.url);
    // Comes before the faults, so that the page that clears them stays reachable even if a fault
    // matches every path.
    if (pathname === '/demo' || pathname.startsWith('/demo/')) return handleDemoPage(request, pathname, origin);
    const fault = faults.take(pathname);
    await wait(fault?.delay);
    // Must be checked before the truthiness check below, which would let 0 pass as no failure. A
    // fault without a status only delays the request.
    if (fault?.status === 0) return breakConnection(request);
    if (fault?.status) return new Response('Simulated failure', {status: fault.status});
    // Replaces Open Food Facts.
    const [, barcode] = pathname.match(/\/api\/v2\/product\/([^/]+)$/) ?? [];
    if (barcode) return json(getProduct(decodeURIComponent(barcode)));
    // A build with a single API URL sends no region.
    const [, region, path] = pathname.match(/^\/(eu|us)(\/.*)$/) ?? [null, 'eu', pathname];
    // "/us/graphql" gives the US store, the path "/graphql" and a base URL that ends in "/us". A
    // path without a region gets "/eu" in its base URL, so links built from it do name the region.
    return handleRegion(request, stores[region === 'us' ? 'US' : 'EU'], path!, searchParams, `${origin}/${region}`);
  }

  return {
    /** Responds like the real server. Rejects if a fault breaks the connection. */
    async fetch(request: Request): Promise<Response> {
      const origin = request.headers.get('origin');
      const isAllowed = !origin || origin === new URL(request.url).origin || /^http:\/\/localhost(:\d+)?$/.test(origin);
      // Another website that is open in the browser. Development servers run on localhost too.
      if (!isAllowed) return new Response('Forbidden', {status: 403});
      // A missing or empty header must become undefined, which stands for the server's time zone.
      // `Intl.DateTimeFormat` throws for null or an empty name.
      const timeZone = request.headers.get('x-user-mobile-timezone') || undefined;
      const response =
        request.method === 'OPTIONS'
          ? new Response(null, {status: 204})
          : await inTimeZone(timeZone, () => route(request));
      response.headers.set('vary', 'origin');
      // Set on failures too, or the browser would hide their status from the app.
      if (origin) response.headers.set('access-control-allow-origin', origin);
      response.headers.set('access-control-allow-methods', 'GET, POST, PUT');
      // Repeats the headers that the preflight asks for, because a wildcard doesn't cover
      // `authorization`.
      response.headers.set(
        'access-control-allow-headers',
        request.headers.get('access-control-request-headers') ?? '*',
      );
      response.headers.set('access-control-expose-headers', 'retry-after');
      return response;
    },
    faults,
    reset,
    /** For tests that prepare or check data. */
    store(region: Region = 'EU') {
      // Looks up the current store, so call this again after a reset.
      const store = stores[region];
      // Create all lazy fields now, or they would be derived from data that the test changes. Clients without a demo account only
      // need the fields of the coach's client list.
      const demoAccounts = new Set(store.accounts.filter(({purpose}) => purpose).map(({id}) => id));
      store.clients.forEach(client =>
        demoAccounts.has(client.accountId ?? '') ? Object.keys(client) : client.messages,
      );
      return store;
    },
  };
}

export type DemoBackend = ReturnType<typeof createDemoBackend>;
