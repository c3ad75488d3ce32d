import {type ReactNode, useEffect, useState} from 'react';

import {i18n, I18nextProvider} from '@/i18n';
import {useKitWords} from '@/shared/formatting';
import {useColors, VuiProvider} from '@/ui/theme/VexiaThemeProvider';

interface FormLanguageProps {
  /** The app's own where there is none. */
  locale: string | null | undefined;
  /** Stands for the form until its language is there. */
  placeholder: ReactNode;
  children: ReactNode;
}

/** Everything inside speaks the language in which the coach wrote the form, whatever the rest of the app speaks. */
export function FormLanguage({locale, placeholder, children}: FormLanguageProps) {
  const [texts, setTexts] = useState<typeof i18n>();

  useEffect(() => {
    let isWanted = true;
    const lng = locale || i18n.language;
    const copy = i18n.cloneInstance({lng});
    // A language that can't be loaded is spoken in English.
    void copy.changeLanguage(lng).finally(() => {
      if (isWanted) setTexts(copy);
    });
    return () => {
      isWanted = false;
    };
  }, [locale]);

  // Once it is there the form stays, with everything that was typed into it.
  if (!texts) return placeholder;
  return (
    <I18nextProvider i18n={texts}>
      <KitLanguage>{children}</KitLanguage>
    </I18nextProvider>
  );
}

const KitLanguage = ({children}: {children: ReactNode}) => (
  <VuiProvider theme={useColors()} vuiConfig={useKitWords()}>
    {children}
  </VuiProvider>
);
