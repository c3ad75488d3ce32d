import {addDays} from 'date-fns';

import type {MembershipScreen_ClientPeriodProductQuery} from '@/api/operations/account/Membership.generated';
import {CoachProductType} from '@/api/schemaTypes.generated';
import {formatLocaleNumber} from '@/i18n';

type Profile = NonNullable<MembershipScreen_ClientPeriodProductQuery['me']>['profile'];

const PAID_ONCE: (CoachProductType | null | undefined)[] = [CoachProductType.Bootcamp, CoachProductType.PackageProduct];

/** Whether the answer holds both what was bought and what is to be paid. Who pays nothing has no subscription. */
export const isWhole = (profile: Profile | undefined) =>
  Boolean(profile?.clientPeriod && profile.subscription?.installments);

/** Whole cents as the shortest number: 4950 is 49.5. */
export const formatCents = (cents: number, currency: string) => `${formatLocaleNumber(cents / 100)} ${currency}`;

/** What the membership screen says of a product and offers to do with it. Only pending installments are expected. */
export function readMembership(profile: Profile | undefined) {
  const {subscription, clientPeriod} = profile ?? {};
  const {title, type, features} = clientPeriod?.product?.details ?? {};
  const {installments, monthlyAmount, currency, updateCreditCardLink} = subscription ?? {};
  const months = clientPeriod?.durationMonths ?? 0;
  const startAt = clientPeriod?.startAt;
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
    isPaidOnce: PAID_ONCE.includes(type),
    updateCardLink: type === CoachProductType.Free ? null : updateCreditCardLink,
    /** The day on which a membership cancelled now ends; without one it can't be cancelled here. */
    minEndAt: type === CoachProductType.Basic ? installments?.[0]?.dueDate : null,
  };
}
