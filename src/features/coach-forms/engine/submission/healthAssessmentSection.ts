/*
 * Folds a health assessment into another form as one extra section at the end, and later splits
 * the collected answers into two sets again. The section's type connects these steps: it marks
 * which questions belong to the assessment, and its presence decides whether the separate sleep
 * scale is dropped from the other sections.
 */
import {
  type FormAnswers,
  type FormSection,
  type FormVersion,
  MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
} from '../../model/form.types';
import {withChildBlocks} from '../formProgress';

export const isSectionMergedHealthAssessmentSection = ({type}: FormSection) =>
  type === MERGED_HEALTH_ASSESSMENT_SECTION_TYPE;

export function appendHealthAssessmentFormVersion(formVersion: FormVersion, {id, sections}: FormVersion): FormVersion {
  // The first section lends its id and other fields, and the blocks of all sections are joined in
  // order. Without sections, the form version's id is used.
  const merged: FormSection = {
    ...(sections?.[0] ?? {id}),
    type: MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
    blocks: sections?.flatMap(({blocks}) => blocks ?? []) ?? [],
  };
  return {...formVersion, sections: [...(formVersion.sections ?? []), merged]};
}

/** The health assessment already contains the sleep scale. */
export const removeDuplicateJenkinsSleepAssesmentBlock = (sections: readonly FormSection[]): readonly FormSection[] =>
  sections.some(isSectionMergedHealthAssessmentSection)
    ? sections.map(section =>
        isSectionMergedHealthAssessmentSection(section)
          ? section
          : {...section, blocks: section.blocks?.filter(({type}) => type !== 'jenkinsSleepScale') ?? null},
      )
    : sections;

export function splitOnboardingFormValues(answers: FormAnswers, {sections}: FormVersion) {
  const merged = sections?.find(isSectionMergedHealthAssessmentSection);
  const questions = withChildBlocks(merged?.blocks).flatMap(block => block.questions ?? []);
  // An answer whose id isn't in this set counts as onboarding, so the split loses none.
  const isInHealthAssessment = new Set(questions.map(({id}) => id));
  const entries = Object.entries(answers);
  return {
    healthAssessmentValues: Object.fromEntries(entries.filter(([id]) => isInHealthAssessment.has(id))),
    onboardingValues: Object.fromEntries(entries.filter(([id]) => !isInHealthAssessment.has(id))),
  };
}
