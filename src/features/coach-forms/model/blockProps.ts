import type {ComponentType, Dispatch, SetStateAction} from 'react';

import type {FormBlockType} from '@/api/schemaTypes.generated';

import type {FormAnswers, FormBlock, FormQuestion} from './form.types';
import type {QuestionFinder} from './questions';

export type FailureKind = 'min' | 'max' | 'required';

export interface BlockValidation {
  isValid: boolean;
  /**
   * Errors of a question, e.g. `questionErrors(question.id).max`. Append `[0]` to the id for errors of the first value.
   * An answer can also be invalid without any of these errors.
   */
  questionErrors: (path: string) => Partial<Record<FailureKind, true>>;
}

/** Each step mounts a new component, so a block can hold state. */
export interface BlockProps {
  block: FormBlock;
  activeQuestions: FormQuestion[];
  /** Finds the first active question with a question type or metric type. */
  findQuestionByType: QuestionFinder;
  formData: FormAnswers;
  onQuestionFormDataChanged: (questionId: string, answer: string[]) => void;
  /** Updates several questions at once: `onFormDataChanged(current => ({...current, …}))`. */
  onFormDataChanged: Dispatch<SetStateAction<FormAnswers>>;
  validation: BlockValidation;
  country?: string;
}

export type BlockComponents = Partial<Record<FormBlockType, ComponentType<BlockProps>>>;
