/*
 * Creates or edits one reminder in a form with a day and a text. The form's values go through the
 * schema and then to useSaveReminder, which picks between creating and updating, keeps a draft and
 * closes the editor. Leaving by the header button or the back button takes the same path, which
 * asks before it discards changes. The day field offers fixed distances from today next to a free
 * choice of date.
 */
import {useApolloClient} from '@apollo/client/react';
import {zodResolver} from '@hookform/resolvers/zod';
import {addDays, differenceInCalendarDays, isSameSecond, startOfDay, startOfToday} from 'date-fns';
import {useController, useForm, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientReminders_UpdateReminderDocument,
  EditReminder_CreateReminderDocument,
} from '@/api/operations/clients/ClientReminders.generated';
import {useToday} from '@/core/react/today';
import {useConst} from '@/core/react/useConst';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {isNotFound} from '@/shared/errors';
import {FormPage, useFormDraft, useSaveItem} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useConfirmDiscard} from '@/shared/navigation';
import {Button, Form, Icon, IconButton, Text, XStack} from '@/ui';
import {PickerField} from '@/ui/inputs/PickerField';
import {useDateTimePicker} from '@/ui/inputs/useDateTimePicker';
import {useBackButton} from '@/ui/overlays/useBackButton';

import type {ClientReminder} from './ClientReminders';
import {dayWithYear} from './Reminder';
import {type ReminderValues, unsavedReminder} from './reminderDraft';
import {useFailureTitle} from './useFailureTitle';

/**
 * The first entry is also the default for a new reminder, so reordering the list changes that
 * default.
 */
const DAYS_FROM_TODAY = [7, 14, 30] as const;
/**
 * A function, because the result depends on the day it is called.
 */
const getDefaultDate = () => addDays(startOfToday(), DAYS_FROM_TODAY[0]);

/**
 * The text needs at least one character that isn't white space. It is only tested, not trimmed, so
 * spaces around it are saved.
 */
const schema = z.object({text: z.string().regex(/\S/), remindAt: z.date()});

interface EditReminderProps {
  /** Omit it to create a new one. */
  reminder?: ClientReminder;
  /**
   * Needed to create a reminder and to find the client's cached list.
   */
  profileId: string;
  /** The back button closes the editor only while its tab is active. */
  isActiveTab: boolean;
  onClose: () => void;
}

export function EditReminder({reminder, profileId, isActiveTab, onClose}: EditReminderProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  // React Hook Form reads the default values when the form is created, so a later change to the
  // reminder prop doesn't by itself overwrite what the coach has typed. A reminder without a date
  // starts 7 days ahead.
  const methods = useForm<ReminderValues>({
    resolver: zodResolver(schema),
    defaultValues: {text: reminder?.text ?? '', remindAt: reminder?.remindAt ?? getDefaultDate()},
  });
  useDefaultToToday(methods, {name: 'remindAt', isNew: !reminder, getDate: getDefaultDate});
  const {isValid, isDirty} = methods.formState;
  const {isSaving, save, clearDraft} = useSaveReminder(methods, {reminder, profileId, onClose});
  // Nothing is asked while the form is unchanged or a save is running. Discarding also clears the
  // draft, so the rejected text isn't left stored.
  const {confirmFirst} = useConfirmDiscard(isDirty && !isSaving, {onDiscard: clearDraft});
  const leave = () => confirmFirst(onClose);
  useBackButton(isActiveTab, leave);
  // handleSubmit validates first and calls save just with values that pass the schema.
  const submit = methods.handleSubmit(save);
  return (
    <Form methods={methods}>
      {/* Outside the form, which is locked while saving. */}
      <XStack ai="center" gap="$8" pl="$8" pr="$16" pt="$16" bg="$surfacePrimary">
        <IconButton icon="ChevronLeftIcon" aria-label={tCommon('go_back')} onPress={leave} />
        <Text variant="title2" accessibilityRole="header" f={1}>
          {t(reminder ? 'edit_reminder' : 'new_reminder')}
        </Text>
      </XStack>
      <FormPage
        submitLabel={t(reminder ? 'update_reminder' : 'save_reminder')}
        disabled={!isValid}
        loading={isSaving}
        onSubmit={() => void submit()}
      >
        <DayField methods={methods} />
        <Form.Input name="text" label={t('note')} placeholder={t('reminder_placeholder')} multiline />
      </FormPage>
    </Form>
  );
}

