/*
 * Stands in for Android's native side while the app's bundle runs in Node.js. Requests to the demo
 * address go to a demo backend in the same process, and stored values and secrets live in maps, so
 * they last only as long as the modules created with them. Responses return to the app as device
 * events, through emit.
 */
import {getConfig} from 'expo/config';

import {createDemoBackend} from '../../demo/backend';
import {ROOT} from '../run';

import {noopProxy} from './noopProxy';

/**
 * Serves only as a prefix: sendRequest passes URLs that start with it to the demo backend, without
 * using the network.
 */
const BACKEND = 'http://demo';

/** The app's configuration, which an Android build contains as a separate file. */
function readManifest() {
  // Has to come before getConfig, which evaluates the app's config with these variables.
  Object.assign(process.env, {APP_ENV: 'RELEASE', API_URL_EU: `${BACKEND}/eu`, API_URL_US: `${BACKEND}/us`});
  return JSON.stringify(getConfig(ROOT, {isPublicConfig: true}).exp);
}

/**
 * Listeners receive just the key and look up the value themselves, so records must change before
 * notify runs.
 */
function createStorage() {
  const records = new Map<string, string>();
  const listeners = new Set<(key: string) => void>();
  const notify = (key: string) => listeners.forEach(listener => listener(key));
  return {
    getString: (key: string) => records.get(key),
    contains: (key: string) => records.has(key),
    getAllKeys: () => [...records.keys()],
    set(key: string, value: string) {
      records.set(key, value);
      notify(key);
    },
    remove(key: string) {
      records.delete(key);
      notify(key);
    },
    addOnValueChangedListener(listener: (key: string) => void) {
      listeners.add(listener);
      return {remove: () => listeners.delete(listener)};
    },
  };
}

interface Phone {
  /** The engine's global object */
  engine: Record<string, unknown>;
  emit: (event: string, details: object) => void;
  /**
   * Copies a value through JSON, so functions and undefined properties are lost on the way.
   */
  toEngine: (value: object) => object;
}

/** Mocks the native modules. Those without an implementation here do nothing. */
export function createNativeModules({engine, emit, toEngine}: Phone) {
  const backend = createDemoBackend();
  const storage = createStorage();
  const secrets = new Map<string, string>();

  /** Only used by React Native's `fetch`. The app must not use Expo's, which accepts truncated responses. */
  async function sendRequest(
    method: string,
    url: string,
    id: number,
    headers: [string, string][],
    {string: body}: {string?: string},
  ) {
    const isBackend = url.startsWith(BACKEND);
    // A request to any other address gets an empty 204 response, so the app sees a success without
    // content.
    const response = isBackend
      ? await backend.fetch(new Request(url, {method, headers, body}))
      : new Response(null, {status: 204});
    const text = await response.text();
    // React Native matches the three events to the request by id and needs them in this order. In
    // the last one, null means no error and false means no timeout.
    emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
    emit('didReceiveNetworkData', [id, {blobId: `${id}`, offset: 0, size: text.length, text}]);
    emit('didCompleteNetworkResponse', [id, null, false]);
  }

  // In physical pixels: divided by the scale of 3, the app sees a screen of 360 × 800.
  const display = {width: 1080, height: 2400, scale: 3, fontScale: 1, densityDpi: 480};
  const implementations: Record<string, object> = {
    DeviceInfo: {
      getConstants: () => toEngine({Dimensions: {windowPhysicalPixels: display, screenPhysicalPixels: display}}),
    },
    ExponentConstants: {manifest: readManifest()},
    ExpoLocalization: {
      getCalendars: () => toEngine([{timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone}]),
    },
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
      // Expo passes the value before the key, the reverse of a Map's set.
      setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoUpdates: {manifest: undefined, manifestString: undefined},
    FileReaderModule: {readAsText: async ({text}: {text: string}) => text},
    IntentAndroid: {getInitialURL: async () => null},
    NativeIdleCallbacksCxx: {requestIdleCallback: (callback: () => void) => setTimeout(callback, 20)},
    NativeMicrotasksCxx: {queueMicrotask},
    Networking: {sendRequest},
    NitroModules: {
      install() {
        // Each createMMKV call returns the same storage, so instances share their keys. Other
        // hybrid objects do nothing.
        const createHybridObject = (name: string) =>
          name === 'MMKVFactory' ? {createMMKV: () => storage, initializeMMKV() {}} : noopProxy();
        engine.NitroModulesProxy = {createHybridObject};
      },
    },
    ReanimatedModule: {installTurboModule: () => void (engine.__reanimatedModuleProxy = noopProxy())},
    WorkletsModule: {installTurboModule: () => void (engine.__workletsModuleProxy = noopProxy())},
  };
  // Creates a module on first access and keeps it, so later reads get the same object. Assigned
  // properties take precedence over the proxy's fallback, even when undefined:
  // ExpoUpdates.manifest is undefined instead of another proxy.
  return new Proxy<Record<string, object>>(
    {},
    {get: (modules, name: string) => (modules[name] ??= Object.assign(noopProxy(), implementations[name]))},
  );
}
