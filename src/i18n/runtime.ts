import {getLocales} from 'expo-localization';
import i18next, {type FormatterModule, type i18n as I18n} from 'i18next';
import {useMemo} from 'react';
import {initReactI18next, useTranslation} from 'react-i18next';

import {getDateLocale} from './dateLocales';
import {formatNumber} from './formatNumber';
import {humanizeKey} from './humanizeKey';
import {chooseLocale} from './locales';
import {installPluralRules} from './pluralRules';
import {bundledTranslations, createTextLoader, translations} from './translations';

installPluralRules();

export const i18n: I18n = i18next.createInstance();

const deviceLocales = getLocales();

/** Every number that a text is given reads as its language writes it. */
const numberFormatter: FormatterModule = {
  type: 'formatter',
  init: () => undefined,
  add: () => undefined,
  addCached: () => undefined,
  format: (value: unknown, _, locale = 'en-US') =>
    (typeof value === 'number' ? formatNumber(value, locale) : value) as string,
};

/** Ends when the texts of the device's language are there: at once for English. */
export const translationsReady: Promise<unknown> = i18n
  .use(initReactI18next)
  .use(createTextLoader(translations))
  .use(numberFormatter)
  .init({
    resources: bundledTranslations,
    partialBundledLanguages: true,
    lng: chooseLocale(deviceLocales) ?? deviceLocales[0]?.languageTag,
    fallbackLng: 'en-US',
    load: 'currentOnly',
    ns: ['mobile', 'messenger'],
    initAsync: false,
    returnEmptyString: false,
    parseMissingKeyHandler: (key: string, text?: string) => text ?? humanizeKey(key),
    showSupportNotice: false,
    interpolation: {escapeValue: false, alwaysFormat: true},
    react: {useSuspense: false},
  });

interface TranslationOptions {
  /** Put in front of every key. */
  keyPrefix?: string;
}

/** The texts of the app's screens. */
export const useMobileTranslation = (options?: TranslationOptions) => useTranslation('mobile', options);

/** The texts of the chat and of the coach's client screens. */
export const useMessengerTranslation = (options?: TranslationOptions) => useTranslation('messenger', options);

/** The language in force: the app's own, or inside a coach's form the form's. */
export function useLocale(): string {
  const {i18n: current} = useTranslation('mobile');
  return current.language ?? 'en-US';
}

/** The language in force together with what date-fns needs to write dates in it. */
export function useDateLocale() {
  const locale = useLocale();
  return useMemo(() => ({dateLocale: getDateLocale(locale), locale}), [locale]);
}
