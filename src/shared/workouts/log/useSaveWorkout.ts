import type {ApolloCache} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  CreateClientTrainingSessionDocument,
  UpdateClientTrainingSessionDocument as UPDATE_CLIENT_WORKOUT_MUTATION,
} from '@/api/operations/training/SessionFeedback.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import type {ClientWorkoutHistoryItem, ClientWorkoutInput} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {isGone} from '@/shared/errors';
import {type Draft, useSaveAndClose} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';

/** What shows logged workouts. */
const workoutQueries = [...trackingQueries, ClientWorkoutHistoryDocument];

export interface Workout extends ClientWorkoutInput {
  startAt: string;
  endAt: string;
}

/** The answer doesn't bring what was corrected, and the next correction starts from what is known here. */
const showCorrection = (cache: ApolloCache, id: string, {startAt, endAt, workoutSatisfaction}: Workout) =>
  cache.modify<ClientWorkoutHistoryItem>({
    id: cache.identify({__typename: 'ClientWorkoutHistoryItem', id}),
    fields: {
      startAt: () => startAt,
      endAt: () => endAt,
      exhaustionScore: () => workoutSatisfaction?.exhaustionScore ?? null,
      enjoymentScore: () => workoutSatisfaction?.enjoymentScore ?? null,
      comment: () => workoutSatisfaction?.comment ?? null,
    },
  });

/** Of the history, when it is asked for what has arrived. */
const PAGE_SIZE = 50;

interface WorkoutSteps {
  draft?: Draft;
  /** When a workout began that was paused: its `startAt` is only as long before its end as the client has trained. */
  beganAt?: string;
  /** Runs once it is saved, wherever the client is by then. */
  onSaved?: () => void;
  /** Leads away, if the client is still there. `id` is where the server keeps a corrected workout from then on. */
  close: (id?: string) => void;
}

interface SaveWorkoutOptions {
  module: string;
  /** The server knows each player's own. */
  createMutation?: typeof CreateClientTrainingSessionDocument;
  updateMutation?: typeof UPDATE_CLIENT_WORKOUT_MUTATION;
}

/**
 * Stores a workout on the server: once, however often an answer is lost on the way. For a screen that is left then: until it
 * has gone, it saves nothing more.
 */
export function useSaveWorkout({
  module,
  createMutation = CreateClientTrainingSessionDocument,
  updateMutation = UPDATE_CLIENT_WORKOUT_MUTATION,
}: SaveWorkoutOptions) {
  const client = useApolloClient();
  const {mutate} = client;
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module,
    tags: {name: 'Could not save client workout'},
    changes: workoutQueries,
  });

  const create = (workout: Workout) => mutate({mutation: createMutation, variables: {clientWorkoutData: workout}});
  const update = async (clientWorkoutId: string, data: Workout) => {
    const {data: answer} = await mutate({
      mutation: updateMutation,
      variables: {clientWorkoutData: {clientWorkoutId, data}},
      update: cache => showCorrection(cache, clientWorkoutId, data),
    });
    return answer?.updateClientWorkout?.id ?? clientWorkoutId;
  };

  /**
   * Logs a workout or, given its id, corrects a logged one. `draft` is the progress that it comes from: a client who has gone on
   * with it meanwhile keeps it, and corrects the log with the next save.
   */
  const saveWorkout = (
    workout: Workout,
    clientWorkoutId: string | undefined,
    {beganAt = workout.startAt, draft, onSaved, close}: WorkoutSteps,
  ) => {
    const tries = unconfirmedWorkouts(workout.workoutSessionId, clientWorkoutId);
    let id = clientWorkoutId;
    let wasSent = false;
    /** Where an earlier try has left the workout on the server. */
    const findEarlierTry = async () => {
      // A correction may have moved it to any time.
      const isTry = tries.createFilter(clientWorkoutId ? 0 : beganAt);
      if (!isTry) return undefined;
      for (let offset = 0; ; offset += PAGE_SIZE) {
        const data = await askServer(client, ClientWorkoutHistoryDocument, {offset, pageSize: PAGE_SIZE});
        const logged = data?.clientWorkout ?? [];
        // What a correction replaces is there until the correction has come through.
        if (logged.some(known => known.id === id)) return undefined;
        const earlierTry = logged.find(isTry);
        // A new workout is among the latest. A corrected one may be old.
        if (earlierTry || !id || logged.length < PAGE_SIZE) return earlierTry?.id;
      }
    };
    const send = async () => {
      // Since an earlier press the client may have rated anew, or gone on with the session.
      id = (await findEarlierTry()) ?? id;
      tries.add(workout);
      wasSent = true;
      if (id) await correct(id);
      else await create(workout);
    };
    const correct = async (knownId: string) => {
      try {
        id = await update(knownId, workout);
      } catch (error) {
        // Another correction has replaced what the client still sees: its answer came after they had gone back.
        const replacedBy = isGone(error) ? await findEarlierTry() : undefined;
        if (!replacedBy) throw error;
        id = replacedBy;
        id = await update(replacedBy, workout);
      }
    };
    const hasArrived = async () => {
      const arrivedAs = wasSent ? await findEarlierTry() : undefined;
      id = arrivedAs ?? id;
      return arrivedAs !== undefined;
    };
    const forget = () => {
      draft?.clear();
      tries.clear();
    };
    return saveAndClose(send, {
      hasArrived,
      draft: {read: () => draft?.read(), clear: forget},
      onSaved,
      close: () => close(id),
    });
  };
  return {isSaving, isSaved, saveWorkout};
}