function DayField({methods: {control}}: {methods: UseFormReturn<ReminderValues>}) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {formatDate} = useFormatDate(dayWithYear);
  const today = useToday();
  const {value, onChange} = useController({control, name: 'remindAt'}).field;
  const picker = useDateTimePicker({
    mode: 'date',
    title: t('pick_date'),
    minimumDate: today,
    // Drops the time of day, so a picked date is stored as local midnight, like the default date.
    onConfirm: date => onChange(startOfDay(date)),
  });
  const openPicker = () => picker.open(value);
  // Counts calendar days, so the time of day doesn't matter. A date 14 days ahead selects that
  // button; 10 days ahead matches none of the fixed ones and selects "specific date".
  const daysAhead = differenceInCalendarDays(value, today);
  return (
    <>
      <XStack flexWrap="wrap" gap="$8">
        <Choice
          text={t('specific_date')}
          isSelected={DAYS_FROM_TODAY.every(count => count !== daysAhead)}
          onPress={openPicker}
        />
        {DAYS_FROM_TODAY.map(count => (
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
  methods: UseFormReturn<ReminderValues>,
  {reminder, profileId, onClose}: Omit<EditReminderProps, 'isActiveTab'>,
) {
  const client = useApolloClient();
  const failureTitle = useFailureTitle();
  // Must be read during render: React Hook Form tracks which parts of formState are read and keeps
  // those up to date.
  const {dirtyFields} = methods.formState;
  // An existing reminder has a draft under its own id. A new one has no id yet, so its draft is
  // stored per client.
  const draft = useFormDraft(methods, unsavedReminder(reminder?.id ?? `new ${profileId}`), {
    isExisting: Boolean(reminder),
  });
  // Shared by the cache update in create and by useSaveItem. The variables must match those of the
  // loaded query, or updateQuery finds no cached data and adds nothing.
  const reminders = {query: ClientInfo_DataDocument, variables: {id: profileId}};

  // Returning undefined from the updateQuery callback leaves the cache as it is. The entry added
  // to the cache is built from the entered values and the id in the response, with the date as an
  // ISO string.
  const create = ({text, remindAt}: ReminderValues) =>
    client.mutate({
      mutation: EditReminder_CreateReminderDocument,
      variables: {input: {text, remindAt, profileId}},
      // Show it in the list as soon as the editor closes.
      update: (cache, {data}) =>
        cache.updateQuery(reminders, cached => {
          const id = data?.profileReminderCreate?.reminder?.id;
          // A refetch may already have added it.
          if (!cached?.profile || !id || cached.profile.reminders?.some(one => one.id === id)) return undefined;
          const added = {
            __typename: 'ProfileReminder' as const,
            id,
            text,
            remindAt: remindAt.toISOString(),
            isDone: false,
          };
          return {profile: {...cached.profile, reminders: [...(cached.profile.reminders ?? []), added]}};
        }),
    });
  // Send only what this coach has changed. A colleague may have edited the rest.
  const changedFields = useConst(() => new Set(reminder ? [] : ['text', 'remindAt']));
  // Fields set to undefined drop out of the JSON request, so changing just the date sends the id
  // and remindAt. The set outlives a failed attempt: if the text went from A to B, the save failed
  // and the coach typed A again, the form is clean but A is still sent.
  const update = (id: string, entered: ReminderValues) => {
    // After a lost response, also send fields that were changed back: the server may have the other value.
    for (const [name, isDirty] of Object.entries(dirtyFields)) if (isDirty) changedFields.add(name);
    return client
      .mutate({
        mutation: ClientReminders_UpdateReminderDocument,
        variables: {
          input: {
            id,
            text: changedFields.has('text') ? entered.text : undefined,
            remindAt: changedFields.has('remindAt') ? entered.remindAt : undefined,
          },
        },
        context: {canRetry: true},
      })
      .catch((error: unknown) => {
        // Other errors must be thrown again, or a failed update would pass for a success. Creating
        // sends both fields, whichever were changed, and the new reminder gets a new id.
        if (!isNotFound(error)) throw error;
        // A colleague has deleted it, so create it again.
        return create(entered);
      });
  };
  const saving = useSaveItem({
    module: 'EditReminder',
    failureTitle,
    draft,
    id: reminder?.id,
    create,
    update,
    ...reminders,
    items: ({profile}) => profile?.reminders,
    // Compares dates to the second, ignoring milliseconds. A missing date counts as the start of
    // 1970, so it doesn't match a day picked in this form.
    isSame: (one, {text, remindAt}) => one.text === text && isSameSecond(one.remindAt ?? 0, remindAt),
    close: onClose,
  });
  // The draft's clear function is passed out for the case where the coach discards the changes.
  return {...saving, clearDraft: draft.clear};
}
