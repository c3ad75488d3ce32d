/*
 * Tests how the app picks its language, loads texts, falls back to English and formats inserted
 * values. The i18n module reads the device's languages and starts i18next as soon as it is
 * imported, so `startWith` sets up the mocks first and then loads a fresh copy. Tests of languages
 * with loaded texts must wait for `translationsReady` or `changeLanguage` before they read them.
 */
import {act, renderHook} from '@testing-library/react-native';
import {getLocales} from 'expo-localization';
import * as React from 'react';

import {fullIntl} from '@testing/fullIntl';

import {chooseLocale} from './locales';
import {PluralRules} from './pluralRules';
import type {Translations} from './translations';

jest.mock('expo-localization', () => ({getLocales: jest.fn()}));

/**
 * Turns "en-AU da-DK" into two entries with the codes "en" and "da", in the order of preference.
 */
const asDeviceLocales = (tags: string) =>
  tags.split(' ').map(languageTag => ({languageTag, languageCode: languageTag.split('-')[0] ?? null}));

/** Loads the i18n module as on a device with these languages, the preferred one first. */
function startWith(tags: string, translations: Translations = {}): typeof import('@/i18n') {
  // Must come before `require`, because the runtime calls `getLocales` while it loads.
  (getLocales as jest.Mock).mockReturnValue(asDeviceLocales(tags));
  let app!: typeof import('@/i18n');
  // A separate module registry gives every call its own `i18n` instance, so a language or text
  // from one test can't reach the next.
  jest.isolateModules(() => {
    // Hooks work only if the app and `renderHook` share one copy of React, so the outer copy is
    // passed in.
    jest.doMock('react', () => React);
    // Passes in the mock configured above. The isolated registry would otherwise create a new one
    // without a return value.
    jest.doMock('expo-localization', () => ({getLocales}));
    // Replaces just the loaders. The bundled texts and `createTranslationLoader` stay real.
    jest.doMock('./translations', () => ({...jest.requireActual<object>('./translations'), translations}));
    app = require('@/i18n');
  });
  return app;
}

// Without an exact match, the first locale with the same language code wins: "fr-BE" gets "fr-FR",
// which is listed before "fr-CA".
test.each([
  ['en-US', 'en-US'],
  ['en-AU da-DK', 'en-GB'],
  ['en', 'en-GB'],
  ['fr-CA', 'fr-CA'],
  ['fr-BE', 'fr-FR'],
  ['es-AR', 'es-ES'],
  ['pt-BR sv-SE', 'sv-SE'],
  ['pt-BR', undefined],
])('on a device set to %s, the app uses %s', (tags, locale) => {
  expect(chooseLocale(asDeviceLocales(tags))).toBe(locale);
});

test('an unsupported language keeps its locale and falls back to American English texts', () => {
  const {i18n, getDateLocale, useDateLocale} = startWith('pt-BR');
  const {result} = renderHook(useDateLocale);
  expect(result.current).toEqual({locale: 'pt-BR', dateLocale: getDateLocale('en-US')});
  expect(i18n.t('common.month_count', {ns: 'mobile', count: 0})).toBe('0 months');
});

// For a count of 0, i18next tries a `_zero` key before the plural form, which allows a text such
// as "None". The case with 1058.5 also covers the number formatter.
test.each([
  ['messenger:info.minimum_commitment_value', 0, 'None'],
  ['messenger:info.minimum_commitment_value', 1, '1 month'],
  ['messenger:info.minimum_commitment_value', 6, '6 Months'],
  ['mobile:food_diary.kcal_logged_today', 1, '1 kcal logged today'],
  ['mobile:food_diary.kcal_logged_today', 1058.5, '1,058.5 kcal logged today'],
  ['mobile:workouts.set_types_short.breath_count', 4, '4 breaths'],
  ['mobile:activities.soccer', undefined, 'Football'],
  ['mobile:languages.en-GB', undefined, 'English (UK)'],
])('in British English, %s with a count of %s is "%s"', (key, count, text) => {
  const {i18n} = startWith('en-GB');
  expect(i18n.t(key, {count})).toBe(text);
});

