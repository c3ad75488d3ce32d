/*
 * Opens the app in German, Finnish and French on a 320 pixel wide screen and collects the words
 * that don't fit. A function that runs inside the browser measures the words on screen and returns
 * one string per misfit, and on the later tabs a filter keeps those whose text comes from the
 * translation file. One loop creates the same tests for each language, taking button labels from
 * the table or the translations. The accounts' language has to be set before signing in. The tests
 * after the loop check two tight layouts, changing an account's language, and which scripts an
 * English user downloads.
 */
import type {Page} from '@playwright/test';

import de from '../src/i18n/locales/de-DE/mobile.json';
import fi from '../src/i18n/locales/fi-FI/mobile.json';
import fr from '../src/i18n/locales/fr-FR/mobile.json';
import {expect, test} from './fixtures';

/** The words that are split over two lines, cut off, or overflow their container or the screen. */
const findCutWords = (page: Page) =>
  page.evaluate(() => {
    // Playwright sends this function to the browser as source text, so the helpers have to be
    // nested in it and nothing from the test's scope can be used.
    const cut: string[] = [];
    const scrolls = (overflow: string) => /auto|scroll/.test(overflow);
    const fits = (word: Range, parent: Element) => {
      const {left, right, top, bottom} = word.getBoundingClientRect();
      // Serves two checks: a word on one line starts above its own middle, and a word counts as
      // cut off at the bottom once its middle is past the edge. Lines at 0–18 and 24–42 give a
      // middle of 21, and the second line's top of 24 reveals the split.
      const middle = (top + bottom) / 2;
      // On a hidden page next to the visible one.
      if (left >= innerWidth || right <= 0) return true;
      if ([...word.getClientRects()].some(line => line.top > middle)) return false;
      // Stays true for all outer boxes once a vertically scrolling one is found, because a word
      // below the edge can then be scrolled into view.
      let mayBeBelow = false;
      for (let box: Element | null = parent; box; box = box.parentElement) {
        const {overflowX, overflowY} = getComputedStyle(box);
        // The user can scroll sideways to the word, so the boxes further out no longer matter.
        if (scrolls(overflowX)) return true;
        mayBeBelow ||= scrolls(overflowY);
        const around = box.getBoundingClientRect();
        // Checked even where overflow is visible, since a word that leaves its box may run into
        // its neighbour. One pixel of tolerance absorbs rounding: in a box that ends at 304, a
        // word may end at 305 but not at 306.
        if (left < around.left - 1 || right > around.right + 1) return false;
        if (!mayBeBelow && overflowY !== 'visible' && middle > around.bottom) return false;
      }
      return true;
    };

    const texts = document.createTreeWalker(document.querySelector('#root')!, NodeFilter.SHOW_TEXT);
    for (let text = texts.nextNode() as Text | null; text; text = texts.nextNode() as Text | null) {
      // Text under display: none has no layout, so its empty rectangle would say nothing about
      // fit.
      if (!text.parentElement?.checkVisibility()) continue;
      // A line may break at whitespace and at a plain hyphen, so "E-Mail" is measured as "E" and
      // "Mail". The non-breaking hyphen isn't excluded here, which keeps a word that contains it
      // whole.
      for (const {0: letters, index} of text.data.matchAll(/[^\s-]+/g)) {
        const word = document.createRange();
        word.setStart(text, index);
        word.setEnd(text, index + letters.length);
        // byTheApp cuts the text out of this string again, so the two formats have to change
        // together.
        if (!fits(word, text.parentElement)) cut.push(`"${letters}" in "${text.data}"`);
      }
    }
    return cut;
  });

/** Ignores texts written by users, which may be cut off. */
function byTheApp(texts: object) {
  const written = JSON.stringify(texts);
  // The app displays non-breaking spaces and hyphens.
  const asWritten = (shown: string) => shown.replace(/\s/g, ' ').replaceAll('\u2011', '-');
  // The slice keeps the quotes, so `"Ziel" in "Mein Ziel"` is looked up as `"Mein Ziel"` and
  // matches a complete JSON string, not a part of a longer one. A word has no spaces, so the first
  // ' in "' is the separator.
  return (cut: string) => written.includes(asWritten(cut.slice(cut.indexOf(' in "') + ' in '.length)));
}

const languages = [
  ['de-DE', 'Anmelden', 'Einstellungen', de],
  ['fi-FI', 'Kirjaudu sisään', 'Asetukset', fi],
  ['fr-FR', 'Connexion', 'Réglages', fr],
] as const;

