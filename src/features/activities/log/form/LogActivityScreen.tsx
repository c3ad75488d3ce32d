/*
 * Shows the form for logging a new activity or correcting a saved one; an `activity` in the params
 * switches it to editing. The schema checks the typed text and turns it into numbers,
 * `formatFormData` converts these to seconds and meters, and `useSaveActivity` receives the record
 * along with a `getCorrection` callback that puts stored values back for fields left alone. The
 * initial values are more than a starting point: when editing, they exempt unchanged text from
 * validation and are the baseline for deciding what changed.
 */
import {zodResolver} from '@hookform/resolvers/zod';
import {isSameDay} from 'date-fns';
import {useMemo, useState} from 'react';
import {useController, useForm, type UseFormReturn, useWatch} from 'react-hook-form';

import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {FormPage, useFocusOnOpen, useFormDraft} from '@/shared/form';
import {useMeasurementSystem} from '@/shared/measurement';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {type GPSActivityType, isGPSTrackingActivity} from '@/shared/tracking/trackableActivities';
import {Alert, Form, Stack, Text, XStack} from '@/ui';

import {INTENSITIES} from '../calculateCalories';
import {ActivityTrackerSummaryRating} from '../summary/ActivityTrackerSummaryRating';
import {
  type ActivityFormData,
  type ActivityFormValues,
  estimateCalories,
  formatFormData,
  getActivityLogSchema,
  getActivityTraits,
  getCorrection,
  getDefaultValues,
  MAX_COMMENT_LENGTH,
  unsavedActivity,
} from './activityForm';
import {LogActivityScreenCalorieCalculationPopover} from './LogActivityScreenCalorieCalculationPopover';
import {useSaveActivity} from './useSaveActivity';
import {useSkipButton} from './useSkipButton';

/**
 * Distances are stored in meters. The same factor divides them for display and multiplies them on
 * saving, so both directions must use one `metersInUnit`.
 */
const METERS_IN_KILOMETER = 1000;
const METERS_IN_MILE = 1609.344;
const MAX_NAME_LENGTH = 64;

