import {useNavigation} from '@react-navigation/native';
import {useForm, type UseFormReturn, useWatch} from 'react-hook-form';

import {ClientPlannerTaskCategory, ClientPlannerTaskRecurrence} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFocusOnOpen, useSaveAndClose} from '@/shared/form';
import {UnitVariant, useFormatDate, useFormatDuration} from '@/shared/formatting';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, Form, IconButton, Stack, Toast, XStack, YStack} from '@/ui';
import {durationToDate} from '@/ui/inputs/durations';

import {PlannerIcon} from '../PlannerTaskIcon';
import {mapCategoryDetailsToMetadata, type TaskDetails} from '../taskDetails';
import {
  canRepeat,
  DEFAULT_REMINDER,
  getTaskChanges,
  getTaskInput,
  getTimeProblem,
  MAX_TITLE_LENGTH,
  taskDefaults,
  type TaskFormValues,
} from './taskForm';
import {usePlannerMutations} from './usePlannerMutations';

const LONGEST_NOTE = 99;
const RECURRENCES = [
  ClientPlannerTaskRecurrence.EveryDay,
  ClientPlannerTaskRecurrence.EveryWeekDay,
  ClientPlannerTaskRecurrence.EveryWeekend,
  ClientPlannerTaskRecurrence.EveryWeek,
];

type PlannerTaskCreateFormProps = ({mode: 'create'} | {mode: 'edit'; clientPlannerTaskId: string}) & {
  category: ClientPlannerTaskCategory;
  details?: TaskDetails;
  /** Read once, when the form is first shown. */
  defaultValues: Partial<TaskFormValues> & Pick<TaskFormValues, 'time'>;
  /** Runs once the task is saved, before the screen closes. */
  onSubmit: (time: Date) => void;
};

export function PlannerTaskCreateForm({
  category,
  details,
  defaultValues,
  onSubmit,
  ...task
}: PlannerTaskCreateFormProps) {
  const {t} = useMobileTranslation();
  const methods = useForm<TaskFormValues>({mode: 'onChange', defaultValues: {...taskDefaults, ...defaultValues}});
  const {isValid, defaultValues: {recurrence = null} = {}} = methods.formState;
  const {isSaving, saveAndClose} = useSaveAndClose({module: 'PlannerTaskCreateForm'});
  const {saveTask, updateTask, findTask} = usePlannerMutations();
  const tellScheduled = useScheduledToast(category);
  useFocusOnOpen(methods.setFocus, !defaultValues.title && 'title');

  const create = (values: TaskFormValues) => {
    const input = {...getTaskInput(values), category, metadata: mapCategoryDetailsToMetadata(category, details)};
    let id: string | undefined;
    return saveAndClose(async () => (id = await saveTask(input)), {
      hasArrived: async () => Boolean((id = await findTask(input))),
      onSaved: () => {
        tellScheduled(id);
        onSubmit(values.time);
      },
    });
  };
  const submit = methods.handleSubmit(values =>
    task.mode === 'create'
      ? create(values)
      : saveAndClose(() => updateTask({id: task.clientPlannerTaskId, ...getTaskChanges(values, {recurrence})}), {
          onSaved: () => onSubmit(values.time),
        }),
  );

  return (
    <YStack f={1} bg="$surfacePrimary">
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled">
        <Form methods={methods}>
          <YStack p="$16" pb={128} gap="$16">
            <XStack gap="$12">
              <Stack pt="$4">
                <PlannerIcon category={category} activityType={details?.trackingActivityType} />
              </Stack>
              <Form.Input
                name="title"
                placeholder={t('planner.title')}
                accessibilityLabel={t('planner.title')}
                flexShrink={1}
                maxLength={MAX_TITLE_LENGTH}
                rules={{validate: (title: string) => getTitleError(title, t('planner.title_required'))}}
              />
            </XStack>
            <TimeFields methods={methods} />
            <Form.Input
              name="note"
              label={t('planner.note')}
              placeholder={t('planner.add_note_here')}
              multiline
              maxInputLength={LONGEST_NOTE}
            />
          </YStack>
        </Form>
      </KeyboardAvoidingScrollView>
      <FooterButton
        colorVariant="positive"
        text={t(task.mode === 'create' ? 'common.create' : 'common.save')}
        disabled={!isValid}
        loading={isSaving}
        onPress={() => void submit()}
      />
    </YStack>
  );
}

function getTitleError(title: string, missing: string) {
  const {length} = title.trim();
  if (length === 0) return missing;
  return length <= MAX_TITLE_LENGTH || `${length} / ${MAX_TITLE_LENGTH}`;
}

/** When, how often, how long, and when to be reminded. */
function TimeFields({methods}: {methods: UseFormReturn<TaskFormValues>}) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {formatDurationToString} = useFormatDuration({emptyUnit: UnitVariant.Min});
  const [time, duration, reminder] = useWatch({control: methods.control, name: ['time', 'duration', 'reminder']});
  const formatMinutes = (minutes: number) => formatDurationToString({durationInSeconds: minutes * 60});
  const removeReminder = () => methods.setValue('reminder', null);

  const dayOfTheWeek = formatDate(time, {format: 'weekday'});
  const repeats = [
    {value: null, label: t('common.never')},
    ...RECURRENCES.map(value => ({
      value,
      label: t(`planner.task_recurrence.${value}`, {dayOfTheWeek}),
    })),
  ];
  const validateTime = (date: Date) => {
    const problem = getTimeProblem(date, methods.getValues('recurrence'));
    return problem ? t(`planner.${problem}`) : true;
  };

  return (
    <>
      {canRepeat(time) && (
        <Form.Select name="recurrence" label={t('planner.repeat')} options={repeats} rules={{deps: 'time'}} />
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
      <Stack>
        <Form.DurationPicker
          name="reminder"
          label={t('planner.reminder')}
          valueUnit="min"
          defaultValue={durationToDate(DEFAULT_REMINDER, 'min')}
          formatValue={() => (reminder === null ? '' : `${formatMinutes(reminder)} ${t('planner.before')}`)}
          customCancelButtonIOSProps={{label: t('planner.no_reminder'), onPress: removeReminder}}
          _input={{placeholder: t('planner.no_reminder')}}
        />
        {reminder !== null && (
          <IconButton
            icon="CloseIcon"
            position="absolute"
            right={4}
            bottom={4}
            aria-label={t('planner.no_reminder')}
            onPress={removeReminder}
          />
        )}
      </Stack>
    </>
  );
}

function useScheduledToast(category: ClientPlannerTaskCategory) {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  const navigation = useNavigation();
  return (clientPlannerTaskId: string | undefined) =>
    Toast.show({
      status: 'success',
      title: t('task_scheduled', {category: t(`task_category.${category}`)}),
      actionButton: clientPlannerTaskId
        ? {
            label: t('view_task'),
            onPress: ({hide}) => {
              hide();
              navigation.navigate('PlannerTaskDetailScreen', {clientPlannerTaskId});
            },
          }
        : undefined,
    });
}
