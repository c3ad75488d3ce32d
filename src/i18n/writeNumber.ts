import {formatNumber, type NumberOptions} from './formatNumber';
import {i18n} from './runtime';

/** A figure as the app's language writes it, wherever it stands beside a text: "57,5 kg". */
export const writeNumber = (value: number, options?: NumberOptions) => formatNumber(value, i18n.language, options);
