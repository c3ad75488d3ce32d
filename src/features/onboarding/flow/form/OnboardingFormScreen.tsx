/*
 * Shows the coach's own onboarding form step by step, or ends the onboarding at once if the server
 * already has the answers. `useOnboardingFormData` supplies the state, and the screen picks
 * between the answered case, an error, a skeleton and the form. The form runs inside
 * `CoachFormProvider`, from which the navigation, progress bar, questions and button take their
 * shared state. `openVideo` is passed down both paths, so that either ending can lead to the
 * welcome video.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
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
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {useCloseWhenDone} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {Toast, YStack} from '@/ui';

import {CoachAvatar} from '../components/CoachAvatar';
import {CoachPage} from '../components/CoachPage';
import {useOnboardingVideo} from '../video/useOnboardingVideo';
import {CoachFormProgressBar} from './CoachFormProgressBar';
import {useOnboardingFormData} from './useOnboardingFormData';

export function OnboardingFormScreen() {
  const {formId, locale} = useParams('OnboardingFormScreen');
  // Before the form's data, so that the video is known if the form closes immediately.
  const {shouldShowWelcomeVideo, navigateToWelcomeVideoScreen} = useOnboardingVideo();
  // Undefined also while the video isn't known to be needed, so both endings must cope without it.
  const openVideo = shouldShowWelcomeVideo ? navigateToWelcomeVideoScreen : undefined;
  // `form` collects what is left, namely the sections, the health assessment and the profile, and
  // is spread into the form below.
  const {
    loading,
    error,
    hasData,
    isAnswered,
    formVersion,
    locale: formLocale,
    refetch,
    ...form
  } = useOnboardingFormData(formId, locale);

  // Must come before the other checks. Once the answers are known to be there, a form that is
  // loading or has failed no longer matters.
  if (isAnswered) return <AnsweredForm openVideo={openVideo} />;
  // `hasData` is false after an error in any of the hook's queries and also for a form without
  // sections. In the latter case `error` is undefined.
  if (!loading && (!hasData || !formVersion)) {
    return <ErrorScreen error={error} module="onboarding" onPressRetry={refetch} />;
  }
  return (
    // The screen has a header.
    <CoachPage pt={0}>
      {!loading && formVersion ? (
        <FormLanguage locale={formLocale} placeholder={<CoachFormSkeleton />}>
          <OnboardingFormComponent {...form} formVersion={formVersion} openVideo={openVideo} />
        </FormLanguage>
      ) : (
        <CoachFormSkeleton />
      )}
    </CoachPage>
  );
}

interface VideoProps {
  /** Undefined if there is no welcome video. */
  openVideo: (() => void) | undefined;
}

/** Ends the onboarding instead of asking everything again. */
function AnsweredForm({openVideo}: VideoProps) {
  const {t} = useMobileTranslation({keyPrefix: 'questionnaire'});
  const navigation = useNavigation();
  // The condition is true from the first render, so the screen closes without any action by the
  // client. The skeleton below fills the page until then.
  useCloseWhenDone(true, () => {
    Toast.show({status: 'success', title: t('completed')});
    // Without a video, this removes the onboarding screens above the tabs, so going back can't
    // reach them.
    if (openVideo) openVideo();
    else navigation.dispatch(StackActions.popTo('ClientTabNavigator'));
  });
  return (
    <CoachPage pt={0}>
      <CoachFormSkeleton />
    </CoachPage>
  );
}

interface OnboardingFormComponentProps extends VideoProps {
  /**
   * Already includes the sections of the health assessment, if there is one.
   */
  sections: readonly FormSection[];
  formVersion: FormVersion;
  /**
   * Passed separately although its sections are merged into `formVersion`, because the provider
   * takes it as a related version of its own.
   */
  healthAssessmentFormVersion?: FormVersion;
  profile: {firstName: string};
}

function OnboardingFormComponent({
  sections,
  formVersion,
  healthAssessmentFormVersion,
  profile,
  openVideo,
}: OnboardingFormComponentProps) {
  // Decides whether the duplicate block is filtered out. Without this feature the sections are
  // shown unchanged.
  const {holisticHealthAssessment: hasHealthAssessment} = useCoachFeatures();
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
      onComplete={openVideo}
    >
      <CoachFormNavigation />
      <Questions />
    </CoachFormProvider>
  );
}

function Questions() {
  // The button is taken away while the client types, which leaves more of the small remaining
  // space to the questions.
  const isKeyboardVisible = useIsKeyboardVisible();
  // Shared with `ScrollToTopOnStepChange`, so a new step starts at its first question instead of
  // at the old scroll position.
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
    // Subscribed once per mount. The setters are stable, so the empty dependency list is enough.
    const listeners = [
      KeyboardEvents.addListener('keyboardWillShow', () => setIsVisible(true)),
      KeyboardEvents.addListener('keyboardWillHide', () => setIsVisible(false)),
    ];
    // Without this, the listeners would outlive the screen and pile up each time it is opened.
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return isVisible;
}

/**
 * `flexGrow` lets short content fill the page while longer content can still scroll.
 */
const styles = StyleSheet.create({
  fill: {flex: 1},
  content: {flexGrow: 1, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 120, gap: 24},
});
