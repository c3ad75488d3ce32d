/*
 * Shows the client's position in the form, with a heading for check-ins and surveys, and shows
 * nothing for a form with one step.
 */
import {memo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Stepper, Text, YStack} from '@/ui';

import {useCoachFormContext} from '../model/CoachFormContext';

export function CoachFormProgressBar_Redesigned() {
  const {t} = useMobileTranslation();
  const {activeStep, totalSteps, currentSection} = useCoachFormContext().stepper;
  if (totalSteps === 1) return null;
  const type = currentSection?.type;
  // Other section types get an empty title, which leaves out both the heading and the
  // accessibility label.
  const title = type === 'checkIn' ? t('check_in.create_title') : type === 'nps' ? t('nps.form_title') : '';
  // Steps count from 0 in the stepper but from 1 on screen: 0 of 5 becomes 1 of 5.
  return <ProgressBar title={title} step={activeStep + 1} steps={totalSteps} />;
}

interface ProgressBarProps {
  title: string;
  step: number;
  steps: number;
}

/** Memoized, because a long form has many bars, which would re-render while the client types. */
const ProgressBar = memo(function ProgressBar({title, step, steps}: ProgressBarProps) {
  return (
    <YStack w="100%" gap="$16">
      {title !== '' && (
        <Text variant="title1" accessibilityRole="header">
          {title}
        </Text>
      )}
      <Stepper steps={steps} currentStep={step} accessibilityLabel={title || undefined} />
    </YStack>
  );
});
