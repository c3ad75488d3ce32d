import {createContext, type Dispatch, type SetStateAction, useContext} from 'react';

import type {CoachFormType} from '@/api/schemaTypes.generated';
import type {PendingCreateStore} from '@/shared/form';
import type {PickedMedia} from '@/shared/media';
import type {AppRoutes} from '@/shared/navigation';

import type {FormAnswers, FormBlock, FormSection, FormVersion} from './form.types';
import type {FormDelivery} from './formDelivery';

export interface FormStep extends FormBlock {
  section: FormSection;
}

export interface CoachFormStepper {
  /** The current step; none in a form without steps. */
  block: FormStep | undefined;
  currentSection: FormSection | undefined;
  /** Without the blocks that the app can't show. */
  sections: readonly FormSection[];
  totalSteps: number;
  /** Counted from 0. */
  activeStep: number;
  canGoBack: boolean;
  onLastStep: boolean;
  /** From 0 to 1. The first and the last of three or more sections weigh less than the others. */
  progress: number;
  /** The answers have been sent. */
  completed: boolean;
  /** The answers are on their way. */
  loading: boolean;
  /** Whether the answers to the current step let the client go on. */
  isStepValid: boolean;
  goNext: () => void;
  goBack: () => void;
  setLoading: (isLoading: boolean) => void;
  markCoachFormAsCompleted: () => void;
}

/** The phone's own copy of an unfinished form, which outlives the app. */
export interface FormKeeping {
  delivery: FormDelivery;
  /** What went out before: the server may have it, should its own answer have been lost. */
  sending: PendingCreateStore<FormAnswers>;
  /** Names the form for the whole app. */
  key: string;
  /** The client gives the form up. */
  forget: () => void;
}

/** A form that is being filled in. */
export interface RunningCoachForm {
  stepper: CoachFormStepper;
  formData: {
    formData: FormAnswers;
    /** Replaces all answers. After a wait give it a function: the answers may have changed meanwhile. */
    setFormData: Dispatch<SetStateAction<FormAnswers>>;
    setQuestionFormData: (questionId: string, answer: string[]) => void;
  };
  /** As the server sent it, with every block. */
  formVersion: FormVersion;
  relatedFormVersions: {
    /** Answered inside an onboarding form, and sent by itself. */
    healthAssessment?: FormVersion;
  };
  profile: {firstName: string};
  formType: CoachFormType;
  /** When the form was opened, in milliseconds. */
  startAt: number;
  /** Of the sent answers that are being changed. */
  responseId?: string;
  /** Sends the answers. It tells the client of a failure, and keeps everything for the next try. */
  submitForm: () => Promise<void>;
  autosave: FormKeeping;
  progressPicturesData: {
    /** By question. They are uploaded with the answers. */
    data: Record<string, PickedMedia>;
    setProgressPicture: (questionId: string, picture: PickedMedia) => void;
  };
  /** Where "Close" leads; to the tabs without one. */
  redirectToAfterCheckIn?: keyof AppRoutes;
  /** Takes the place of every way that "Close" would lead. Called once, also when the client goes back from the end. */
  onComplete?: () => void;
  metadata?: {npsSurveyId?: string};
}

/** Outside of a running form it is an empty record. */
export const CoachFormContext = createContext({} as RunningCoachForm);

export const useCoachFormContext = () => useContext(CoachFormContext);