export function LogActivityScreen() {
  const {type, customActivityName, activity, plannedAt, onSave, onSkip} = useParams('LogActivityScreen');
  const {t} = useMobileTranslation();
  const {isMetric} = useMeasurementSystem();
  const metersInUnit = isMetric ? METERS_IN_KILOMETER : METERS_IN_MILE;
  const now = useNow();
  // Memoized because the schema is rebuilt whenever this object changes.
  const traits = useMemo(() => getActivityTraits(type, activity), [type, activity]);
  const {isCustom, hasDistance, hasTypedCalories, isEditMode, isImported} = traits;
  const {settings} = useProfile();
  const showsCalories = !settings.hideKcalIntakeAndMacros;

  // Computed on the first render only. The validation and the comparison of days need a fixed
  // baseline, which must not move along with `now`.
  const [defaultValues] = useState(() =>
    getDefaultValues(activity, {customActivityName, plannedAt, metersInUnit, now}),
  );
  // The initial values are passed only when editing. For a new activity they would make an empty
  // duration count as unchanged, and so as valid.
  const schema = useSchema(traits, activity && defaultValues);
  // The third type is the schema's output: `handleSubmit` passes on parsed numbers, while the
  // fields themselves hold text.
  const form = useForm<ActivityFormValues, unknown, ActivityFormData>({
    resolver: zodResolver(schema),
    mode: 'onBlur',
    defaultValues,
  });
  // A saved or planned activity brings its own date, so it doesn't count as new here.
  useDefaultToToday(form, {name: 'date', isNew: !activity && !plannedAt});
  // The draft contains the distance as text, so it only fits the unit it was typed in.
  const draftId = JSON.stringify([activity?.id ?? [type, customActivityName, plannedAt], isMetric]);
  const draft = useFormDraft(form, unsavedActivity(draftId), {isExisting: isEditMode, restoreUnchanged: true});
  // Fields that aren't shown become `false`, which the search below skips. A new custom activity
  // without a name focuses the name; if the name was passed in, the empty duration comes first.
  const requiredFields = [isCustom && 'activityName', 'duration', hasDistance && 'distance'] as const;
  const firstEmptyField = requiredFields.find(name => name && !defaultValues[name]);
  useFocusOnOpen(form.setFocus, !isEditMode && (firstEmptyField ?? false));
  // Reading these during render is what subscribes the screen to them, since the form state is a
  // proxy.
  const {dirtyFields, isDirty} = form.formState;
  // The form state may still refer to a field's previous value.
  const isValid = schema.safeParse(useWatch({control: form.control})).success;
  const estimatedCalories = useCalorieEstimate(form);
  const {isSaving, isSaved, save, completeTask, skip} = useSaveActivity({
    type,
    id: activity?.id,
    draft,
    // A new activity is sent as it is. When editing, the dirty fields decide which values of the
    // record replace the stored ones.
    getCorrection: record => {
      if (!activity) return record;
      // Compare only the day: picking the same date again drops the time.
      const changed = {...dirtyFields, date: !isSameDay(record.trackedAt, defaultValues.date)};
      return getCorrection(activity, record, changed, traits);
    },
    onSave,
  });
  // Includes `isSaved`, so that the fields don't become editable again between saving and leaving
  // the screen.
  const isDisabled = isSaving || isSaved;
  // Switched off during and after saving, otherwise leaving with saved changes would still ask
  // whether to discard them.
  useConfirmDiscard(isDirty && !isDisabled, {onDiscard: draft.clear});
  useSkipButton(onSkip && (() => skip(onSkip)));

  // Runs only if the values are valid. It takes the time of submitting instead of `now` from the
  // render, because `formatFormData` combines the time of day with the selected date.
  const submit = form.handleSubmit(values =>
    save(formatFormData(values, {...traits, estimatedCalories, metersInUnit, now: new Date()})),
  );

  const submitLabel = t(isEditMode ? 'common.save' : 'activity_tracker.add');
  // Date, duration and distance of an imported activity are measured and stay locked. Its rating
  // and comment use `isDisabled` instead, so they remain editable.
  const isLocked = isDisabled || isImported;
  // While `completeTask` is set, the main button calls it in place of submitting the form. That is
  // why the button then stays enabled even if the form is invalid.
  return (
    <Form methods={form}>
      <FormPage
        submitLabel={completeTask ? t('common.mark_as_completed') : submitLabel}
        disabled={!isValid && !completeTask}
        loading={isSaving}
        onSubmit={completeTask ?? (() => void submit())}
      >
        <StatusBar style="dark" />
        {!isEditMode && isGPSTrackingActivity(type) && <LogActivityScreenAlert type={type} />}
        {isCustom && (
          <Form.Input
            name="activityName"
            label={t('activity_tracker.activity_name')}
            placeholder={t('activity_tracker.activity_input')}
            required
            maxInputLength={MAX_NAME_LENGTH}
            isDisabled={isDisabled}
          />
        )}
        <Form.DatePicker
          name="date"
          label={t('activity_tracker.date')}
          startAdornment=""
          required
          maximumDate={now}
          isDisabled={isLocked}
        />
        <XStack gap="$12">
          <Stack f={1}>
            <Form.Input
              name="duration"
              label={t('activity_tracker.duration')}
              required
              inputMode="decimal"
              endAdornment={t('common.short_duration.minute')}
              isDisabled={isLocked}
            />
          </Stack>
          {hasDistance && (
            <Stack f={1}>
              <Form.Input
                name="distance"
                label={t('activity_tracker.distance')}
                required
                inputMode="decimal"
                endAdornment={isMetric ? 'km' : 'mi'}
                isDisabled={isLocked}
              />
            </Stack>
          )}
        </XStack>
        <XStack gap="$12" ai="flex-end">
          {!isImported && (
            <Stack f={1}>
              <Form.Select
                name="intensity"
                label={t('activity_tracker.intensity')}
                listHeader={t('activity_tracker.intensity')}
                required
                isDisabled={isDisabled}
                options={INTENSITIES.map(value => ({
                  value,
                  label: t(`intensities.${value}`),
                }))}
              />
            </Stack>
          )}
          {showsCalories && !hasTypedCalories && (
            <CalorieEstimate calories={estimatedCalories} isImported={isImported} />
          )}
        </XStack>
        {showsCalories && hasTypedCalories && (
          <Form.Input
            name="calories"
            label={t('activity_tracker.total_calories_burned')}
            inputMode="decimal"
            endAdornment={t('units.kcal')}
            isDisabled={isDisabled}
          />
        )}
        <FormRating form={form} isDisabled={isDisabled} />
        <Form.Input
          name="comment"
          label={t('activity_tracker.comment')}
          placeholder={t('activity_tracker.comment_input')}
          multiline
          maxInputLength={MAX_COMMENT_LENGTH}
          isDisabled={isDisabled}
        />
      </FormPage>
    </Form>
  );
}

