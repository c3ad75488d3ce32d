import {defineConfig} from '@playwright/test';

import {browser} from './e2e/browser';

export default (async () =>
  defineConfig({
    testDir: './e2e',
    globalSetup: './e2e/build.ts',
    fullyParallel: true,
    workers: '75%',
    forbidOnly: !!process.env.CI,
    timeout: 60_000,
    // Tests can time out on a busy machine. `npm test` reports how many needed a retry.
    retries: process.env.CI ? 2 : 0,
    expect: {timeout: 15_000},
    reporter: 'line',
    use: {
      viewport: {width: 390, height: 844},
      hasTouch: true,
      locale: 'en-US',
      trace: 'retain-on-failure',
      launchOptions: await browser(),
    },
  }))();
