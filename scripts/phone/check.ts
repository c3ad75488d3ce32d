/*
 * Tries out the Android bundle in Node.js: exports it, starts it once for each account in FLOWS
 * and taps through that account's screens. After each step it waits for a text that proves the
 * step worked. An error in the app, a text that doesn't appear in time and a failed compilation
 * all end in fail(), which prints the stack with source positions and exits with code 1.
 */
import {setTimeout as wait} from 'node:timers/promises';

import {PASSWORD} from '../../demo/store';
import {seconds} from '../run';

import {compile, exportBundle, symbolicate} from './bundle';
import {startPhone} from './startPhone';

const BACK = 'the back button';
const TIMEOUT_MS = 30_000;

/** Elements to tap, each with a text that must be visible afterwards. */
const FLOWS: Record<string, [pressed: string, shown: string][]> = {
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

/**
 * Starts a new phone with empty storage, so each account begins at the login screen.
 */
async function runFlow(email: string, bundle: string) {
  const phone = startPhone(bundle, fail);
  async function waitFor(text: string) {
    const end = Date.now() + TIMEOUT_MS;
    while (!phone.isThere(text)) {
      if (Date.now() > end) throw new Error(`"${text}" didn't appear. Visible texts: ${phone.getTexts().join(' | ')}`);
      await wait(20);
    }
  }

  await waitFor('Log in');
  phone.type('EmailInput', email);
  phone.type('passwordInput', PASSWORD);
  for (const [pressed, shown] of FLOWS[email]!) {
    if (pressed === BACK) phone.goBack();
    else {
      await waitFor(pressed);
      phone.press(pressed);
    }
    await waitFor(shown);
  }
}

/** Runs the Android bundle without a phone, signs in and opens a few screens. */
async function check() {
  const start = Date.now();
  const bundle = await exportBundle();
  // Runs alongside the flows. If it fails before it is awaited below, the unhandledRejection
  // handler ends the check at once.
  const compiled = compile(bundle);
  for (const email of Object.keys(FLOWS)) await runFlow(email, bundle);
  await compiled;
  console.log(`The Android bundle starts, for clients and coaches (${seconds(start)})`);
  // The app keeps running otherwise.
  process.exit();
}

process.on('uncaughtException', fail);
process.on('unhandledRejection', fail);
void check();
