/*
 * Renders the fields for a task's repetition, time, duration and reminder, all bound to the form
 * that the parent passes in. Watched values feed the labels and decide whether the repeat field
 * appears, which takes a time of today or later. Time and recurrence are validated together, with
 * the error shown on the time field.
 */
import {type UseFormReturn, useWatch} from 'react-hook-form';

import {ClientPlannerTaskRecurrence} from '@/api/schemaTypes.generated';
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {UnitVariant, useFormatDate, useFormatDuration} from '@/shared/formatting';
import {Form} from '@/ui';
import {durationToDate} from '@/ui/inputs/durations';

import {canRepeat, DEFAULT_REMINDER, getRecurrenceError, type TaskFormValues} from './taskForm';

const RECURRENCES = [
  ClientPlannerTaskRecurrence.EveryDay,
  ClientPlannerTaskRecurrence.EveryWeekDay,
  ClientPlannerTaskRecurrence.EveryWeekend,
  ClientPlannerTaskRecurrence.EveryWeek,
];

export function TaskTimeFields({methods}: {methods: UseFormReturn<TaskFormValues>}) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {formatDurationToString} = useFormatDuration({emptyUnit: UnitVariant.Min});
  // Watching these three renders the fields again when one changes, which keeps the weekday label
  // and the formatted minutes current.
  const [time, duration, reminder] = useWatch({control: methods.control, name: ['time', 'duration', 'reminder']});
  const formatMinutes = (minutes: number) => formatDurationToString({durationInSeconds: minutes * 60});
  const today = useToday();
  // Null means no reminder. Zero is a different value: a reminder at the moment the task starts.
  const removeReminder = () => methods.setValue('reminder', null);

  const dayOfTheWeek = formatDate(time, {format: 'weekday'});
  const recurrenceOptions = [
    {value: null, label: t('common.never')},
    ...RECURRENCES.map(value => ({
      value,
      label: t(`planner.task_recurrence.${value}`, {dayOfTheWeek}),
    })),
  ];
  const validateTime = (date: Date) => {
    // Reads the recurrence at the time of validation. The repeat field names 'time' in its `deps`,
    // so a new choice there runs this check again: 'every weekend' on a Wednesday turns a valid
    // time into an error.
    const errorKey = getRecurrenceError(date, methods.getValues('recurrence'));
    return errorKey ? t(`planner.${errorKey}`) : true;
  };

  return (
    <>
      {canRepeat(time, today) && (
        <Form.Select
          name="recurrence"
          label={t('planner.repeat')}
          listHeader={t('planner.repeat')}
          options={recurrenceOptions}
          rules={{deps: 'time'}}
        />
      )}
      <Form.DatePicker
        name="time"
        mode="datetime"
        label={t('date_picker.select_time')}
        rules={{validate: validateTime}}
      />
      <Form.DurationPicker
        name="duration"
        label={t('planner.duration')}
        valueUnit="min"
        formatValue={() => formatMinutes(duration)}
      />
      <Form.DurationPicker
        name="reminder"
        label={t('planner.reminder')}
        valueUnit="min"
        defaultValue={durationToDate(DEFAULT_REMINDER, 'min')}
        formatValue={() => (reminder === null ? '' : `${formatMinutes(reminder)} ${t('planner.before')}`)}
        customCancelButtonIOSProps={{label: t('planner.no_reminder'), onPress: removeReminder}}
        onClear={removeReminder}
        clearLabel={t('planner.no_reminder')}
        _input={{placeholder: t('planner.no_reminder')}}
      />
    </>
  );
}
