/*
 * Lists groups and invitations from useClientGroups, and opens the invitation from a tapped
 * notification once it is loaded. Groups that have arrived stay visible whatever else happens: the
 * skeleton or the retry alert is added below them if the list is missing or incomplete. A notice
 * about inactive groups appears above the cards until it is closed.
 */
import {NetworkStatus} from '@apollo/client';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {memo, useCallback} from 'react';
import {z} from 'zod';

import {useUser} from '@/core/login/UserContext';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {storedRecord, useStoredRecord} from '@/core/storage/storedRecord';
import {useMobileTranslation} from '@/i18n';
import {RetryAlert} from '@/shared/errors';
import {Alert, Text, YStack} from '@/ui';

import {CardSkeleton} from './CardSkeleton';
import {ClientGroupItem, isInactive} from './ClientGroupItem';
import {type GroupListItem, useClientGroups} from './useClientGroups';
import {useOpenInvitation} from './useOpenInvitation';

interface GroupListProps {
  showTitle: boolean;
  /** The group whose invitation to open, after a tap on its notification. */
  invitedTo?: string;
}

export const GroupList = memo(function GroupList({showTitle, invitedTo}: GroupListProps) {
  const {t} = useMobileTranslation();
  const {isClient} = useUser();
  const {groups, isIncomplete, networkStatus, refetch} = useClientGroups({isClient});
  // Without invitedTo, as in GroupListScreen, this does nothing.
  useInvitation(groups, invitedTo);
  return (
    <YStack gap="$8">
      {showTitle && (
        <Text variant="headline" mx="$16" accessibilityRole="header">
          {t('chat_screen.groups')}
        </Text>
      )}
      {groups?.some(isInactive) && <InactiveGroupsAlert />}
      {groups && (
        <YStack>
          {groups.map(item => (
            <ClientGroupItem key={item.group.id} item={item} />
          ))}
        </YStack>
      )}
      {(!groups || isIncomplete) &&
        (networkStatus < NetworkStatus.ready ? <ClientGroupsSkeleton /> : <RetryAlert mx="$16" onRetry={refetch} />)}
    </YStack>
  );
});

const ClientGroupsSkeleton = () => (
  <YStack>
    {Array.from({length: 5}, (_, index) => (
      <CardSkeleton key={index} />
    ))}
  </YStack>
);

/** Stays dismissed on this device. */
const isAlertClosed = storedRecord('isGroupsAlertClosed', z.boolean(), false);

function InactiveGroupsAlert() {
  const {t} = useMobileTranslation();
  // The flag is read from a stored record, so closing the alert hides it now and after a restart.
  const [isClosed, setIsClosed] = useStoredRecord(isAlertClosed);
  if (isClosed) return null;
  return (
    <Alert
      variant="info"
      mx="$16"
      text={
        <YStack f={1} minWidth="60%">
          <Text fontWeight="$semiBold">{t('groups.groups_inactive_title')}</Text>
          <Text>{t('groups.inactive_alert_body')}</Text>
        </YStack>
      }
      action={{label: t('common.close'), onPress: () => setIsClosed(true)}}
    />
  );
}

/** Opens the invitation once, when it is loaded and the screen is focused. */
function useInvitation(groups: GroupListItem[] | undefined | null, clientGroupId: string | undefined) {
  const navigation = useNavigation();
  const openInvitation = useOpenInvitation();
  const open = useLatestCallback(() => {
    // Matches the invitation's clientGroupId, not its id. Groups that the user has already joined
    // are ignored, so an old notification doesn't open an invitation to them.
    const item = groups?.find(({isMember, group}) => !isMember && group.clientGroupId === clientGroupId);
    // The search already skips members, so testing isMember again doesn't change the result; it
    // narrows the type for openInvitation. If nothing matches, the param is kept, and a later load
    // can still find the invitation.
    if (!clientGroupId || !item || item.isMember) return;
    // Cleared before leaving. Otherwise the param would still be set on return, and the focus
    // effect would open the invitation again.
    navigation.setParams({clientGroupId: undefined} as never);
    openInvitation(item.group);
  });
  // Runs on focus and, while focused, whenever the groups or the id change. This covers both
  // orders: groups loaded before the tap, and a tap before the groups are loaded.
  useFocusEffect(
    useCallback(() => {
      if (clientGroupId && groups) open();
    }, [open, clientGroupId, groups]),
  );
}
