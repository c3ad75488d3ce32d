import {getLocales} from 'expo-localization';
import i18next, {type FormatterModule, type i18n as I18n} from 'i18next';
import {useMemo} from 'react';
import {initReactI18next, useTranslation} from 'react-i18next';

import {IS_WEB} from '@/platform/target';

import {getDateLocale} from './dateLocales';
import {formatNumber} from './formatNumber';
import {humanizeKey} from './humanizeKey';
import {chooseLocale} from './locales';
import {installPluralRules} from './pluralRules';
import {bundledTranslations, createTranslationLoader, translations} from './translations';

installPluralRules();

export const i18n: I18n = i18next.createInstance();
// Screen readers choose their voice by this.
if (IS_WEB) i18n.on('languageChanged', language => void (document.documentElement.lang = language));

const deviceLocales = getLocales();

/** Formats numbers in the language of the text that they are inserted into. */
const numberFormatter: FormatterModule = {
  type: 'formatter',
  init: () => undefined,
  add: () => undefined,
  addCached: () => undefined,
  format: (value: unknown, _, locale = 'en-US') =>
    (typeof value === 'number' ? formatNumber(value, locale) : value) as string,
};

/** Resolves when the texts of the device's language have loaded. English is bundled. */
export const translationsReady: Promise<unknown> = i18n
  .use(initReactI18next)
  .use(createTranslationLoader(translations))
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

/** The `t` function of `useMobileTranslation` and `useMessengerTranslation`. */
export type Translate = (key: string, values?: {count?: number; [name: string]: unknown}) => string;

interface TranslationOptions {
  keyPrefix?: string;
}

/** For everything except the chat and the coach's client screens. */
export const useMobileTranslation = (options?: TranslationOptions) => useTranslation('mobile', options);

/** For the chat and the coach's client screens. */
export const useMessengerTranslation = (options?: TranslationOptions) => useTranslation('messenger', options);

/** The app's language. Inside a coach's form, the form's language. */
export function useLocale(): string {
  const {i18n: instance} = useTranslation('mobile');
  return instance.language ?? 'en-US';
}

export function useDateLocale() {
  const locale = useLocale();
  return useMemo(() => ({dateLocale: getDateLocale(locale), locale}), [locale]);
}
