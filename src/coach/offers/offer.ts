import {differenceInCalendarDays, startOfDay} from 'date-fns';
import {z} from 'zod';

import {type CreateUpdateClientProductOfferForLeadInput, PaymentCycle} from '@/api/schemaTypes.generated';
import type {Translate} from '@/i18n';
import {parseNumberInput} from '@/shared/form';
import {type LeadInfo, type LeadInfoValues, toCents} from '@/shared/leads';

export const Currency = ['DKK', 'EUR', 'USD', 'SEK', 'GBP', 'AUD', 'NOK', 'CHF', 'CAD'] as const;

export interface Product {
  startAt: Date;
  /** In months. */
  duration: number;
  /** In months, 0 for none. */
  minCommitment: number;
}

/** Amounts are entered as text and converted to cents. */
const cents = z.string().transform(text => toCents(parseNumberInput(text, {hasThousandths: false}) ?? 0));

export const paymentSchema = z.object({
  currency: z.enum(Currency),
  monthlyAmount: cents.pipe(z.number().min(1)),
  setupFee: cents.pipe(z.number().min(0)),
  /** The last free day. */
  freePeriodEndsOn: z.date().optional(),
  paymentCycle: z.enum(PaymentCycle),
});

export type Payment = z.output<typeof paymentSchema>;

/** In cents. */
export const getTotal = ({duration}: Product, {monthlyAmount, setupFee}: Payment) =>
  monthlyAmount * duration + setupFee;

/** Includes the first and the last day. The start date may have moved past the free period overnight. */
const countFreeDays = ({startAt}: Product, {freePeriodEndsOn}: Payment) =>
  freePeriodEndsOn ? Math.max(0, differenceInCalendarDays(freePeriodEndsOn, startAt) + 1) : 0;

export function composeOfferText(t: Translate, {duration, minCommitment}: Product) {
  const countMonths = (count: number) => t('common.month_count', {count});
  return minCommitment === 0
    ? t('leads.payment.offer_text_initial_noncommittal', {duration: countMonths(duration)})
    : t('leads.payment.offer_text_initial_committal', {
        duration: countMonths(duration),
        commitment: countMonths(minCommitment),
      });
}

export interface Offer {
  lead: LeadInfo;
  product: Product;
  payment: Payment;
  offerText: string;
}

export function getOfferInput({
  lead,
  product,
  payment,
  offerText,
}: Omit<Offer, 'lead'> & {lead: LeadInfoValues}): CreateUpdateClientProductOfferForLeadInput {
  const {firstName, lastName, email, phone, country, locale} = lead.profile;
  const {monthlyAmount, setupFee, paymentCycle, currency} = payment;
  return {
    leadId: lead.id,
    firstName,
    lastName: lastName ?? '',
    email,
    phone: phone ?? '',
    country: country ?? '',
    locale,
    // Unlike other dates, this one is sent as midnight in the coach's time zone.
    startAt: startOfDay(product.startAt),
    offerDetails: {
      monthlyAmount,
      setupFee,
      duration: product.duration,
      minCommitment: product.minCommitment,
      paymentCycle,
      paymentStartDaysFromStart: countFreeDays(product, payment),
      currency,
      offerText,
    },
  };
}
