import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useState} from 'react';

import {LiveSessionDocument, type LiveSessionQuery} from '@/api/operations/live/LiveSessionList.generated';
import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';
import {useLatestCallback} from '@/core/react/useLatestCallback';

const getRunningSessionId = ({me}: LiveSessionQuery, coachId: string) => {
  const session = me?.coach?.liveSession;
  const isRunning = session?.startAt && !session.endAt && session.token && session.channelName;
  return isRunning && session.coachId === coachId ? session.id : undefined;
};

/**
 * Returns a coach to their live session if the app was closed during it. Checks only once, because a coach who leaves the session
 * later does so on purpose. If the coach is on another screen by then, the session opens when they come back.
 */
export function useRunningLiveSession() {
  const {liveSession: isEnabled} = useCoachFeatures();
  const {coachId} = useProfile();
  const client = useApolloClient();
  const [runningId, setRunningId] = useState<string>();
  const navigation = useNavigation();

  useEffect(() => {
    if (!isEnabled || !coachId) return undefined;
    let isCurrent = true;
    client.query({query: LiveSessionDocument}).then(
      ({data}) => isCurrent && data && setRunningId(getRunningSessionId(data, coachId)),
      () => undefined, // the session can also be opened from its tab
    );
    return () => {
      isCurrent = false;
    };
  }, [client, isEnabled, coachId]);

  const open = useLatestCallback((liveSessionId: string) => {
    setRunningId(undefined);
    navigation.navigate('LiveSessionScreen', {liveSessionId});
  });
  useFocusEffect(
    useCallback(() => {
      if (runningId) open(runningId);
    }, [open, runningId]),
  );
}
