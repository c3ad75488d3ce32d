import {NO_BREAK_SPACE} from './addNonBreakingSpaces';
import {formatNumber, type NumberOptions} from './formatNumber';
import {i18n} from './runtime';

/** Formats a number in the app's language: "57,5". */
export const formatLocaleNumber = (value: number, options?: NumberOptions) =>
  formatNumber(value, i18n.language, options);

/** Replaces the decimal point of a number that is already a string with the language's decimal separator. */
export const formatDecimal = (text: string) => text.replace('.', formatLocaleNumber(0.5).charAt(1));

/** These languages have no space before the percent sign. */
const NO_SPACE_BEFORE_PERCENT = /^(en|nl)-|^es-MX$/;

/** Includes the space before it, if any. For texts that aren't a plain number, such as "70-80 %". */
export const getPercentSign = () => (NO_SPACE_BEFORE_PERCENT.test(i18n.language) ? '%' : `${NO_BREAK_SPACE}%`);

/** Formats 26 as "26%" or "26 %". */
export const formatPercent = (value: number, options?: NumberOptions) =>
  formatLocaleNumber(value, options) + getPercentSign();
