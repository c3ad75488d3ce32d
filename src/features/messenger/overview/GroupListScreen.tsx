import {GroupList} from './GroupList';
import {RefreshedScreen} from './RefreshedScreen';

/** The groups alone: for a client without a chat, and for the coach. */
export const GroupListScreen = () => (
  <RefreshedScreen>
    <GroupList showTitle={false} />
  </RefreshedScreen>
);
