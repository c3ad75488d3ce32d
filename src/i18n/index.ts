export {I18nextProvider} from 'react-i18next';
export {NO_BREAK_SPACE} from './addNonBreakingSpaces';
export {getDateLocale} from './dateLocales';
export {formatDistance, getStartOfDateFromUTC, getStartOfDateInUTC, weekSpanDateFormat} from './days';
export {formatDecimal, formatLocaleNumber, formatPercent, getPercentSign} from './formatLocaleNumber';
export {formatNumber, roundDecimals} from './formatNumber';
export {humanizeKey} from './humanizeKey';
export {isNotNullish} from './isNotNullish';
export {chooseLocale, type Locale, locales} from './locales';
export {
  i18n,
  type Translate,
  translationsReady,
  useDateLocale,
  useLocale,
  useMessengerTranslation,
  useMobileTranslation,
} from './runtime';
export {dateToMidSentence, toMidSentence} from './toMidSentence';
export {Trans} from './Trans';
