import {useEffect, useState} from 'react';

import {i18n} from '@/i18n';

/** The app's texts in a form's language, for an `I18nextProvider` around the form; nothing until they are loaded. */
export function useFormTexts(locale: string | null | undefined) {
  const [texts, setTexts] = useState<{locale: string; i18n: typeof i18n}>();
  useEffect(() => {
    if (!locale) return;
    const copy = i18n.cloneInstance({lng: locale});
    let isWanted = true;
    // What can't be loaded is said in English.
    void copy.changeLanguage(locale).finally(() => {
      if (isWanted) setTexts({locale, i18n: copy});
    });
    return () => {
      isWanted = false;
    };
  }, [locale]);
  if (!locale) return i18n;
  return texts?.locale === locale ? texts.i18n : undefined;
}
