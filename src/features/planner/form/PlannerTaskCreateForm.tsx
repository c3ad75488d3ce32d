import {useNavigation} from '@react-navigation/native';
import {isSameSecond} from 'date-fns';
import {useRef} from 'react';
import {useForm} from 'react-hook-form';

import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import type {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {FormPage, useFocusOnOpen, useFormDraft, useSaveItem} from '@/shared/form';
import {useConfirmDiscard} from '@/shared/navigation';
import {Form, Stack, Toast, XStack} from '@/ui';

import {getDayRange} from '../dayRange';
import {PlannerIcon} from '../PlannerTaskIcon';
import {mapCategoryDetailsToMetadata, type TaskDetails} from '../taskDetails';
import {
  getTaskChanges,
  getTaskInput,
  MAX_TITLE_LENGTH,
  taskDefaults,
  type TaskFormValues,
  type TaskInput,
  unsavedTask,
} from './taskForm';
import {TaskTimeFields} from './TaskTimeFields';
import {usePlannerMutations} from './usePlannerMutations';

const MAX_NOTE_LENGTH = 99;

type PlannerTaskCreateFormProps = ({mode: 'create'} | {mode: 'edit'; clientPlannerTaskId: string}) & {
  category: ClientPlannerTaskCategory;
  details?: TaskDetails;
  /** Read once, when the form is first shown. */
  defaultValues: Partial<TaskFormValues> & Pick<TaskFormValues, 'time'>;
  /** What the time begins with, for a task whose day is today until another is picked. */
  getTime?: () => Date;
  /** Runs once the task is saved, before the screen closes. */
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
  const methods = useForm<TaskFormValues>({mode: 'onChange', defaultValues: {...taskDefaults, ...defaultValues}});
  useDefaultToToday(methods, {name: 'time', isNew: getTime !== undefined, isPlan: true, getDate: getTime});
  const {isValid, isDirty, defaultValues: {recurrence = null} = {}} = methods.formState;
  const isNew = task.mode === 'create';
  const about = isNew ? JSON.stringify([category, details, defaultValues.title]) : task.clientPlannerTaskId;
  const draft = useFormDraft(methods, unsavedTask(about), {isStored: !isNew});
  const {saveTask, updateTask} = usePlannerMutations();
  const newId = useRef<string>(undefined);
  const showScheduledToast = useScheduledToast(category);
  const {isSaving, save} = useSaveItem({
    module: 'PlannerTaskCreateForm',
    draft,
    id: isNew ? undefined : task.clientPlannerTaskId,
    create: async (input: TaskInput) => {
      newId.current = await saveTask({...input, category, metadata: mapCategoryDetailsToMetadata(category, details)});
    },
    update: (id, input) => updateTask({id, ...input}),
    query: TodoWidget_TasksDocument,
    variables: ({time}) => getDayRange(new Date(time)),
    items: ({me}) => me?.profile?.plannerTasks,
    isSame: (one, {title, time}) => one.title === title && isSameSecond(one.time, time),
    onSaved: ({time}, found) => {
      if (isNew) showScheduledToast(found?.id ?? newId.current);
      onSubmit(new Date(time));
    },
  });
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

function getTitleError(title: string, missing: string) {
  const {length} = title.trim();
  if (length === 0) return missing;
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
