import type {
  CoachFormSectionType,
  FormBlockType,
  FormQuestionType,
  MetricType,
  QuestionDataType,
} from '@/api/schemaTypes.generated';

/** What the queries of every coach form bring, whichever of them asked. */
export interface FormVersion {
  /** Answers are sent to this version. */
  id: string;
  sections: readonly FormSection[] | null;
}

export interface FormSection {
  id: string;
  type?: CoachFormSectionType | typeof MERGED_HEALTH_ASSESSMENT_SECTION_TYPE | null;
  blocks: readonly FormBlock[] | null;
}

/** The type of the section in which a whole health assessment stands at the end of an onboarding form. */
export const MERGED_HEALTH_ASSESSMENT_SECTION_TYPE = 'MERGED_HEALTH_ASSESSMENT_SECTION';

/** One step of a form. */
export interface FormBlock {
  id: string;
  type: FormBlockType | null;
  /** "{{firstName}}" stands for the client's name. */
  title?: string | null;
  description?: string | null;
  required?: boolean | null;
  questions?: readonly FormQuestion[] | null;
  /** Steps of their own, right after this one. They have no children. */
  childBlocks?: readonly FormBlock[] | null;
}

export interface FormQuestion {
  id: string;
  type: FormQuestionType | null;
  label?: string | null;
  placeholder?: string | null;
  /** Only active questions are asked. */
  isActive?: boolean | null;
  metricType?: MetricType | null;
  data?: readonly QuestionData[] | null;
}

interface QuestionData {
  type: QuestionDataType | null;
  /** Read it with `searchQuestionDataByType`. */
  value: unknown;
}

export interface QuestionOption {
  /** What the answer holds. */
  id: string;
  label: string;
  description?: string | null;
  /** Of dietary preferences: how the choice of one changes the others. */
  metadata?: {
    isMainPreference?: boolean;
    disablePreferenceIds?: string[];
    activatePreferenceIds?: string[];
  } | null;
}

/**
 * The answers by the id of their question: option ids, a text, or a number as text in kilograms, centimetres, per cent or
 * minutes. A question that was never answered has none.
 */
export type FormAnswers = Record<string, string[] | null>;
