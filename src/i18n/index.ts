export {getDateLocale} from './dateLocales';
export {formatDistance, getStartOfDateFromUTC, getStartOfDateInUTC, weekSpanDateFormat} from './days';
export {formatNumber, roundDecimals} from './formatNumber';
export {dateInSentence, inSentence} from './inSentence';
export {isNotNullish} from './isNotNullish';
export {type Locale, locales} from './locales';
export {NO_BREAK_SPACE} from './keepTogether';
export {plainWords} from './plainWords';
export {
  i18n,
  loadMissingTexts,
  textsReady,
  useDateLocale,
  useLocale,
  useMessengerTranslation,
  useMobileTranslation,
} from './runtime';
export {Trans} from './Trans';
export {I18nextProvider} from 'react-i18next';
export {getPercentSign, writeNumber, writePercent} from './writeNumber';
