import {NO_BREAK_SPACE} from './addNonBreakingSpaces';
import {formatNumber, type NumberOptions} from './formatNumber';
import {i18n} from './runtime';

/** A figure as the app's language writes it, wherever it stands beside a text: "57,5 kg". */
export const formatLocaleNumber = (value: number, options?: NumberOptions) =>
  formatNumber(value, i18n.language, options);

/** A figure that is text already, and as the app keeps it has a point: with the sign that the user writes. */
export const formatDecimal = (text: string) => text.replace('.', formatLocaleNumber(0.5).charAt(1));

/** These set the sign right behind the figure, the other languages after a space. */
const TIGHT_PERCENT = /^(en|nl)-|^es-MX$/;

/** The percent sign as it follows a figure, for where the figure isn't a plain number: "70-80 %". */
export const getPercentSign = () => (TIGHT_PERCENT.test(i18n.language) ? '%' : `${NO_BREAK_SPACE}%`);

/** A share as the app's language writes it: 26 is "26%", or "26 %". */
export const formatPercent = (value: number, options?: NumberOptions) =>
  formatLocaleNumber(value, options) + getPercentSign();
