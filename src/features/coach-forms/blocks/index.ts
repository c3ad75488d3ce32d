import type {BlockComponents} from '../model/blockProps';

import {MultilineTextBlock_Redesigned} from './MultilineTextBlock_Redesigned';
import {SelectBlock_Redesigned} from './SelectBlock_Redesigned';
import {TextBlock} from './TextBlock';

/** The components of this folder for check-ins, surveys and health assessments. */
export const redesignedBlocks: BlockComponents = {
  healthAssessmentActivityLevel: SelectBlock_Redesigned,
  healthAssessmentMentalWellbeing: SelectBlock_Redesigned,
  healthAssessmentNutrition: SelectBlock_Redesigned,
  jenkinsSleepScale: SelectBlock_Redesigned,
  multiLineText: MultilineTextBlock_Redesigned,
  select: SelectBlock_Redesigned,
  text: TextBlock,
};

/** The components of this folder for the onboarding questionnaire. */
export const firstGenerationBlocks: BlockComponents = {
  text: TextBlock,
};
