/*
 * Turns a subscription into five rows of title and text. The fields can be missing, so each row
 * has a fallback and stays in place: an empty text, the word for none, or an amount of 0. Because
 * of memo, a new render of the parent with the same subscription object doesn't render the rows
 * again.
 */
import {memo} from 'react';

import {useLocale, useMobileTranslation} from '@/i18n';
import {formatPrice, type Lead} from '@/shared/leads';
import {ListItem} from '@/ui';

/**
 * Derived from Lead, so it follows changes of that type. Both the profile and its subscription can
 * be missing, hence the two NonNullable.
 */
type Subscription = NonNullable<NonNullable<Lead['profile']>['subscription']>;

interface LeadScreenPrimaryPaymentOverviewProps {
  subscription: Subscription;
}

export const LeadScreenPrimaryPaymentOverview = memo(function LeadScreenPrimaryPaymentOverview({
  subscription: {monthlyAmount, currency, clientPeriod, installments},
}: LeadScreenPrimaryPaymentOverviewProps) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  // Zero counts as missing below: a minimumCommitment of 0 reads as none, a durationMonths of 0 as
  // an empty text.
  const {durationMonths, minimumCommitment, paymentCycle} = clientPeriod ?? {};
  // Found by its flag, so the order of the installments doesn't matter.
  const firstPayment = installments?.find(({isFirstPayment}) => isFirstPayment)?.status;
  const countMonths = (count: number) => t('common.month_count', {count});
  return (
    <>
      <PaymentOverviewItem
        title={t('leads.payment.first_payment_status')}
        description={firstPayment ? t(`leads.payment.invoice_status.${firstPayment}`) : ''}
      />
      <PaymentOverviewItem
        title={t('leads.payment.monthly_amount')}
        description={formatPrice({amountInCents: monthlyAmount ?? 0, currency: currency ?? '', locale})}
      />
      <PaymentOverviewItem
        title={t('leads.payment.duration')}
        description={durationMonths ? countMonths(durationMonths) : ''}
      />
      <PaymentOverviewItem
        title={t('leads.payment.min_commitment')}
        description={minimumCommitment ? countMonths(minimumCommitment) : t('common.none')}
      />
      <PaymentOverviewItem
        title={t('leads.payment.payment_cycle')}
        description={paymentCycle ? t(`leads.payment.payment_cycle_option.${paymentCycle}`) : ''}
      />
    </>
  );
});

interface PaymentOverviewItemProps {
  title: string;
  description: string;
}

const PaymentOverviewItem = ({title, description}: PaymentOverviewItemProps) => (
  <ListItem size="md" title={<ListItem.Title variant="subtitle1">{title}</ListItem.Title>} subtitle={description} />
);
