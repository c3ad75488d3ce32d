/*
 * Returns a stable callback that navigates to a session's overview with the ids of the session and
 * its plan version.
 */
import {useNavigation} from '@react-navigation/native';
import {useCallback} from 'react';

interface PlannedSession {
  id: string;
  workoutPlanVersionId: string | null | undefined;
}

/** Opens a session's overview, from which it is started. */
export function useOpenSession() {
  const navigation = useNavigation();
  return useCallback(
    ({id: sessionId, workoutPlanVersionId}: PlannedSession) => {
      // Without a version id, the press is ignored.
      if (workoutPlanVersionId) navigation.navigate('TrainingSessionOverviewScreen', {sessionId, workoutPlanVersionId});
    },
    [navigation],
  );
}
