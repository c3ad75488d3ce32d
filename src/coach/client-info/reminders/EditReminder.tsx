import {zodResolver} from '@hookform/resolvers/zod';
import {useApolloClient} from '@apollo/client/react';
import {addDays, differenceInCalendarDays, startOfDay, startOfToday} from 'date-fns';
import {useEffect} from 'react';
import {useController, useForm, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

import {ClientInfo_DataDocument, type ClientInfo_DataQuery} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientReminders_UpdateReminderDocument,
  EditReminder_CreateReminderDocument,
} from '@/api/operations/clients/ClientReminders.generated';
import {useToday} from '@/core/react/today';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useTodayInForm} from '@/shared/dates';
import {isGone} from '@/shared/errors';
import {FormPage, formRecord, useFormDraft, useInterrupted, useSave} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useDiscardQuestion} from '@/shared/navigation';
import {Button, Form, Icon, IconButton, Text, XStack} from '@/ui';
import {PickerField} from '@/ui/inputs/PickerField';
import {useDateTimePicker} from '@/ui/inputs/useDateTimePicker';
import {useBackButton} from '@/ui/overlays/useBackButton';

import type {ClientReminder} from './ClientReminders';
import {dayWithYear} from './Reminder';

/** In days from today. */
const OFFSETS = [7, 14, 30] as const;
const getFirstChoice = () => addDays(startOfToday(), OFFSETS[0]);
const changes = [ClientInfo_DataDocument];

const schema = z.object({text: z.string().regex(/\S/), remindAt: z.date()});
type ReminderValues = z.infer<typeof schema>;

const unsavedReminder = formRecord<ReminderValues>('REMINDER', {text: z.string(), remindAt: z.coerce.date()});

interface EditReminderProps {
  /** A new one is written where there is none. */
  reminder?: ClientReminder;
  profileId: string;
  /** Whether its tab shows: only then the back button closes it. */
  isInFront: boolean;
  onClose: () => void;
}

export function EditReminder({reminder, profileId, isInFront, onClose}: EditReminderProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const methods = useForm<ReminderValues>({
    resolver: zodResolver(schema),
    defaultValues: {text: reminder?.text ?? '', remindAt: reminder?.remindAt ?? getFirstChoice()},
  });
  useTodayInForm(methods, {name: 'remindAt', isNew: !reminder, getDate: getFirstChoice});
  const {isValid, isDirty} = methods.formState;
  const {isSaving, isSaved, save, forget} = useSaveReminder(profileId, reminder, methods);
  useEffect(() => {
    if (isSaved) onClose();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is saved
  }, [isSaved]);
  const {askFirst} = useDiscardQuestion(isDirty && !isSaved, {onDiscard: forget});
  const leave = () => askFirst(onClose);
  useBackButton(isInFront, leave);
  const submit = methods.handleSubmit(save);
  return (
    <Form methods={methods}>
      <FormPage
        submitLabel={t(reminder ? 'update_reminder' : 'save_reminder')}
        disabled={!isValid}
        loading={isSaving}
        onSubmit={() => void submit()}
      >
        <XStack ai="center" gap="$8" ml={-8}>
          <IconButton icon="ChevronLeftIcon" aria-label={tCommon('go_back')} onPress={leave} />
          <Text variant="title2" accessibilityRole="header" f={1}>
            {t(reminder ? 'edit_reminder' : 'new_reminder')}
          </Text>
        </XStack>
        <DayField methods={methods} />
        <Form.Input name="text" label={t('note')} placeholder={t('reminder_placeholder')} multiline />
      </FormPage>
    </Form>
  );
}

