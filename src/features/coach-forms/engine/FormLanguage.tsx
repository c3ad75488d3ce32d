import {type ReactNode, useEffect, useState} from 'react';

import {i18n, I18nextProvider} from '@/i18n';
import {useKitConfig} from '@/shared/formatting';
import {useColors, VuiProvider} from '@/ui/theme/VexiaThemeProvider';

interface FormLanguageProps {
  /** Default: the app's language. */
  locale: string | null | undefined;
  placeholder: ReactNode;
  children: ReactNode;
}

/** Displays its children in the language that the coach wrote the form in. */
export function FormLanguage({locale, placeholder, children}: FormLanguageProps) {
  const [formI18n, setFormI18n] = useState<typeof i18n>();

  useEffect(() => {
    let isCurrent = true;
    const lng = locale || i18n.language;
    const copy = i18n.cloneInstance({lng});
    // Falls back to English if the language can't be loaded.
    void copy.changeLanguage(lng).finally(() => {
      if (isCurrent) setFormI18n(copy);
    });
    return () => {
      isCurrent = false;
    };
  }, [locale]);

  // Keep the form mounted if the language changes, or the client's input would be lost.
  if (!formI18n) return placeholder;
  return (
    <I18nextProvider i18n={formI18n}>
      <VuiLanguage>{children}</VuiLanguage>
    </I18nextProvider>
  );
}

const VuiLanguage = ({children}: {children: ReactNode}) => (
  <VuiProvider theme={useColors()} vuiConfig={useKitConfig()}>
    {children}
  </VuiProvider>
);
