/*
 * Collects the start date, duration and commitment. It also keeps dependent values consistent: a
 * shorter duration lowers the commitment, and a later start can clear the free period of the next
 * step.
 */
import {startOfDay} from 'date-fns';
import {useWatch} from 'react-hook-form';

import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {Form, Input} from '@/ui';

import {useLeadCreateOfferScreenContext} from '../LeadCreateOfferScreenContext';
import {LeadCreateOfferScreenStep} from './LeadCreateOfferScreenStep';

const MONTHS = Array.from({length: 36}, (_, index) => index + 1);

export function LeadCreateOfferScreenStepProductDetails() {
  const {t} = useMobileTranslation();
  const today = useToday();
  const {
    stepper,
    forms: {productForm, paymentForm},
  } = useLeadCreateOfferScreenContext();
  // Watched rather than read once, so the commitment options below change as soon as another
  // duration is picked.
  const duration = useWatch({control: productForm.control, name: 'duration'});
  const months = MONTHS.map(value => ({value, label: t('common.month_count', {count: value})}));

  // With a commitment of 6 months, a new duration of 2 gives 2 and one of 12 leaves 6. No
  // commitment stays 0.
  const shortenCommitment = (newDuration: number) =>
    productForm.setValue('minCommitment', Math.min(productForm.getValues('minCommitment'), newDuration));
  // Compares with the start of the day, so a free period that ends on the start date is kept,
  // whatever time `startAt` carries.
  const goNext = () => {
    const freePeriodEndsOn = paymentForm.getValues('freePeriodEndsOn');
    // Clear a free period that ends before the new start date.
    if (freePeriodEndsOn && freePeriodEndsOn < startOfDay(productForm.getValues('startAt')))
      paymentForm.setValue('freePeriodEndsOn', undefined);
    stepper.goNext();
  };
  // The months begin at 1, so the first `duration` entries are those up to the full duration: for
  // 2 months, the choices are none, 1 and 2.
  return (
    <LeadCreateOfferScreenStep title={t('leads.payment.product_details_header')} onSubmit={goNext}>
      <Form methods={productForm}>
        <Input label={t('leads.payment.product')} value={t('leads.payment.personal_coaching')} isDisabled />
        <Form.DatePicker name="startAt" label={t('leads.payment.start_date')} required minimumDate={today} />
        <Form.Select
          name="duration"
          label={t('leads.payment.duration')}
          listHeader={t('leads.payment.duration')}
          options={months}
          onChange={shortenCommitment}
        />
        <Form.Select
          name="minCommitment"
          label={t('leads.payment.min_commitment')}
          listHeader={t('leads.payment.min_commitment')}
          options={[{value: 0, label: t('common.none')}, ...months.slice(0, duration)]}
        />
      </Form>
    </LeadCreateOfferScreenStep>
  );
}
