import {ChatWithCoach} from './ChatWithCoach';
import {GroupList} from './GroupList';
import {RefreshedScreen} from './RefreshedScreen';
import {useCommunicationRefresh} from './useCommunicationRefresh';
import {useIsChatAvailable} from './useIsChatAvailable';

interface ChatOverviewScreenProps {
  /** None in a tab. */
  route?: {params?: {clientGroupId?: string}};
}

/** The conversation with the coach above the client's groups. */
export function ChatOverviewScreen({route}: ChatOverviewScreenProps) {
  const isChatAvailable = useIsChatAvailable();
  const refresh = useCommunicationRefresh();
  return (
    <RefreshedScreen refresh={refresh}>
      {isChatAvailable && <ChatWithCoach />}
      <GroupList showTitle invitedTo={route?.params?.clientGroupId} />
    </RefreshedScreen>
  );
}
