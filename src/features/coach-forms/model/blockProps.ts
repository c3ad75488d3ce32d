import type {ComponentType, Dispatch, SetStateAction} from 'react';

import type {FormBlockType} from '@/api/schemaTypes.generated';

import type {FormAnswers, FormBlock, FormQuestion} from './form.types';
import type {QuestionFinder} from './questions';

export type FailureKind = 'min' | 'max' | 'required';

export interface BlockValidation {
  isValid: boolean;
  /**
   * What to say at a question: `questionErrors(question.id).max`, or with `[0]` behind the id about the first text of its
   * answer. An answer may also be wrong without any of them.
   */
  questionErrors: (path: string) => Partial<Record<FailureKind, true>>;
}

/** What the component of a block is given. A new step is a new component: it may keep a state. */
export interface BlockProps {
  block: FormBlock;
  activeQuestions: FormQuestion[];
  /** The first active question of a question type or a metric type. */
  findQuestionByType: QuestionFinder;
  /** The answers of the whole form. */
  formData: FormAnswers;
  onQuestionFormDataChanged: (questionId: string, answer: string[]) => void;
  /** For several questions at once: `onFormDataChanged(current => ({...current, …}))`. */
  onFormDataChanged: Dispatch<SetStateAction<FormAnswers>>;
  validation: BlockValidation;
  /** Of the client, as its code. */
  country?: string;
}

export type BlockComponents = Partial<Record<FormBlockType, ComponentType<BlockProps>>>;
