/*
 * Starts the demo app on one port and prints its address and sample accounts. Depending on the
 * `dev` option, the pages come from an Expo development server on a second port, or from a folder
 * built beforehand; either is ready before the public server listens. Requests for the backend are
 * answered in this process. In development, a change in the demo folder replaces the backend while
 * the server keeps running.
 */
import {spawn} from 'node:child_process';
import {existsSync, readdirSync, watch} from 'node:fs';
import {createServer} from 'node:net';
import {join} from 'node:path';
import {setTimeout as wait} from 'node:timers/promises';
import {parseArgs} from 'node:util';

import {createDemoBackend} from '../demo/backend';
import {createStore, PASSWORD} from '../demo/store';

import {buildForBrowser} from './build';
import {command, ROOT} from './run';
import {startServer} from './server';

const {values} = parseArgs({options: {dev: {type: 'boolean'}, brand: {type: 'string', default: 'vexia'}}});
const {dev, brand} = values;
const port = Number(process.env.PORT ?? 8080);

/**
 * Listening on port 0 lets the system choose a port. The promise resolves only after the probe has
 * closed, so that Expo can bind to the same number.
 */
const freePort = () =>
  new Promise<number>(resolve => {
    const probe = createServer().listen(0, () => {
      const address = probe.address();
      probe.close(() => resolve(typeof address === 'object' && address ? address.port : 0));
    });
  });

/** Runs on its own port. The server forwards all requests to it that aren't for the backend. */
async function startDevServer() {
  const devPort = await freePort();
  const child = spawn(process.execPath, [command('expo'), 'start', '--web', '--localhost', '--port', String(devPort)], {
    cwd: ROOT,
    env: {
      ...process.env,
      BRAND: brand,
      APP_ENV: 'DEVELOPMENT',
      API_URL: '',
      API_URL_EU: '/eu',
      API_URL_US: '/us',
      FOOD_FACTS_URL: '/food-facts',
      BROWSER: 'none',
      // Disables lazy bundling, which would load a separate bundle for each screen and widget.
      EXPO_NO_METRO_LAZY: '1',
      EXPO_NO_TELEMETRY: '1',
      EXPO_NO_TYPESCRIPT_SETUP: '1',
    },
    stdio: ['ignore', 'inherit', 'inherit'],
  });
  // The app can't run without Expo, so this process ends with it. A child killed by a signal has
  // no exit code, which counts as 1.
  child.on('exit', code => process.exit(code ?? 1));
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.on(signal, () => {
      child.kill(signal);
      process.exit(0);
    });
  }
  // Any HTTP response counts as ready, whatever its status; only a failed connection means that
  // Expo isn't listening yet.
  const isReady = () =>
    fetch(`http://localhost:${devPort}/status`).then(
      () => true,
      () => false,
    );
  while (!(await isReady())) await wait(300);
  return devPort;
}

const DEMO = join(ROOT, 'demo');

/** Restarts the backend with its current code. */
function reloadBackend() {
  // Node.js would otherwise return the modules it has already loaded. Modules outside the demo
  // folder stay cached and keep their state.
  for (const file of Object.keys(require.cache)) if (file.startsWith(DEMO)) delete require.cache[file];
  return (require('../demo/backend') as typeof import('../demo/backend')).createDemoBackend();
}

async function start() {
  if (!existsSync(join(ROOT, 'brands', `${brand}.json`))) {
    const brands = readdirSync(join(ROOT, 'brands')).map(name => name.replace('.json', ''));
    throw new Error(`Unknown brand "${brand}". Available brands: ${brands.join(', ')}`);
  }
  const app = dev ? {devPort: await startDevServer()} : {folder: await buildForBrowser(brand)};
  // The server gets a function that reads this variable on each request, so assigning a new
  // backend is enough to replace it.
  let backend = createDemoBackend();
  const {url, closeConnections} = await startServer({
    backend: {fetch: request => backend.fetch(request)},
    port,
    host: process.env.HOST,
    ...app,
  });
  if (dev) {
    let timer: NodeJS.Timeout | undefined;
    watch(DEMO, {recursive: true}, () => {
      // Saving a file causes several events.
      clearTimeout(timer);
      // Each event cancels the timer before it: events at 0, 30 and 60 ms lead to one restart, at
      // about 160 ms.
      timer = setTimeout(() => {
        try {
          // If the changed code throws, nothing is assigned and the previous backend goes on
          // answering.
          backend = reloadBackend();
          closeConnections();
          console.log('Restarted the demo backend');
        } catch (error) {
          console.error(error);
        }
      }, 100);
    });
  }
  // Not `backend.store()`, which would create the sample data before the client's time zone is known.
  const accounts = [createStore('EU'), createStore('US')]
    .flatMap(store => store.accounts)
    .filter(({purpose}) => purpose);
  const width = Math.max(...accounts.map(({email}) => email.length));
  console.log(`
The app runs at  ${url}
Demo tools       ${url}/demo

Accounts (password: ${PASSWORD})
${accounts.map(({email, purpose}) => `  ${email.padEnd(width)}  ${purpose}`).join('\n')}
`);
}

start().catch((error: NodeJS.ErrnoException) => {
  console.error(
    error.code === 'EADDRINUSE' ? `Port ${port} is in use. Choose another one: PORT=8081 npm start` : error.message,
  );
  process.exit(1);
});
