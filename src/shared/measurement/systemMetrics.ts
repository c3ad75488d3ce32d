/** Keys of a measurement's `metrics`. Values are in kilograms, percent or centimetres. */
export enum SystemMeasurementMetric {
  Weight = 1,
  BodyFat = 2,
  ThighCirc = 11,
  StomachCirc = 12,
  ChestCirc = 13,
  UpperArmCirc = 14,
  WaistCirc = 15,
  HipCirc = 16,
  GlutesCirc = 17,
  Energy = 30,
  Mood = 31,
  BowelFeeling = 32,
  MealPlanDiscipline = 34,
  WorkoutPlanDiscipline = 35,
}

/** In display order. */
export const CircumferenceMetrics = [
  SystemMeasurementMetric.ThighCirc,
  SystemMeasurementMetric.StomachCirc,
  SystemMeasurementMetric.ChestCirc,
  SystemMeasurementMetric.UpperArmCirc,
  SystemMeasurementMetric.WaistCirc,
  SystemMeasurementMetric.HipCirc,
  SystemMeasurementMetric.GlutesCirc,
] as const;
