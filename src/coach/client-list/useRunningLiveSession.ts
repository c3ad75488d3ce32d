import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useState} from 'react';

import {LiveSessionDocument, type LiveSessionQuery} from '@/api/operations/live/LiveSessionList.generated';
import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';
import {useLatestCallback} from '@/core/react/useLatestCallback';

const getRunning = ({me}: LiveSessionQuery, coachId: string) => {
  const session = me?.coach?.liveSession;
  const isRunning = session?.startAt && !session.endAt && session.token && session.channelName;
  return isRunning && session.coachId === coachId ? session.id : undefined;
};

/**
 * Takes a coach whose app has ended in the middle of a live session back into it. Asks once: whoever leaves a session later has
 * meant to. If the coach is elsewhere by the time of the answer, it waits until they come back.
 */
export function useRunningLiveSession() {
  const {liveSession: isOn} = useCoachFeatures();
  const {coachId} = useProfile();
  const client = useApolloClient();
  const [runningId, setRunningId] = useState<string>();
  const navigation = useNavigation();

  useEffect(() => {
    if (!isOn || !coachId) return undefined;
    let isAwaited = true;
    client.query({query: LiveSessionDocument}).then(
      ({data}) => isAwaited && data && setRunningId(getRunning(data, coachId)),
      () => undefined, // the session's own tab leads there too
    );
    return () => {
      isAwaited = false;
    };
  }, [client, isOn, coachId]);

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
