import {NetworkStatus} from '@apollo/client';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useLayoutEffect, useRef, useState} from 'react';

import {CommunicationScreen_DataDocument} from '@/api/operations/messenger/CommunicationHub.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {useAutoRefetchQuery} from '@/shared/navigation';
import {CenteredActivityIndicator, EmptyState} from '@/shared/screen';
import {YStack} from '@/ui';

import {ChatScreen} from '../conversation/ChatScreen';
import {ChatOverviewScreen} from './ChatOverviewScreen';
import {GroupListScreen} from './GroupListScreen';
import {useIsChatAvailable} from './useIsChatAvailable';

/** The tab with the conversation with the coach and the coach's groups, or with the one that the client has. */
export function CommunicationScreen() {
  const navigation = useNavigation();
  const isChatAvailable = useIsChatAvailable();
  const {hasGroups, error, retry} = useHasGroups();
  const content = useSteadyContent(getContent(hasGroups, isChatAvailable));

  // The conversation has a bar of its own.
  useLayoutEffect(() => navigation.setOptions({headerShown: content !== 'chat'}), [navigation, content]);

  if (content === 'overview') return <ChatOverviewScreen />;
  if (content === 'groups') return <GroupListScreen />;
  if (content === 'chat') return <ChatScreen />;
  return (
    <YStack f={1} bg="$surfaceSecondary">
      {content === 'waiting' && <CenteredActivityIndicator />}
      {content === 'nothing' &&
        (error ? <ErrorScreen error={error} module="CommunicationScreen" onPressRetry={retry} /> : <NoGroups />)}
    </YStack>
  );
}

type Content = 'waiting' | 'overview' | 'groups' | 'chat' | 'nothing';

/** A chat that shows is read: it waits until it is certain that it is what the tab has to show. */
function getContent(hasGroups: boolean | undefined, isChatAvailable: boolean): Content {
  if (hasGroups === undefined) return 'waiting';
  if (hasGroups) return isChatAvailable ? 'overview' : 'groups';
  return isChatAvailable ? 'chat' : 'nothing';
}

function NoGroups() {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  return <EmptyState illustration="PaperPlaneIllustration" headline={t('groups_list_empty')} />;
}

/** Whether there is a group to see, or an invitation to one; undefined until it is known. When the answer fails, there is none. */
function useHasGroups() {
  const {hideClientGroupsMobile} = useCoachFeatures();
  const {data, error, networkStatus, refetch} = useAutoRefetchQuery(CommunicationScreen_DataDocument, {
    skip: hideClientGroupsMobile,
  });
  const retry = () => void refetch().catch(() => undefined);
  if (hideClientGroupsMobile) return {hasGroups: false, retry};
  const profile = data?.me?.profile;
  if (!profile && networkStatus < NetworkStatus.ready) return {hasGroups: undefined, retry};
  const hasGroups = Boolean(profile?.clientGroups?.length || profile?.clientGroupInvitations?.length);
  return {hasGroups, error: profile?.clientGroups ? undefined : error, retry};
}

/** Whoever reads and writes in the conversation keeps it until they leave the tab: a first invitation takes nobody away. */
function useSteadyContent(content: Content) {
  const navigation = useNavigation();
  const [shown, setShown] = useState(content);
  const latest = useRef(content);
  useLayoutEffect(() => {
    latest.current = content;
  });
  useFocusEffect(useCallback(() => () => setShown(latest.current), []));
  if (content === shown || (shown === 'chat' && navigation.isFocused())) return shown;
  setShown(content);
  return content;
}
