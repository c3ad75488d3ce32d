/*
 * Takes a lead through the steps of an offer as the coach and checks how often it is mailed and
 * where the app ends up. A shared helper fills in the steps and stops before sending, so each test
 * controls that moment itself. Mails are counted in the backend's store.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

/**
 * Returns the button without pressing it, so callers can click, double-click or inspect it. Hidden
 * buttons of the same name are left out.
 */
const press = (page: Page, name: string) => page.getByRole('button', {name, exact: true}).filter({visible: true});

/** With a double tap. The second tap hits the next step's button, which must ignore it. */
const pressNext = (page: Page) => press(page, 'Next').dblclick();

/** Stops at the last step. */
async function createOffer(page: Page, name: string, price: string) {
  await page.getByTestId('LeadList').getByRole('button', {name}).click();
  await press(page, 'Create offer').click();
  await expect(page.getByText('Lead information')).toBeVisible();
  await pressNext(page);
  await expect(page.getByText('Product details')).toBeVisible();
  await pressNext(page);
  await page.getByLabel('Monthly price').fill(price);
  await pressNext(page);
  await expect(page.getByText('Payment overview')).toBeVisible();
}

test.beforeEach(async ({page, start}) => {
  await start('coach@demo.test');
  await page.getByRole('tab', {name: 'Leads'}).click();
});

test('an offer is sent once, and the back button then returns to the list', async ({page, backend}) => {
  await createOffer(page, 'Noah Berg', '149,50');
  // The comma is read as a decimal separator, and the total is three times the price: 3 × 149.50 =
  // 448.50.
  await expect(page.getByText('EUR 448.50')).toBeVisible();
  expect(backend.store().mails).toHaveLength(0);
  await press(page, 'Send offer by email').dblclick();
  await expect(page.getByRole('alert').getByText('Offer sent')).toBeVisible();
  await expect(page.getByRole('heading', {name: 'Noah Berg'})).toBeVisible();
  await expect(press(page, 'Create offer')).toHaveCount(0);
  // A single step back has to reach the list, without passing through the steps of the finished
  // offer.
  await page.goBack();
  await expect(page.getByTestId('LeadList').getByRole('button', {name: 'Noah Berg'})).toContainText('Offer sent');
  expect(backend.store().mails.map(({to}) => to)).toEqual(['noah.berg@example.test']);
});

test('leaving while the offer is sent doesn’t navigate back afterwards', async ({page, backend}) => {
  await createOffer(page, 'Greta Holm', '10');
  // The delay of 1.5 seconds keeps the offer in transit while the test goes back twice.
  backend.faults.add({match: 'LeadCreateOfferMutation', delay: 1500, times: 1});
  await press(page, 'Send offer by email').click();
  // Only the app's own button is blocked during sending. The browser's back still works, and the
  // test uses it.
  await expect(press(page, 'back')).toBeDisabled();
  await page.goBack();
  await expect(page.getByRole('heading', {name: 'Greta Holm'})).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('alert').getByText('Offer sent')).toBeVisible();
  // The alert shows that sending has finished, and the list must still be there afterwards.
  await expect(page.getByTestId('LeadList')).toBeVisible();
  expect(backend.store().mails).toHaveLength(1);
});
