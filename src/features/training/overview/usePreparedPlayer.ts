import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {TrainingSessionScreen_SessionDocument} from '@/api/operations/training/SessionPlayer.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useParams} from '@/shared/navigation';

import {getTrainingSessionScreen} from '../session/screens';

/** Fetches what the player needs while the client still reads: where they press "Start" there may be no network. */
export function usePreparedPlayer() {
  const {sessionId: workoutSessionId} = useParams('TrainingSessionOverviewScreen');
  const {newTrainingTracker} = useCoachFeatures();
  const client = useApolloClient();
  useFocusEffect(
    useCallback(() => {
      if (!newTrainingTracker) return;
      // The player asks for itself what is missing here.
      const options = {variables: {workoutSessionId}, fetchPolicy: 'network-only'} as const;
      client.query({query: TrainingSessionScreen_SessionDocument, ...options}).catch(() => undefined);
      void getTrainingSessionScreen.preload();
    }, [client, newTrainingTracker, workoutSessionId]),
  );
}
