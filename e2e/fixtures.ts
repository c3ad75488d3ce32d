import {type Browser, test as base, expect, type Locator, type Page} from '@playwright/test';
import {join} from 'node:path';

import {createDemoBackend, type DemoBackend} from '../demo/backend';
import type {ProfileAppNavigationTabName, ProfileAppWidgetName} from '../demo/resolverTypes.generated';
import {PASSWORD} from '../demo/store';
import {createToken} from '../demo/tokens';
import {buildFolder} from '../scripts/build';
import {startServer} from '../scripts/server';
import {getRoleFromAccountRole} from '../src/core/login/accountRole';
import {COACH_ID_KEY, TOKEN_ROLE_STORAGE_KEY, TOKEN_STORAGE_KEY} from '../src/core/storageKeys';

interface Demo {
  backend: DemoBackend;
  url: string;
}

interface TestFixtures {
  /** The demo backend, with new sample data for each test. */
  backend: DemoBackend;
  /** Console errors that don't fail the test, such as the browser's message for a rejected request. */
  expectedErrors: RegExp[];
  /** Opens the app with an account that is already signed in. `coach` is the index of the selected coach. */
  start: (email?: string, options?: {coach?: number}) => Promise<void>;
  /** Submits the login screen, which must be open. */
  signIn: (email?: string, password?: string) => Promise<void>;
}

/** The browser storage of a signed-in user, in the format of `secureStore` and `keyValueStore`. */
function storedLogin({backend}: Demo, email: string, coach: number) {
  const store = backend.store();
  const account = store.accounts.find(one => one.email === email);
  if (!account) throw new Error(`Unknown demo account ${email}`);
  const {id: accountId, role, memberships} = account;
  const token = createToken({accountId, region: store.region, generation: store.generation}, store.tokenLifetime);
  return {
    [`secure.${TOKEN_STORAGE_KEY}`]: token,
    [`mmkv.default\\${TOKEN_ROLE_STORAGE_KEY}`]: getRoleFromAccountRole(role),
    [`mmkv.default\\${COACH_ID_KEY}`]: memberships.filter(({isRevoked}) => !isRevoked)[coach]?.coachId ?? '',
  };
}

export async function signIn(page: Page, email: string, password = PASSWORD) {
  await page.getByTestId('EmailInput').fill(email);
  await page.getByTestId('passwordInput').fill(password);
  await page.getByTestId('loginButton').click();
}

/** Signs in on a second phone, which has its own browser context. */
export async function openOnSecondPhone(browser: Browser, email: string) {
  const phone = await browser.newPage();
  await phone.goto('/');
  await signIn(phone, email);
  return phone;
}

/** Retries, because some fields move the cursor when they are focused, possibly after the text was entered. */
export async function replaceText(field: Locator, text: string) {
  await expect(async () => {
    await field.fill(text);
    await expect(field).toHaveValue(text, {timeout: 500});
  }).toPass();
}

const LAZY_CODE = /\/_expo\/static\/js\/web\/(?!index-|__common-)/;

type Tabs = Partial<Record<ProfileAppNavigationTabName, ProfileAppWidgetName[]>>;

/** Sets the tabs and widgets of all clients. */
export function showTabs(backend: DemoBackend, tabs: Tabs) {
  const navigationTabs = Object.entries(tabs).map(([tab, widgets]) => ({
    name: tab as ProfileAppNavigationTabName,
    children: widgets.map(name => ({name})),
  }));
  for (const {profile} of backend.store().clients) profile.app = {navigationTabs};
}

export const test = base.extend<TestFixtures, {demo: Demo}>({
  demo: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright requires a destructured parameter
    async ({}, provide) => {
      const backend = createDemoBackend();
      const server = await startServer({backend, port: 0, folder: buildFolder()});
      await provide({backend, url: server.url});
      server.stop();
    },
    {scope: 'worker'},
  ],
  baseURL: async ({demo}, provide) => provide(demo.url),
  backend: async ({demo}, provide) => {
    demo.backend.reset();
    await provide(demo.backend);
  },
  expectedErrors: [[], {option: true}],
  page: async ({page, backend: _backend, expectedErrors}, provide) => {
    const errors: string[] = [];
    page.on('console', message => {
      if (message.type() === 'error') errors.push(`${message.text()} (at ${page.url()})`);
    });
    page.on('pageerror', error => errors.push(error.stack ?? error.message));
    const requestCounts = new Map<string, number>();
    page.on('request', request => {
      const names = new URL(request.url()).searchParams.get('operationName')?.split(',') ?? [];
      for (const name of names) requestCounts.set(name, (requestCounts.get(name) ?? 0) + 1);
    });
    // On a phone, all code is available offline.
    await page.route(LAZY_CODE, (route, request) =>
      route.fulfill({path: join(buildFolder(), new URL(request.url()).pathname)}),
    );
    await provide(page);
    expect(errors.filter(error => !expectedErrors.some(expected => expected.test(error)))).toEqual([]);
    // More than 30 requests for one operation means a refetch loop.
    expect([...requestCounts].filter(([, times]) => times > 30)).toEqual([]);
  },
  start: async ({page, demo}, provide) =>
    provide(async (email = 'client@demo.test', {coach = 0} = {}) => {
      // Prepare the storage on a page that isn't the app, which would read it immediately.
      await page.goto('/demo');
      await page.evaluate(
        entries => {
          for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
        },
        storedLogin(demo, email, coach),
      );
      await page.goto('/');
    }),
  signIn: async ({page}, provide) => provide((email = 'client@demo.test', password) => signIn(page, email, password)),
});

export {expect};