for (const [locale, logIn, settings, texts] of languages) {
  const {goals, activity_actions: actions} = texts;
  test.describe(locale, () => {
    test.use({locale, viewport: {width: 320, height: 844}});

    test('no words are split or cut off on a small phone', async ({page, backend, signIn}) => {
      const {accounts, clients} = backend.store();
      // The account has a language of its own, which has to agree with the browser's locale before
      // the app loads it.
      for (const account of accounts) account.locale = locale;
      // Texts written by users may be cut off.
      for (const client of clients) Object.assign(client, {tasks: [], habits: []});
      await page.goto('/');
      await expect(page.getByRole('button', {name: logIn, exact: true})).toBeVisible();
      // Soft expectations let the test go on, so that one run lists the cut words of several
      // screens, labelled by screen.
      expect.soft(await findCutWords(page), 'login').toEqual([]);
      await expect(page.locator('html')).toHaveAttribute('lang', locale);

      await signIn();
      await expect(page.getByText(/Health Connect/)).toBeVisible();
      expect.soft(await findCutWords(page), 'Today').toEqual([]);

      // all() doesn't wait for elements, so the tabs must already be shown, which the check for
      // Health Connect ensures. The first tab is Today, which was measured above.
      for (const tab of (await page.getByRole('tab').all()).slice(1)) {
        const name = (await tab.textContent())!;
        await tab.click();
        await expect(page.getByRole('heading').filter({visible: true}).first()).toBeVisible();
        const cut = await findCutWords(page);
        expect.soft(cut.filter(byTheApp(texts)), name).toEqual([]);
      }

      await page.getByRole('button', {name: settings}).click();
      await expect(page.getByRole('heading', {name: settings})).toBeVisible();
      expect.soft(await findCutWords(page), 'settings').toEqual([]);
    });

    test.describe('while tracking', () => {
      const geolocation = {latitude: 60.17, longitude: 24.94};
      test.use({permissions: ['geolocation'], geolocation});

      test('the stats of a run fit next to their labels', async ({page, context, backend, start}) => {
        for (const account of backend.store().accounts) account.locale = locale;
        await start();
        await page.getByRole('button', {name: new RegExp(`^${goals.activeTime}`)}).click();
        await page.getByRole('button', {name: goals.start_gps_running}).click();
        await page.getByRole('button', {name: actions.start, exact: true}).click();
        await expect(page.getByText('0:00:02')).toBeVisible();
        for (const step of [1, 2, 3, 4]) {
          // 0.0003 degrees of latitude are about 33 metres. The longitude stays the same, so the
          // run is a straight line north.
          await context.setGeolocation({...geolocation, latitude: geolocation.latitude + step * 0.0003});
          // Gives the page time to receive this position before the next one replaces it.
          await page.waitForTimeout(200);
        }
        // The decimal comma is common to all three languages, so one text works for each of them.
        await expect(page.getByText('0,10')).toBeVisible();
        await expect(page.getByText('0:00:07')).toBeVisible();
        expect(await findCutWords(page)).toEqual([]);
      });
    });
  });
}

test.describe('on a small phone', () => {
  // The browser logs the failed upload.
  test.use({viewport: {width: 320, height: 568}, expectedErrors: [/ERR_FAILED|The upload failed/]});

  test('a long title doesn’t overlap the header’s button', async ({page, backend, start}) => {
    for (const account of backend.store().accounts) account.locale = 'de-DE';
    await start();
    await page.getByRole('checkbox', {name: 'Lower body'}).click();
    const title = await page.getByRole('heading', {name: 'Fitnesstraining'}).boundingBox();
    const button = await page.getByRole('button', {name: 'Überspringen'}).boundingBox();
    // The button is to the left of the title: if it starts at 16 and is 90 wide, the title has to
    // start beyond 106.
    expect(title!.x).toBeGreaterThan(button!.x + button!.width);
  });

  test('the error id fits into the error message', async ({page, start}) => {
    await page.route(/\/uploads\//, route => route.abort());
    await start();
    await page.getByRole('tab', {name: 'You'}).click();
    await page.getByRole('button', {name: 'Pick a photo'}).click();
    // The wait starts before the click, because an event that fires earlier would be missed.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', {name: 'Open gallery'}).click();
    await (await chooser).setFiles('assets/icon.png');
    const message = page.getByRole('alert');
    // The id is a run of 32 hexadecimal digits without a place to break, so its right edge is
    // compared with that of the message.
    const [text, around] = [await message.getByText(/[0-9a-f]{32}/).boundingBox(), await message.boundingBox()];
    expect(text!.x + text!.width).toBeLessThan(around!.x + around!.width);
  });
});

test('an account’s language can be changed on the demo page', async ({page, start}) => {
  await page.goto('/demo');
  await page.getByLabel('Language').selectOption('Finnish (Finland)');
  await page.getByRole('button', {name: 'Change', exact: true}).click();
  await start();
  await expect(page.getByRole('tab', {name: 'Tänään'})).toBeVisible();
});

test('in English, no other language is loaded', async ({page, start}) => {
  const scripts: Promise<string>[] = [];
  // Registered before the app is opened, or the first scripts would be missed. The listener stores
  // promises, and the bodies are awaited together at the end.
  page.on('response', response => {
    if (response.url().endsWith('.js')) scripts.push(response.text());
  });
  await start();
  await expect(page.getByText(/Health Connect/)).toBeVisible();
  const code = (await Promise.all(scripts)).join();
  // Proves that the app's texts are among the collected scripts. Without it, the next check would
  // also pass if nothing had been collected.
  expect(code.includes('"Forgot password?"')).toBe(true);
  expect(languages.filter(([, , settings]) => code.includes(settings))).toEqual([]);
});
