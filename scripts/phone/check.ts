import {setTimeout as wait} from 'node:timers/promises';

import {PASSWORD} from '../../demo/store';
import {seconds} from '../run';

import {compile, exportBundle, symbolicate} from './bundle';
import {startPhone} from './startPhone';

const BACK = 'the back button';
const PATIENCE = 30_000;

/** What is pressed, and words that stand on the screen then. */
const ROADS: Record<string, [pressed: string, shown: string][]> = {
  'client@demo.test': [
    ['Log in', 'Things to do'],
    ['You', 'Streaks'],
    ['Settings', 'Personal details'],
    [BACK, 'Streaks'],
  ],
  'coach@demo.test': [
    ['Log in', 'Only unread'],
    ['Camille Laurent', 'Hold to react ❤️'],
    [BACK, 'Only unread'],
    ['Groups', 'Strong together'],
  ],
};

function fail(error: Error & {componentStack?: string}): never {
  console.error(symbolicate(`${error.stack}\n${error.componentStack ?? ''}`));
  process.exit(1);
}

async function walk(email: string, bundle: string) {
  const phone = startPhone(bundle, fail);
  async function waitFor(words: string) {
    const end = Date.now() + PATIENCE;
    while (!phone.isThere(words)) {
      if (Date.now() > end) throw new Error(`"${words}" never showed, but: ${phone.words().join(' | ')}`);
      await wait(20);
    }
  }

  await waitFor('Log in');
  phone.type('EmailInput', email);
  phone.type('passwordInput', PASSWORD);
  for (const [pressed, shown] of ROADS[email]!) {
    if (pressed === BACK) phone.goBack();
    else {
      await waitFor(pressed);
      phone.press(pressed);
    }
    await waitFor(shown);
  }
}

/** Starts the app's Android bundle without a phone, signs in and presses its way through a few screens. */
async function check() {
  const start = Date.now();
  const bundle = await exportBundle();
  const compiled = compile(bundle);
  for (const email of Object.keys(ROADS)) await walk(email, bundle);
  await compiled;
  console.log(`The Android bundle starts, for clients and coaches (${seconds(start)})`);
  // The app would run on.
  process.exit();
}

process.on('uncaughtException', fail);
process.on('unhandledRejection', fail);
void check();
