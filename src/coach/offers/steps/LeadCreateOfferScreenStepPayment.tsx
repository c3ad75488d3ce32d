/*
 * Collects the price and payment terms of the offer. The product was settled on the previous step,
 * so its values are only read here, to compose the offer text and to limit the free period.
 * Amounts stay text in the form, and the overview converts them to cents.
 */
import {startOfDay} from 'date-fns';
import {useFormState} from 'react-hook-form';

import {PaymentCycle} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Form, Input, useTheme} from '@/ui';

import {useLeadCreateOfferScreenContext} from '../LeadCreateOfferScreenContext';
import {composeOfferText, Currency} from '../offer';
import {LeadCreateOfferScreenStep} from './LeadCreateOfferScreenStep';

/**
 * The schema accepts every payment cycle; this list alone decides which ones a coach can choose.
 */
const OFFERED_CYCLES = [PaymentCycle.LastWeekDayOfMonth, PaymentCycle.MonthApart, PaymentCycle.StartOfMonth];

export function LeadCreateOfferScreenStepPayment() {
  const {t} = useMobileTranslation();
  const {textSecondary} = useTheme().color;
  const {productForm, paymentForm} = useLeadCreateOfferScreenContext().forms;
  // Subscribes to the form's state, so the button and the highlighted amounts follow each change.
  const {isValid, errors} = useFormState({control: paymentForm.control});
  const product = productForm.getValues();
  // Without the time of day, the start date itself can be picked, which gives one free day.
  const start = startOfDay(product.startAt);
  // Invalid amounts are highlighted, without an error message.
  const amount = {inputMode: 'decimal', returnKeyType: 'done', autoComplete: 'off', errorMessage: undefined} as const;
  // The offer text is a disabled input outside the form's fields, since it is always derived from
  // the product. Clearing the date sets the value directly, so it has to request validation for
  // the button to stay up to date.
  return (
    <LeadCreateOfferScreenStep title={t('leads.payment.payment_details_header')} disabled={!isValid}>
      <Form methods={paymentForm}>
        <Input
          label={t('leads.payment.offer_text')}
          value={composeOfferText(t, product)}
          multiline
          autoGrow
          height={48}
          isDisabled
          color={textSecondary.val}
        />
        <Form.Select
          name="currency"
          label={t('leads.payment.currency')}
          listHeader={t('leads.payment.currency')}
          required
          options={Currency.map(value => ({value, label: value}))}
        />
        <Form.Input
          name="monthlyAmount"
          label={t('leads.payment.monthly_amount')}
          required
          isErroring={Boolean(errors.monthlyAmount)}
          {...amount}
        />
        <Form.Input
          name="setupFee"
          label={t('leads.payment.setup_fee')}
          isErroring={Boolean(errors.setupFee)}
          {...amount}
        />
        <Form.DatePicker
          name="freePeriodEndsOn"
          label={t('leads.payment.free_period_ends_on')}
          minimumDate={start}
          defaultValue={start}
          onClear={() => paymentForm.setValue('freePeriodEndsOn', undefined, {shouldValidate: true})}
        />
        <Form.Select
          name="paymentCycle"
          label={t('leads.payment.payment_cycle')}
          listHeader={t('leads.payment.payment_cycle')}
          options={OFFERED_CYCLES.map(value => ({value, label: t(`leads.payment.payment_cycle_option.${value}`)}))}
        />
      </Form>
    </LeadCreateOfferScreenStep>
  );
}
