/*
 * Shows the current step of a form, or a closing message once the stepper is completed. There are
 * two variants, which read the same stepper and form data from the context and differ in heading,
 * animation and closing message. Each step sits in an error boundary and in a lock that is on
 * while the stepper is loading.
 */
import {StyleSheet} from 'react-native';
import Animated, {FadeInRight, FadeOutLeft} from 'react-native-reanimated';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {ErrorBoundary} from '@/shared/errors';
import {FieldLock, Icon, Text, YStack} from '@/ui';

import {useCoachFormContext} from '../model/CoachFormContext';
import type {FormBlock} from '../model/form.types';

import {CoachFormQuestion, useBlockTexts} from './BlockHeading';
import {CoachFormBlock, CoachFormBlock_Redesign} from './CoachFormBlock';

/**
 * Kept outside the components, so the object stays the same between renders.
 */
const errorTags = {module: 'CoachFormBlock'};

export function CoachFormBody() {
  const {t} = useMobileTranslation({keyPrefix: 'questionnaire'});
  const {formType, stepper} = useCoachFormContext();
  const block = useCurrentBlock();
  if (stepper.completed) {
    // Form types other than onboarding share the check-in message here.
    const message = formType === CoachFormType.Onboarding ? t('completed') : t('check_in_completed');
    return <CoachFormCompletedScreen message={message} />;
  }
  // The boundary gets the active step as its retry key, so an error in one step is tied to that
  // step.
  return (
    block && (
      <ErrorBoundary retryKey={stepper.activeStep} tags={errorTags}>
        <FieldLock isLocked={stepper.loading} gap="$24">
          <CoachFormBlock {...block} />
        </FieldLock>
      </ErrorBoundary>
    )
  );
}

const CoachFormCompletedScreen = ({message}: {message: string}) => (
  <YStack fg={1} ai="center" jc="center" gap="$16" py="$32">
    <Icon name="DoneIcon" size={50} />
    <Text variant="title1" ta="center" accessibilityLiveRegion="polite">
      {message}
    </Text>
  </YStack>
);

/**
 * The variant with the coach's avatar and animated steps.
 */
export function CoachFormBody_Redesigned() {
  const {stepper} = useCoachFormContext();
  const block = useCurrentBlock();
  if (stepper.completed) return <Completion />;
  // The step as key mounts a new view for each one, which is what makes the animations run. The
  // old step fades out in 200 ms and the new one waits 200 ms, so they don't overlap. Without the
  // key, React would reuse the view and nothing would move.
  return (
    block && (
      <ErrorBoundary retryKey={stepper.activeStep} tags={errorTags}>
        <Animated.View
          key={stepper.activeStep}
          entering={FadeInRight.delay(200).duration(200)}
          exiting={FadeOutLeft.duration(200)}
          style={styles.step}
        >
          <FieldLock isLocked={stepper.loading} fg={1}>
            <Heading {...block.block} />
            <CoachFormBlock_Redesign {...block} />
          </FieldLock>
        </Animated.View>
      </ErrorBoundary>
    )
  );
}

/**
 * Gathers the props both variants spread into the block component. Without a current block the
 * result is falsy, so callers must check it before use.
 */
function useCurrentBlock() {
  const {stepper, formData} = useCoachFormContext();
  return (
    stepper.block && {
      block: stepper.block,
      formData: formData.formData,
      onFormDataChanged: formData.setFormData,
      onQuestionFormDataChanged: formData.setQuestionFormData,
    }
  );
}

/**
 * Takes the block itself as props. As a component of its own it can call the hook for the texts,
 * which needs a block and so can't run in the parent before the check.
 */
function Heading(block: FormBlock) {
  const {title, description} = useBlockTexts(block);
  return <CoachFormQuestion title={title} subtitle={description} />;
}

/** Depends on the form's type, because the last section may be one of the coach's own. */
function Completion() {
  const {t} = useMobileTranslation();
  const {formType} = useCoachFormContext();
  if (formType === CoachFormType.CheckIn)
    return <CoachFormQuestion title={t('common.completed')} subtitle={t('check_in.completion_screen.description')} />;
  // Form types other than check-in and health assessment end with the `nps` texts.
  const texts = formType === CoachFormType.HealthAssessment ? 'health_assessment' : 'nps';
  return (
    <CoachFormQuestion
      title={t(`${texts}.completion_screen.title`)}
      subtitle={t(`${texts}.completion_screen.description`)}
    />
  );
}

const styles = StyleSheet.create({step: {flexGrow: 1}});
