import {GroupList} from './GroupList';
import {RefreshableScreen} from './RefreshableScreen';

/** Groups without the coach's chat, for clients without chat and for coaches. */
export const GroupListScreen = () => (
  <RefreshableScreen>
    <GroupList showTitle={false} />
  </RefreshableScreen>
);
