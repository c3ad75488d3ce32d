export {getDateLocale} from './dateLocales';
export {formatDistance, getStartOfDateFromUTC, getStartOfDateInUTC, weekSpanDateFormat} from './days';
export {formatNumber} from './formatNumber';
export {isNotNullish} from './isNotNullish';
export {type Locale, locales} from './locales';
export {i18n, textsReady, useDateLocale, useLocale, useMessengerTranslation, useMobileTranslation} from './runtime';
export {Trans} from './Trans';
export {I18nextProvider} from 'react-i18next';
export {writeNumber} from './writeNumber';
