export {I18nextProvider} from 'react-i18next';
export {getDateLocale} from './dateLocales';
export {formatDistance, getStartOfDateFromUTC, getStartOfDateInUTC, weekSpanDateFormat} from './days';
export {formatNumber, roundDecimals} from './formatNumber';
export {dateInSentence, toMidSentence} from './inSentence';
export {isNotNullish} from './isNotNullish';
export {NO_BREAK_SPACE} from './keepTogether';
export {chooseLocale, type Locale, locales} from './locales';
export {humanizeKey} from './plainWords';
export {
  i18n,
  translationsReady,
  useDateLocale,
  useLocale,
  useMessengerTranslation,
  useMobileTranslation,
} from './runtime';
export {Trans} from './Trans';
export {formatDecimal, formatLocaleNumber, formatPercent, getPercentSign} from './writeNumber';
