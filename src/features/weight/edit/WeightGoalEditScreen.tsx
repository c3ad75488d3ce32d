/*
 * Lets the client set a target weight in two steps of one form: enter the target, then look at a
 * projection before saving it. The current weight is loaded first, in kilograms, and converted to
 * the client's unit for display, validation and the projection; saving goes back to kilograms. The
 * step follows from `projectedAt`: once it is set, a target date is derived from it, and that date
 * switches the content, the button's label and what submitting does. Going back clears it.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {useNavigation} from '@react-navigation/native';
import {useMemo, useState} from 'react';
import {useForm, useFormState, useWatch} from 'react-hook-form';

import {useProfile, useProfileSettings} from '@/core/profile/useProfile';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {
  FormElementControl,
  FormNumberInput,
  FormPage,
  FormProviderWithSchema,
  NumberInput,
  parseNumberInput,
} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useMeasurementSystem} from '@/shared/measurement';
import {useHeaderButton} from '@/shared/navigation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Alert, Button, Stepper, Text, XStack, YStack} from '@/ui';
import {useBackButton} from '@/ui/overlays/useBackButton';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {useCurrentWeight} from './useCurrentWeight';
import {useSaveWeightGoal} from './useSaveWeightGoal';
import {
  WeightGoalEditScreenGainChart,
  WeightGoalEditScreenLoseChart,
  WeightGoalEditScreenMaintainChart,
} from './WeightGoalEditScreenCharts';
import {getTargetBounds, getTargetDate, getWeightGoalSchema} from './weightGoalRules';

export interface WeightGoalEditParams {
  /** Called after saving. Replaces the navigation to the You tab. */
  onComplete?: () => void;
}

export function WeightGoalEditScreen() {
  const {currentWeight, isLoading, error, retry} = useCurrentWeight();
  // Compared with undefined because 0 is a valid result: a client who has never logged a weight
  // still gets the form, with a button to log one.
  if (currentWeight !== undefined) return <WeightGoalForm currentKilograms={currentWeight} />;
  if (isLoading) return <CenteredActivityIndicator />;
  return <ErrorScreen error={error} module="WeightGoalEditScreen" onPressRetry={retry} />;
}

function WeightGoalForm({currentKilograms}: {currentKilograms: number}) {
  const {t} = useMobileTranslation();
  const {clientHeight} = useProfile();
  const {toClientUnit, toKilograms, unitLabel} = useClientWeightUnit();
  /** When the client continued to the projection. Null in the first step. */
  const [projectedAt, setProjectedAt] = useState<Date | null>(null);

  const current = toClientUnit(currentKilograms);
  const schema = useMemo(() => {
    // The limits are computed in kilograms but converted, because the schema checks the number as
    // typed. At 180 cm and 80 kg they are 18.5 × 3.24 = 59.94 kg and 30 × 3.24 = 97.2 kg. Without
    // a height or a current weight they are null, and the schema uses its default range.
    const bounds = getTargetBounds(clientHeight, currentKilograms);
    return getWeightGoalSchema(t, bounds && {min: toClientUnit(bounds.min), max: toClientUnit(bounds.max)});
  }, [clientHeight, currentKilograms, t, toClientUnit]);
  const form = useForm({resolver: zodResolver(schema), mode: 'onTouched', defaultValues: {targetWeight: ''}});
  // An input that parses to nothing counts as 0, which disables the submit button.
  const target = parseNumberInput(useWatch({control: form.control, name: 'targetWeight'})) ?? 0;

  // Clears only the moment of the projection. The form lives in this component, so the typed
  // target is still there in the first step.
  const goBack = () => setProjectedAt(null);
  // Both ways back are taken over only during the projection, where they return to the first step
  // instead of leaving the screen.
  useHeaderButton('left', projectedAt !== null && {icon: 'ChevronLeftIcon', label: 'back', onPress: goBack});
  useBackButton(projectedAt !== null, goBack);

  const {weeklyRate} = useWeeklyRate();
  // Counted from the stored moment, not from the time of each render, so the date shown is also
  // the date saved. From 80 to 75 kg at 0.5 kg a week takes 10 weeks, or 70 days. With an
  // unchanged weight the result is `projectedAt` itself, which is still a date, so the second step
  // appears then too.
  const targetDate = projectedAt && getTargetDate(projectedAt, target - current, weeklyRate);
  const {isSaving, saveGoal} = useSaveWeightGoal(targetDate);
  // The displayed weight is rounded, so converting it back would turn "maintain" into "gain" or "lose".
  const save = () => saveGoal(target === current ? currentKilograms : toKilograms(target));
  // `handleSubmit` validates first, so an invalid target never reaches the projection. The check
  // of `current` is needed for the keyboard's submit key, which doesn't go through the page's
  // disabled button.
  const showProjection = form.handleSubmit(() => current > 0 && setProjectedAt(new Date()));

  return (
    <FormProviderWithSchema methods={form} schema={schema}>
      <FormPage
        step={targetDate ? 1 : 0}
        gap="$24"
        submitLabel={targetDate ? t('common.save') : t('common.next')}
        colorVariant={targetDate ? 'positive' : 'primary'}
        disabled={!current || !target}
        loading={isSaving}
        onSubmit={() => void (targetDate ? save() : showProjection())}
      >
        <Text variant="title1" accessibilityRole="header">
          {t('weight_goal.edit_weight_goal')}
        </Text>
        <Stepper steps={2} currentStep={targetDate ? 2 : 1} />
        {targetDate ? (
          <Projection current={current} target={target} targetDate={targetDate} />
        ) : (
          <TargetFields current={current} unit={unitLabel} onSubmit={() => void showProjection()} />
        )}
      </FormPage>
    </FormProviderWithSchema>
  );
}

