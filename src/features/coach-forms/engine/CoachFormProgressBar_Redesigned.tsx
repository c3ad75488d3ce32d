import {memo} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Stepper, Text, YStack} from '@/ui';

import {useCoachFormContext} from '../model/CoachFormContext';

/** Over a check-in, a survey or a health assessment: its name, and a bar for each step. */
export function CoachFormProgressBar_Redesigned() {
  const {t} = useMobileTranslation();
  const {activeStep, totalSteps, currentSection} = useCoachFormContext().stepper;
  if (totalSteps === 1) return null;
  const type = currentSection?.type;
  const title = type === 'checkIn' ? t('check_in.create_title') : type === 'nps' ? t('nps.form_title') : '';
  return <ProgressBar title={title} step={activeStep + 1} steps={totalSteps} />;
}

interface ProgressBarProps {
  title: string;
  step: number;
  steps: number;
}

/** A long form has many bars: they are drawn again for a step, not for each letter that the client types. */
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
