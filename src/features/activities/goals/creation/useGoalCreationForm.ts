/*
 * Holds the state of the form that creates or edits a tracking goal. With `editGoalType`, it opens
 * at the define step and is filled from the stored goal of that type. Otherwise the client first
 * selects a goal, and its spec supplies the field values. On submit, the values pass the schema
 * and `keepStoredTarget`, then go to the mutation through `useSaveAndClose`. Once saved, a toast
 * is shown, the event is tracked and `onComplete` is called if the screen was given one.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useState} from 'react';
import {useForm} from 'react-hook-form';

import type {SelectedGoalsQuery} from '@/api/operations/goals/TrackingGoals.generated';
import {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {formatFieldAmount, useMeasurementSystem} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {ActivityGoal, useGoalSpecMap} from './goalSpecs';
import {keepStoredTarget, toFormTarget} from './goalUnits';
import {type GoalFormInput, type GoalFormValues, useCreateGoalSchema} from './useCreateGoalSchema';
import {useGoalCreationMutation} from './useGoalCreationMutation';

export const GoalCreationStep = {SelectGoal: 0, DefineGoal: 1} as const;
export type GoalCreationStep = (typeof GoalCreationStep)[keyof typeof GoalCreationStep];

export type ClientGoals = NonNullable<
  NonNullable<NonNullable<SelectedGoalsQuery['me']>['profile']>['trackingGoalsCoach']
>;

interface GoalCreationOptions {
  goals: ClientGoals;
  editGoalType: TrackingGoalType | undefined;
}

/**
 * Also used to reset the form for a custom goal, so that nothing from an earlier choice is left
 * over.
 */
const emptyValues = {type: undefined, displayUnit: undefined, frequency: undefined, target: ''};

/**
 * Returns undefined unless all four fields are present. The target is checked by its type, so 0
 * would still count as present. `stored` and `displayed` are both kept, because `keepStoredTarget`
 * gets them on submit. In `values`, the formatted text has to come after the spread of
 * `displayed`, or the plain number would replace it.
 */
function useStoredGoal({goals, editGoalType}: GoalCreationOptions) {
  const {measurementSystem} = useMeasurementSystem();
  const goal = editGoalType && goals.find(({type}) => type === editGoalType);
  const {type, displayUnit, target, frequency} = goal ?? {};
  if (!type || !displayUnit || !frequency || typeof target !== 'number') return undefined;
  const stored = {displayUnit, target};
  const displayed = toFormTarget(stored, measurementSystem);
  return {stored, displayed, values: {type, frequency, ...displayed, target: formatFieldAmount(displayed.target)}};
}

export function useGoalCreationForm({goals, editGoalType}: GoalCreationOptions) {
  const {measurementSystem} = useMeasurementSystem();
  const specs = useGoalSpecMap(measurementSystem);
  const storedGoal = useStoredGoal({goals, editGoalType});
  const isEditMode = editGoalType !== undefined;
  // Only the first render decides the initial step. Afterwards, it changes through `setStep`.
  const [step, setCurrentStep] = useState<GoalCreationStep>(
    isEditMode ? GoalCreationStep.DefineGoal : GoalCreationStep.SelectGoal,
  );
  const [goalType, setCurrentGoalType] = useState<ActivityGoal>();

  const schema = useCreateGoalSchema();
  const formMethods = useForm<GoalFormInput, unknown, GoalFormValues>({
    resolver: zodResolver(schema),
    mode: 'onChange',
    defaultValues: emptyValues,
    values: storedGoal?.values,
    // A refetch only updates fields that the client hasn't changed.
    resetOptions: {keepDirtyValues: true},
  });
  const {isSaving, saveGoal} = useSaveGoal(editGoalType);

  // Resets all fields together, because type, unit, frequency and target of a spec belong
  // together. A reset also makes these values the new defaults, so they don't count as changed by
  // the client.
  const setGoalType = (chosen: ActivityGoal | undefined) => {
    setCurrentGoalType(chosen);
    const spec = chosen && specs[chosen];
    formMethods.reset(
      !spec || spec.type === ActivityGoal.Custom
        ? emptyValues
        : {type: spec.goal, displayUnit: spec.unit, frequency: spec.goalFrequency, target: spec.defaultValue},
    );
  };

  // `availableGoalTypes` leaves out each type that the client already has a goal for. Without
  // goals, it contains them all.
  return {
    step,
    goalType,
    selectedGoalSpec: goalType && specs[goalType],
    specs,
    isEditMode,
    editGoalType,
    availableGoalTypes: Object.values(TrackingGoalType).filter(type => goals.every(goal => goal.type !== type)),
    formMethods,
    isValid: formMethods.formState.isValid,
    isSaving,
    setGoalType,
    setStep: (next: GoalCreationStep) => {
      setCurrentStep(next);
      // Going back drops the chosen goal and its field values, so the next choice starts from an
      // empty form.
      if (next !== GoalCreationStep.DefineGoal) setGoalType(undefined);
    },
    submit: formMethods.handleSubmit(values => saveGoal(keepStoredTarget(values, storedGoal))),
  };
}

/** Closes the screen after saving, unless the caller passes `onComplete` to navigate elsewhere. */
function useSaveGoal(editGoalType: TrackingGoalType | undefined) {
  const isEditMode = editGoalType !== undefined;
  const {onComplete} = useParams('GoalCreationScreen') ?? {};
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {profileId} = useProfile();
  const {createOrEditGoal, hasGoal} = useGoalCreationMutation();
  // With `onComplete`, an empty `close` takes the place of the default one, so that only the
  // caller navigates.
  const {isSaving, save} = useSaveAndClose({
    module: 'GoalCreationScreen',
    itemKey: editGoalType,
    failureTitle: t('error.submit'),
    changes: trackingQueries,
    close: onComplete && (() => undefined),
  });
  const saveGoal = (values: GoalFormValues) => {
    // The profile id tells the mutation that this is an edit. An edited weekly goal then starts
    // with the week, a new one today.
    const goal = isEditMode ? {...values, profileId} : values;
    return save(() => createOrEditGoal(goal), {
      isApplied: () => hasGoal(goal),
      onSaved: () => {
        Toast.show({status: 'success', title: t(isEditMode ? 'goals.goal_updated' : 'goals.goal_created')});
        trackEvent({
          feature: 'Goals',
          action: isEditMode ? 'GoalEdited' : 'GoalCreated',
          pageOrScreen: 'GoalCreationScreen',
          activityType: goal.type,
        });
        onComplete?.();
      },
    });
  };
  return {isSaving, saveGoal};
}
