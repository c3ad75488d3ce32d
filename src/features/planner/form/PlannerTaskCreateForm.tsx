/*
 * Shows the form for a task and saves it, either as a new task or as changes to a stored one. The
 * field values live in react-hook-form, with a draft beside them under a key that depends on the
 * task. On submit, the values become mutation input, and `useSaveItem` gets that input along with
 * the create and update calls and a query for the tasks of the same day. After a save, a new task
 * gets a toast that links to it, and then the caller's `onSubmit` receives the saved time.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {isSameSecond} from 'date-fns';
import {useRef} from 'react';
import {useForm} from 'react-hook-form';

import {TaskCreateDocument, TaskUpdateDocument} from '@/api/operations/planner/PlannerTask.generated';
import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import type {
  ClientPlannerTaskCategory,
  ClientPlannerTaskCreateInput,
  ClientPlannerTaskUpdateInput,
} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {FormPage, useFocusOnOpen, useFormDraft, useSaveItem} from '@/shared/form';
import {useConfirmDiscard} from '@/shared/navigation';
import {Form, Stack, Toast, XStack} from '@/ui';

import {getDayRange} from '../getDayRange';
import {PlannerIcon} from '../PlannerTaskIcon';
import {mapCategoryDetailsToMetadata, type TaskDetails} from '../taskDetails';
import {
  getTaskChanges,
  getTaskInput,
  MAX_TITLE_LENGTH,
  taskDefaults,
  taskDraft,
  type TaskFormValues,
  type TaskInput,
} from './taskForm';
import {TaskTimeFields} from './TaskTimeFields';

const MAX_NOTE_LENGTH = 99;

/**
 * The id exists only in edit mode. A duplicate therefore comes in as 'create' and is saved as a
 * task of its own.
 */
type PlannerTaskCreateFormProps = ({mode: 'create'} | {mode: 'edit'; clientPlannerTaskId: string}) & {
  category: ClientPlannerTaskCategory;
  details?: TaskDetails;
  /** Read only on the first render. */
  defaultValues: Partial<TaskFormValues> & Pick<TaskFormValues, 'time'>;
  /** The default time of a new task for today. Updates until the user picks another one. */
  getTime?: () => Date;
  /** Runs after the task is saved, before the screen closes. */
  onSubmit: (time: Date) => void;
};

export function PlannerTaskCreateForm({
  category,
  details,
  defaultValues,
  getTime,
  onSubmit,
  ...task
}: PlannerTaskCreateFormProps) {
  const {t} = useMobileTranslation();
  // The caller's values override the general defaults. With only a title and a time given, a task
  // keeps 15 minutes of duration and a reminder 5 minutes before.
  const methods = useForm<TaskFormValues>({mode: 'onChange', defaultValues: {...taskDefaults, ...defaultValues}});
  useDefaultToToday(methods, {name: 'time', isNew: getTime !== undefined, isPlan: true, getDate: getTime});
  // This is the recurrence from the form's default values, not the current choice.
  // `getTaskChanges` falls back to it when the chosen day is past and the field is hidden.
  const {isValid, isDirty, defaultValues: {recurrence = null} = {}} = methods.formState;
  const isNew = task.mode === 'create';
  // New tasks have no id, so the key is built from what opened the form, such as
  // `["sleep",null,""]`. Forms for another category, other details or another preset title keep
  // separate drafts.
  const draftKey = isNew ? JSON.stringify([category, details, defaultValues.title]) : task.clientPlannerTaskId;
  const draft = useFormDraft(methods, taskDraft(draftKey), {isExisting: !isNew});
  const {saveTask, updateTask} = usePlannerMutations();
  // Carries the id from `create` to `onSaved`, for the case that `onSaved` gets no matching task
  // from the query.
  const newId = useRef<string>(undefined);
  const showScheduledToast = useScheduledToast(category);
  const {isSaving, save} = useSaveItem({
    module: 'PlannerTaskCreateForm',
    draft,
    id: isNew ? undefined : task.clientPlannerTaskId,
    create: async (input: TaskInput) => {
      // Category and metadata are sent only here. `TaskInput` leaves them out, so an update can't
      // change them.
      newId.current = await saveTask({...input, category, metadata: mapCategoryDetailsToMetadata(category, details)});
    },
    update: (id, input) => updateTask({id, ...input}),
    query: TodoWidget_TasksDocument,
    variables: ({time}) => getDayRange(new Date(time)),
    items: ({me}) => me?.profile?.plannerTasks,
    // A task counts as the same if its title is equal and its time falls in the same second, so
    // differing milliseconds don't matter.
    isSame: (one, {title, time}) => one.title === title && isSameSecond(one.time, time),
    onSaved: ({time}, found) => {
      if (isNew) showScheduledToast(found?.id ?? newId.current);
      onSubmit(new Date(time));
    },
  });
  // During a save there is no question about unsaved changes, so the user can leave while the
  // request runs.
  useConfirmDiscard(isDirty && !isSaving, {onDiscard: draft.clear});
  useFocusOnOpen(methods.setFocus, !defaultValues.title && 'title');
  const submit = methods.handleSubmit(values =>
    save(isNew ? getTaskInput(values) : getTaskChanges(values, {recurrence})),
  );

  return (
    <Form methods={methods}>
      <FormPage
        colorVariant="positive"
        submitLabel={t(isNew ? 'common.create' : 'common.save')}
        disabled={!isValid}
        loading={isSaving}
        onSubmit={() => void submit()}
      >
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
        <TaskTimeFields methods={methods} />
        <Form.Input
          name="note"
          label={t('planner.note')}
          placeholder={t('planner.add_note_here')}
          multiline
          maxInputLength={MAX_NOTE_LENGTH}
        />
      </FormPage>
    </Form>
  );
}

/**
 * Returns true for a valid title and a message otherwise, as react-hook-form expects. Spaces at
 * the ends don't count: two spaces give the required message, and 301 letters give "301 / 300".
 */
function getTitleError(title: string, requiredMessage: string) {
  const {length} = title.trim();
  if (length === 0) return requiredMessage;
  return length <= MAX_TITLE_LENGTH || `${length} / ${MAX_TITLE_LENGTH}`;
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

function usePlannerMutations() {
  const client = useApolloClient();
  return {
    /** Returns the new task's id. */
    saveTask: async (input: ClientPlannerTaskCreateInput) => {
      const {data} = await client.mutate({mutation: TaskCreateDocument, variables: {input}});
      return data?.clientPlannerTaskCreate?.clientPlannerTask?.id;
    },
    // Only the update is marked as retryable: sending the same values twice leaves the same task,
    // while a repeated create could add a second one.
    updateTask: (input: ClientPlannerTaskUpdateInput) =>
      client.mutate({mutation: TaskUpdateDocument, variables: {input}, context: {canRetry: true}}),
  };
}
