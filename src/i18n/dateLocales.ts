import type {Locale as DateLocale} from 'date-fns';
import {da} from 'date-fns/locale/da';
import {de} from 'date-fns/locale/de';
import {enGB} from 'date-fns/locale/en-GB';
import {enUS} from 'date-fns/locale/en-US';
import {es} from 'date-fns/locale/es';
import {fi} from 'date-fns/locale/fi';
import {fr} from 'date-fns/locale/fr';
import {nb} from 'date-fns/locale/nb';
import {nl} from 'date-fns/locale/nl';
import {sv} from 'date-fns/locale/sv';

import type {Locale} from './locales';

// Without the points that date-fns sets and Dutch doesn't: "29 nov".
const dutch: DateLocale = {
  ...nl,
  localize: {...nl.localize, month: (month, options) => nl.localize.month(month, options).replace('.', '')},
};

// All in memory: a date must never wait for its language, and the ten weigh 10 kB packed.
const dateLocales: Record<Locale, DateLocale> = {
  'da-DK': da,
  'de-DE': de,
  'en-GB': enGB,
  'en-US': enUS,
  'es-ES': es,
  'es-MX': es,
  'fi-FI': fi,
  'fr-CA': fr,
  'fr-FR': fr,
  'nb-NO': nb,
  'nl-NL': dutch,
  'sv-SE': sv,
};

/** What date-fns needs to write dates in the language of `tag`: American English for a language that the app doesn't speak. */
export const getDateLocale = (tag = ''): DateLocale =>
  (dateLocales as Partial<Record<string, DateLocale>>)[tag] ?? enUS;
