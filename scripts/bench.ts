import {type Browser, type BrowserContext, chromium} from '@playwright/test';
import {join} from 'node:path';

import {createDemoBackend} from '../demo/backend';
import {PASSWORD} from '../demo/store';
import {browser as launchOptions} from '../e2e/browser';

import {buildForBrowser, compress} from './build';
import {command, ROOT, run} from './run';
import {startServer} from './server';

const RUNS = 5;
const SLOWED = 4;
/** The app marks these moments itself (`performance.mark`): nothing on the page shows them. */
const MARKS = {prepared: 'prepared', splashOver: 'splash-over'};

interface Start {
  usable: number;
  prepared?: number;
  splashOver?: number;
  kilobytes: number;
  files: number;
}

async function buildBlankApp() {
  const folder = join(ROOT, '.build/blank');
  const args = ['export', '--platform', 'web', '--output-dir', folder];
  const {succeeded, output} = await run(
    command('expo'),
    args,
    {CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_TYPESCRIPT_SETUP: '1'},
    join(ROOT, 'scripts/blank-app'),
  );
  if (!succeeded) throw new Error(`The blank app could not be built:\n${output}`);
  await compress(folder);
  return folder;
}

/** Opens an address as a first visit, with nothing in the browser's cache, and waits until a selector shows. */
async function measureStart(
  browser: Browser,
  url: string,
  selector: string,
  slowdown: number,
  storageState?: Awaited<ReturnType<BrowserContext['storageState']>>,
): Promise<Start> {
  const context = await browser.newContext({viewport: {width: 390, height: 844}, locale: 'en-US', storageState});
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
  const sizes = await page.evaluate(() =>
    [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')].map(
      entry => (entry as PerformanceResourceTiming).transferSize,
    ),
  );
  const at = (wanted: string) => marks.find(({name}) => name === wanted)?.startTime;
  await context.close();
  return {
    usable: at('usable')!,
    prepared: at(MARKS.prepared),
    splashOver: at(MARKS.splashOver),
    kilobytes: sizes.reduce((sum, size) => sum + size, 0) / 1024,
    files: sizes.length,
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
    kilobytes: middle(start => start.kilobytes)!,
    files: middle(start => start.files)!,
  };
}

async function signIn(browser: Browser, url: string) {
  const context = await browser.newContext({viewport: {width: 390, height: 844}, locale: 'en-US'});
  const page = await context.newPage();
  await page.goto(url);
  await page.getByTestId('EmailInput').fill('client@demo.test');
  await page.getByTestId('passwordInput').fill(PASSWORD);
  await page.getByTestId('loginButton').click();
  await page.locator(TODAY).first().waitFor();
  const state = await context.storageState({indexedDB: true});
  await context.close();
  return state;
}

/** The client can use Today once its tabs are there. */
const TODAY = '[role="tab"]';

async function bench() {
  const [folder, blankFolder] = [await buildForBrowser(), await buildBlankApp()];
  const backend = createDemoBackend();
  const app = await startServer({backend, port: 0, folder});
  const blank = await startServer({backend, port: 0, folder: blankFolder});
  const browser = await chromium.launch(await launchOptions());
  try {
    const login = await signIn(browser, app.url);
    const ms = (value: number | undefined) => (value === undefined ? 'not marked' : `${Math.round(value)} ms`);
    for (const slowdown of [1, SLOWED]) {
      const compared = await repeat(() => measureStart(browser, blank.url, '[data-testid="blank"]', slowdown));
      const start = await repeat(() => measureStart(browser, app.url, TODAY, slowdown, login));
      const size = ({kilobytes, files}: Start) => `${Math.round(kilobytes)} KB in ${files} files`;
      console.log(`
${slowdown === 1 ? 'At full speed' : `With the processor slowed ${slowdown} times`} (median of ${RUNS} first visits)
  Preparation done        ${ms(start.prepared)}
  Splash over             ${ms(start.splashOver)}
  Today usable            ${ms(start.usable)}${start.splashOver === undefined ? '' : `, ${ms(start.usable - start.splashOver)} after the splash`}
  Blank app usable        ${ms(compared.usable)}
  Downloaded              ${size(start)}; blank app ${size(compared)}`);
    }
  } finally {
    await browser.close();
    app.stop();
    blank.stop();
  }
}

bench().catch((error: unknown) => {
  console.error(error);
  process.exitCode = 1;
});
