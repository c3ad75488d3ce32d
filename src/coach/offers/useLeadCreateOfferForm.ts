import {zodResolver} from '@hookform/resolvers/zod';
import {useForm} from 'react-hook-form';

import {PaymentCycle} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {useTodayInForm} from '@/shared/dates';
import {getDefaultValuesFromLead, type Lead, useLeadInfoForm} from '@/shared/leads';

import {Currency, paymentSchema, type Product} from './offer';

/** Who gets the offer, what is sold and how it is paid: a form for each, from the wizard's opening to its end. */
export function useLeadCreateOfferForm(lead: Lead) {
  const coach = lead.profile?.coach;
  const leadForm = useLeadInfoForm(
    useConst(() => getDefaultValuesFromLead(lead)),
    coach?.supportedLocales,
  );
  const productForm = useForm<Product>({
    defaultValues: useConst(() => ({startAt: new Date(), duration: 3, minCommitment: 0})),
  });
  useTodayInForm(productForm, {name: 'startAt', isNew: true});
  const paymentForm = useForm({
    resolver: zodResolver(paymentSchema),
    defaultValues: {
      currency: Currency.find(code => code === coach?.currency?.toUpperCase()),
      monthlyAmount: '',
      setupFee: '',
      paymentCycle: PaymentCycle.LastWeekDayOfMonth,
    },
    mode: 'onTouched',
  });
  return {leadForm, productForm, paymentForm};
}
