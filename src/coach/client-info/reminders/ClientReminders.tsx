/*
 * Shows a client's reminders and swaps the whole list for an editor while one is being created or
 * changed. Converted and sorted reminders are split into open and completed ones, with the
 * completed ones behind a toggle. Ticking sends a mutation with an optimistic response, so the
 * cached reminder changes at once; a snapshot taken just before holds its place in the list for a
 * moment. Deleting removes the reminder from the Apollo cache once it has succeeded.
 */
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

/**
 * One reminder after conversion, so remindAt is a Date here.
 */
export type ClientReminder = NonNullable<WithDates<ClientReminders_ClientFragment>['reminders']>[number];

interface ClientRemindersProps {
  client: ClientReminders_ClientFragment;
  /** The back button closes the editor only while this tab is active. */
  isActiveTab: boolean;
}

export const ClientReminders = memo(function ClientReminders({client, isActiveTab}: ClientRemindersProps) {
  // Undefined shows the list, 'new' an empty editor, and a reminder the editor for it.
  const [edited, setEdited] = useState<ClientReminder | 'new'>();
  // Kept here because the editor replaces ReminderList, which would lose the choice when it
  // unmounts.
  const [showCompleted, setShowCompleted] = useState(false);
  const edit = (reminder?: ClientReminder | 'new') => {
    setEdited(reminder);
    // A second tap would hit whatever is now underneath.
    ignoreDoublePress();
  };
  const reminders = useMemo(() => mapNumsToDates(client.reminders ?? []), [client.reminders]);
  // If the reminder has vanished from the list, the copy from when editing began is used, so the
  // editor stays open with its content.
  if (edited) {
    // A colleague may have changed it in the meantime.
    const reminder = edited === 'new' ? undefined : (reminders.find(({id}) => id === edited.id) ?? edited);
    return <EditReminder reminder={reminder} profileId={client.id} isActiveTab={isActiveTab} onClose={() => edit()} />;
  }
  return (
    <ReminderList
      profileId={client.id}
      reminders={reminders}
      showCompleted={showCompleted}
      onToggleCompleted={() => setShowCompleted(!showCompleted)}
      onEdit={edit}
    />
  );
});

interface ReminderListProps {
  profileId: string;
  reminders: readonly ClientReminder[];
  showCompleted: boolean;
  onToggleCompleted: () => void;
  onEdit: (reminder: ClientReminder | 'new') => void;
}

function ReminderList({profileId, reminders, showCompleted, onToggleCompleted, onEdit}: ReminderListProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'reminders'});
  const {bottom} = useSafeAreaInsets();
  const {updateIsDone, deleteReminder} = useReminderActions(profileId);
  const {isCompleted, keepPosition} = useStablePositions();
  const actions = {
    // The position must be kept with the reminder as it was before the change, so its old isDone
    // decides where it stays.
    updateIsDone: (reminder: ClientReminder) => {
      keepPosition(reminder);
      updateIsDone(reminder);
    },
    deleteReminder,
    startEditing: onEdit,
  };
  // Sorts a copy, because sort works in place and the array is memoized by the parent. Earliest
  // dates come first, and a null date counts as 0, ahead of them.
  const sorted = [...reminders].sort((one, other) => Number(one.remindAt) - Number(other.remindAt));
  // Both groups use isCompleted from the hook, not isDone. A reminder that was just ticked
  // therefore still counts as open until its hold ends.
  const open = sorted.filter(reminder => !isCompleted(reminder));
  const completed = sorted.filter(isCompleted);
  const renderReminder = (reminder: ClientReminder) => (
    <Reminder key={reminder.id} reminder={reminder} isCompleted={isCompleted(reminder)} {...actions} />
  );

  // The round button covers the space from 24 to 80 above the safe area (24 + 56), so the list's
  // padding of 104 lets the last row scroll 24 clear of it. With box-none, the full-width strip
  // around the button lets touches through to the list.
  return (
    <Stack f={1}>
      <ScrollView f={1} contentContainerStyle={{pb: bottom + 104}}>
        {open.length === 0 && (
          <Text color="$textSecondary" ta="center" px="$16" py="$32">
            {t('no_reminders')}
          </Text>
        )}
        {open.map(renderReminder)}
        {completed.length > 0 && (
          <YStack ai="center" py="$8">
            <Button
              colorVariant="ghost"
              size="md"
              text={t(showCompleted ? 'hide_completed' : 'show_completed')}
              onPress={onToggleCompleted}
            />
          </YStack>
        )}
        {showCompleted && completed.map(renderReminder)}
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

const KEEP_POSITION_MS = 1500;

/** Completed reminders stay in place for a moment, so the list doesn't move while the coach completes several in a row. */
function useStablePositions() {
  // Holds reminders as they were before their first toggle, including the old isDone.
  const [recentlyToggled, setRecentlyToggled] = useState<readonly ClientReminder[]>([]);
  // Every new array restarts the timer, so the held reminders are released together, 1.5 seconds
  // after the last toggle. With toggles at 0 and 1 second, both move at 2.5 seconds.
  useEffect(() => {
    if (recentlyToggled.length === 0) return undefined;
    // The last argument is handed to setRecentlyToggled, which empties the list.
    const timer = setTimeout(setRecentlyToggled, KEEP_POSITION_MS, []);
    return () => clearTimeout(timer);
  }, [recentlyToggled]);
  return {
    // A held snapshot wins over the current isDone; without one, the current value decides.
    isCompleted: ({id, isDone}: ClientReminder) =>
      Boolean((recentlyToggled.find(one => one.id === id) ?? {isDone}).isDone),
    // A second toggle of the same reminder keeps the first snapshot, so the row stays where it
    // was. The copied array is still needed: its new identity restarts the timer.
    keepPosition: (reminder: ClientReminder) =>
      setRecentlyToggled(current =>
        current.some(({id}) => id === reminder.id) ? [...current] : [...current, reminder],
      ),
  };
}

const changes = [ClientInfo_DataDocument];

function useReminderActions(profileId: string) {
  const client = useApolloClient();
  const getFailureTitle = useFailureTitle();
  const {save} = useSaveEach({module: 'ClientReminders', changes, failureTitle: getFailureTitle});

  // Takes the reminder as it is now and sends the opposite isDone. The request holds the final
  // value, not a "toggle" command, so repeating it doesn't flip the reminder back. The optimistic
  // response carries the type name and id, by which Apollo finds the cached reminder; if the
  // mutation fails, Apollo rolls that change back.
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
    // A second tap would undo it.
    ignoreDoublePress();
  };

  const {remove} = useDelete<ClientReminder>({
    module: 'ClientReminders',
    failureTitle: getFailureTitle(),
    send: ({id}) => client.mutate({mutation: ClientReminders_DeleteReminderDocument, variables: {id}}),
    // Looks for the id in a newly queried list of the client's reminders.
    isDeleted: async ({id}) => {
      const {profile} = (await queryUncached(client, ClientInfo_DataDocument, {id: profileId})) ?? {};
      return lacksId(profile?.reminders, id);
    },
    onDeleted: reminder => {
      // Evicting the object is enough to shorten the list: Apollo leaves out list entries whose
      // object is gone from the cache.
      client.cache.evict({id: client.cache.identify(reminder)});
      ignoreDoublePress();
    },
    changes,
  });
  return {updateIsDone, deleteReminder: remove};
}
