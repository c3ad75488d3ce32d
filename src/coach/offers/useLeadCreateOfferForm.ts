/*
 * Sets up the three forms of the offer wizard and connects each to a draft of its own, stored
 * under the lead's id. The forms are created first, because useFormDraft takes the finished form.
 * The drafts are then joined into one object, so the caller can read or clear the whole wizard at
 * once.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {startOfToday} from 'date-fns';
import {useEffect} from 'react';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {PaymentCycle} from '@/api/schemaTypes.generated';
import {useToday} from '@/core/react/today';
import {useConst} from '@/core/react/useConst';
import {formDraftRecord, type PersistedDraft, useFormDraft} from '@/shared/form';
import {getDefaultValuesFromLead, type Lead, leadInfoRecord, useLeadInfoForm} from '@/shared/leads';

import {Currency, paymentSchema, type Product} from './offer';

const unsavedLead = leadInfoRecord('OFFER_LEAD');
/**
 * The coercion accepts a start date that was stored as text and turns it back into a Date.
 */
const unsavedProduct = formDraftRecord<Product>('OFFER_PRODUCT', {
  startAt: z.coerce.date(),
  duration: z.number(),
  minCommitment: z.number(),
});
/**
 * Holds the payment as typed, before paymentSchema parses it, so both amounts are text.
 */
const unsavedPayment = formDraftRecord<z.input<typeof paymentSchema>>('OFFER_PAYMENT', {
  currency: z.enum(Currency),
  monthlyAmount: z.string(),
  setupFee: z.string(),
  freePeriodEndsOn: z.coerce.date(),
  paymentCycle: z.enum(PaymentCycle),
});

/** One form each for the lead, the product and the payment. They exist as long as the wizard is open. */
export function useLeadCreateOfferForm(lead: Lead) {
  const coach = lead.profile?.coach;
  const leadForm = useLeadInfoForm(
    useConst(() => getDefaultValuesFromLead(lead)),
    coach?.supportedLocales,
  );
  const productForm = useForm<Product>({
    defaultValues: useConst(() => ({startAt: startOfToday(), duration: 3, minCommitment: 0})),
  });
  // When the day changes, this value changes too and runs the effect below again.
  const today = useToday();
  useEffect(() => {
    // An offer can't start in the past. Move the start date after midnight, even if the coach picked it.
    if (productForm.getValues('startAt') < today) productForm.setValue('startAt', today);
  }, [productForm, today]);
  // The coach's currency is compared in upper case, so "eur" selects "EUR" if the list contains
  // it. Without a match, no currency is preselected.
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

  const leadDraft = useFormDraft(leadForm.formMethods, unsavedLead(lead.id), {isExisting: true});
  const productDraft = useFormDraft(productForm, unsavedProduct(lead.id));
  const paymentDraft = useFormDraft(paymentForm, unsavedPayment(lead.id));
  const drafts = [leadDraft, productDraft, paymentDraft];
  // Whatever isn't replaced here comes from the payment draft alone.
  const draft: PersistedDraft = {
    ...paymentDraft,
    // Returns the results in the order lead, product, payment.
    read: () => drafts.map(({read}) => read()),
    clear: () => drafts.forEach(({clear}) => clear()),
  };
  return {leadForm, productForm, paymentForm, draft};
}
