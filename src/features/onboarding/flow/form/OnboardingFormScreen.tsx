import {useEffect, useMemo, useRef, useState} from 'react';
import {type ScrollView, StyleSheet} from 'react-native';
import {KeyboardEvents} from 'react-native-keyboard-controller';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {
  BackToTop,
  CoachFormBody,
  CoachFormContinueButton,
  CoachFormNavigation,
  CoachFormProvider,
  CoachFormSkeleton,
  FormLanguage,
  type FormSection,
  type FormVersion,
  removeDuplicateJenkinsSleepAssesmentBlock,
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

/** The coach's questions to a new client, in the language in which the coach asks them. */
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
    // The header covers the top.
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
  // The version beside them keeps every block: by it the answers are told apart.
  const askedSections = useMemo(
    () => (hasHealthAssessment ? removeDuplicateJenkinsSleepAssesmentBlock(sections) : sections),
    [hasHealthAssessment, sections],
  );
  return (
    <CoachFormProvider
      sections={askedSections}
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
  const isKeyboardShown = useIsKeyboardShown();
  const page = useRef<ScrollView>(null);
  return (
    <YStack f={1}>
      <BackToTop page={page} />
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
      {!isKeyboardShown && <CoachFormContinueButton />}
    </YStack>
  );
}

/** From the moment it begins to rise. A browser tells nothing of its keyboard. */
function useIsKeyboardShown() {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    const listeners = [
      KeyboardEvents.addListener('keyboardWillShow', () => setIsShown(true)),
      KeyboardEvents.addListener('keyboardWillHide', () => setIsShown(false)),
    ];
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return isShown;
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  content: {flexGrow: 1, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 120, gap: 24},
});
