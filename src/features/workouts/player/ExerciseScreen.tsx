/*
 * Loads a planned session and opens the player, either for a new workout or, with a
 * `clientWorkoutId`, to edit a logged one. `ExerciseScreen` fetches the plan, and `Session` fixes
 * its outline and converts the sets. A new workout then goes straight to `WorkoutPlayer`, while
 * `LoggedSession` first fetches the workout and its recorded sets. The player receives the sets
 * twice, converted and as planned.
 */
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

import {readRecordedSets} from './logged/recordedSets';
import {useClientWorkoutHistoryItemQuery} from './logged/useClientWorkoutHistoryItemQuery';
import {ActivityScreenCloseButton} from './useConfirmExit';
import {WorkoutPlayer} from './WorkoutPlayer';
import {withPreviousDrops, type WorkoutPlanSession, type WorkoutSessionSet} from './workoutSet';

export function ExerciseScreen() {
  const {workoutSessionId, clientWorkoutId} = useParams('WorkoutActivity');
  const navigation = useNavigation();
  useKeepAwake('ActivityScreen');
  // A layout effect, so the close button is in the header before the screen is painted.
  useLayoutEffect(() => navigation.setOptions({headerRight: () => <ActivityScreenCloseButton />}), [navigation]);
  const variables = {workoutSessionId};
  const client = useApolloClient();
  // Gyms have bad reception: if the session is cached, use it as soon as the request fails, without retries. Editing a
  // logged workout needs current data.
  const [canUseCache] = useState(
    () => !clientWorkoutId && client.readQuery({query: WorkoutPlanSessionDocument, variables}) !== null,
  );
  // `canUseCache` was determined on the first render. The result of this query also lands in the
  // cache, and reading it again later would change the context halfway.
  const query = useQuery(WorkoutPlanSessionDocument, {
    variables,
    fetchPolicy: 'network-only',
    context: {fillFromCache: canUseCache, canRetry: !canUseCache},
  });
  return (
    <QueryContent
      query={query}
      // Without its sets, the session is useless.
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

/** Identifies the sets, rounds and exercises, to detect a changed plan. */
const getOutline = ({workoutSessionSets}: WorkoutPlanSession) =>
  JSON.stringify(
    workoutSessionSets?.map(({type, rounds, exercises}) => [
      type,
      rounds,
      ...exercises.map(({uniqueExerciseId}) => uniqueExerciseId),
    ]),
  );

/**
 * Chooses which version of the plan to play when the query delivers a new one. New details, such
 * as a different weight, are taken over as long as the outline is the same. If a set goes from 3
 * to 4 rounds, the outlines differ and the initial session stays.
 */
function Session({session, clientWorkoutId}: SessionProps) {
  // Progress is stored by position, so a changed plan applies only from the next workout on.
  const [initialSession] = useState(session);
  // The comparison by identity is a shortcut that avoids building two JSON strings on ordinary
  // renders.
  const isSamePlan = session === initialSession || getOutline(session) === getOutline(initialSession);
  const {workoutSessionSets: sets} = isSamePlan ? session : initialSession;
  // Memoized by `sets`, so the conversion and the player don't get new objects on each render. A
  // session with no sets becomes an empty list.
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
  /**
   * The sets after `useConvertedTrainingSession`. `plannedSets` holds them as they were before it.
   */
  workoutSessionSets: WorkoutSessionSet[];
  plannedSets: WorkoutSessionSet[];
  clientWorkoutId: string;
}

/** Cached data may predate the last edit, and saving would overwrite that edit. */
const onlyFresh = {fetchPolicy: 'network-only', context: {fillFromCache: false}} as const;

/**
 * Both queries start together because both hooks run here; nesting the contents only delays the
 * display. The player needs both results when it mounts, so it is rendered only inside the inner
 * one.
 */
function LoggedSession({workoutSessionSets, plannedSets, clientWorkoutId}: LoggedSessionProps) {
  const {isImperial} = useMeasurementSystem();
  const workoutQuery = useClientWorkoutHistoryItemQuery(clientWorkoutId, onlyFresh);
  const recordedQuery = useQuery(RecordedSetsDocument, {variables: {clientWorkoutId}, ...onlyFresh});
  // An incomplete answer is turned into `undefined`, so it isn't passed on as the workout: the
  // player would start from partial data, and saving could lose the rest.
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
