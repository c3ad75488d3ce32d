import {type Browser, type BrowserContext, chromium} from '@playwright/test';

import {createDemoBackend} from '../demo/backend';
import {PASSWORD} from '../demo/store';
import {browser as launchOptions} from '../e2e/browser';

import {CLIENT_FLOWS, COACH_ROADS} from './benchFlows';
import {buildForBrowser} from './build';
import {seconds} from './run';
import {startServer} from './server';
import {measureMemory, type Memory, type Presses, pressNothing, walk, watchPresses} from './walk';

const RUNS = 5;
const ROUNDS = 10;
/** By then what stays open has drawn again, and React holds the second copy of it that it needs from then on. */
const SETTLED = 5;
const SLOWED = 4;
/** Times a press that changes nothing. Beyond this a press feels late. */
const LONGEST_PRESS = 3;
const CLIENTS_OF_COACH = 2000;
const SLOWEST_SHOWN = 5;
/** The app marks these moments itself (`performance.mark`): nothing on the page shows them. */
const MARKS = {prepared: 'prepared', splashOver: 'splash-over'};

interface Start {
  usable: number;
  prepared?: number;
  splashOver?: number;
}

type Login = Awaited<ReturnType<BrowserContext['storageState']>>;

const PHONE = {viewport: {width: 390, height: 844}, locale: 'en-US'};

/** Opens an address as a first visit, with nothing in the browser's cache, and waits until a selector shows. */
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
  await session.send('Emulation.setCPUThrottlingRate', {rate: slowdown});
  // The moment is taken in the page: what travels between the browser and this script would blur it.
  await page.addInitScript(awaited => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector(awaited)) return;
      observer.disconnect();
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

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

async function repeat(measure: () => Promise<Start>) {
  const starts: Start[] = [];
  for (let count = 0; count < RUNS; count++) starts.push(await measure());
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
  await page.locator(TAB).first().waitFor();
  const state = await context.storageState({indexedDB: true});
  await context.close();
  return state;
}

/** Opens a page on a slow phone. */
async function openSlowly(browser: Browser, url: string, isThere: string, login?: Login) {
  const context = await browser.newContext({...PHONE, storageState: login});
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await watchPresses(page);
  await page.goto(url);
  await page.locator(isThere).first().waitFor();
  await session.send('Emulation.setCPUThrottlingRate', {rate: SLOWED});
  return {context, page, session};
}

async function measurePressOnNothing(browser: Browser, url: string) {
  const {context, page} = await openSlowly(browser, url, SIGN_IN);
  const time = await pressNothing(page);
  await context.close();
  return time;
}

/** Tells as it goes: a whole walk takes minutes. */
async function measureWalks(browser: Browser, {who, url, login, roads}: Walk) {
  const runs: Presses[] = [];
  const memory: Memory[] = [];
  console.log(`\nThe ${who}'s roads`);
  for (let run = 0; run < RUNS; run++) {
    const {context, page, session} = await openSlowly(browser, url, TAB, login);
    const presses: Presses = new Map();
    // The first visit is worth repeating with a fresh page; one page is enough for what stays in memory.
    const rounds = run === 0 ? ROUNDS : 1;
    for (let round = 1; round <= rounds; round++) {
      const start = Date.now();
      const isFirst = run === 0 && round === 1;
      await walk(page, roads, presses, isFirst ? road => console.log(`  ${road}`) : undefined);
      if (run === 0 && (round === SETTLED || round === rounds)) memory.push(await measureMemory(session));
      console.log(
        `  ${run === 0 ? `Round ${round} of ${rounds}` : `Fresh page ${run} of ${RUNS - 1}`}: ${seconds(start)}`,
      );
    }
    runs.push(presses);
    await context.close();
  }
  const presses = [...runs[0]!].map(([name, [, ...later]]) => {
    const first = median(runs.flatMap(run => run.get(name)?.[0] ?? []));
    const afterwards = median(later);
    return {name, first, afterwards, longest: Math.max(first, afterwards)};
  });
  return {presses: presses.sort((a, b) => b.longest - a.longest), memory};
}

