import {expect, type Locator, type Page, test as base} from '@playwright/test';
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
  /** The backend behind the page, with fresh sample data for each test: prepare data, read mails, make things fail. */
  backend: DemoBackend;
  /** Console errors that belong to the test, such as the browser's own line for a refused request. */
  expectedErrors: RegExp[];
  /** Opens the app as somebody who signed in earlier on this phone, with the first of their coaches or another one. */
  start: (email?: string, options?: {coach?: number}) => Promise<void>;
  /** Fills in the login screen, which must be open. */
  signIn: (email?: string, password?: string) => Promise<void>;
}

/** What a login leaves in the browser, as `secureStore` and `keyValueStore` keep it there. */
function storedLogin({backend}: Demo, email: string, coach: number) {
  const store = backend.store();
  const account = store.accounts.find(one => one.email === email);
  if (!account) throw new Error(`There is no demo account ${email}`);
  const {id: accountId, role, memberships} = account;
  const token = createToken({accountId, region: store.region, generation: store.generation}, store.tokenLifetime);
  return {
    [`secure.${TOKEN_STORAGE_KEY}`]: token,
    [`mmkv.default\\${TOKEN_ROLE_STORAGE_KEY}`]: getRoleFromAccountRole(role),
    [`mmkv.default\\${COACH_ID_KEY}`]: memberships.filter(({isRevoked}) => !isRevoked)[coach]?.coachId ?? '',
  };
}

async function signIn(page: Page, email: string, password: string) {
  await page.getByTestId('EmailInput').fill(email);
  await page.getByTestId('passwordInput').fill(password);
  await page.getByTestId('loginButton').click();
}

/** For fields that move the caret behind their text when they get the focus: a script can be quicker than that. */
export async function replaceText(field: Locator, text: string) {
  await expect(async () => {
    await field.fill(text);
    await expect(field).toHaveValue(text, {timeout: 500});
  }).toPass();
}

const CODE_ON_DEMAND = /\/_expo\/static\/js\/web\/(?!index-|__common-)/;

type Tabs = Partial<Record<ProfileAppNavigationTabName, ProfileAppWidgetName[]>>;

/** Gives every client these tabs, in this order, with these widgets. */
export function showTabs(backend: DemoBackend, tabs: Tabs) {
  const navigationTabs = Object.entries(tabs).map(([tab, widgets]) => ({
    name: tab as ProfileAppNavigationTabName,
    children: widgets.map(name => ({name})),
  }));
  for (const {profile} of backend.store().clients) profile.app = {navigationTabs};
}

export const test = base.extend<TestFixtures, {demo: Demo}>({
  demo: [
    // oxlint-disable-next-line no-empty-pattern -- where the tool reads what a fixture needs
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
    const timesSent = new Map<string, number>();
    page.on('request', request => {
      const names = new URL(request.url()).searchParams.get('operationName')?.split(',') ?? [];
      for (const name of names) timesSent.set(name, (timesSent.get(name) ?? 0) + 1);
    });
    // A phone has all its code, also without a network.
    await page.route(CODE_ON_DEMAND, (route, request) =>
      route.fulfill({path: join(buildFolder(), new URL(request.url()).pathname)}),
    );
    await provide(page);
    expect(errors.filter(error => !expectedErrors.some(expected => expected.test(error)))).toEqual([]);
    // No journey needs half as many: something asks for ever.
    expect([...timesSent].filter(([, times]) => times > 30)).toEqual([]);
  },
  start: async ({page, demo}, provide) =>
    provide(async (email = 'client@demo.test', {coach = 0} = {}) => {
      // A page at the same address that isn't the app, which would look for a login at once.
      await page.goto('/demo');
      await page.evaluate(
        entries => {
          for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
        },
        storedLogin(demo, email, coach),
      );
      await page.goto('/');
    }),
  signIn: async ({page}, provide) =>
    provide((email = 'client@demo.test', password = PASSWORD) => signIn(page, email, password)),
});

export {expect};
