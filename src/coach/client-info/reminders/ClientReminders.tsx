import {useApolloClient} from '@apollo/client/react';
import {memo, useEffect, useMemo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import {
  type ClientReminders_ClientFragment,
  ClientReminders_DeleteReminderDocument,
  ClientReminders_UpdateReminderDocument,
} from '@/api/operations/clients/ClientReminders.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useMessengerTranslation} from '@/i18n';
import {mapNumsToDates, type WithDates} from '@/shared/dates';
import {useDelete, useSaveEach} from '@/shared/form';
import {Button, Icon, ignoreDoublePress, ScrollView, Stack, Text, YStack} from '@/ui';

import {EditReminder} from './EditReminder';
import {Reminder} from './Reminder';
import {useFailureTitle} from './useFailureTitle';

export type ClientReminder = NonNullable<WithDates<ClientReminders_ClientFragment>['reminders']>[number];

interface ClientRemindersProps {
  client: ClientReminders_ClientFragment;
  /** Whether this is the tab that shows: only then the back button is for its editor. */
  isInFront: boolean;
}

/** What the coach has to do for the client, by day. */
export const ClientReminders = memo(function ClientReminders({client, isInFront}: ClientRemindersProps) {
  const [edited, setEdited] = useState<ClientReminder | 'new'>();
  const [areCompletedShown, setAreCompletedShown] = useState(false);
  const edit = (reminder?: ClientReminder | 'new') => {
    setEdited(reminder);
    // Something else lies under the finger now: a tick, a day.
    ignoreDoublePress();
  };
  const reminders = useMemo(() => mapNumsToDates(client.reminders ?? []), [client.reminders]);
  if (edited) {
    // A colleague may change it meanwhile.
    const reminder = edited === 'new' ? undefined : (reminders.find(({id}) => id === edited.id) ?? edited);
    return <EditReminder reminder={reminder} profileId={client.id} isInFront={isInFront} onClose={() => edit()} />;
  }
  return (
    <ReminderList
      profileId={client.id}
      reminders={reminders}
      areCompletedShown={areCompletedShown}
      onToggleCompleted={() => setAreCompletedShown(!areCompletedShown)}
      onEdit={edit}
    />
  );
});

interface ReminderListProps {
  profileId: string;
  reminders: readonly ClientReminder[];
  areCompletedShown: boolean;
  onToggleCompleted: () => void;
  onEdit: (reminder: ClientReminder | 'new') => void;
}

function ReminderList({profileId, reminders, areCompletedShown, onToggleCompleted, onEdit}: ReminderListProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {bottom} = useSafeAreaInsets();
  const {updateIsDone, deleteReminder} = useReminderActions(profileId);
  const {isCompleted, hold} = useHeldReminders();
  const actions = {
    updateIsDone: (reminder: ClientReminder) => {
      hold(reminder);
      updateIsDone(reminder);
    },
    deleteReminder,
    startEditing: onEdit,
  };
  const ordered = [...reminders].sort((one, other) => Number(one.remindAt) - Number(other.remindAt));
  const open = ordered.filter(reminder => !isCompleted(reminder));
  const completed = ordered.filter(isCompleted);
  const draw = (reminder: ClientReminder) => (
    <Reminder key={reminder.id} reminder={reminder} isCompleted={isCompleted(reminder)} {...actions} />
  );

  return (
    <Stack f={1}>
      <ScrollView f={1} contentContainerStyle={{pb: bottom + 104}}>
        {open.length === 0 && (
          <Text color="$textSecondary" ta="center" px="$16" py="$32">
            {t('no_reminders')}
          </Text>
        )}
        {open.map(draw)}
        {completed.length > 0 && (
          <YStack ai="center" py="$8">
            <Button
              colorVariant="ghost"
              size="md"
              text={t(areCompletedShown ? 'hide_completed' : 'show_completed')}
              onPress={onToggleCompleted}
            />
          </YStack>
        )}
        {areCompletedShown && completed.map(draw)}
      </ScrollView>
      <Stack position="absolute" left={0} right={0} bottom={bottom + 24} ai="center" pointerEvents="box-none">
        <Stack
          accessibilityRole="button"
          aria-label={t('create_reminder')}
          width={56}
          height={56}
          borderRadius={28}
          ai="center"
          jc="center"
          bg="$buttonPrimary"
          pressStyle={{backgroundColor: '$buttonPrimaryPressed'}}
          onPress={() => onEdit('new')}
        >
          <Icon name="PlusLargeIcon" size={24} color="$textInvertPrimary" />
        </Stack>
      </Stack>
    </Stack>
  );
}

/** After the last tick. */
const HELD_MS = 1500;

/** What was ticked stays in its place for a moment: whoever ticks several in a row presses each where they see it. */
function useHeldReminders() {
  const [held, setHeld] = useState<readonly ClientReminder[]>([]);
  useEffect(() => {
    if (held.length === 0) return undefined;
    const timer = setTimeout(setHeld, HELD_MS, []);
    return () => clearTimeout(timer);
  }, [held]);
  return {
    isCompleted: ({id, isDone}: ClientReminder) => Boolean((held.find(one => one.id === id) ?? {isDone}).isDone),
    hold: (reminder: ClientReminder) =>
      setHeld(current => (current.some(({id}) => id === reminder.id) ? [...current] : [...current, reminder])),
  };
}

const changes = [ClientInfo_DataDocument];

function useReminderActions(profileId: string) {
  const client = useApolloClient();
  const getFailureTitle = useFailureTitle();
  const {save} = useSaveEach({module: 'ClientReminders', changes, failureTitle: getFailureTitle});

  const updateIsDone = ({id, text, remindAt, isDone}: ClientReminder) => {
    void save(id, () =>
      client.mutate({
        mutation: ClientReminders_UpdateReminderDocument,
        variables: {input: {id, isDone: !isDone}},
        context: {canRetry: true},
        optimisticResponse: {
          profileReminderUpdate: {
            __typename: 'ProfileReminderPayload',
            reminder: {
              __typename: 'ProfileReminder',
              id,
              text,
              remindAt: remindAt?.toISOString() ?? null,
              isDone: !isDone,
            },
          },
        },
      }),
    );
    // It would take the tick back.
    ignoreDoublePress();
  };

  const {remove} = useDelete<ClientReminder>({
    module: 'ClientReminders',
    failureTitle: getFailureTitle(),
    send: ({id}) => client.mutate({mutation: ClientReminders_DeleteReminderDocument, variables: {id}}),
    isGone: async ({id}) => {
      const {profile} = (await queryUncached(client, ClientInfo_DataDocument, {id: profileId})) ?? {};
      return lacksId(profile?.reminders, id);
    },
    onDeleted: reminder => {
      client.cache.evict({id: client.cache.identify(reminder)});
      ignoreDoublePress();
    },
    changes,
  });
  return {updateIsDone, deleteReminder: remove};
}
