import {useNavigation} from '@react-navigation/native';
import {useForm} from 'react-hook-form';

import type {ClientPlannerTaskCategory} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFocusOnOpen, useSaveAndClose} from '@/shared/form';
import {KeyboardAvoidingScrollView} from '@/shared/screen';
import {FooterButton, Form, Stack, Toast, XStack, YStack} from '@/ui';

import {PlannerIcon} from '../PlannerTaskIcon';
import {mapCategoryDetailsToMetadata, type TaskDetails} from '../taskDetails';
import {getTaskChanges, getTaskInput, MAX_TITLE_LENGTH, taskDefaults, type TaskFormValues} from './taskForm';
import {TaskTimeFields} from './TaskTimeFields';
import {usePlannerMutations} from './usePlannerMutations';

const LONGEST_NOTE = 99;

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
            <TaskTimeFields methods={methods} />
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
