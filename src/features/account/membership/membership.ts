/*
 * Derives what the membership screen shows from the queried profile, without keeping state or
 * sending requests. The product type overrides the raw data in several places: it can hide the
 * duration, the price, the payment link or the option to cancel. Missing parts of the profile lead
 * to empty values and not to exceptions, so whether enough has loaded is a separate question,
 * answered by isComplete.
 */
import {addDays} from 'date-fns';

import type {MembershipScreen_ClientPeriodProductQuery} from '@/api/operations/account/Membership.generated';
import {CoachProductType} from '@/api/schemaTypes.generated';
import {formatLocaleNumber} from '@/i18n';

type Profile = NonNullable<MembershipScreen_ClientPeriodProductQuery['me']>['profile'];

/**
 * The element type includes null and undefined so that includes accepts a product type that is
 * missing.
 */
const ONE_TIME_PAYMENT_TYPES: (CoachProductType | null | undefined)[] = [
  CoachProductType.Bootcamp,
  CoachProductType.PackageProduct,
];

/** Whether both the product and its payments have loaded. Free clients have no subscription. */
export const isComplete = (profile: Profile | undefined) =>
  Boolean(profile?.clientPeriod && profile.subscription?.installments);

/** 4950 → "49.5 EUR" */
export const formatCents = (cents: number, currency: string) => `${formatLocaleNumber(cents / 100)} ${currency}`;

/** Expects only pending installments. */
export function getMembership(profile: Profile | undefined) {
  // Each level falls back to an empty object, so an undefined profile gives 0 months and null or
  // undefined for the dates and the amount.
  const {subscription, clientPeriod} = profile ?? {};
  const {title, type, features} = clientPeriod?.product?.details ?? {};
  const {installments, monthlyAmount, currency, updateCreditCardLink} = subscription ?? {};
  const months = clientPeriod?.durationMonths ?? 0;
  const startAt = clientPeriod?.startAt;
  // The installments are used in the order given, without sorting, so the earliest has to come
  // first. For a Basic product with a one-time payment due on 1 March and a recurring one on 1
  // April, minEndAt is 1 March and nextBillingAt is 1 April. A trial of 14 days starting on 1
  // January ends on 15 January; with 0 or no trial days there is no end date.
  return {
    title,
    startAt,
    trialEndsAt: startAt && features?.trialDays ? addDays(startAt, features.trialDays) : null,
    isBasic: type === CoachProductType.Basic,
    isOngoing: type === CoachProductType.Free,
    months: type === CoachProductType.Basic || type === CoachProductType.Free ? 0 : months,
    hasSubscription: Boolean(subscription),
    nextBillingAt: installments?.find(({isOneTimePayment}) => !isOneTimePayment)?.dueDate,
    amount:
      typeof monthlyAmount === 'number' && type !== CoachProductType.PersonalCoaching
        ? formatCents(monthlyAmount, currency ?? '')
        : null,
    isPaidOnce: ONE_TIME_PAYMENT_TYPES.includes(type),
    updateCardLink: type === CoachProductType.Free ? null : updateCreditCardLink,
    /** Last day of the membership if cancelled now. Null if it can't be cancelled in the app. */
    minEndAt: type === CoachProductType.Basic ? installments?.[0]?.dueDate : null,
  };
}
