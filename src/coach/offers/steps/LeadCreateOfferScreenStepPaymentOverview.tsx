/*
 * Shows the final amounts and sends the offer. It reads all three forms: product and payment for
 * display, and the lead form when the button is pressed.
 */
import {useLocale, useMobileTranslation} from '@/i18n';
import {formatPrice} from '@/shared/leads';
import {ListItem, Text, YStack} from '@/ui';

import {useLeadCreateOfferScreenContext} from '../LeadCreateOfferScreenContext';
import {composeOfferText, getTotal, paymentSchema} from '../offer';
import {LeadCreateOfferScreenStep} from './LeadCreateOfferScreenStep';

export function LeadCreateOfferScreenStepPaymentOverview() {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const {
    forms: {leadForm, productForm, paymentForm},
    sending: {createLeadOffer},
  } = useLeadCreateOfferScreenContext();
  const product = productForm.getValues();
  // Turns the typed text into cents, for example '149,50' into 14,950. `parse` throws on invalid
  // values, so this step relies on the payment step not letting them through.
  const payment = paymentSchema.parse(paymentForm.getValues());
  const getPrice = (amountInCents: number) => formatPrice({amountInCents, currency: payment.currency, locale});

  // `handleSubmit` validates the lead form and calls back only if it passes. The payment is the
  // one parsed for this render, so the amounts sent are those on screen. The text can use the
  // rendered product, as it depends on the duration and commitment but not on the start date.
  const sendLeadOffer = leadForm.formMethods.handleSubmit(lead =>
    // The start date may have moved to a new day since the last render.
    createLeadOffer({lead, product: productForm.getValues(), payment, offerText: composeOfferText(t, product)}),
  );
  return (
    <LeadCreateOfferScreenStep
      title={t('leads.payment.payment_overview_header')}
      submitLabel={t('leads.payment.send_offer')}
      colorVariant="positive"
      onSubmit={() => void sendLeadOffer()}
    >
      <YStack mx={-16}>
        <Row title={t('leads.payment.setup_fee')} value={getPrice(payment.setupFee)} />
        <Row title={t('leads.payment.monthly_amount')} value={getPrice(payment.monthlyAmount)} />
        <Row title={t('leads.payment.duration')} value={t('common.month_count', {count: product.duration})} />
      </YStack>
      <YStack gap="$4">
        <Text variant="caption1" color="$textSecondary">
          {t('common.total')}
        </Text>
        <Text variant="subtitle1Bold">{getPrice(getTotal(product, payment))}</Text>
      </YStack>
    </LeadCreateOfferScreenStep>
  );
}

interface RowProps {
  title: string;
  value: string;
}

const Row = ({title, value}: RowProps) => (
  <ListItem
    size="sm"
    title={<ListItem.Title variant="subtitle1">{title}</ListItem.Title>}
    endComponent={
      <Text variant="subtitle1" fs={0}>
        {value}
      </Text>
    }
  />
);
