import type {
  CoachFormSectionType,
  FormBlockType,
  FormQuestionType,
  MetricType,
  QuestionDataType,
} from '@/api/schemaTypes.generated';

/** Common type for the forms of all queries. */
export interface FormVersion {
  /** Answers are submitted for this version. */
  id: string;
  sections: readonly FormSection[] | null;
}

export interface FormSection {
  id: string;
  type?: CoachFormSectionType | typeof MERGED_HEALTH_ASSESSMENT_SECTION_TYPE | null;
  blocks: readonly FormBlock[] | null;
}

/** Section type of a health assessment at the end of an onboarding form. */
export const MERGED_HEALTH_ASSESSMENT_SECTION_TYPE = 'MERGED_HEALTH_ASSESSMENT_SECTION';

export interface FormBlock {
  id: string;
  type: FormBlockType | null;
  /** May contain "{{firstName}}". */
  title?: string | null;
  description?: string | null;
  required?: boolean | null;
  questions?: readonly FormQuestion[] | null;
  /** Separate steps after this one. They have no child blocks of their own. */
  childBlocks?: readonly FormBlock[] | null;
}

export interface FormQuestion {
  id: string;
  type: FormQuestionType | null;
  label?: string | null;
  placeholder?: string | null;
  /** Inactive questions aren't displayed. */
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
  id: string;
  label: string;
  description?: string | null;
  /** Only for dietary preferences: how selecting this option affects the others. */
  metadata?: {
    isMainPreference?: boolean;
    disablePreferenceIds?: string[];
    activatePreferenceIds?: string[];
  } | null;
}

/** Answers by question id: option ids, a text, or a number as text in kilograms, centimetres, percent or minutes. */
export type FormAnswers = Record<string, string[] | null>;
