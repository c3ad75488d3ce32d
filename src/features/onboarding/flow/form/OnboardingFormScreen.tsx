import {useEffect, useMemo, useRef, useState} from 'react';
import {type ScrollView, StyleSheet} from 'react-native';
import {KeyboardEvents} from 'react-native-keyboard-controller';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {
  CoachFormBody,
  CoachFormContinueButton,
  CoachFormNavigation,
  CoachFormProvider,
  CoachFormSkeleton,
  FormLanguage,
  type FormSection,
  type FormVersion,
  removeDuplicateJenkinsSleepAssesmentBlock,
  ScrollToTopOnStepChange,
} from '@/features/coach-forms/engine';
import {ErrorScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {YStack} from '@/ui';

import {CoachAvatar} from '../components/CoachAvatar';
import {CoachPage} from '../components/CoachPage';
import {useOnboardingVideo} from '../video/useOnboardingVideo';
import {CoachFormProgressBar} from './CoachFormProgressBar';
import {useOnboardingFormData} from './useOnboardingFormData';

export function OnboardingFormScreen() {
  const {formId, locale} = useParams('OnboardingFormScreen');
  const {
    loading,
    error,
    hasData,
    formVersion,
    locale: formLocale,
    refetch,
    ...form
  } = useOnboardingFormData(formId, locale);

  if (!loading && (!hasData || !formVersion)) {
    return <ErrorScreen error={error} module="onboarding" onPressRetry={refetch} />;
  }
  return (
    // The screen has a header.
    <CoachPage pt={0}>
      {!loading && formVersion ? (
        <FormLanguage locale={formLocale} placeholder={<CoachFormSkeleton />}>
          <OnboardingFormComponent {...form} formVersion={formVersion} />
        </FormLanguage>
      ) : (
        <CoachFormSkeleton />
      )}
    </CoachPage>
  );
}

interface OnboardingFormComponentProps {
  sections: readonly FormSection[];
  formVersion: FormVersion;
  healthAssessmentFormVersion?: FormVersion;
  profile: {firstName: string};
}

function OnboardingFormComponent({
  sections,
  formVersion,
  healthAssessmentFormVersion,
  profile,
}: OnboardingFormComponentProps) {
  const {holisticHealthAssessment: hasHealthAssessment} = useCoachFeatures();
  const {shouldShowWelcomeVideo, navigateToWelcomeVideoScreen} = useOnboardingVideo();
  // Only the displayed sections are filtered. `formVersion` keeps every block, because answers are matched by it.
  const displayedSections = useMemo(
    () => (hasHealthAssessment ? removeDuplicateJenkinsSleepAssesmentBlock(sections) : sections),
    [hasHealthAssessment, sections],
  );
  return (
    <CoachFormProvider
      sections={displayedSections}
      formVersion={formVersion}
      relatedFormVersions={{healthAssessment: healthAssessmentFormVersion}}
      profile={profile}
      formType={CoachFormType.Onboarding}
      onComplete={shouldShowWelcomeVideo ? navigateToWelcomeVideoScreen : undefined}
    >
      <CoachFormNavigation />
      <Questions />
    </CoachFormProvider>
  );
}

function Questions() {
  const isKeyboardVisible = useIsKeyboardVisible();
  const page = useRef<ScrollView>(null);
  return (
    <YStack f={1}>
      <ScrollToTopOnStepChange page={page} />
      <CoachFormProgressBar />
      <KeyboardAvoidingScrollView
        ref={page}
        style={styles.fill}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <CoachAvatar />
        <CoachFormBody />
      </KeyboardAvoidingScrollView>
      {!isKeyboardVisible && <CoachFormContinueButton />}
    </YStack>
  );
}

/** True as soon as the keyboard starts to open. Browsers don't report the keyboard. */
function useIsKeyboardVisible() {
  const [isVisible, setIsVisible] = useState(false);
  useEffect(() => {
    const listeners = [
      KeyboardEvents.addListener('keyboardWillShow', () => setIsVisible(true)),
      KeyboardEvents.addListener('keyboardWillHide', () => setIsVisible(false)),
    ];
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return isVisible;
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  content: {flexGrow: 1, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 120, gap: 24},
});
