/*
 * Assigns a component to each block type, in one map per generation of the design, and derives
 * from the first map which types are supported at all. Several types share a component, as the
 * select blocks do, and photos and informational steps use the same one in both maps. The provider
 * drops blocks that fail the support check before it builds any steps. A new type therefore has to
 * be added to the original map even if it is used in redesigned forms alone, or its blocks would
 * be removed and reported as unsupported.
 */
import type {FormBlockType} from '@/api/schemaTypes.generated';

import {BodyMeasurementBlock, BodyMeasurementBlock_Redesigned} from '../blocks/BodyMeasurementBlock';
import {CircumferenceBlock, CircumferenceBlock_Redesigned} from '../blocks/CircumferenceBlock';
import {MultilineTextBlock_Redesigned} from '../blocks/MultilineTextBlock_Redesigned';
import {ProgressPicturesBlock} from '../blocks/ProgressPicturesBlock';
import {RatingBlock, RatingBlock_Redesigned} from '../blocks/RatingBlock';
import {NpsBlock, SleepQualityBlock} from '../blocks/ScaleBlocks';
import {SelectBlock_Redesigned} from '../blocks/SelectBlock_Redesigned';
import {TimeBlock, TimeBlock_Redesigned} from '../blocks/TimeBlock';
import * as choices from '../first-generation/choiceBlocks';
import {DietaryPreferencesBlock} from '../first-generation/DietaryPreferencesBlock';
import {PhysiologyBlock} from '../first-generation/PhysiologyBlock';
import * as texts from '../first-generation/textBlocks';
import type {BlockComponents} from '../model/blockProps';

/** Informational steps only have a heading. */
const TextBlock = () => null;

/** Original components, used in the onboarding questionnaire. Contains every supported type. */
export const CoachFormBlockComponentMap: BlockComponents = {
  activityLevel: choices.ActivityLevelBlock,
  activityLevelWork: choices.ActivityLevelWorkBlock,
  allergies: choices.AllergiesBlock,
  badHabits: texts.BadHabitsBlock,
  bodyMeasurement: BodyMeasurementBlock,
  circumference: CircumferenceBlock,
  dietaryPreferences: DietaryPreferencesBlock,
  eatingDisorders: choices.EatingDisordersBlock,
  excludeIngredientsGroup: choices.ExcludeIngredientsGroupBlock,
  goodHabits: texts.GoodHabitsBlock,
  healthAssessmentActivityLevel: choices.SelectBlock,
  healthAssessmentHeightWaistRatio: CircumferenceBlock,
  healthAssessmentMentalWellbeing: choices.SelectBlock,
  healthAssessmentNutrition: choices.SelectBlock,
  injuries: choices.InjuriesBlock,
  jenkinsSleepScale: choices.JenkinsSleepScaleBlock,
  multiLineText: texts.MultilineTextBlock,
  nps: choices.ScoreBlock,
  physiology: PhysiologyBlock,
  progressPictures: ProgressPicturesBlock,
  rating: RatingBlock,
  select: choices.SelectBlock,
  sleepDuration: TimeBlock,
  sleepQuality: choices.ScoreBlock,
  text: TextBlock,
  trainingEquipment: texts.TrainingEquipmentBlock,
  trainingExperience: choices.TrainingExperienceBlock,
  trainingLocation: choices.TrainingLocationBlock,
  trainingSchedule: choices.TrainingScheduleBlock,
};

/** Redesigned components, used in check-ins, surveys and health assessments. */
export const redesignedBlockComponentMap: BlockComponents = {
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

/**
 * Looks for the type among the keys of the original map, which is enough because the redesigned
 * map has no type of its own. The reverse doesn't hold: `allergies` passes this check but has no
 * redesigned component. A block whose type is null counts as unsupported. Child blocks go through
 * the same check, since a `type` is all it needs.
 */
export const isSupportedBlock = ({type}: {type: FormBlockType | null}) =>
  type !== null && type in CoachFormBlockComponentMap;