/** The day, by a few quick choices or a picker. */
function DayField({methods: {control}}: {methods: UseFormReturn<ReminderValues>}) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {formatDate} = useFormatDate(dayWithYear);
  const today = useToday();
  const {value, onChange} = useController({control, name: 'remindAt'}).field;
  const picker = useDateTimePicker({
    mode: 'date',
    title: t('pick_date'),
    minimumDate: today,
    onConfirm: date => onChange(startOfDay(date)),
  });
  const openPicker = () => picker.open(value);
  const daysAhead = differenceInCalendarDays(value, today);
  return (
    <>
      <XStack flexWrap="wrap" gap="$8">
        <Choice
          text={t('specific_date')}
          isSelected={OFFSETS.every(count => count !== daysAhead)}
          onPress={openPicker}
        />
        {OFFSETS.map(count => (
          <Choice
            key={count}
            text={t('in_x_days', {count})}
            isSelected={daysAhead === count}
            onPress={() => onChange(addDays(today, count))}
          />
        ))}
      </XStack>
      <PickerField
        accessibilityLabel={t('pick_date')}
        value={formatDate(value)}
        endAdornment={<Icon name="ChevronDownIcon" size="$20" />}
        onOpen={openPicker}
      />
      {picker.sheet}
    </>
  );
}

interface ChoiceProps {
  text: string;
  isSelected: boolean;
  onPress: () => void;
}

const Choice = ({isSelected, ...button}: ChoiceProps) => (
  <Button {...button} size="md" colorVariant={isSelected ? 'primary' : 'secondary'} aria-selected={isSelected} />
);

function useSaveReminder(
  profileId: string,
  reminder: ClientReminder | undefined,
  methods: UseFormReturn<ReminderValues>,
) {
  const client = useApolloClient();
  const {save, ...state} = useSave({module: 'EditReminder', changes, once: true});
  const {draft, memory, startAnew} = useFormDraft(methods, unsavedReminder(reminder?.id ?? `new ${profileId}`), {
    isStored: reminder !== undefined,
  });

  const {dirtyFields} = methods.formState;

  const update = (id: string, entered: Partial<ReminderValues>) =>
    client.mutate({
      mutation: ClientReminders_UpdateReminderDocument,
      variables: {input: {...entered, id}},
      context: {isRepeatable: true},
    });
  const create = (entered: ReminderValues) =>
    client.mutate({
      mutation: EditReminder_CreateReminderDocument,
      variables: {input: {...entered, profileId}},
      // It stands in the list as soon as the editor has closed.
      update: (cache, {data}) => {
        const id = data?.profileReminderCreate?.reminder?.id;
        if (!id) return;
        const added = {
          __typename: 'ProfileReminder' as const,
          id,
          text: entered.text,
          remindAt: entered.remindAt.toISOString(),
          isDone: false,
        };
        cache.updateQuery({query: ClientInfo_DataDocument, variables: {id: profileId}}, known => {
          const reminders = known?.profile?.reminders ?? [];
          // The client may have been asked for anew while the answer was on its way.
          if (!known?.profile || reminders.some(one => one.id === id)) return undefined;
          return {profile: {...known.profile, reminders: [...reminders, added]}};
        });
      },
    });
  const getCreation = (entered: ReminderValues) => ({
    query: ClientInfo_DataDocument,
    variables: {id: profileId},
    items: ({profile}: ClientInfo_DataQuery) => profile?.reminders,
    sent: entered,
    isSame: ({text, remindAt}: {text: string | null; remindAt: string | null}, sent: ReminderValues) =>
      // What was kept on the phone comes back with a text for its date.
      text === sent.text && Number(new Date(remindAt ?? 0)) === Number(new Date(sent.remindAt)),
    correct: ({id}: {id: string}) => update(id, entered),
    memory,
  });
  useInterrupted(reminder ? undefined : getCreation(methods.getValues()), {
    draft: {...draft, clear: startAnew},
    isSaving: state.isSaving,
  });

  const change = ({id}: ClientReminder, entered: ReminderValues) => {
    const {text, remindAt} = entered;
    // A colleague may have moved or ticked it meanwhile.
    const corrections = {
      text: dirtyFields.text ? text : undefined,
      remindAt: dirtyFields.remindAt ? remindAt : undefined,
    };
    return update(id, corrections).catch((error: unknown) => {
      if (!isGone(error)) throw error;
      // A colleague has deleted it meanwhile.
      return create(entered);
    });
  };
  return {
    ...state,
    save: (entered: ReminderValues) =>
      save(() => (reminder ? change(reminder, entered) : create(entered)), {
        creates: reminder ? undefined : getCreation(entered),
        draft,
      }),
    forget: draft.clear,
  };
}
