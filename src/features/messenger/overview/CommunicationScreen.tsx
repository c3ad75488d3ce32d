/*
 * Chooses what the communication tab displays. useHasGroups reduces the query to true, false or
 * undefined, getContent combines that with the availability of chat, and useStableContent delays a
 * switch that would take an open chat away from the user. The header and the rendered screen both
 * follow the delayed value, so they always match.
 */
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

/** Shows the chat, the groups, or an overview of both. */
export function CommunicationScreen() {
  const navigation = useNavigation();
  const isChatAvailable = useIsChatAvailable();
  const {hasGroups, error, retry} = useHasGroups();
  const content = useStableContent(getContent(hasGroups, isChatAvailable));

  // The chat has its own header.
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

/** Opening the chat marks it as read, so don't show it before the groups are loaded. */
function getContent(hasGroups: boolean | undefined, isChatAvailable: boolean): Content {
  // Undefined must be handled before the falsy case below, or the chat would open during loading.
  if (hasGroups === undefined) return 'waiting';
  if (hasGroups) return isChatAvailable ? 'overview' : 'groups';
  // A failed load also ends up here with false. With chat the user gets the chat, without it the
  // error screen.
  return isChatAvailable ? 'chat' : 'nothing';
}

function NoGroups() {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  return <EmptyState illustration="PaperPlaneIllustration" headline={t('groups_list_empty')} />;
}

/** Whether the client has groups or invitations. Undefined while loading, false on failure. */
function useHasGroups() {
  const {hideClientGroupsMobile} = useCoachFeatures();
  const {data, error, networkStatus, refetch} = useAutoRefetchQuery(CommunicationScreen_DataDocument, {
    skip: hideClientGroupsMobile,
  });
  // The rejection is swallowed because the error from the query is what gets displayed.
  const retry = () => void refetch().catch(() => undefined);
  // A skipped query never delivers a profile, so hidden groups are answered here instead of
  // waiting for data.
  if (hideClientGroupsMobile) return {hasGroups: false, retry};
  const profile = data?.me?.profile;
  // Data from an earlier load wins over a running refetch, so a refresh doesn't bring the spinner
  // back.
  if (!profile && networkStatus < NetworkStatus.ready) return {hasGroups: undefined, retry};
  const hasGroups = Boolean(profile?.clientGroups?.length || profile?.clientGroupInvitations?.length);
  // The error is dropped if clientGroups has arrived, even if another part of the response failed.
  // If only the groups failed, an invitation still makes hasGroups true.
  return {hasGroups, error: profile?.clientGroups ? undefined : error, retry};
}

/** Don't replace an open chat when the first invitation arrives. Wait until the user leaves the tab. */
function useStableContent(content: Content) {
  const navigation = useNavigation();
  const [displayed, setDisplayed] = useState(content);
  const latest = useRef(content);
  // Has no dependencies, so the ref is current after every render and can be read by the focus
  // cleanup below.
  useLayoutEffect(() => {
    latest.current = content;
  });
  // The effect does nothing on focus; its cleanup runs on blur and adopts the content that was
  // held back. The empty dependencies matter: a changing callback would run the cleanup while the
  // tab is still focused and replace the chat.
  useFocusEffect(useCallback(() => () => setDisplayed(latest.current), []));
  // Example: 'chat' is displayed and content becomes 'overview'. While focused, 'chat' is
  // returned; after the blur, 'overview' is displayed. Other changes, such as 'waiting' to
  // 'groups', take effect at once.
  if (content === displayed || (displayed === 'chat' && navigation.isFocused())) return displayed;
  // Setting state during rendering makes React render again right away, without first showing the
  // old content. The comparison above ends the loop.
  setDisplayed(content);
  return content;
}
