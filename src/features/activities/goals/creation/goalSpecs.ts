/*
 * Describes the goals that the creation screen offers. ActivityGoal holds their keys, and
 * useGoalSpecMap builds a spec for each, with translated texts and, for presets, the goal type,
 * unit, frequency and default target. The custom goal has only texts and an icon, because the
 * client fills in the rest. Edit mode starts from a goal type instead of a key, so it has its own
 * map.
 */
import {useMemo} from 'react';

import {Frequency, MeasurementSystem, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import type {IconName} from '@/ui';

/** In display order. */
export const ActivityGoal = {
  DailySteps: 'dailySteps',
  WeeklyActiveTime: 'weeklyActiveTime',
  WeeklyRunningDistance: 'weeklyRunningDistance',
  DailyWalkingTime: 'dailyWalkingTime',
  Custom: 'custom',
} as const;
/**
 * The type shares the constant's name and is derived from its values. After adding a key,
 * useGoalSpecMap no longer compiles until it returns a spec for it.
 */
export type ActivityGoal = (typeof ActivityGoal)[keyof typeof ActivityGoal];

interface GoalTexts {
  icon: IconName;
  title: string;
  description: string;
}

export interface PresetGoalSpec extends GoalTexts {
  /**
   * Leaving out 'custom' makes `type` the discriminant of GoalSpec: once it's compared with
   * Custom, the compiler knows whether goal, unit and defaultValue exist.
   */
  type: Exclude<ActivityGoal, 'custom'>;
  goal: TrackingGoalType;
  unit: TrackingGoalDisplayUnitType;
  goalFrequency: Frequency;
  /** In `unit`. */
  defaultValue: number;
}

interface CustomGoalSpec extends GoalTexts {
  type: 'custom';
}

export type GoalSpec = PresetGoalSpec | CustomGoalSpec;

export function useGoalSpecMap(
  measurementSystem: MeasurementSystem | null | undefined,
): Record<ActivityGoal, GoalSpec> {
  const {t} = useMobileTranslation({keyPrefix: 'goals.activity_goals'});
  // Keeps the specs identical between renders until the measurement system or `t` changes.
  return useMemo(() => {
    // A missing measurement system counts as not metric, so the running preset then suggests 8 mi
    // instead of 10 km. getValidGoalUnits chooses the distance unit in the same way, so the
    // preset's unit is valid for running.
    const isMetric = measurementSystem === MeasurementSystem.Metric;
    // Each key needs both a title and a description in the translations.
    const texts = (key: string) => ({title: t(`${key}.title`), description: t(`${key}.description`)});
    return {
      dailySteps: {
        ...texts('daily_steps'),
        type: ActivityGoal.DailySteps,
        icon: 'WalkingIcon',
        goal: TrackingGoalType.Steps,
        unit: TrackingGoalDisplayUnitType.Steps,
        goalFrequency: Frequency.Daily,
        defaultValue: 10_000,
      },
      weeklyActiveTime: {
        ...texts('weekly_active_time'),
        type: ActivityGoal.WeeklyActiveTime,
        icon: 'FitnessWorkoutIcon',
        goal: TrackingGoalType.ActiveTime,
        unit: TrackingGoalDisplayUnitType.Min,
        goalFrequency: Frequency.Weekly,
        defaultValue: 150,
      },
      weeklyRunningDistance: {
        ...texts('weekly_running'),
        type: ActivityGoal.WeeklyRunningDistance,
        icon: 'RunningIcon',
        goal: TrackingGoalType.Running,
        unit: isMetric ? TrackingGoalDisplayUnitType.Km : TrackingGoalDisplayUnitType.Mi,
        goalFrequency: Frequency.Weekly,
        defaultValue: isMetric ? 10 : 8,
      },
      dailyWalkingTime: {
        ...texts('daily_walking'),
        type: ActivityGoal.DailyWalkingTime,
        icon: 'WalkingIcon',
        goal: TrackingGoalType.Walking,
        unit: TrackingGoalDisplayUnitType.Min,
        goalFrequency: Frequency.Daily,
        defaultValue: 30,
      },
      custom: {...texts('custom'), type: ActivityGoal.Custom, icon: 'FitnessWorkoutIcon'},
    };
  }, [measurementSystem, t]);
}

/** Used when editing a goal. The server may send types that this version doesn't know. */
export function useEditGoalSpecMap(): Partial<Record<TrackingGoalType, {icon: IconName; title: string}>> {
  // The object is new on each render, unlike that of useGoalSpecMap, so as a hook dependency it
  // would change each time. Partial makes callers handle a type without an entry.
  const {t} = useMobileTranslation({keyPrefix: 'goals.goal_types'});
  return {
    activeTime: {icon: 'FitnessWorkoutIcon', title: t('active_time')},
    caloriesBurned: {icon: 'FitnessWorkoutIcon', title: t('calories_burned')},
    cycling: {icon: 'CyclingIcon', title: t('cycling')},
    running: {icon: 'RunningIcon', title: t('running')},
    walking: {icon: 'WalkingIcon', title: t('walking')},
    steps: {icon: 'WalkingIcon', title: t('steps')},
  };
}

/**
 * The keys are complete, including "goals.", so they need a `t` without a keyPrefix, as in
 * CreateSpecificGoalForm.
 */
export const frequencyTranslationMap = {
  [Frequency.Daily]: 'goals.activity_frequency_per_daily',
  [Frequency.Weekly]: 'goals.activity_frequency_per_weekly',
} as const;
