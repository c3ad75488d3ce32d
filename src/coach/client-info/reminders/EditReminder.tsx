import {useApolloClient} from '@apollo/client/react';
import {addDays, differenceInCalendarDays, isValid, startOfDay} from 'date-fns';
import {useEffect} from 'react';
import {z} from 'zod';

import {ClientInfo_DataDocument, type ClientInfo_DataQuery} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientReminders_UpdateReminderDocument,
  EditReminder_CreateReminderDocument,
} from '@/api/operations/clients/ClientReminders.generated';
import {useToday} from '@/core/react/today';
import {useConst} from '@/core/react/useConst';
import {ownRecord} from '@/core/storage/ownRecord';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {isGone} from '@/shared/errors';
import {type Creation, FormPage, sendingOf, useInterrupted, useSave} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useDiscardQuestion} from '@/shared/navigation';
import {Button, Icon, IconButton, Input, Text, XStack} from '@/ui';
import {PickerField} from '@/ui/inputs/PickerField';
import {useDateTimePicker} from '@/ui/inputs/useDateTimePicker';
import {useBackButton} from '@/ui/overlays/useBackButton';

import type {ClientReminder} from './ClientReminders';
import {dayWithYear} from './Reminder';
import {useReminderDraft} from './useReminderDraft';

/** In days from today. */
const OFFSETS = [7, 14, 30];
const changes = [ClientInfo_DataDocument];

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
  const {formatDate} = useFormatDate(dayWithYear);
  const today = useToday();
  const draft = useReminderDraft(profileId, reminder, OFFSETS[0]!);
  const {text, remindAt} = draft.entered;
  const picker = useDateTimePicker({
    mode: 'date',
    title: t('pick_date'),
    minimumDate: today,
    onConfirm: date => draft.change({remindAt: startOfDay(date)}),
  });
  const {isSaving, isSaved, save, forget} = useSaveReminder(profileId, reminder, draft);
  useEffect(() => {
    if (isSaved) onClose();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is saved
  }, [isSaved]);
  const {askFirst} = useDiscardQuestion(draft.isChanged && !isSaved, {onDiscard: forget});
  const leave = () => askFirst(onClose);
  useBackButton(isInFront, leave);

  const daysAhead = differenceInCalendarDays(remindAt, today);
  const openPicker = () => picker.open(remindAt);
  return (
    <FormPage
      submitLabel={t(reminder ? 'update_reminder' : 'save_reminder')}
      disabled={!text.trim() || !isValid(remindAt)}
      loading={isSaving}
      onSubmit={() => void save()}
    >
      <XStack ai="center" gap="$8" ml={-8}>
        <IconButton icon="ChevronLeftIcon" aria-label={tCommon('go_back')} onPress={leave} />
        <Text variant="title2" accessibilityRole="header" f={1}>
          {t(reminder ? 'edit_reminder' : 'new_reminder')}
        </Text>
      </XStack>
      <XStack flexWrap="wrap" gap="$8">
        <Choice text={t('specific_date')} isSelected={!OFFSETS.includes(daysAhead)} onPress={openPicker} />
        {OFFSETS.map(count => (
          <Choice
            key={count}
            text={t('in_x_days', {count})}
            isSelected={daysAhead === count}
            onPress={() => draft.change({remindAt: addDays(today, count)})}
          />
        ))}
      </XStack>
      <PickerField
        accessibilityLabel={t('pick_date')}
        value={formatDate(remindAt)}
        endAdornment={<Icon name="ChevronDownIcon" size="$20" />}
        onOpen={openPicker}
      />
      {picker.sheet}
      <Input
        label={t('note')}
        placeholder={t('reminder_placeholder')}
        multiline
        value={text}
        onChangeText={typed => draft.change({text: typed})}
      />
    </FormPage>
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

const enteredSchema = z.object({text: z.string(), remindAt: z.coerce.date()});
type Entered = z.infer<typeof enteredSchema>;

const sentReminder = ownRecord('SENT_REMINDER', sendingOf(enteredSchema), null, {keptFor: {days: 30}});

type StoredReminder = NonNullable<NonNullable<ClientInfo_DataQuery['profile']>['reminders']>[number];

function useSaveReminder(
  profileId: string,
  reminder: ClientReminder | undefined,
  {entered, kept, startAnew}: ReturnType<typeof useReminderDraft>,
) {
  const client = useApolloClient();
  const {save, ...state} = useSave({module: 'EditReminder', changes, once: true});
  const memory = useConst(() => sentReminder(profileId));

  const update = (id: string, isDone = false) =>
    client.mutate({
      mutation: ClientReminders_UpdateReminderDocument,
      variables: {input: {...entered, id, isDone}},
      context: {isRepeatable: true},
    });
  const create = () =>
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
  const creates: Creation<ClientInfo_DataQuery, {id: string}, StoredReminder, Entered> | undefined = reminder
    ? undefined
    : {
        query: ClientInfo_DataDocument,
        variables: {id: profileId},
        items: ({profile}) => profile?.reminders,
        sent: entered,
        isSame: ({text, remindAt}, sent) =>
          text === sent.text && Number(new Date(remindAt ?? 0)) === Number(sent.remindAt),
        correct: ({id}) => update(id),
        memory,
      };
  useInterrupted(creates, {draft: {...kept, clear: startAnew}, isSaving: state.isSaving});

  const change = ({id, isDone}: ClientReminder) =>
    update(id, isDone ?? false).catch((error: unknown) => {
      if (!isGone(error)) throw error;
      // A colleague has deleted it meanwhile.
      return create();
    });
  return {
    ...state,
    save: () => save(() => (reminder ? change(reminder) : create()), {creates, draft: kept}),
    /** What is given up has nothing to do with the next one. */
    forget: () => {
      kept.clear();
      if (!reminder) memory.remove();
    },
  };
}
