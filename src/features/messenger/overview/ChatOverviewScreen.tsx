import {ChatWithCoach} from './ChatWithCoach';
import {GroupList} from './GroupList';
import {RefreshedScreen} from './RefreshedScreen';
import {useIsChatAvailable} from './useIsChatAvailable';

interface ChatOverviewScreenProps {
  /** None in a tab. */
  route?: {params?: {clientGroupId?: string}};
}

/** The conversation with the coach above the client's groups. */
export function ChatOverviewScreen({route}: ChatOverviewScreenProps) {
  const isChatAvailable = useIsChatAvailable();
  return (
    <RefreshedScreen>
      {isChatAvailable && <ChatWithCoach />}
      <GroupList showTitle invitedTo={route?.params?.clientGroupId} />
    </RefreshedScreen>
  );
}
