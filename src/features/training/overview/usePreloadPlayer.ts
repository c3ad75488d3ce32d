import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {TrainingSessionScreen_SessionDocument} from '@/api/operations/training/SessionPlayer.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useParams} from '@/shared/navigation';

import {getTrainingSessionScreen} from '../session/screens';

/** Fetches the player's data in advance: there may be no network when the user taps "Start". */
export function usePreloadPlayer() {
  const {sessionId: workoutSessionId} = useParams('TrainingSessionOverviewScreen');
  const {newTrainingTracker} = useCoachFeatures();
  const client = useApolloClient();
  useFocusEffect(
    useCallback(() => {
      if (!newTrainingTracker) return;
      // If this fails, the player fetches the session itself.
      const options = {variables: {workoutSessionId}, fetchPolicy: 'network-only'} as const;
      client.query({query: TrainingSessionScreen_SessionDocument, ...options}).catch(() => undefined);
      void getTrainingSessionScreen.preload();
    }, [client, newTrainingTracker, workoutSessionId]),
  );
}
