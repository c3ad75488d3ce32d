/*
 * Checks the coach's client list in the browser against the demo backend. Every test starts signed
 * in as the coach, and some then change the backend's store directly, so they reload the page to
 * make the app fetch the changed data. The first test follows one row into its chat and back,
 * comparing pixel positions and stored messages; the others cover filters and a narrow German
 * layout.
 */
import type {Page} from '@playwright/test';

import {expect, test} from './fixtures';

const rows = (page: Page) => page.getByTestId('clientListItem');
const row = (page: Page, name: string) => rows(page).filter({hasText: name});
/** Scrolls the list, and returns the position. */
const scroll = (page: Page, top?: number) =>
  page.getByTestId('ClientList').evaluate((list, to) => {
    // The list itself comes first, because either it or a descendant can be the element that
    // scrolls.
    const parts = [list, ...list.querySelectorAll('*')];
    const scrolled = parts.find(
      ({scrollHeight, clientHeight}) => clientHeight > 0 && scrollHeight > clientHeight + 50,
    )!;
    // Compares with undefined, so that 0 still scrolls to the top. The browser limits the value,
    // so the returned position can be lower than the requested one.
    if (to !== undefined) scrolled.scrollTop = to;
    return scrolled.scrollTop;
  }, top);

test.beforeEach(async ({start}) => start('coach@demo.test'));

test('after answering a client further down, the list keeps its position and the badge is gone', async ({
  page,
  backend,
}) => {
  const store = backend.store();
  // An old unread message, from a client on the second page.
  const client = store.clients.find(({profile}) => profile.firstName === 'Wim')!;
  const [latest] = client.messages;
  // Messages are stored newest first. The copy keeps the remaining values of the latest message,
  // such as its date.
  client.messages.unshift({...latest!, id: 'question', isFromCoach: false, readAt: null, body: 'Are you there?'});
  await page.reload();
  const wim = row(page, 'Wim Jansen');
  // Each attempt scrolls 600 pixels further from the current position. The short timeout makes a
  // failed attempt give way quickly to the next one.
  await expect(async () => {
    await scroll(page, (await scroll(page)) + 600);
    await expect(wim).toBeInViewport({timeout: 300});
  }).toPass();
  await expect(wim).toContainText('Are you there?');
  await expect(wim.getByText('1', {exact: true})).toBeVisible();
  // The answered client leaves its place in the list, so the position is measured on a neighbour
  // that stays.
  const neighbour = row(page, 'Ulrich Schneider');
  const getTop = async () => (await neighbour.boundingBox())!.y;
  const place = await getTop();

  await wim.click();
  await expect(page.getByTestId('ChatList').getByText('Are you there?')).toBeVisible();
  // Index 0 is still the question here. Once the answer is sent, the answer takes that index, so
  // this has to be checked first.
  await expect.poll(() => client.messages[0]!.readAt).toBeTruthy();
  await page.getByTestId('ChatTextInput').fill('I am!');
  await page.getByTestId('ChatSendButton').click();
  await expect.poll(() => client.messages[0]!.body).toBe('I am!');
  await page.getByRole('button', {name: 'back'}).click();
  await expect(wim).not.toBeInViewport();
  expect(Math.abs((await getTop()) - place)).toBeLessThan(3); // a separator line may have disappeared

  // Marking the conversation as unread shows the badge without moving the client.
  await neighbour.click();
  await page.getByRole('button', {name: 'Mark as unread'}).click();
  await expect(neighbour.getByText('1', {exact: true})).toBeVisible();
  expect(Math.abs((await getTop()) - place)).toBeLessThan(3);

  await page.getByRole('tab', {name: 'Chat'}).click();
  await expect.poll(() => scroll(page)).toBe(0);
  await expect(wim).toContainText('I am!');
  // The line above proves that the row is rendered; without it, a missing row would also count
  // zero badges.
  await expect(wim.getByText('1', {exact: true})).toHaveCount(0);
});

test('filters survive a reload, the search doesn’t, and each chip removes its filter', async ({page}) => {
  await expect(rows(page).first()).toBeVisible();
  await page.getByRole('button', {name: 'Filters'}).click();
  await page.getByRole('button', {name: 'Follow-up'}).click();
  await page.getByRole('button', {name: 'Strength'}).first().click();
  await page.getByRole('button', {name: 'Apply'}).click();
  // Leaves the list empty, so a search that survived the reload would show no rows below.
  await page.getByPlaceholder('Search clients').fill('Nobody');
  await expect(page.getByText('No clients found')).toBeVisible();

  await page.reload();
  await expect(page.getByPlaceholder('Search clients')).toHaveValue('');
  await expect(rows(page).first()).toContainText('Follow up');
  // count() doesn't wait, so the check above must first see a filtered row.
  const narrowed = await rows(page).count();
  await page.getByRole('button', {name: 'ST: Clear'}).click();
  await expect.poll(() => rows(page).count()).toBeGreaterThan(narrowed);
  await page.getByRole('button', {name: 'Follow-up: Clear'}).click();
  await expect(page.getByRole('button', {name: /: Clear/})).toHaveCount(0);
});

test.describe('on a small phone', () => {
  test.use({locale: 'de-DE', viewport: {width: 320, height: 700}});

  test('a name isn’t cut off next to a long date', async ({page, backend}) => {
    const {accounts, clients} = backend.store();
    for (const account of accounts) account.locale = 'de-DE';
    const client = clients.find(({profile}) => profile.firstName === 'Camille')!;
    // Month 10 is November, as months count from zero. The time is 14:30 in the time zone of the
    // test process.
    const createdAt = new Date(new Date().getFullYear() - 1, 10, 28, 14, 30).toISOString();
    client.messages = client.messages.slice(0, 1).map(message => ({...message, createdAt}));
    await page.reload();
    await page.getByPlaceholder('Klienten suchen').fill('Camille');
    await expect(row(page, 'Camille Laurent')).toContainText('14:30');
    const name = page.getByText('Camille Laurent', {exact: true});
    // Text that is cut off is wider than its box: a name of 140 pixels in a box of 120 would give
    // 20.
    expect(await name.evaluate(({scrollWidth, clientWidth}) => scrollWidth - clientWidth)).toBe(0);
  });
});
