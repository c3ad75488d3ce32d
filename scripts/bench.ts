/*
 * Measures how fast the browser version of the app starts and reacts to taps, and prints a report.
 * `bench` builds the app, serves it with a demo backend and launches one browser. It signs in once
 * per role and hands the stored login to fresh contexts, so that measurements don't share a page
 * by accident. Start times come from performance marks inside the page; tap times are compared
 * with a tap that changes nothing, measured beforehand on the same computer.
 */
import {type Browser, type BrowserContext, chromium} from '@playwright/test';

import {createDemoBackend} from '../demo/backend';
import {PASSWORD} from '../demo/store';
import {browser as launchOptions} from '../e2e/browser';

import {CLIENT_FLOWS, COACH_FLOWS} from './benchFlows';
import {buildForBrowser} from './build';
import {seconds} from './run';
import {measureIdleTap, measureMemory, type Memory, recordTaps, runFlows, type TapTimes} from './runFlows';
import {startServer} from './server';

/**
 * An odd number, so that the median is the value in the middle.
 */
const RUNS = 5;
const ROUNDS = 20;
/**
 * With 20 rounds, this gives four memory figures. `ROUNDS` should stay a multiple of it, or the
 * last rounds go without one.
 */
const ROUNDS_PER_MEMORY_FIGURE = 5;
const CPU_SLOWDOWN = 4;
/** Taps that take longer than this many times the baseline feel slow. */
const MAX_TAP_RATIO = 3;
const CLIENTS_OF_COACH = 2000;
const SLOWEST_COUNT = 5;
/** Set by the app with `performance.mark`. */
const MARKS = {prepared: 'prepared', splashOver: 'splash-over'};

/**
 * Milliseconds since the page began to load. The optional ones stay undefined if the page has not
 * set the mark.
 */
interface Start {
  usable: number;
  prepared?: number;
  splashOver?: number;
}

type Login = Awaited<ReturnType<BrowserContext['storageState']>>;

const PHONE = {viewport: {width: 390, height: 844}, locale: 'en-US'};

/** Opens a URL with an empty browser cache, and waits for a selector. */
async function measureStart(
  browser: Browser,
  url: string,
  selector: string,
  slowdown: number,
  storageState?: Login,
): Promise<Start> {
  const context = await browser.newContext({...PHONE, storageState});
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Has to come before `goto`, so that loading the page is slowed down too.
  await session.send('Emulation.setCPUThrottlingRate', {rate: slowdown});
  // Measured in the page, to exclude the communication with the browser.
  await page.addInitScript(awaited => {
    // Watches from before the first element exists, and stops at the first match, so the mark is
    // set once.
    new MutationObserver((_, observer) => {
      if (!document.querySelector(awaited)) return;
      observer.disconnect();
      // The frame callback runs before the browser paints, and the timeout after it, so the time
      // includes drawing the first frame with the element.
      requestAnimationFrame(() => setTimeout(() => performance.mark('usable')));
    }).observe(document, {childList: true, subtree: true, attributes: true});
  }, selector);
  await page.goto(url);
  await page.waitForFunction(() => performance.getEntriesByName('usable').length > 0, null, {timeout: 60_000});
  const marks = await page.evaluate(() =>
    performance.getEntriesByType('mark').map(({name, startTime}) => ({name, startTime})),
  );
  await context.close();
  const at = (wanted: string) => marks.find(({name}) => name === wanted)?.startTime;
  return {
    usable: at('usable')!,
    prepared: at(MARKS.prepared),
    splashOver: at(MARKS.splashOver),
  };
}

/**
 * Sorts the passed array in place. [5, 1, 4, 2, 3] gives 3; with an even count it takes the upper
 * of the two middle values, so [1, 2, 3, 4] also gives 3. An empty array gives undefined despite
 * the type.
 */
const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

async function repeat(measure: () => Promise<Start>) {
  const starts: Start[] = [];
  for (let count = 0; count < RUNS; count++) starts.push(await measure());
  // Gives a median only if the mark was set in every run. If it is missing in one of five, the
  // result is undefined, and the report says "not marked".
  const middle = (read: (start: Start) => number | undefined) => {
    const values = starts.flatMap(start => read(start) ?? []);
    return values.length === RUNS ? median(values) : undefined;
  };
  return {
    usable: middle(start => start.usable)!,
    prepared: middle(start => start.prepared),
    splashOver: middle(start => start.splashOver),
  };
}

