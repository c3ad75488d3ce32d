import {
  type FormAnswers,
  type FormSection,
  type FormVersion,
  MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
} from '../../model/form.types';
import {withChildBlocks} from '../formProgress';

export const isSectionMergedHealthAssessmentSection = ({type}: FormSection) =>
  type === MERGED_HEALTH_ASSESSMENT_SECTION_TYPE;

/** The onboarding form with the whole health assessment as its last section. */
export function appendHealthAssessmentFormVersion(formVersion: FormVersion, {id, sections}: FormVersion): FormVersion {
  const merged: FormSection = {
    ...(sections?.[0] ?? {id}),
    type: MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
    blocks: sections?.flatMap(({blocks}) => blocks ?? []) ?? [],
  };
  return {...formVersion, sections: [...(formVersion.sections ?? []), merged]};
}

/** The sleep scale is asked once: inside the health assessment, if there is one. */
export const removeDuplicateJenkinsSleepAssesmentBlock = (sections: readonly FormSection[]): readonly FormSection[] =>
  sections.some(isSectionMergedHealthAssessmentSection)
    ? sections.map(section =>
        isSectionMergedHealthAssessmentSection(section)
          ? section
          : {...section, blocks: section.blocks?.filter(({type}) => type !== 'jenkinsSleepScale') ?? null},
      )
    : sections;

/** Tells the answers to the health assessment from those to the onboarding form around it. */
export function splitOnboardingFormValues(answers: FormAnswers, {sections}: FormVersion) {
  const merged = sections?.find(isSectionMergedHealthAssessmentSection);
  const questions = withChildBlocks(merged?.blocks).flatMap(block => block.questions ?? []);
  const isInHealthAssessment = new Set(questions.map(({id}) => id));
  const entries = Object.entries(answers);
  return {
    healthAssessmentValues: Object.fromEntries(entries.filter(([id]) => isInHealthAssessment.has(id))),
    onboardingValues: Object.fromEntries(entries.filter(([id]) => !isInHealthAssessment.has(id))),
  };
}
