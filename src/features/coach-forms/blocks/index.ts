import type {BlockComponents} from '../model/blockProps';

import {BodyMeasurementBlock, BodyMeasurementBlock_Redesigned} from './BodyMeasurementBlock';
import {CircumferenceBlock, CircumferenceBlock_Redesigned} from './CircumferenceBlock';
import {MultilineTextBlock_Redesigned} from './MultilineTextBlock_Redesigned';
import {ProgressPicturesBlock} from './ProgressPicturesBlock';
import {RatingBlock, RatingBlock_Redesigned} from './RatingBlock';
import {NpsBlock, SleepQualityBlock} from './ScaleBlocks';
import {SelectBlock_Redesigned} from './SelectBlock_Redesigned';
import {TextBlock} from './TextBlock';
import {TimeBlock, TimeBlock_Redesigned} from './TimeBlock';

/** The components of this folder for check-ins, surveys and health assessments. */
export const redesignedBlocks: BlockComponents = {
  bodyMeasurement: BodyMeasurementBlock_Redesigned,
  circumference: CircumferenceBlock_Redesigned,
  healthAssessmentActivityLevel: SelectBlock_Redesigned,
  healthAssessmentHeightWaistRatio: CircumferenceBlock_Redesigned,
  healthAssessmentMentalWellbeing: SelectBlock_Redesigned,
  healthAssessmentNutrition: SelectBlock_Redesigned,
  jenkinsSleepScale: SelectBlock_Redesigned,
  multiLineText: MultilineTextBlock_Redesigned,
  nps: NpsBlock,
  progressPictures: ProgressPicturesBlock,
  rating: RatingBlock_Redesigned,
  select: SelectBlock_Redesigned,
  sleepDuration: TimeBlock_Redesigned,
  sleepQuality: SleepQualityBlock,
  text: TextBlock,
};

/** The components of this folder for the onboarding questionnaire. */
export const firstGenerationBlocks: BlockComponents = {
  bodyMeasurement: BodyMeasurementBlock,
  circumference: CircumferenceBlock,
  healthAssessmentHeightWaistRatio: CircumferenceBlock,
  progressPictures: ProgressPicturesBlock,
  rating: RatingBlock,
  sleepDuration: TimeBlock,
  text: TextBlock,
};
