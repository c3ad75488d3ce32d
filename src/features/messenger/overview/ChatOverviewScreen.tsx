/*
 * Puts the coach's chat card, if chat is available, above the titled group list on one refreshable
 * page. A clientGroupId in the route params goes to the list, which opens the matching invitation.
 */
import {ChatWithCoach} from './ChatWithCoach';
import {GroupList} from './GroupList';
import {RefreshableScreen} from './RefreshableScreen';
import {useIsChatAvailable} from './useIsChatAvailable';

interface ChatOverviewScreenProps {
  /** Undefined in a tab. */
  route?: {params?: {clientGroupId?: string}};
}

export function ChatOverviewScreen({route}: ChatOverviewScreenProps) {
  const isChatAvailable = useIsChatAvailable();
  return (
    <RefreshableScreen>
      {isChatAvailable && <ChatWithCoach />}
      <GroupList showTitle invitedTo={route?.params?.clientGroupId} />
    </RefreshableScreen>
  );
}
