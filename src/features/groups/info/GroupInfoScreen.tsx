/*
 * Shows a group's cover, description and active members in one scrolling list, and lets clients
 * leave the group. The screen takes the group ID from the route, and `QueryContent` hands the
 * loaded group to `GroupInfo` or shows the not-found screen. The user's role decides the rest:
 * coaches see member and invitation counts, while clients get the leave button below the list.
 * Leaving runs through `useMembership`, which also refreshes the group list and closes the screens
 * of the group.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  GroupInfoScreen_Group_InfoDocument,
  type GroupInfoScreen_Group_InfoQuery,
} from '@/api/operations/groups/GroupInfo.generated';
import {ClientGroupMemberStatus} from '@/api/schemaTypes.generated';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {QueryContent, StatusBar} from '@/shared/screen';
import {ExpandableText} from '@/shared/text';
import {Button, Dialog, Stack, Text, Toast, XStack, YStack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';
import {List} from '@/ui/layout/List';

import {GroupMemberAvatar, GroupMemberName, useOpenMember} from '../post-card';
import {GroupCover} from './GroupCover';
import {PrivacyNote} from './PrivacyNote';
import {useMembership} from './useMembership';

/**
 * Both types follow the generated query, so a new field has to be added to the operation before it
 * can be used here.
 */
type Group = NonNullable<GroupInfoScreen_Group_InfoQuery['clientGroup']>;
type Member = NonNullable<Group['members']>[number];

export function GroupInfoScreen() {
  const {clientGroupId} = useParams('GroupInfoScreen');
  const {isClient} = useUser();
  const {bottom} = useSafeAreaInsets();
  const query = useQuery(GroupInfoScreen_Group_InfoDocument, {variables: {groupId: clientGroupId}});
  // For clients, the leave button at the bottom brings its own inset. Adding the safe area here as
  // well would double the space.
  return (
    <YStack f={1} bg="$surfacePrimary" pb={isClient ? undefined : bottom}>
      <StatusBar style="dark" />
      <QueryContent
        query={query}
        select={({clientGroup}) => clientGroup}
        whenMissing={<NotFoundScreen />}
        module="GroupInfoScreen"
      >
        {group => (
          <>
            <GroupInfo group={group} coachId={query.data?.me?.coach?.id} />
            {isClient && <GroupInfoScreenLeaveButton />}
          </>
        )}
      </QueryContent>
    </YStack>
  );
}

/** Sorted by name. */
function getActiveMembers(members: Group['members']) {
  // Compares code units, not by language rules, so 'Zoe' comes before 'adam'. Members without a
  // name count as '' and come first.
  const compare = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0);
  // `filter` makes a new array, which matters because `sort` works in place and must not reorder
  // the query result held by Apollo.
  return (members ?? [])
    .filter(({status}) => status === ClientGroupMemberStatus.Active)
    .sort((one, other) => compare(one.name ?? '', other.name ?? ''));
}

function GroupInfo({group, coachId}: {group: Group; coachId: string | undefined}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {isCoach} = useUser();
  const {name, description, coverPhoto, invitedUsersCount} = group;
  // Keeps the same array until the members change, so other renders neither sort again nor hand
  // the list new data.
  const members = useMemo(() => getActiveMembers(group.members), [group.members]);
  // The heading counts active members only. Coaches see invited users separately in the footer,
  // which is left out when their number is 0 or null.
  return (
    <List
      data={members}
      keyExtractor={({id}) => id}
      renderItem={({item}) => <MemberRow member={item} />}
      ListHeaderComponent={
        <>
          <GroupCover uri={coverPhoto?.thumbnailPath} />
          <YStack p="$16" gap="$12">
            <Text variant="title2" accessibilityRole="header">
              {name}
            </Text>
            <ExpandableText expandableText={description} FooterComponent={<PrivacyNote coachId={coachId} />} />
            <Text variant="headline" mt="$12" accessibilityRole="header">
              {isCoach ? t('members', {count: members.length}) : t('members_plural')}
            </Text>
          </YStack>
        </>
      }
      ListFooterComponent={
        isCoach && invitedUsersCount ? (
          <Text color="$textSecondary" p="$16">
            {t('x_members_invited', {count: invitedUsersCount})}
          </Text>
        ) : null
      }
    />
  );
}

function MemberRow({member}: {member: Member}) {
  const {name, profileId} = member;
  const openMember = useOpenMember();
  // Without an `openMember` function or a profile ID this is a falsy value, and spreading it adds
  // no props. The row then has no button role and does not react to presses.
  const press = openMember &&
    profileId && {
      accessibilityRole: 'button' as const,
      pressStyle: {backgroundColor: '$surfaceTertiary' as const},
      onPress: () => openMember(profileId),
    };
  // The row handles the press itself, so navigation is disabled in the avatar and the name.
  // Otherwise one row would contain several nested touch targets.
  return (
    <XStack px="$16" py="$8" gap="$12" ai="center" {...press}>
      <GroupMemberAvatar member={member} size={36} disableNavigation />
      <GroupMemberName name={name} disableNavigation fs={1} />
    </XStack>
  );
}

/**
 * Reads the group ID from the route instead of a prop, so it only works inside `GroupInfoScreen`.
 */
function GroupInfoScreenLeaveButton() {
  const {clientGroupId} = useParams('GroupInfoScreen');
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, leave} = useMembership(clientGroupId, {
    module: 'GroupInfoScreenLeaveButton',
    // Runs only once leaving has succeeded. Failures are reported by `useMembership`.
    onSaved: () => Toast.show({status: 'success', title: t('leave_group_success')}),
  });
  // The mutation is sent only when the dialog is submitted. The button behind it then shows the
  // progress through `isSaving`.
  const confirmLeave = () =>
    Dialog.show({
      variant: 'destructive',
      title: t('leave_group'),
      description: t('leave_group_confirmation'),
      submitLabel: t('leave'),
      cancelLabel: tCommon('cancel'),
      onSubmit: leave,
    });
  const bottomInset = useFooterButtonInset();
  return (
    <Stack px="$16" pt="$16" pb={bottomInset}>
      <Button colorVariant="negative" text={t('leave_group')} loading={isSaving} onPress={confirmLeave} />
    </Stack>
  );
}
