import {getLocales} from 'expo-localization';
import i18next, {type i18n as I18n} from 'i18next';
import {initReactI18next, useTranslation} from 'react-i18next';

import messenger from './locales/en-US/messenger.json';
import mobile from './locales/en-US/mobile.json';

export const i18n: I18n = i18next.createInstance();

void i18n.use(initReactI18next).init({
  resources: {'en-US': {mobile, messenger}},
  lng: 'en-US',
  fallbackLng: 'en-US',
  ns: ['mobile', 'messenger'],
  initAsync: false,
  returnEmptyString: false,
  interpolation: {escapeValue: false},
  react: {useSuspense: false},
});

interface TranslationOptions {
  /** Put in front of every key. */
  keyPrefix?: string;
}

export const useMobileTranslation = (options?: TranslationOptions) => useTranslation('mobile', options);
export const useMessengerTranslation = (options?: TranslationOptions) => useTranslation('messenger', options);

/** The language in force. */
export function useLocale(): string {
  const {i18n: current} = useTranslation();
  return current.language ?? getLocales()[0]?.languageTag ?? 'en-US';
}
