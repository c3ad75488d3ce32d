import {formatNumber} from '@/i18n';

interface Price {
  amountInCents: number;
  /** Three letters. */
  currency: string;
  locale: string;
}

/** "EUR 1,000.00", as the language writes it. */
export const formatPrice = ({amountInCents, currency, locale}: Price) =>
  `${currency.toUpperCase()} ${formatNumber(amountInCents / 100, locale, {minimumFractionDigits: 2, maximumFractionDigits: 2})}`;

/** `output` turns a typed amount, with a decimal point, into whole cents. What is no number is 0. */
export const amountInCentsTransform = {
  // The point is shifted in the text: 1.005 * 100 is a little less than 100.5.
  output: (text: string) => Math.round(Number(`${Number(text)}e2`)) || 0,
};
