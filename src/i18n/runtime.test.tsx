import {act, renderHook} from '@testing-library/react-native';
import {getLocales} from 'expo-localization';
import * as React from 'react';

import {fullIntl} from '@testing/fullIntl';

import {chooseLocale} from './locales';
import {PluralRules} from './pluralRules';
import type {Translations} from './translations';

jest.mock('expo-localization', () => ({getLocales: jest.fn()}));

const asDeviceLocales = (tags: string) =>
  tags.split(' ').map(languageTag => ({languageTag, languageCode: languageTag.split('-')[0] ?? null}));

/** The texts of an app that starts on a phone with these languages, the preferred one first. */
function startOn(tags: string, translations: Translations = {}): typeof import('@/i18n') {
  (getLocales as jest.Mock).mockReturnValue(asDeviceLocales(tags));
  let app!: typeof import('@/i18n');
  jest.isolateModules(() => {
    jest.doMock('react', () => React);
    jest.doMock('expo-localization', () => ({getLocales}));
    jest.doMock('./translations', () => ({...jest.requireActual<object>('./translations'), translations}));
    app = require('@/i18n');
  });
  return app;
}

test.each([
  ['en-US', 'en-US'],
  ['en-AU da-DK', 'en-GB'],
  ['en', 'en-GB'],
  ['fr-CA', 'fr-CA'],
  ['fr-BE', 'fr-FR'],
  ['es-AR', 'es-ES'],
  ['pt-BR sv-SE', 'sv-SE'],
  ['pt-BR', undefined],
])('a phone set to %s gets %s', (tags, locale) => {
  expect(chooseLocale(asDeviceLocales(tags))).toBe(locale);
});

test('a phone whose language the app does not speak keeps its tag and reads American English', () => {
  const {i18n, getDateLocale, useDateLocale} = startOn('pt-BR');
  const {result} = renderHook(useDateLocale);
  expect(result.current).toEqual({locale: 'pt-BR', dateLocale: getDateLocale('en-US')});
  expect(i18n.t('common.month_count', {ns: 'mobile', count: 0})).toBe('0 months');
});

test.each([
  ['messenger:info.minimum_commitment_value', 0, 'None'],
  ['messenger:info.minimum_commitment_value', 1, '1 month'],
  ['messenger:info.minimum_commitment_value', 6, '6 Months'],
  ['mobile:food_diary.kcal_logged_today', 1, '1 kcal logged today'],
  ['mobile:food_diary.kcal_logged_today', 1058.5, '1,058.5 kcal logged today'],
  ['mobile:workouts.set_types_short.breath_count', 4, '4 breaths'],
  ['mobile:activities.soccer', undefined, 'Football'],
  ['mobile:languages.en-GB', undefined, 'English (UK)'],
])('in British English %s for %s reads "%s"', (key, count, text) => {
  const {i18n} = startOn('en-GB');
  expect(i18n.t(key, {count})).toBe(text);
});

describe('a language that is loaded when first spoken', () => {
  const danish = {mobile: {common: {save: 'Gem'}}, messenger: {}};

  function startWithDanish(tags: string) {
    let arrive = () => {};
    const arrival = new Promise<typeof danish>(resolve => (arrive = () => resolve(danish)));
    const app = startOn(tags, {'da-DK': () => arrival});
    const {result} = renderHook(() => app.useMobileTranslation({keyPrefix: 'common'}));
    return {
      ...app,
      arrive,
      read: () => [result.current.i18n.language, result.current.t('save'), result.current.t('cancel')],
    };
  }

  test('comes into force together with its texts, in every component', async () => {
    const {i18n, arrive, read} = startWithDanish('en-US');
    const change = i18n.changeLanguage('da-DK');
    expect(read()).toEqual(['en-US', 'Save', 'Cancel']);
    arrive();
    await act(() => change);
    expect(read()).toEqual(['da-DK', 'Gem', 'Cancel']);
  });

  test('lets the start of the app wait for its texts', async () => {
    const {translationsReady, arrive, read} = startWithDanish('da-DK');
    arrive();
    await act(() => translationsReady);
    expect(read()).toEqual(['da-DK', 'Gem', 'Cancel']);
  });
});

test("a coach's form speaks its own language and leaves the app its own", async () => {
  const {i18n} = startOn('en-US');
  const form = i18n.cloneInstance({lng: 'en-GB'});
  expect([form.t('mobile:activities.elevator'), i18n.t('mobile:activities.elevator')]).toEqual(['Lift', 'Elevator']);
});

test('no line breaks where words belong together, and what is put in stays as it was', async () => {
  const texts = {
    mail: 'E-Mail an {{name}}',
    steps: 'bis 10 000 Schritte, z. B. heute',
    share: '{{value}} % am 5 Check-in',
    quote: 'Vous allez : « {{name}} » ?',
  };
  const {i18n, translationsReady} = startOn('de-DE', {'de-DE': () => Promise.resolve({mobile: texts, messenger: {}})});
  await translationsReady;
  expect(i18n.t('mobile:mail', {name: 'a-b@c.de'})).toBe('E\u2011Mail an a-b@c.de');
  expect(i18n.t('mobile:steps')).toBe('bis 10\u00a0000 Schritte, z.\u00a0B. heute');
  expect(i18n.t('mobile:share', {value: 26})).toBe('26\u00a0% am 5 Check-in');
  expect(i18n.t('mobile:quote', {name: 'Go !'})).toBe('Vous allez\u00a0: «\u00a0Go !\u00a0»\u00a0?');
});

test.each([
  ['mobile:activities.coldPlunge', 'Cold plunge'],
  ['mobile:leads.lead_state.waiting_for_reply', 'Waiting for reply'],
])('%s, which only the server knows so far, reads "%s"', (key, words) => {
  expect(startOn('en-US').i18n.t(key)).toBe(words);
});

test.each([
  ['en-GB', '26%'],
  ['de-DE', '26\u00a0%'],
  ['es-ES', '26\u00a0%'],
  ['es-MX', '26%'],
])('a share on a phone in %s reads "%s"', (tag, text) => {
  expect(startOn(tag).formatPercent(26)).toBe(text);
});

test.each([
  ['en-US', [0, 1, 2], ['other', 'one', 'other']],
  ['fr-CA', [0, 1.5, 2], ['one', 'one', 'other']],
  ['da-DK', [0, 0.5, 2], ['other', 'one', 'other']],
])('counts in %s where the platform cannot', (tag, counts, categories) => {
  const rules = new PluralRules(tag);
  expect(counts.map(count => rules.select(count))).toEqual(categories);
  const platform = new fullIntl.PluralRules(tag);
  expect(counts.map(count => platform.select(count))).toEqual(categories);
});
