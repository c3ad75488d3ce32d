import {createContext, type Dispatch, type SetStateAction, useContext} from 'react';

import type {CoachFormType} from '@/api/schemaTypes.generated';
import type {PendingCreateStore} from '@/shared/form';
import type {PickedMedia} from '@/shared/media';
import type {AppRoutes} from '@/shared/navigation';

import type {FormAnswers, FormBlock, FormSection, FormVersion} from './form.types';
import type {FormRequestQueue} from './formRequestQueue';

export interface FormStep extends FormBlock {
  section: FormSection;
}

export interface CoachFormStepper {
  block: FormStep | undefined;
  currentSection: FormSection | undefined;
  /** Without unsupported blocks. */
  sections: readonly FormSection[];
  totalSteps: number;
  /** Counted from 0. */
  activeStep: number;
  canGoBack: boolean;
  onLastStep: boolean;
  /** From 0 to 1. With three or more sections, the first and the last count less. */
  progress: number;
  completed: boolean;
  loading: boolean;
  isStepValid: boolean;
  goNext: () => void;
  goBack: () => void;
  setLoading: (isLoading: boolean) => void;
  markCoachFormAsCompleted: () => void;
}

/** The persisted draft of an unfinished form. */
export interface FormAutosave {
  requestQueue: FormRequestQueue;
  /** Earlier requests. The server may have received them even if their response was lost. */
  sending: PendingCreateStore<FormAnswers>;
  /** Identifies the form across the app. */
  key: string;
  clear: () => void;
  /** Keeps the draft if the client has reopened the form and changed it. */
  clearIfUnchanged: () => void;
}

export interface RunningCoachForm {
  stepper: CoachFormStepper;
  formData: {
    formData: FormAnswers;
    /** Replaces all answers. After async work, pass a function, because the answers may have changed. */
    setFormData: Dispatch<SetStateAction<FormAnswers>>;
    setQuestionFormData: (questionId: string, answer: string[]) => void;
  };
  /** As received from the server, including unsupported blocks. */
  formVersion: FormVersion;
  relatedFormVersions: {
    /** Part of the onboarding form, but submitted separately. */
    healthAssessment?: FormVersion;
  };
  profile: {firstName: string};
  formType: CoachFormType;
  startAt: number;
  /** Set when editing submitted answers. */
  responseId?: string;
  /** If it fails, shows an error and keeps the answers. */
  submitForm: () => Promise<void>;
  autosave: FormAutosave;
  progressPicturesData: {
    /** By question id. Uploaded on submit. */
    data: Record<string, PickedMedia>;
    setProgressPicture: (questionId: string, picture: PickedMedia) => void;
  };
  /** Screen to open on "Close". Default: the tabs. */
  redirectToAfterCheckIn?: keyof AppRoutes;
  /** Replaces the default navigation on "Close". Called once, also if the client goes back from the completed form. */
  onComplete?: () => void;
  metadata?: {npsSurveyId?: string};
}

/** Empty outside a running form. */
export const CoachFormContext = createContext({} as RunningCoachForm);

export const useCoachFormContext = () => useContext(CoachFormContext);
