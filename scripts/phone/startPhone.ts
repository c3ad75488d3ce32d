import {randomUUID} from 'node:crypto';
import {readFileSync} from 'node:fs';
import {createContext, runInContext} from 'node:vm';

import {createNativeModules} from './nativeModules';
import {noopProxy} from './noopProxy';
import {createViews} from './views';

/** Node.js knows more than the phone's engine. Lint says so for the app's own code, and here its packages are tried too. */
const MAKE_ENGINE = `
  delete Array.fromAsync;
  delete Array.prototype.toSorted;
  delete Map.groupBy;
  delete Object.groupBy;
  delete Promise.try;
  delete Promise.withResolvers;
  Intl = (({Collator, DateTimeFormat, NumberFormat}) => ({Collator, DateTimeFormat, NumberFormat}))(Intl);
  Error.stackTraceLimit = 50;
`;

/** What a released app says on its console is told from this level on. */
const ERROR = 3;

type Callback = (...values: unknown[]) => void;

interface Callable {
  emit: (event: string, details: unknown) => void;
  runApplication: (name: string, parameters: object) => void;
}

/** Starts the app as a phone does it: in an engine that has nothing but the language, and what native code adds. */
export function startPhone(bundle: string, onError: (error: Error) => void) {
  const engine = createContext({}) as Record<string, unknown>;
  const run = (script: string) => runInContext(script, engine) as unknown;
  run(MAKE_ENGINE);

  // Objects from outside have other prototypes, by which the app would not take them for plain ones.
  const parse = run('JSON.parse') as typeof JSON.parse;
  const toEngine = (value: object) => parse(JSON.stringify(value)) as object;

  const callable = new Map<string, () => Callable>();
  const emit = (event: string, details: object) =>
    callable.get('RCTDeviceEventEmitter')!().emit(event, toEngine(details));

  const views = createViews(toEngine);
  const modules = createNativeModules({engine, emit, toEngine});
  Object.assign(engine, {
    // Phones know timers by their numbers.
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
