/*
 * Supplies the translations, some bundled and some imported when their language is requested.
 * `createTranslationLoader` turns a table of load functions into an i18next backend. i18next asks
 * it for one namespace of one language at a time, while a load function gives both, so `read`
 * picks the requested one.
 */
import type {BackendModule, ResourceKey} from 'i18next';

import {addNonBreakingSpaces} from './addNonBreakingSpaces';
import type {Locale} from './locales';
import messengerGB from './locales/en-GB/messenger.json';
import mobileGB from './locales/en-GB/mobile.json';
import messengerUS from './locales/en-US/messenger.json';
import mobileUS from './locales/en-US/mobile.json';

/**
 * The property names must equal the i18next namespaces, because `read` uses the namespace as the
 * key.
 */
export interface Texts {
  mobile: ResourceKey;
  messenger: ResourceKey;
}

/**
 * Loaded at startup: American English, which is the fallback for missing translations, and the texts that differ in British
 * English.
 */
export const bundledTranslations = {
  'en-US': {mobile: mobileUS, messenger: messengerUS},
  'en-GB': {mobile: mobileGB, messenger: messengerGB},
} satisfies Partial<Record<Locale, Texts>>;

export type Translations = Partial<Record<string, () => Promise<Texts>>>;

/** Loaded on demand. Languages without an entry use American English. */
export const translations: Translations = {
  'da-DK': async () => (await import('./locales/da-DK')).texts,
  'de-DE': async () => (await import('./locales/de-DE')).texts,
  'es-ES': async () => (await import('./locales/es-ES')).texts,
  'es-MX': async () => (await import('./locales/es-MX')).texts,
  'fi-FI': async () => (await import('./locales/fi-FI')).texts,
  'fr-FR': async () => (await import('./locales/fr-FR')).texts,
  'sv-SE': async () => (await import('./locales/sv-SE')).texts,
  'nb-NO': async () => (await import('./locales/nb-NO')).texts,
  'nl-NL': async () => (await import('./locales/nl-NL')).texts,
  'fr-CA': async () => (await import('./locales/fr-FR')).texts,
};

export const createTranslationLoader = (source: Translations): BackendModule => ({
  type: 'backend',
  init: () => undefined,
  read: (language, namespace, done) => {
    const load = source[language];
    // An empty result counts as loaded, so lookups go on to the fallback language without a
    // loading error.
    if (!load) return done(null, {});
    // With the error handler as second argument, an exception from the success handler can't call
    // `done` a second time.
    load().then(
      texts => done(null, addNonBreakingSpaces(texts[namespace as keyof Texts])),
      (error: unknown) => done(error as Error, null),
    );
  },
});
