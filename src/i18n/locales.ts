/** The languages that the app speaks. The language choice goes by their order. */
export const locales = [
  'da-DK',
  'de-DE',
  'en-GB',
  'en-US',
  'es-ES',
  'es-MX',
  'fr-FR',
  'nl-NL',
  'nb-NO',
  'fi-FI',
  'sv-SE',
  'fr-CA',
] as const;

export type Locale = (typeof locales)[number];

interface PreferredLocale {
  languageTag: string;
  languageCode: string | null;
}

/** The device's first language that the app speaks in any variety decides: en-AU before da-DK gives British English. */
export function chooseLocale(preferred: readonly PreferredLocale[]): Locale | undefined {
  for (const {languageTag, languageCode} of preferred) {
    const match = locales.find(tag => tag === languageTag) ?? locales.find(tag => tag.split('-')[0] === languageCode);
    if (match) return match;
  }
  return undefined;
}