/** The first screen can be used once its tabs are there. */
const TAB = '[role="tab"]';
const SIGN_IN = '[data-testid="loginButton"]';

const ms = (value: number | undefined) => (value === undefined ? 'not marked' : `${Math.round(value)} ms`);

async function reportStart(browser: Browser, url: string, login: Login) {
  for (const slowdown of [1, SLOWED]) {
    const signIn = await repeat(() => measureStart(browser, url, SIGN_IN, slowdown));
    const start = await repeat(() => measureStart(browser, url, TAB, slowdown, login));
    console.log(`
${slowdown === 1 ? 'At full speed' : `With the processor slowed ${slowdown} times`} (median of ${RUNS} first visits)
  Preparation done        ${ms(start.prepared)}
  Splash over             ${ms(start.splashOver)}
  Today usable            ${ms(start.usable)}${start.splashOver === undefined ? '' : `, ${ms(start.usable - start.splashOver)} after the splash`}
  Sign-in usable          ${ms(signIn.usable)}`);
  }
}

interface Walk {
  who: string;
  url: string;
  login: Login;
  roads: string[][];
  /** A press that changes nothing, on the same machine a moment ago */
  shortest: number;
}

async function reportWalks(browser: Browser, walk: Walk) {
  const {who, roads, shortest} = walk;
  if (roads.length === 0) return;
  const {presses, memory} = await measureWalks(browser, walk);
  const late = presses.filter(({longest}) => longest > LONGEST_PRESS * shortest);
  const shown = presses.slice(0, Math.max(SLOWEST_SHOWN, late.length));
  const times = (time: number) => `${(time / shortest).toFixed(1)} times`;
  const megabytes = ({megabytes: size, elements}: Memory) => `${size.toFixed(1)} MB, ${elements} elements`;
  console.log(`
From a ${who}'s press to the next frame, with the processor slowed ${SLOWED} times (first time and afterwards, medians)
${shown.map(({name, first, afterwards}) => `  ${ms(first).padStart(6)} ${ms(afterwards).padStart(6)}  ${name}`).join('\n')}
  Half of all presses take ${times(median(presses.map(({longest}) => longest)))} as long as one that changes nothing (${ms(shortest)}),
  ${late.length} of ${presses.length} more than ${LONGEST_PRESS} times.

Memory
  every screen seen ${SETTLED} times   ${megabytes(memory[0]!)}
  every screen seen ${ROUNDS} times  ${megabytes(memory.at(-1)!)}
  More than some hundred kilobytes or elements between the two is a leak.`);
}

/** `npm run bench -- chat` walks the roads that lead there, and leaves out the starts. */
const wanted = process.argv[2]?.toLowerCase();
const choose = (roads: string[][]) =>
  wanted ? roads.filter(road => road.some(name => name.toLowerCase().includes(wanted))) : roads;

async function bench() {
  const folder = await buildForBrowser();
  const backend = createDemoBackend();
  const app = await startServer({backend, port: 0, folder});
  const browser = await chromium.launch(await launchOptions());
  try {
    const login = await signIn(browser, app.url, 'client@demo.test');
    if (!wanted) await reportStart(browser, app.url, login);
    const shortest = await measurePressOnNothing(browser, app.url);
    await reportWalks(browser, {who: 'client', url: app.url, login, roads: choose(CLIENT_FLOWS), shortest});
    backend.store().generateClients(CLIENTS_OF_COACH);
    const coach = await signIn(browser, app.url, 'coach@demo.test');
    await reportWalks(browser, {who: 'coach', url: app.url, login: coach, roads: choose(COACH_ROADS), shortest});
  } finally {
    await browser.close();
    app.stop();
  }
}

bench().catch((error: unknown) => {
  console.error(error);
  process.exitCode = 1;
});
