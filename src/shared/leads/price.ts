import {formatNumber, roundDecimals} from '@/i18n';

interface Price {
  amountInCents: number;
  /** Three letters. */
  currency: string;
  locale: string;
}

/** "EUR 1,000.00", as the language writes it. */
export const formatPrice = ({amountInCents, currency, locale}: Price) =>
  `${currency.toUpperCase()} ${formatNumber(amountInCents / 100, locale, {minimumFractionDigits: 2, maximumFractionDigits: 2})}`;

/** An amount in whole cents. */
export const toCents = (amount: number) => Math.round(100 * roundDecimals(amount, 2));
