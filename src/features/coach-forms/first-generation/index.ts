import type {BlockComponents} from '../model/blockProps';

import {
  ActivityLevelBlock,
  ActivityLevelWorkBlock,
  AllergiesBlock,
  EatingDisordersBlock,
  ExcludeIngredientsGroupBlock,
  InjuriesBlock,
  JenkinsSleepScaleBlock,
  ScoreBlock,
  SelectBlock,
  TrainingExperienceBlock,
  TrainingLocationBlock,
  TrainingScheduleBlock,
} from './choiceBlocks';
import {DietaryPreferencesBlock} from './DietaryPreferencesBlock';
import {PhysiologyBlock} from './PhysiologyBlock';
import {BadHabitsBlock, GoodHabitsBlock, MultilineTextBlock, TrainingEquipmentBlock} from './textBlocks';

/** The components of this folder for the onboarding questionnaire. */
export const firstGenerationBlocks: BlockComponents = {
  activityLevel: ActivityLevelBlock,
  activityLevelWork: ActivityLevelWorkBlock,
  allergies: AllergiesBlock,
  badHabits: BadHabitsBlock,
  dietaryPreferences: DietaryPreferencesBlock,
  eatingDisorders: EatingDisordersBlock,
  excludeIngredientsGroup: ExcludeIngredientsGroupBlock,
  goodHabits: GoodHabitsBlock,
  healthAssessmentActivityLevel: SelectBlock,
  healthAssessmentMentalWellbeing: SelectBlock,
  healthAssessmentNutrition: SelectBlock,
  injuries: InjuriesBlock,
  jenkinsSleepScale: JenkinsSleepScaleBlock,
  multiLineText: MultilineTextBlock,
  nps: ScoreBlock,
  physiology: PhysiologyBlock,
  select: SelectBlock,
  sleepQuality: ScoreBlock,
  trainingEquipment: TrainingEquipmentBlock,
  trainingExperience: TrainingExperienceBlock,
  trainingLocation: TrainingLocationBlock,
  trainingSchedule: TrainingScheduleBlock,
};