describe('a language that is loaded on demand', () => {
  // Has no `cancel`, so that key shows the fallback to the English "Cancel".
  const danish = {mobile: {common: {save: 'Gem'}}, messenger: {}};

  function startWithDanish(tags: string) {
    // The promise runs its callback immediately, so this placeholder is already replaced when the
    // function returns.
    let finishLoading = () => {};
    const loading = new Promise<typeof danish>(resolve => (finishLoading = () => resolve(danish)));
    const app = startWith(tags, {'da-DK': () => loading});
    const {result} = renderHook(() => app.useMobileTranslation({keyPrefix: 'common'}));
    return {
      ...app,
      finishLoading,
      // Looks up `result.current` at each call, so it sees the latest render.
      read: () => [result.current.i18n.language, result.current.t('save'), result.current.t('cancel')],
    };
  }

  test('is used once its texts have loaded, in all components at the same time', async () => {
    const {i18n, finishLoading, read} = startWithDanish('en-US');
    const change = i18n.changeLanguage('da-DK');
    // The Danish texts are still pending here, so the language and the words must both be the old
    // ones.
    expect(read()).toEqual(['en-US', 'Save', 'Cancel']);
    finishLoading();
    await act(() => change);
    expect(read()).toEqual(['da-DK', 'Gem', 'Cancel']);
  });

  test('translationsReady waits for its texts', async () => {
    const {translationsReady, finishLoading, read} = startWithDanish('da-DK');
    // Has to come before the `await`, which would otherwise never finish.
    finishLoading();
    await act(() => translationsReady);
    expect(read()).toEqual(['da-DK', 'Gem', 'Cancel']);
  });
});

// The clone has its own language, so the app stays in American English. Nothing is awaited, so
// both variants must be available from the start.
test('a coach’s form can use another language than the app', async () => {
  const {i18n} = startWith('en-US');
  const form = i18n.cloneInstance({lng: 'en-GB'});
  expect([form.t('mobile:activities.elevator'), i18n.t('mobile:activities.elevator')]).toEqual(['Lift', 'Elevator']);
});

test('prevents unwanted line breaks in texts, but doesn’t change inserted values', async () => {
  const texts = {
    mail: 'E-Mail an {{name}}',
    steps: 'bis 10 000 Schritte, z. B. heute',
    share: '{{value}} % am 5 Check-in',
    quote: 'Vous allez : « {{name}} » ?',
  };
  const {i18n, translationsReady} = startWith('de-DE', {
    'de-DE': () => Promise.resolve({mobile: texts, messenger: {}}),
  });
  await translationsReady;
  expect(i18n.t('mobile:mail', {name: 'a-b@c.de'})).toBe('E\u2011Mail an a-b@c.de');
  expect(i18n.t('mobile:steps')).toBe('bis 10\u00a0000 Schritte, z.\u00a0B. heute');
  expect(i18n.t('mobile:share', {value: 26})).toBe('26\u00a0% am 5 Check-in');
  expect(i18n.t('mobile:quote', {name: 'Go !'})).toBe('Vous allez\u00a0: «\u00a0Go !\u00a0»\u00a0?');
});

test.each([
  ['mobile:activities.coldPlunge', 'Cold plunge'],
  ['mobile:leads.lead_state.waiting_for_reply', 'Waiting for reply'],
])('the unknown key %s is displayed as "%s"', (key, words) => {
  expect(startWith('en-US').i18n.t(key)).toBe(words);
});

test.each([
  ['en-GB', '26%'],
  ['de-DE', '26\u00a0%'],
  ['es-ES', '26\u00a0%'],
  ['es-MX', '26%'],
])('formats a percentage in %s as "%s"', (tag, text) => {
  expect(startWith(tag).formatPercent(26)).toBe(text);
});

// The counts are those where the languages differ: 0 is singular in French but not in Danish, and
// 0.5 is singular in Danish. Comparing with `fullIntl` also checks the expected values themselves.
test.each([
  ['en-US', [0, 1, 2], ['other', 'one', 'other']],
  ['fr-CA', [0, 1.5, 2], ['one', 'one', 'other']],
  ['da-DK', [0, 0.5, 2], ['other', 'one', 'other']],
])('PluralRules in %s match those of the platform', (tag, counts, categories) => {
  const rules = new PluralRules(tag);
  expect(counts.map(count => rules.select(count))).toEqual(categories);
  const platform = new fullIntl.PluralRules(tag);
  expect(counts.map(count => platform.select(count))).toEqual(categories);
});