async function signIn(browser: Browser, url: string, email: string) {
  const context = await browser.newContext(PHONE);
  const page = await context.newPage();
  await page.goto(url);
  await page.getByTestId('EmailInput').fill(email);
  await page.getByTestId('passwordInput').fill(PASSWORD);
  await page.getByTestId('loginButton').click();
  // The login is complete once the tabs show; reading the storage earlier could miss it.
  await page.locator(TAB).first().waitFor();
  // IndexedDB is left out by default, so it has to be asked for.
  const state = await context.storageState({indexedDB: true});
  await context.close();
  return state;
}

/** Opens a page with a slowed-down CPU. */
async function openOnSlowPhone(browser: Browser, url: string, isThere: string, login?: Login) {
  const context = await browser.newContext({...PHONE, storageState: login});
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  // Called before `goto`, so that the recording is in place when the page loads.
  await recordTaps(page);
  await page.goto(url);
  await page.locator(isThere).first().waitFor();
  // Slows down only after the page is ready, because its start isn't part of these measurements.
  await session.send('Emulation.setCPUThrottlingRate', {rate: CPU_SLOWDOWN});
  return {context, page, session};
}

/**
 * Uses the sign-in screen, which needs no login. The result is the unit in which the report
 * expresses other taps.
 */
async function measureBaseline(browser: Browser, url: string) {
  const {context, page} = await openOnSlowPhone(browser, url, SIGN_IN);
  const time = await measureIdleTap(page);
  await context.close();
  return time;
}

/** Logs its progress, because it takes minutes. */
async function measureFlows(browser: Browser, {who, url, login, flows}: FlowOptions) {
  const runs: TapTimes[] = [];
  const memory: Memory[] = [];
  console.log(`\nFlows of the ${who}`);
  for (let run = 0; run < RUNS; run++) {
    const {context, page, session} = await openOnSlowPhone(browser, url, TAB, login);
    // Collects the times by name of the tap. The rounds of one page share the map, so the first
    // entry is the tap on a fresh page.
    const presses: TapTimes = new Map();
    // First taps are measured on several fresh pages, memory only on the first one.
    const rounds = run === 0 ? ROUNDS : 1;
    for (let round = 1; round <= rounds; round++) {
      const start = Date.now();
      const isFirst = run === 0 && round === 1;
      // Prints the names of the flows in the very first round only.
      await runFlows(page, flows, presses, isFirst ? flow => console.log(`  ${flow}`) : undefined);
      if (run === 0 && round % ROUNDS_PER_MEMORY_FIGURE === 0) memory.push(await measureMemory(session));
      console.log(
        `  ${run === 0 ? `Round ${round} of ${rounds}` : `Fresh page ${run} of ${RUNS - 1}`}: ${seconds(start)}`,
      );
    }
    runs.push(presses);
    await context.close();
  }
  // `first` is the median of the first taps on the five pages. `afterwards` skips that first tap
  // and uses the rest of the first page, which is the only one with 20 rounds; the fresh pages add
  // nothing to it.
  const presses = [...runs[0]!].map(([name, [, ...later]]) => {
    const first = median(runs.flatMap(run => run.get(name)?.[0] ?? []));
    const afterwards = median(later);
    // The slower of the two figures decides both the order in the report and whether a tap counts
    // as slow.
    return {name, first, afterwards, longest: Math.max(first, afterwards)};
  });
  return {presses: presses.sort((a, b) => b.longest - a.longest), memory};
}

/** The first screen is usable once its tabs are visible. */
const TAB = '[role="tab"]';
const SIGN_IN = '[data-testid="loginButton"]';

const ms = (value: number | undefined) => (value === undefined ? 'not marked' : `${Math.round(value)} ms`);

async function reportStart(browser: Browser, url: string, login: Login) {
  // Both screens are measured at full speed and slowed down. Without a login the app shows the
  // sign-in screen, with one the tabs.
  for (const slowdown of [1, CPU_SLOWDOWN]) {
    const signIn = await repeat(() => measureStart(browser, url, SIGN_IN, slowdown));
    const start = await repeat(() => measureStart(browser, url, TAB, slowdown, login));
    console.log(`
${slowdown === 1 ? 'At full speed' : `With the CPU slowed down ${slowdown} times`} (median of ${RUNS} first visits)
  Preparation done        ${ms(start.prepared)}
  Splash over             ${ms(start.splashOver)}
  Today usable            ${ms(start.usable)}${start.splashOver === undefined ? '' : `, ${ms(start.usable - start.splashOver)} after the splash`}
  Sign-in usable          ${ms(signIn.usable)}`);
  }
}

