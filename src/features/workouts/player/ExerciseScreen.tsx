import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect, useMemo, useState} from 'react';

import {WorkoutPlanSessionDocument} from '@/api/operations/workouts/ClassicPlayer.generated';
import {UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformanceDocument as RecordedSetsDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useKeepAwake} from '@/platform/awake';
import {NotFoundScreen} from '@/shared/errors';
import {useMeasurementSystem} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {useConvertedTrainingSession} from '@/shared/workouts';
import {isWorkoutIncomplete} from '@/shared/workouts/log';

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
  const variables = {workoutSessionId};
  const client = useApolloClient();
  // Where the network fails it's the session as it was seen last, and at once: nobody trains less for that. A correction
  // can wait.
  const [canUseCache] = useState(
    () => !clientWorkoutId && client.readQuery({query: WorkoutPlanSessionDocument, variables}) !== null,
  );
  const query = useQuery(WorkoutPlanSessionDocument, {
    variables,
    fetchPolicy: 'network-only',
    context: {fillFromCache: canUseCache, canRetry: !canUseCache},
  });
  return (
    <QueryContent
      query={query}
      // Nobody can train without the sets.
      select={({workoutPlanSession}) =>
        hasLoadFailed(query, workoutPlanSession?.workoutSessionSets) ? undefined : workoutPlanSession
      }
      whenMissing={<NotFoundScreen />}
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

/** What the client ticks: each set's rounds, and what is done in them. */
const getOutline = ({workoutSessionSets}: WorkoutPlanSession) =>
  JSON.stringify(
    workoutSessionSets?.map(({type, rounds, exercises}) => [
      type,
      rounds,
      ...exercises.map(({uniqueExerciseId}) => uniqueExerciseId),
    ]),
  );

function Session({session, clientWorkoutId}: SessionProps) {
  // Ticks stand by their places: another plan waits for the next workout.
  const [opened] = useState(session);
  const isSamePlan = session === opened || getOutline(session) === getOutline(opened);
  const {workoutSessionSets: sets} = isSamePlan ? session : opened;
  const planned = useMemo(() => ({workoutSessionSets: sets?.map(withPreviousDrops) ?? []}), [sets]);
  const plannedSets = planned.workoutSessionSets;
  const {workoutSessionSets} = useConvertedTrainingSession(planned);
  if (!clientWorkoutId) return <WorkoutPlayer workoutSessionSets={workoutSessionSets} plannedSets={plannedSets} />;
  return (
    <LoggedSession
      workoutSessionSets={workoutSessionSets}
      plannedSets={plannedSets}
      clientWorkoutId={clientWorkoutId}
    />
  );
}

interface LoggedSessionProps {
  workoutSessionSets: WorkoutSessionSet[];
  plannedSets: WorkoutSessionSet[];
  clientWorkoutId: string;
}

/**
 * What is kept may be older than the last correction, and would be saved over it: with `fillFromCache` it stands in for a failure.
 */
const onlyFresh = {fetchPolicy: 'network-only', context: {fillFromCache: false}} as const;

function LoggedSession({workoutSessionSets, plannedSets, clientWorkoutId}: LoggedSessionProps) {
  const {isImperial} = useMeasurementSystem();
  const workoutQuery = useClientWorkoutHistoryItemQuery(clientWorkoutId, onlyFresh);
  const recordedQuery = useQuery(RecordedSetsDocument, {variables: {clientWorkoutId}, ...onlyFresh});
  return (
    <QueryContent
      query={workoutQuery}
      select={({profile}) => (isWorkoutIncomplete(workoutQuery) ? undefined : profile?.clientWorkoutHistoryItem)}
      whenMissing={<NotFoundScreen />}
      module="ExerciseScreen"
    >
      {({startAt, endAt, exhaustionScore, enjoymentScore, comment}) => (
        <QueryContent
          query={recordedQuery}
          select={({clientSingleSession}) => (isWorkoutIncomplete(recordedQuery) ? undefined : clientSingleSession)}
          module="ExerciseScreen"
        >
          {rows => (
            <WorkoutPlayer
              workoutSessionSets={workoutSessionSets}
              plannedSets={plannedSets}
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
