/*
 * Gives the steps of the wizard a common frame: the heading, the progress bar, the step's title
 * and the submit button. The button shows as loading on whichever step is open while an offer is
 * being sent.
 */
import type {ComponentProps} from 'react';
import Animated, {FadeInRight} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {Stepper, Text, YStack} from '@/ui';

import {useLeadCreateOfferScreenContext} from '../LeadCreateOfferScreenContext';

interface LeadCreateOfferScreenStepProps extends ComponentProps<typeof FormPage> {
  title: string;
}

/** By default, its button opens the next step. */
export function LeadCreateOfferScreenStep({title, children, ...page}: LeadCreateOfferScreenStepProps) {
  const {t} = useMobileTranslation();
  const {
    stepper: {activeStep, totalSteps, goNext},
    sending: {isSending},
  } = useLeadCreateOfferScreenContext();
  // The step's own props come last, so they replace the defaults, as the overview does with
  // `onSubmit`. Steps count from 0 but the progress bar from 1. The first step appears without
  // sliding in.
  return (
    <FormPage
      step={activeStep}
      gap="$24"
      submitLabel={t('common.next')}
      loading={isSending}
      onSubmit={goNext}
      {...page}
    >
      <YStack gap="$16">
        <Text variant="title1" accessibilityRole="header">
          {t('leads.payment.create_offer')}
        </Text>
        <Stepper steps={totalSteps} currentStep={activeStep + 1} />
      </YStack>
      <Animated.View entering={activeStep > 0 ? FadeInRight.duration(200) : undefined}>
        <YStack gap="$16">
          <Text variant="headline" accessibilityRole="header">
            {title}
          </Text>
          {children}
        </YStack>
      </Animated.View>
    </FormPage>
  );
}