interface TargetFieldsProps {
  /**
   * Already in the client's unit. 0 if no weight was ever logged.
   */
  current: number;
  unit: string;
  onSubmit: () => void;
}

/**
 * The current weight is read-only here. If it is 0, the client can't continue, so a button leads
 * to the screen for logging one.
 */
function TargetFields({current, unit, onSubmit}: TargetFieldsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const navigation = useNavigation();
  return (
    <YStack gap="$16">
      <FormElementControl label={t('what_is_your_current_weight')}>
        <NumberInput value={current} unit={unit} isDisabled />
      </FormElementControl>
      {current === 0 && (
        <Button
          colorVariant="secondary"
          text={t('log_weight')}
          onPress={() => navigation.navigate('CreateNewWeightMeasurementScreen')}
        />
      )}
      <FormNumberInput
        name="targetWeight"
        label={t('what_is_your_target_weight')}
        unit={unit}
        allowDecimal
        onSubmitEditing={onSubmit}
      />
      <TargetAlert />
    </YStack>
  );
}

/**
 * Takes the field's error from the form context, so it must be rendered inside the form's
 * provider. With no error it shows a hint about calories, worded by whether the client may change
 * their daily intake.
 */
function TargetAlert() {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  const {canUpdateDailyIntake} = useProfileSettings().profileSettings;
  const {errors} = useFormState({name: 'targetWeight'});
  // `too_small` and `too_big` are zod's issue codes for the two limits. Any other error keeps the
  // hint's text but still switches to the error variant.
  const type = errors.targetWeight?.type;
  const hint = canUpdateDailyIntake ? t('suggested_daily_calorie_goal') : t('suggested_daily_calorie_intake');
  const text = type === 'too_small' ? t('low_bmi') : type === 'too_big' ? t('high_bmi') : hint;
  return <Alert variant={type ? 'error' : 'info'} text={text} />;
}

/**
 * The rate must be in the same unit as the weights on screen, because their difference is divided
 * by it without conversion. 1.1 lb is about 0.5 kg, so both systems reach an equal goal at nearly
 * the same date: 11 lb and 5 kg both take 10 weeks.
 */
function useWeeklyRate() {
  const {isMetric} = useMeasurementSystem();
  return isMetric
    ? {weeklyRate: 0.5, amount: `${formatLocaleNumber(0.5)} kg`}
    : {weeklyRate: 1.1, amount: `${formatLocaleNumber(1.1)} lb`};
}

interface ProjectionProps {
  current: number;
  target: number;
  targetDate: Date;
}

function Projection({current, target, targetDate}: ProjectionProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {canUpdateDailyIntake} = useProfileSettings().profileSettings;
  const {unitLabel} = useClientWeightUnit();
  const {amount} = useWeeklyRate();

  // Shows at most one decimal: 72.46 becomes 72.5, and 72 stays 72.
  const withUnit = (weight: number) => `${formatLocaleNumber(weight, {maximumFractionDigits: 1})} ${unitLabel}`;
  // Equal weights also give "gain", but the text that uses it is left out in that case. It is one
  // part of a translation key: a loss reads `weight_goal_loss_details` if the client may change
  // their daily intake, and `weight_loss_details` if not.
  const change = target < current ? 'loss' : 'gain';
  // The charts compare the same converted numbers as `save`, so the level chart appears exactly
  // when the weight is saved as unchanged.
  const Chart =
    target === current
      ? WeightGoalEditScreenMaintainChart
      : target < current
        ? WeightGoalEditScreenLoseChart
        : WeightGoalEditScreenGainChart;
  return (
    <YStack gap="$16">
      <Text variant="title2" accessibilityRole="header">
        {t('weight_goal.weight_projection')}
      </Text>
      <Chart currentWeight={withUnit(current)} targetWeight={withUnit(target)} />
      {target !== current && (
        <>
          <XStack jc="space-between">
            <Text variant="subtitle2">{t('common.now')}</Text>
            <Text variant="subtitle2">{formatDate(targetDate, {format: 'date'})}</Text>
          </XStack>
          <Text ta="center">
            {t(`weight_goal.${canUpdateDailyIntake ? 'weight_goal_' : 'weight_'}${change}_details`, {amount})}
          </Text>
        </>
      )}
      <Text variant="subtitle1Bold" ta="center">
        {canUpdateDailyIntake ? t('weight_goal.calorie_goal_change_details') : t('weight_goal.reach_weight_goal')}
      </Text>
    </YStack>
  );
}
