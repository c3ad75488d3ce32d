export {getDateLocale} from './dateLocales';
export {formatDistance, getStartOfDateInUTC, weekSpanDateFormat} from './days';
export {isNotNullish} from './isNotNullish';
export {type Locale, locales} from './locales';
export {i18n, textsReady, useDateLocale, useLocale, useMessengerTranslation, useMobileTranslation} from './runtime';
export {Trans} from './Trans';
export {I18nextProvider} from 'react-i18next';