interface FlowOptions {
  who: string;
  url: string;
  login: Login;
  flows: string[][];
  /** Duration of a tap that changes nothing, on this computer */
  shortest: number;
}

async function reportFlows(browser: Browser, options: FlowOptions) {
  const {who, flows, shortest} = options;
  // The filter from the command line may leave no flows for a role, and there would be no median
  // to print.
  if (flows.length === 0) return;
  const {presses, memory} = await measureFlows(browser, options);
  const late = presses.filter(({longest}) => longest > MAX_TAP_RATIO * shortest);
  // Shows every slow tap, but at least five taps: 2 slow ones print 5 lines, 8 print 8. Since the
  // list is sorted by `longest`, the slow ones are at its front.
  const shown = presses.slice(0, Math.max(SLOWEST_COUNT, late.length));
  const times = (time: number) => `${(time / shortest).toFixed(1)} times`;
  // Index 0 stands for round 5, index 3 for round 20.
  const memoryLine = ({megabytes, elements}: Memory, index: number) =>
    `  after ${String((index + 1) * ROUNDS_PER_MEMORY_FIGURE).padStart(2)} rounds  ${megabytes.toFixed(1)} MB, ${elements} elements`;
  console.log(`
Time from a ${who}'s tap to the next frame, with the CPU slowed down ${CPU_SLOWDOWN} times (first time and afterwards, medians)
${shown.map(({name, first, afterwards}) => `  ${ms(first).padStart(6)} ${ms(afterwards).padStart(6)}  ${name}`).join('\n')}
  The median tap takes ${times(median(presses.map(({longest}) => longest)))} as long as one that changes nothing (${ms(shortest)}),
  ${late.length} of ${presses.length} take more than ${MAX_TAP_RATIO} times as long.

Memory
${memory.map(memoryLine).join('\n')}
  It's a leak if every line grows by more than a few hundred kilobytes or elements. Single jumps are caches that fill up.`);
}

/** `npm run bench -- chat` only runs the flows that contain "chat", and doesn't measure the startup. */
const wanted = process.argv[2]?.toLowerCase();
/**
 * One matching name keeps the whole flow, because its taps build on each other.
 */
const choose = (flows: string[][]) =>
  wanted ? flows.filter(flow => flow.some(name => name.toLowerCase().includes(wanted))) : flows;

async function bench() {
  const folder = await buildForBrowser();
  const backend = createDemoBackend();
  // A flow opens this workout in the list of the current week. Without a duration, it completes no goal, whose celebration would cover
  // the screen.
  const workout = backend.store().clients[0]!.activities.find(one => one.workoutActivity?.title === 'Upper body');
  Object.assign(workout!, {trackedAt: new Date().toISOString(), durationInSeconds: 0});
  // Port 0 lets the system choose a free port, so the address has to be taken from `app.url`.
  const app = await startServer({backend, port: 0, folder});
  const browser = await chromium.launch(await launchOptions());
  try {
    const login = await signIn(browser, app.url, 'client@demo.test');
    if (!wanted) await reportStart(browser, app.url, login);
    const shortest = await measureBaseline(browser, app.url);
    await reportFlows(browser, {who: 'client', url: app.url, login, flows: choose(CLIENT_FLOWS), shortest});
    // Generated only after the client's flows, so that those are measured with the small store.
    backend.store().generateClients(CLIENTS_OF_COACH);
    const coach = await signIn(browser, app.url, 'coach@demo.test');
    await reportFlows(browser, {who: 'coach', url: app.url, login: coach, flows: choose(COACH_FLOWS), shortest});
  } finally {
    // Runs after a failure too; an open browser or server could otherwise keep the process alive.
    await browser.close();
    app.stop();
  }
}

// Has to stay below the constants: `bench` and its helpers read `TAB`, `SIGN_IN` and `wanted`,
// which don't exist until their lines have run. Setting `exitCode` reports the failure without
// cutting off output.
bench().catch((error: unknown) => {
  console.error(error);
  process.exitCode = 1;
});