/**
 * Keeps one schema across renders. This works when editing because `stored` is the object held in
 * state, not a new one for each render.
 */
function useSchema(traits: ReturnType<typeof getActivityTraits>, stored: ActivityFormValues | undefined) {
  const {t} = useMobileTranslation();
  return useMemo(() => getActivityLogSchema(t, traits, stored), [t, traits, stored]);
}

type ActivityForm = UseFormReturn<ActivityFormValues, unknown, ActivityFormData>;

/** When editing, returns the stored calories until the duration or intensity changes. */
function useCalorieEstimate({control, formState: {dirtyFields}}: ActivityForm) {
  const {type, activity} = useParams('LogActivityScreen');
  const {clientWeight: bodyWeight} = useProfile();
  const [duration, intensity] = useWatch({control, name: ['duration', 'intensity']});
  // Zero for a new activity, which is then also the result if no estimate is possible.
  const storedCalories = activity?.energyInCalories ?? 0;
  // Typing the original duration again makes the field clean, so the stored calories return
  // instead of a fresh estimate that may differ from them.
  if (activity && !dirtyFields.duration && !dirtyFields.intensity) return storedCalories;
  return estimateCalories({type, intensity, duration, bodyWeight, storedCalories});
}

/**
 * `satisfies` makes a missing GPS activity a type error, while `as const` keeps the exact keys
 * that `t` expects.
 */
const texts = {
  running: 'activity_tracker.auto_tracking_run',
  walking: 'activity_tracker.auto_tracking_walk',
  cycling: 'activity_tracker.auto_tracking_cycling',
} as const satisfies Record<GPSActivityType, string>;

function LogActivityScreenAlert({type}: {type: GPSActivityType}) {
  const {t} = useMobileTranslation();
  return <Alert text={t(texts[type])} />;
}

/**
 * Imported calories appear dimmed and without the explanation of the calculation, because they
 * weren't estimated here. Stored values can have decimals: 123.6 is shown as 124.
 */
function CalorieEstimate({calories, isImported}: {calories: number; isImported: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'units'});
  return (
    <XStack f={1} minHeight={48} ai="center" jc={isImported ? 'flex-end' : 'center'} opacity={isImported ? 0.4 : 1}>
      {!isImported && <LogActivityScreenCalorieCalculationPopover />}
      <Text variant="title1">{formatLocaleNumber(Math.round(calories))}</Text>
      <Text color="$textSecondary">{` ${t('kcal')}`}</Text>
    </XStack>
  );
}

/**
 * The rating isn't a text input, so it's connected through a controller. `null` stands for no
 * rating.
 */
function FormRating({form, isDisabled}: {form: ActivityForm; isDisabled: boolean}) {
  const {field} = useController({control: form.control, name: 'rating'});
  return (
    <ActivityTrackerSummaryRating
      value={field.value}
      isDisabled={isDisabled}
      borderColor="$borderPrimary"
      borderRadius="$16"
      onChange={field.onChange}
    />
  );
}
