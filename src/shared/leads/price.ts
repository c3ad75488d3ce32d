/*
 * Turns cents into display text and entered amounts into whole cents.
 */
import {formatNumber, roundDecimals} from '@/i18n';

interface Price {
  amountInCents: number;
  /** ISO 4217 code. */
  currency: string;
  locale: string;
}

/** Example: "EUR 1,000.00". */
export const formatPrice = ({amountInCents, currency, locale}: Price) =>
  `${currency.toUpperCase()} ${formatNumber(amountInCents / 100, locale, {minimumFractionDigits: 2, maximumFractionDigits: 2})}`;

/**
 * 1.005 * 100 is 100.49999999999999, so rounding to 1.01 first is what gives 101.
 */
export const toCents = (amount: number) => Math.round(100 * roundDecimals(amount, 2));
