import {useApolloClient} from '@apollo/client/react';
import {memo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ClientInfo_DataDocument} from '@/api/operations/clients/ClientInfo.generated';
import {
  ClientReminders_DeleteReminderDocument,
  ClientReminders_UpdateReminderDocument,
  type ClientReminders_ClientFragment,
} from '@/api/operations/clients/ClientReminders.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMessengerTranslation} from '@/i18n';
import {mapNumsToDates, type WithDates} from '@/shared/dates';
import {useDelete, useSaveEach} from '@/shared/form';
import {Button, Icon, ignoreSecondPress, ScrollView, Stack, Text, YStack} from '@/ui';

import {EditReminder} from './EditReminder';
import {Reminder} from './Reminder';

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
    ignoreSecondPress();
  };
  if (edited) {
    return (
      <EditReminder
        reminder={edited === 'new' ? undefined : edited}
        profileId={client.id}
        isInFront={isInFront}
        onClose={() => edit()}
      />
    );
  }
  return (
    <ReminderList
      client={client}
      areCompletedShown={areCompletedShown}
      onToggleCompleted={() => setAreCompletedShown(!areCompletedShown)}
      onEdit={edit}
    />
  );
});

interface ReminderListProps {
  client: ClientReminders_ClientFragment;
  areCompletedShown: boolean;
  onToggleCompleted: () => void;
  onEdit: (reminder: ClientReminder | 'new') => void;
}

function ReminderList({client, areCompletedShown, onToggleCompleted, onEdit}: ReminderListProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {bottom} = useSafeAreaInsets();
  const actions = {...useReminderActions(client.id), startEditing: onEdit};
  const reminders = mapNumsToDates(client.reminders ?? []).sort(
    (one, other) => Number(one.remindAt) - Number(other.remindAt),
  );
  const open = reminders.filter(({isDone}) => !isDone);
  const completed = reminders.filter(({isDone}) => isDone);
  const draw = (reminder: ClientReminder) => <Reminder key={reminder.id} reminder={reminder} {...actions} />;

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

const changes = [ClientInfo_DataDocument];

function useReminderActions(profileId: string) {
  const client = useApolloClient();
  const {save} = useSaveEach({module: 'ClientReminders', changes});

  const updateIsDone = ({id, text, remindAt, isDone}: ClientReminder) => {
    void save(id, () =>
      client.mutate({
        mutation: ClientReminders_UpdateReminderDocument,
        variables: {input: {id, isDone: !isDone}},
        context: {isRepeatable: true},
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
    // The next one comes to lie under the finger.
    ignoreSecondPress();
  };

  const {remove} = useDelete<ClientReminder>({
    module: 'ClientReminders',
    send: ({id}) => client.mutate({mutation: ClientReminders_DeleteReminderDocument, variables: {id}}),
    isGone: async ({id}) => {
      const {profile} = (await askServer(client, ClientInfo_DataDocument, {id: profileId})) ?? {};
      return profile?.reminders?.every(reminder => reminder.id !== id) ?? false;
    },
    onDeleted: reminder => {
      client.cache.evict({id: client.cache.identify(reminder)});
      ignoreSecondPress();
    },
    changes,
  });
  return {updateIsDone, deleteReminder: remove};
}
