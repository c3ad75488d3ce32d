import {randomUUID} from 'node:crypto';
import {readFileSync} from 'node:fs';
import {createContext, runInContext} from 'node:vm';

import {createNativeModules} from './nativeModules';
import {noopProxy} from './noopProxy';
import {createViews} from './views';

/** Removes what Hermes doesn't support. Lint checks this for the app's own code, but not for its packages. */
const ENGINE_SETUP = `
  delete Array.fromAsync;
  delete Array.prototype.toSorted;
  delete Map.groupBy;
  delete Object.groupBy;
  delete Promise.try;
  delete Promise.withResolvers;
  Intl = (({Collator, DateTimeFormat, NumberFormat}) => ({Collator, DateTimeFormat, NumberFormat}))(Intl);
  Error.stackTraceLimit = 50;
`;

/** Console messages below this level are ignored. */
const ERROR = 3;

type Callback = (...values: unknown[]) => void;

interface Callable {
  emit: (event: string, details: unknown) => void;
  runApplication: (name: string, parameters: object) => void;
}

/** Runs the app as on a phone: with only the language itself and what native code provides. */
export function startPhone(bundle: string, onError: (error: Error) => void) {
  const engine = createContext({}) as Record<string, unknown>;
  const run = (script: string) => runInContext(script, engine) as unknown;
  run(ENGINE_SETUP);

  // Objects created outside have other prototypes, so the app wouldn't recognize them as plain objects.
  const parse = run('JSON.parse') as typeof JSON.parse;
  const toEngine = (value: object) => parse(JSON.stringify(value)) as object;

  const callable = new Map<string, () => Callable>();
  const emit = (event: string, details: object) =>
    callable.get('RCTDeviceEventEmitter')!().emit(event, toEngine(details));

  const views = createViews(toEngine);
  const modules = createNativeModules({engine, emit, toEngine});
  Object.assign(engine, {
    // React Native expects timer ids to be numbers.
    setTimeout: (call: Callback, delay?: number, ...values: unknown[]) => Number(setTimeout(call, delay, ...values)),
    setInterval: (call: Callback, delay?: number, ...values: unknown[]) => Number(setInterval(call, delay, ...values)),
    requestAnimationFrame: (draw: (time: number) => void) => Number(setTimeout(() => draw(performance.now()), 16)),
    clearTimeout,
    clearInterval: clearTimeout,
    cancelAnimationFrame: clearTimeout,
    queueMicrotask,
    performance: {now: () => performance.now()},
    TextEncoder,
    atob,
    btoa,
    nativeLoggingHook: (text: string, level: number) => level >= ERROR && console.error(text),
    HermesInternal: {hasPromise: () => true},
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: () => Callable) => void callable.set(name, get),
    RN$handleException(error: Error) {
      if (error.name !== 'console.error') onError(error);
      return true;
    },
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
    __nativeComponentRegistry__hasComponent: () => true,
    __turboModuleProxy: (name: string) => modules[name],
    nativeModuleProxy: modules,
    nativeFabricUIManager: views.manager,
    expo: Object.assign(noopProxy(), {modules, uuidv4: randomUUID}),
  });

  runInContext(readFileSync(bundle, 'utf8'), engine, {filename: bundle});
  callable.get('AppRegistry')!().runApplication('main', {rootTag: 1, fabric: true, initialProps: {}});
  return {...views, goBack: () => emit('hardwareBackPress', {})};
}
