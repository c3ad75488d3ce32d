/*
 * Signs in as a coach before every test and checks how leads are listed, edited and refreshed. The
 * tests act through the page and compare the result with the demo backend's store, whose objects
 * they read and change directly. A lead is opened from the list or by a notification, which
 * arrives over a broadcast channel while the app runs or in the URL when it starts. Screens below
 * the current one can stay in the page, hence the filters for visible elements.
 */
import type {Locator, Page} from '@playwright/test';

import {expect, test} from './fixtures';

/**
 * A string name matches a part of the button's label, so the row may show more than the name.
 */
const lead = (page: Page, name: string) => page.getByTestId('LeadList').getByRole('button', {name});
const back = (page: Page) => page.getByRole('button', {name: 'back'}).filter({visible: true}).click();

/** Taps a notification while the app is open. */
const tap = (page: Page, data: object) =>
  page.evaluate(message => new BroadcastChannel('vexia-demo').postMessage(message), {
    type: 'notification',
    data,
  });

test.beforeEach(async ({start}) => start('coach@demo.test'));

test('a lead’s changed state and sales note are saved once', async ({page, backend}) => {
  const tab = page.getByRole('tab', {name: 'Leads'});
  const dot = tab.getByRole('img', {name: 'New'});
  await expect(dot).toBeVisible();
  await tab.click();
  await expect(dot).toHaveCount(0);
  await lead(page, 'Noah Berg').click();

  await page.getByRole('button', {name: 'more menu'}).click();
  await page.getByRole('button', {name: 'Change status'}).click();
  await page.getByRole('radio', {name: 'Contacted'}).click();
  await page.getByRole('button', {name: 'Save'}).click();
  await expect(page.getByText('Information saved')).toBeVisible();

  await page.getByRole('tab', {name: 'Sales notes'}).click();
  await page.getByRole('button', {name: 'Add sales note'}).click();
  await page.getByPlaceholder('Write notes here...').fill('Wants to start in May');
  // The second press of the double click must not add another note.
  await page.getByRole('button', {name: 'Add', exact: true}).dblclick();
  const note = page.getByText('Wants to start in May').filter({visible: true});
  // Waits until the form is closed, so that the note is counted after saving and not while it is
  // still in the field.
  await expect(page.getByPlaceholder('Write notes here...')).toHaveCount(0);
  await expect(note).toHaveCount(1);

  const {id: leadId, state} = backend.store().leads.find(({profile}) => profile?.fullName === 'Noah Berg')!;
  expect(state).toBe('Contacted');
  // Loading the page anew discards the app's state in memory, so a note that had been saved twice
  // would now show up twice.
  await page.goto(`/?notification=${encodeURIComponent(JSON.stringify({type: 'newLead', leadId}))}`);
  await expect(page.getByText('Contacted').filter({visible: true})).toBeVisible();
  await page.getByRole('tab', {name: 'Sales notes'}).click();
  await expect(note).toHaveCount(1);
});

test('the list keeps its scroll position, and the draft of a note stays with its lead', async ({page, backend}) => {
  const {leads} = backend.store();
  // The first lead is far down the list and needs scrolling, the second is at the top.
  const [first, second] = [leads[40]!, leads[0]!];
  await page.getByRole('tab', {name: 'Leads'}).click();
  // The mouse has to be over the list for the wheel to scroll it.
  await lead(page, second.profile!.fullName!).hover();
  const row = lead(page, first.profile!.fullName!);
  // Scrolls by 500 pixels per attempt until the row is in view. The short timeout makes an attempt
  // that fails move on quickly.
  await expect(async () => {
    await page.mouse.wheel(0, 500);
    await expect(row).toBeInViewport({timeout: 300});
  }).toPass();
  const {y} = (await row.boundingBox())!;
  await row.click();

  const field = page.getByLabel('Lead note').filter({visible: true});
  await field.fill('Call her on Fri');
  // Opens the second lead on top of the first, whose unsaved text has to survive below it.
  await tap(page, {type: 'newLead', leadId: second.id});
  const other = page.getByRole('heading', {name: second.profile!.fullName!});
  await expect(other).toBeVisible();
  await expect(field).toHaveValue('');
  await back(page);
  await expect(other).toHaveCount(0);
  await expect(field).toHaveValue('Call her on Fri');
  // The note is saved in the background, so the store is polled. `first` is the store's own object
  // and shows the change without being looked up again.
  await expect.poll(() => first.note).toBe('Call her on Fri');
  expect(second.note).toBe('');

  await back(page);
  await expect(row).toBeInViewport();
  expect(Math.abs((await row.boundingBox())!.y - y)).toBeLessThan(3);
});

test('a new lead appears at the top without changing the scroll position', async ({page, backend}) => {
  const {leads} = backend.store();
  // Picked before any lead is inserted, because unshift moves the indexes: the lead at 1 is at 2
  // afterwards.
  const [example, further] = [leads[1]!, leads[20]!];
  // The name doubles as the id, so that the copy has a different identity from the lead it is made
  // from.
  const comeIn = (fullName: string) =>
    leads.unshift({...example, id: fullName, profile: {...example.profile!, id: `${fullName}’s`, fullName}});
  /** Opens and closes a lead, because the list refetches on return. */
  const lookAt = async (row: Locator) => {
    await row.click();
    await expect(page.getByLabel('Lead note').filter({visible: true})).toBeVisible();
    await back(page);
  };
  await page.getByRole('tab', {name: 'Leads'}).click();
  const row = lead(page, example.profile!.fullName!).first();
  await expect(row).toBeVisible();
  comeIn('Zoe First');
  await lookAt(row);
  await expect(lead(page, 'Zoe First')).toBeInViewport({ratio: 1});

  await row.hover();
  const lower = lead(page, further.profile!.fullName!).first();
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(lower).toBeInViewport({ratio: 1, timeout: 300});
  }).toPass();
  const {y} = (await lower.boundingBox())!;
  comeIn('Zoe Second');
  // Waits for the list's own request, recognised by its body, and starts before lookAt triggers
  // it. A request without a body has null here and counts as no match.
  const answer = page.waitForResponse(response => response.request().postData()?.includes('LeadList') ?? false);
  await lookAt(lower);
  await answer;
  // The answer has arrived but may not be rendered yet, and measuring too early would miss a jump.
  await page.waitForTimeout(300);
  // The new row above would push this one down by its full height, so a difference below 3 pixels
  // means that the list made up for it.
  expect(Math.abs((await lower.boundingBox())!.y - y)).toBeLessThan(3);
});
