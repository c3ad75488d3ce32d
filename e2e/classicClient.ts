/*
 * Finds the client who belongs to the second coach of a demo account, and signs in as that client.
 */
import type {Page} from '@playwright/test';

import type {DemoBackend} from '../demo/backend';
import {expect} from './fixtures';

// The second coach of this client uses the classic workout player.
const ACCOUNT = 'two-coaches@demo.test';

export function classicClient(backend: DemoBackend) {
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === ACCOUNT)!;
  // Index 1 is the second client of the account. It has to stay in step with the coach number
  // passed to start below.
  return clients.filter(({accountId}) => accountId === account.id)[1]!;
}

export async function openAsClassicClient(
  page: Page,
  start: (email: string, options: {coach: number}) => Promise<void>,
) {
  await start(ACCOUNT, {coach: 1});
  await expect(page.getByRole('tab', {name: 'Today', selected: true})).toBeVisible();
}
