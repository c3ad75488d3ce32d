import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect, useMemo} from 'react';

import {WorkoutPlanSessionDocument} from '@/api/operations/workouts/ClassicPlayer.generated';
import {UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformanceDocument as RecordedSetsDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useKeepAwake} from '@/platform/awake';
import {useMeasurementSystem} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {useConvertedTrainingSession} from '@/shared/workouts';

import {ActivityScreenCloseButton} from './ExitActivityScreen';
import {readRecordedSets} from './logged/recordedSets';
import {useClientWorkoutHistoryItemQuery} from './logged/useClientWorkoutHistoryItemQuery';
import {WorkoutPlayer} from './WorkoutPlayer';
import {withPreviousDrops, type WorkoutPlanSession, type WorkoutSessionSet} from './workoutSet';

/** Plays a planned session: from its beginning, from where it was left, or a logged workout of it to correct. */
export function ExerciseScreen() {
  const {workoutSessionId, clientWorkoutId} = useParams('WorkoutActivity');
  const navigation = useNavigation();
  useKeepAwake('ActivityScreen');
  useLayoutEffect(() => navigation.setOptions({headerRight: () => <ActivityScreenCloseButton />}), [navigation]);
  const query = useQuery(WorkoutPlanSessionDocument, {variables: {workoutSessionId}, fetchPolicy: 'network-only'});
  const client = useApolloClient();
  // Where the network fails it's the session as it was seen last: nobody trains less for that. A correction can wait.
  const known =
    !clientWorkoutId &&
    query.error &&
    client.readQuery({query: WorkoutPlanSessionDocument, variables: {workoutSessionId}});
  return (
    <QueryContent
      query={{...query, data: query.data ?? (known || undefined)}}
      select={({workoutPlanSession}) => workoutPlanSession}
      module="ExerciseScreen"
    >
      {session => <Session session={session} clientWorkoutId={clientWorkoutId} />}
    </QueryContent>
  );
}

interface SessionProps {
  session: WorkoutPlanSession;
  clientWorkoutId: string | undefined;
}

function Session({session, clientWorkoutId}: SessionProps) {
  const converted = useConvertedTrainingSession(session).workoutSessionSets;
  const workoutSessionSets = useMemo(() => converted?.map(withPreviousDrops) ?? [], [converted]);
  if (!clientWorkoutId) return <WorkoutPlayer workoutSessionSets={workoutSessionSets} />;
  return <LoggedSession workoutSessionSets={workoutSessionSets} clientWorkoutId={clientWorkoutId} />;
}

interface LoggedSessionProps {
  workoutSessionSets: WorkoutSessionSet[];
  clientWorkoutId: string;
}

/** Only fresh answers will do: what is kept may be older than the last correction, and would be saved over it. */
function LoggedSession({workoutSessionSets, clientWorkoutId}: LoggedSessionProps) {
  const {isImperial} = useMeasurementSystem();
  const fetchPolicy = 'network-only';
  const workoutQuery = useClientWorkoutHistoryItemQuery(clientWorkoutId, {fetchPolicy});
  const recordedQuery = useQuery(RecordedSetsDocument, {variables: {clientWorkoutId}, fetchPolicy});
  return (
    <QueryContent
      query={workoutQuery}
      select={({profile}) => profile?.clientWorkoutHistoryItem}
      module="ExerciseScreen"
    >
      {({startAt, endAt, exhaustionScore, enjoymentScore, comment}) => (
        <QueryContent
          query={recordedQuery}
          select={({clientSingleSession}) => clientSingleSession}
          module="ExerciseScreen"
        >
          {rows => (
            <WorkoutPlayer
              workoutSessionSets={workoutSessionSets}
              logged={{
                startAt,
                endAt,
                exhaustionScore,
                enjoymentScore,
                comment,
                recorded: readRecordedSets({rows, sets: workoutSessionSets, isImperial}),
              }}
            />
          )}
        </QueryContent>
      )}
    </QueryContent>
  );
}
