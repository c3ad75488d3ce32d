/*
 * Guides the user through creating a habit in four steps on a single screen. One form lives across
 * all steps, and local state tells which one is shown. The submit button moves on until the last
 * step, where it sends the resolved texts to `createHabit`. Going back resets the field of the
 * step being left, so it has no option selected when it is reached again.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {useConfirmDiscard, useHeaderButton, useParams} from '@/shared/navigation';
import {Form, Stepper, Text, YStack} from '@/ui';

import {isFilledIn} from '../habitTexts';
import {BehaviourStep, CategoryStep, InfoStep, TriggerStep, useSuggestions} from './habitSteps';
import {useCreateHabit} from './useCreateHabit';
import {useHabitForm} from './useHabitForm';

/**
 * The order drives the stepper and both directions of movement. Every name but 'info' is also a
 * form field, which `goBack` relies on.
 */
const STEPS = ['info', 'category', 'behaviour', 'trigger'] as const;
type Step = (typeof STEPS)[number];

export function TinyHabitsCreateScreen() {
  const {t} = useMobileTranslation();
  const {onComplete} = useParams('TinyHabitsCreateScreen') ?? {};
  const [step, setStep] = useState<Step>('info');
  const habit = useHabitForm();
  const {methods, category, behaviour, trigger} = habit;
  const suggestions = useSuggestions(habit);
  const {createHabit, isSaving} = useCreateHabit(onComplete);
  useConfirmDiscard(Object.values(habit.customTexts).some(isFilledIn) && !isSaving);

  // Past either end the lookup gives undefined and the step stays: from 'trigger', 3 + 1 = 4 has
  // no entry.
  const move = (by: 1 | -1) => setStep(STEPS[STEPS.indexOf(step) + by] ?? step);
  const goBack = () => {
    if (step === 'info' || isSaving) return;
    methods.resetField(step);
    move(-1);
  };
  // Only this button returns to the previous step. The close button and Android's back button leave the form.
  useHeaderButton('left', step !== 'info' && {icon: 'ChevronLeftIcon', label: 'back', onPress: goBack});
  // `behaviour` and `trigger` are the resolved texts, not the raw form values, which may just mark
  // the custom row. The category check is needed because the schema lets it be undefined.
  const submit = methods.handleSubmit(() => category && createHabit({category, behaviour, trigger}));

  // Judges the custom row by its typed text, not by its being selected.
  const canContinue = {
    info: true,
    category: Boolean(category),
    behaviour: isFilledIn(behaviour),
    trigger: isFilledIn(trigger),
  }[step];
  const isLast = step === 'trigger';
  return (
    <Form methods={methods}>
      <FormPage
        step={STEPS.indexOf(step)}
        gap="$24"
        submitLabel={t(isLast ? 'common.create' : 'common.continue')}
        colorVariant={isLast ? 'positive' : 'primary'}
        disabled={!canContinue}
        loading={isSaving}
        onSubmit={() => (isLast ? void submit() : move(1))}
      >
        <YStack gap="$16">
          <Text variant="title1" accessibilityRole="header">
            {t('habits.add_habit')}
          </Text>
          <Stepper steps={STEPS.length} currentStep={STEPS.indexOf(step) + 1} />
        </YStack>
        <YStack>
          {step === 'info' && <InfoStep />}
          {step === 'category' && <CategoryStep />}
          {step === 'behaviour' && <BehaviourStep habit={habit} suggestions={suggestions} />}
          {isLast && <TriggerStep habit={habit} suggestions={suggestions} />}
        </YStack>
      </FormPage>
    </Form>
  );
}
