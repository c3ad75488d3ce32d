/** Supported languages. `chooseLocale` returns the first match, so the order matters. */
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

/** The user's first language that the app supports in any variant. For [en-AU, da-DK], that is British English. */
export function chooseLocale(preferred: readonly PreferredLocale[]): Locale | undefined {
  for (const {languageTag, languageCode} of preferred) {
    const match = locales.find(tag => tag === languageTag) ?? locales.find(tag => tag.split('-')[0] === languageCode);
    if (match) return match;
  }
  return undefined;
}
