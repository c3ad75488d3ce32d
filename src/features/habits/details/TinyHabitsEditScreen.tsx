/*
 * Lets the user change a habit's two texts, starting from the habit in the route params rather
 * than from a query. The behaviour is displayed without its trailing commas. On submit, the
 * validated texts and the stored behaviour go through keepTrailingComma, and the result is sent by
 * a mutation that runs inside save.
 */
import {useMutation} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {useMemo} from 'react';
import {useForm} from 'react-hook-form';

import {TinyHabitsEditScreen_TinyHabitUpdateDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {useMobileTranslation} from '@/i18n';
import {FormPage, useSaveAndClose} from '@/shared/form';
import {useConfirmDiscard, useParams} from '@/shared/navigation';
import {Form, Toast, YStack} from '@/ui';

import {getHabitTextsSchema, keepTrailingComma, MAX_HABIT_TEXT_LENGTH, withoutTrailingCommas} from '../habitTexts';
import {TinyHabitInfoHeader} from './TinyHabitInfoHeader';

export function TinyHabitsEditScreen() {
  const {t} = useMobileTranslation();
  const {
    tinyHabit: {id: habitId, behaviour, trigger, category},
  } = useParams('TinyHabitsEditScreen');
  const [update] = useMutation(TinyHabitsEditScreen_TinyHabitUpdateDocument, {context: {canRetry: true}});
  const {isSaving, save} = useSaveAndClose({
    module: 'TinyHabitsEditScreen',
    itemKey: habitId,
    failureTitle: t('error.something_went_wrong'),
  });
  const displayedBehaviour = withoutTrailingCommas(behaviour);
  // The schema contains a translated message, so it has to follow t, but needn't be rebuilt on
  // each render.
  const schema = useMemo(() => getHabitTextsSchema(t), [t]);
  const methods = useForm({
    resolver: zodResolver(schema),
    mode: 'onChange',
    defaultValues: {behaviour: displayedBehaviour, trigger: trigger ?? ''},
  });
  // While saving, the question is switched off. The texts still differ from their defaults then,
  // and would otherwise hold up the closing of the form.
  useConfirmDiscard(methods.formState.isDirty && !isSaving);

  const submit = methods.handleSubmit(edited => {
    // This needs the behaviour from the params, as displayedBehaviour has already lost the comma.
    // With "Walk," stored, the form starts with "Walk", and "Run" is sent as "Run,".
    const input = {...edited, habitId, behaviour: keepTrailingComma(edited.behaviour, behaviour)};
    return save(() => update({variables: {input}}), {
      onSaved: () => Toast.show({status: 'success', title: t('habits.habit_updated')}),
    });
  });
  return (
    <Form methods={methods}>
      <FormPage
        gap={0}
        colorVariant="positive"
        submitLabel={t('common.save')}
        loading={isSaving}
        onSubmit={() => void submit()}
      >
        <TinyHabitInfoHeader title={displayedBehaviour} tinyHabitCategory={category} />
        <YStack gap="$16">
          <Form.Input name="behaviour" label={t('habits.behaviour')} maxInputLength={MAX_HABIT_TEXT_LENGTH} />
          <Form.Input name="trigger" label={t('habits.trigger')} maxInputLength={MAX_HABIT_TEXT_LENGTH} />
        </YStack>
      </FormPage>
    </Form>
  );
}
