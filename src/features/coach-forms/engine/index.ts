export {checkInQueries} from '../model/checkInQueries';
export {useCoachFormContext} from '../model/CoachFormContext';
export {
  type FormAnswers,
  type FormBlock,
  type FormSection,
  type FormVersion,
  MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
} from '../model/form.types';
export {CoachFormBlock} from './CoachFormBlock';
export {CoachFormBody} from './CoachFormBody';
export {CoachFormContinueButton} from './CoachFormContinueButton';
export {CoachFormNavigation} from './CoachFormNavigation';
export {CoachFormPage, ScrollToTopOnStepChange} from './CoachFormPage';
export {CoachFormProvider} from './CoachFormProvider';
export {CoachFormSkeleton} from './CoachFormSkeleton';
export {FormLanguage} from './FormLanguage';
export {getWeightedSectionProgress} from './formProgress';
export {
  appendHealthAssessmentFormVersion,
  removeDuplicateJenkinsSleepAssesmentBlock,
} from './submission/healthAssessmentSection';
export {useNpsSurveyMutation, useOnboardingMutation} from './submission/useFormMutations';
