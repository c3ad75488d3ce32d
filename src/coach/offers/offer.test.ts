/*
 * Checks the money and date rules of an offer without any UI. The first two tables feed typed text
 * through the payment schema, which either yields cents or rejects the input. The last one covers
 * the conversion to the server's input, where amounts are already in cents and pass through
 * unchanged.
 */
import {PaymentCycle} from '@/api/schemaTypes.generated';
import {formatPrice, type LeadInfo} from '@/shared/leads';

import {getOfferInput, getTotal, type Payment, paymentSchema, type Product} from './offer';

const product: Product = {startAt: new Date(2026, 2, 20, 15, 30), duration: 12, minCommitment: 0};
const payment: Payment = {
  currency: 'EUR',
  monthlyAmount: 100,
  setupFee: 0,
  paymentCycle: PaymentCycle.MonthApart,
};
/**
 * The amounts replace the numbers in `payment` with text, as a form would supply them. Rejected
 * input gives undefined, because a failed parse has no data.
 */
const read = (monthlyAmount: string, setupFee: string, currency = 'EUR') =>
  paymentSchema.safeParse({...payment, currency, monthlyAmount, setupFee}).data;

// Three digits after a single separator are thousands, so '1,000' is 100,000 cents, but four are
// decimals, so '1,0050' rounds to 101. Totals cover 12 months: 12 × 1999 + 2 = 23,990 for the NOK
// row.
it.each([
  ['149,50', '', 'EUR', 'de-DE', 14_950, 'EUR 1.794,00'],
  ['149.5', '99,99', 'USD', 'en-US', 14_950, 'USD 1,893.99'],
  ['10.0040', '', 'DKK', 'da-DK', 1000, 'DKK 120,00'],
  ['1,0050', '0', 'SEK', 'sv-SE', 101, 'SEK 12,12'],
  ['0.005', '', 'GBP', 'en-US', 1, 'GBP 0.12'],
  ['1,000', '', 'CHF', 'de-DE', 100_000, 'CHF 12.000,00'],
  ['1.000', '1 000', 'EUR', 'en-US', 100_000, 'EUR 13,000.00'],
  ['1,000.50', '', 'EUR', 'en-US', 100_050, 'EUR 12,006.00'],
  ['19.99', '0.015', 'NOK', 'nb-NO', 1999, 'NOK 239,90'],
  ['100000', '', 'CAD', 'fr-FR', 10_000_000, 'CAD 1 200 000,00'],
])(
  'converts prices to cents: %s per month, %j setup fee, in %s (%s)',
  (monthlyAmount, setupFee, currency, locale, cents, total) => {
    const typed = read(monthlyAmount, setupFee, currency)!;
    expect(typed.monthlyAmount).toBe(cents);
    const shown = formatPrice({amountInCents: getTotal(product, typed), currency, locale});
    // Some locales group digits with non-breaking spaces, which would never equal the plain ones
    // in the table.
    expect(shown.replace(/\s/g, ' ')).toBe(total);
  },
);

it.each<[string, string, string?]>([
  ['', ''],
  ['0', ''],
  ['0.004', ''],
  ['-5', ''],
  ['1,000,50', ''],
  ['free', ''],
  ['100', '-1'],
  ['100', 'none'],
  // This currency has no cents, but the server calculates in them
  ['100', '', 'JPY'],
])('rejects a monthly price of %j with a setup fee of %j (%s)', (...typed) => expect(read(...typed)).toBeUndefined());

const lead: LeadInfo = {
  id: 'lead',
  profile: {firstName: 'Ida', lastName: null, phone: null, email: 'ida@b.test', locale: 'da-DK', country: null},
};

// The product starts on 20 March at 15:30, yet only calendar days count: ending on the 20th gives
// 1 day, and the 17th gives -3 + 1 = -2, raised to 0.
it.each([
  [undefined, 0],
  [new Date(2026, 2, 17), 0],
  [new Date(2026, 2, 20), 1],
  // Includes a change to daylight saving time
  [new Date(2026, 3, 2, 23), 14],
])('counts the free days until %s as %i', (freePeriodEndsOn, days) => {
  const input = getOfferInput({lead, product, payment: {...payment, setupFee: 5, freePeriodEndsOn}, offerText: ''});
  expect(input.offerDetails).toMatchObject({paymentStartDaysFromStart: days, monthlyAmount: 100, setupFee: 5});
  expect(input).toMatchObject({startAt: new Date(2026, 2, 20), lastName: '', phone: '', country: ''});
});
