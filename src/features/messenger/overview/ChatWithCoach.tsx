/*
 * Queries the coach, the latest message and the unread count, and turns them into one card that
 * opens ChatScreen. Name and avatar fall back to useProfile, so the card doesn't depend on the
 * query's success.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {ChatWithCoach_CoachChatDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {getLatestMessageLine} from '@/shared/conversation';
import {ChatCard, getInitialsFromName} from '@/ui';

import {CardSkeleton} from './CardSkeleton';

/** Links to the chat with the coach, even if the latest message fails to load. */
export const ChatWithCoach = memo(function ChatWithCoach() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {coachName, coachAvatarPath} = useProfile();
  const {data, networkStatus} = useQuery(ChatWithCoach_CoachChatDocument);

  const profile = data?.me?.profile;
  const coach = profile?.coach;
  const latest = profile?.messages?.[0];
  // NetworkStatus values below ready (7) mean that a request is running. An error (8) gets past
  // this check, so a failed first load shows the card with an empty subtitle and no badge instead
  // of an endless skeleton.
  if (!profile && networkStatus < NetworkStatus.ready) return <CardSkeleton />;
  // An empty displayName falls through to the name because of ||. The avatar falls back only while
  // no coach is loaded: a loaded coach without an avatar gives undefined, not coachAvatarPath.
  return (
    <ChatCard
      avatarURL={coach ? coach.avatar?.thumbnailPath : coachAvatarPath}
      avatarInitials={getInitialsFromName(coach?.name ?? coachName)}
      title={coach?.settings?.displayName || coach?.name || coachName}
      subtitle={latest ? getLatestMessageLine(latest, {lesson: t('lesson'), attachment: t('attachment')}) : ''}
      date={latest?.createdAt ? new Date(latest.createdAt) : null}
      badgeCount={profile?.unreadMessageCount ?? 0}
      onPress={() => navigation.navigate('ChatScreen')}
    />
  );
});
