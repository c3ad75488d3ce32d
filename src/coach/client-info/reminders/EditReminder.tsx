import {useApolloClient} from '@apollo/client/react';
import {addDays, differenceInCalendarDays, isValid, startOfDay} from 'date-fns';
import {useEffect, useState} from 'react';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientReminders_UpdateReminderDocument,
  EditReminder_CreateReminderDocument,
} from '@/api/operations/clients/ClientReminders.generated';
import {useToday} from '@/core/react/today';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {FormPage, useSave} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useDiscardQuestion} from '@/shared/navigation';
import {Button, Icon, IconButton, Input, Text, XStack} from '@/ui';
import {PickerField} from '@/ui/inputs/PickerField';
import {useDateTimePicker} from '@/ui/inputs/useDateTimePicker';
import {useBackButton} from '@/ui/overlays/useBackButton';

import type {ClientReminder} from './ClientReminders';
import {dayWithYear} from './Reminder';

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
  const [stored] = useState(reminder);
  const [text, setText] = useState(stored?.text ?? '');
  const [pickedDay, pickDay] = useState<Date>();
  const firstDay = stored?.remindAt ?? addDays(today, OFFSETS[0]!);
  const remindAt = pickedDay ?? firstDay;
  const picker = useDateTimePicker({
    mode: 'date',
    title: t('pick_date'),
    minimumDate: today,
    onConfirm: date => pickDay(startOfDay(date)),
  });
  const {isSaving, isSaved, save} = useSaveReminder(profileId, reminder);
  useEffect(() => {
    if (isSaved) onClose();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is saved
  }, [isSaved]);
  const isChanged = text !== (stored?.text ?? '') || Number(remindAt) !== Number(firstDay);
  const {askFirst} = useDiscardQuestion(isChanged && !isSaved);
  const leave = () => askFirst(onClose);
  useBackButton(isInFront, leave);

  const daysAhead = differenceInCalendarDays(remindAt, today);
  const openPicker = () => picker.open(remindAt);
  return (
    <FormPage
      submitLabel={t(reminder ? 'update_reminder' : 'save_reminder')}
      disabled={!text.trim() || !isValid(remindAt)}
      loading={isSaving}
      onSubmit={() => void save({text, remindAt})}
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
            onPress={() => pickDay(addDays(today, count))}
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
      <Input label={t('note')} placeholder={t('reminder_placeholder')} multiline value={text} onChangeText={setText} />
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

interface Entered {
  text: string;
  remindAt: Date;
}

function useSaveReminder(profileId: string, reminder?: ClientReminder) {
  const client = useApolloClient();
  const {save, ...state} = useSave({module: 'EditReminder', changes, once: true});

  const update = (id: string, entered: Entered, isDone = false) =>
    client.mutate({
      mutation: ClientReminders_UpdateReminderDocument,
      variables: {input: {...entered, id, isDone}},
      context: {isRepeatable: true},
    });
  const create = (entered: Entered) =>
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

  const saveReminder = (entered: Entered) =>
    reminder
      ? save(() => update(reminder.id, entered, reminder.isDone ?? false))
      : save(() => create(entered), {
          creates: {
            query: ClientInfo_DataDocument,
            variables: {id: profileId},
            items: ({profile}) => profile?.reminders,
            sent: entered,
            isSame: ({text, remindAt}, sent) =>
              text === sent.text && Number(new Date(remindAt ?? 0)) === Number(sent.remindAt),
            correct: ({id}) => update(id, entered),
          },
        });
  return {...state, save: saveReminder};
}
