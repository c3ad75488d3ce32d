import {GroupList} from './GroupList';
import {RefreshedScreen} from './RefreshedScreen';
import {useCommunicationRefresh} from './useCommunicationRefresh';

/** The groups alone: for a client without a chat, and for the coach. */
export function GroupListScreen() {
  const refresh = useCommunicationRefresh();
  return (
    <RefreshedScreen refresh={refresh}>
      <GroupList showTitle={false} />
    </RefreshedScreen>
  );
}
