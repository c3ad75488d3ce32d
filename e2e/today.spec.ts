import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import type {ProfileAppWidgetName} from '../demo/resolverTypes.generated';
import {expect, test} from './fixtures';

// Requests that are refused or never leave the phone are reported.
test.use({expectedErrors: [/ERR_INTERNET_DISCONNECTED|Failed to fetch|useTodayScreenRefresh/]});

const clientOf = (backend: DemoBackend, address = 'client@demo.test') => {
  const {accounts, clients} = backend.store();
  const {id} = accounts.find(({email}) => email === address)!;
  return clients.findLast(({accountId}) => accountId === id)!;
};

function showOnToday(backend: DemoBackend, ...names: ProfileAppWidgetName[]) {
  for (const {profile} of backend.store().clients) {
    profile.app = {
      navigationTabs: [
        {name: 'today', children: names.map(name => ({name}))},
        {name: 'you', children: []},
      ],
    };
  }
}

const tab = (page: Page, name: string) => page.getByRole('tab', {name});
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true});
const expectToday = (page: Page) => expect(tab(page, 'Today').and(page.locator('[aria-selected=true]'))).toBeVisible();

test('Today keeps what it knows when a question fails, and without a network', async ({page, backend, signIn}) => {
  showOnToday(backend, 'calendarStrip', 'todo', 'steps');
  backend.faults.add({match: 'TodayScreenRefetch', message: 'broken'});
  await page.goto('/');
  await signIn();
  await expect(page.getByText('An error occurred')).toBeVisible();
  const task = page.getByRole('checkbox', {name: 'Phone away'});
  await expect(task).toBeVisible();

  await page.context().setOffline(true);
  await tab(page, 'You').click();
  await tab(page, 'Today').click();
  await expect(page.getByText('Hey Maja!')).toBeVisible();
  await expect(task).toBeVisible();
  await expect(button(page, /^Steps today/)).toBeVisible();
});

test('the list follows the picked day, and a tick survives a reload', async ({page, backend, signIn}) => {
  showOnToday(backend, 'calendarStrip', 'todo');
  await page.goto('/');
  await signIn();
  const task = page.getByRole('checkbox', {name: 'Easy run'});
  const evening = page.getByRole('checkbox', {name: 'Phone away'});
  await evening.click();
  await expect(evening).toBeChecked();
  const today = page.locator('[aria-selected=true][role=button]');
  await today.hover();
  await page.mouse.wheel(390, 0);
  await expect(task).toBeHidden();
  await page.reload();
  await expect(task).toBeVisible();
  await expect(evening).toBeChecked();
});

test('everything can be added in two presses, and each way leads back to Today', async ({page, backend, signIn}) => {
  showOnToday(backend, 'calendarStrip');
  await page.goto('/');
  await signIn();
  const back = () => page.goBack();
  const entries: [string, () => Promise<unknown>, () => Promise<unknown>][] = [
    ['Add check-in', () => expect(page.getByRole('progressbar').first()).toBeVisible(), back],
    ['Running', () => expect(page.getByText('Use your location')).toBeVisible(), back],
    ['Log other activity', () => expect(page.getByText('Choose activity')).toBeVisible(), back],
    [
      'Start workout',
      () => expect(button(page, /^Lower body/).first()).toBeVisible(),
      () => page.keyboard.press('Escape'),
    ],
    ['Schedule task', () => expect(button(page, 'Sleep')).toBeVisible(), () => button(page, 'Close').click()],
    ['Log food', () => expect(button(page, 'Breakfast')).toBeVisible(), () => page.keyboard.press('Escape')],
  ];
  for (const [entry, arrive, leave] of entries) {
    await test.step(entry, async () => {
      await button(page, 'Add').click();
      await button(page, entry).dblclick();
      await arrive();
      await leave();
      await expect(page.getByRole('dialog')).toHaveCount(0);
      await expectToday(page);
    });
  }
});

test('a weight moves the card, and the goal that it reaches is celebrated once', async ({page, backend, signIn}) => {
  showOnToday(backend, 'weightGoal');
  const client = clientOf(backend);
  const target = client.weightGoals.at(-1)!.targetInKilograms!;
  await page.goto('/');
  await signIn();
  await button(page, 'Log weight').click();
  await page.getByRole('textbox', {name: 'Weight'}).fill(String(target));
  await button(page, 'Save').dblclick();
  const celebration = page.getByRole('dialog').filter({hasText: 'Weight goal reached!'});
  await expect(celebration).toContainText(`${target}kg`);
  await button(page, 'Complete').dblclick();
  await expect(celebration).toHaveCount(0);
  await expect(page.getByText(`${target} kg`).first()).toBeVisible();
  expect(client.weightGoals.at(-1)?.celebratedAt).toBeTruthy();

  await page.reload();
  await expect(page.getByText(`${target} kg`).first()).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(celebration).toHaveCount(0);
});

test('the dot of a new meal plan goes for good once the plan was opened', async ({page, backend, signIn}) => {
  for (const {profile} of backend.store().clients) {
    profile.app = {
      navigationTabs: [
        {name: 'today', children: []},
        {name: 'nutrition', children: [{name: 'mealPlan'}]},
      ],
    };
  }
  await page.goto('/');
  await signIn();
  const dot = tab(page, 'Nutrition').getByRole('img', {name: 'New'});
  await expect(dot).toBeVisible();
  await tab(page, 'Nutrition').click();
  await button(page, /Lean and strong/).click();
  await expect(button(page, 'Go to meal plan')).toBeVisible();
  await page.reload();
  await expect(tab(page, 'Nutrition')).toBeVisible();
  await page.waitForTimeout(1000);
  await expect(dot).toHaveCount(0);
});
