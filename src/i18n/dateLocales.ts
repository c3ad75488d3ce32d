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

// date-fns adds a period to abbreviated months, which is wrong in Dutch: "29 nov".
const dutch: DateLocale = {
  ...nl,
  localize: {...nl.localize, month: (month, options) => nl.localize.month(month, options).replace('.', '')},
};

// All bundled, so that dates never wait for their language. Together they are only 10 kB compressed.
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

/** The locale for date-fns. Unsupported languages get American English. */
export const getDateLocale = (tag = ''): DateLocale =>
  (dateLocales as Partial<Record<string, DateLocale>>)[tag] ?? enUS;
