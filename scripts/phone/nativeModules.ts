import {getConfig} from 'expo/config';

import {createDemoBackend} from '../../demo/backend';
import {ROOT} from '../run';

import {noopProxy} from './noopProxy';

const BACKEND = 'http://demo';

/** What the app was built with. An Android project keeps it beside the code. */
function readManifest() {
  Object.assign(process.env, {APP_ENV: 'RELEASE', API_URL_EU: `${BACKEND}/eu`, API_URL_US: `${BACKEND}/us`});
  return JSON.stringify(getConfig(ROOT, {isPublicConfig: true}).exp);
}

function createStorage() {
  const records = new Map<string, string>();
  const listeners = new Set<(key: string) => void>();
  const tell = (key: string) => listeners.forEach(listener => listener(key));
  return {
    getString: (key: string) => records.get(key),
    contains: (key: string) => records.has(key),
    getAllKeys: () => [...records.keys()],
    set(key: string, value: string) {
      records.set(key, value);
      tell(key);
    },
    remove(key: string) {
      records.delete(key);
      tell(key);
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
  toEngine: (value: object) => object;
}

/** The phone's native modules. Those that nobody has written down here answer too, but nothing of use. */
export function createNativeModules({engine, emit, toEngine}: Phone) {
  const backend = createDemoBackend();
  const storage = createStorage();
  const secrets = new Map<string, string>();

  /** React Native's own `fetch` asks here. Expo's doesn't, and phones must not have it: it takes half an answer for a whole one. */
  async function sendRequest(
    method: string,
    url: string,
    id: number,
    headers: [string, string][],
    {string: body}: {string?: string},
  ) {
    const isKnown = url.startsWith(BACKEND);
    const response = isKnown
      ? await backend.fetch(new Request(url, {method, headers, body}))
      : new Response(null, {status: 204});
    const text = await response.text();
    emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
    emit('didReceiveNetworkData', [id, {blobId: `${id}`, offset: 0, size: text.length, text}]);
    emit('didCompleteNetworkResponse', [id, null, false]);
  }

  const display = {width: 1080, height: 2400, scale: 3, fontScale: 1, densityDpi: 480};
  const described: Record<string, object> = {
    DeviceInfo: {
      getConstants: () => toEngine({Dimensions: {windowPhysicalPixels: display, screenPhysicalPixels: display}}),
    },
    ExponentConstants: {manifest: readManifest()},
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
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
        const createHybridObject = (name: string) =>
          name === 'MMKVFactory' ? {createMMKV: () => storage, initializeMMKV() {}} : noopProxy();
        engine.NitroModulesProxy = {createHybridObject};
      },
    },
    ReanimatedModule: {installTurboModule: () => void (engine.__reanimatedModuleProxy = noopProxy())},
    WorkletsModule: {installTurboModule: () => void (engine.__workletsModuleProxy = noopProxy())},
  };
  return new Proxy<Record<string, object>>(
    {},
    {get: (modules, name: string) => (modules[name] ??= Object.assign(noopProxy(), described[name]))},
  );
}
