import type {ApolloCache} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  CreateClientTrainingSessionDocument,
  UpdateClientTrainingSessionDocument as UPDATE_CLIENT_WORKOUT_MUTATION,
} from '@/api/operations/training/SessionFeedback.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import type {ClientWorkoutHistoryItem, ClientWorkoutInput} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {isNotFound} from '@/shared/errors';
import {type Draft, useIsBeingSaved, useSaveAndClose} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';
import {workoutEditDraft} from './workoutEditDraft';
import {getCurrentWorkoutId, setNewWorkoutId} from './workoutIds';

/** Queries that include logged workouts. */
const workoutQueries = [...trackingQueries, ClientWorkoutHistoryDocument];

export interface Workout extends ClientWorkoutInput {
  startAt: string;
  endAt: string;
}

/** The response lacks the corrected values, and the next correction starts from the cache. */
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

/** Page size when searching the history for an earlier attempt. */
const PAGE_SIZE = 50;

const getKey = (workoutId: string) => `workout ${workoutId}`;

/** `workoutId` is the id of a logged workout, or that of a new one's session. */
export const useIsWorkoutBeingSaved = (workoutId: string) => useIsBeingSaved(getKey(workoutId));

/** The id of a logged workout, also after a correction from another screen. */
export function useCurrentWorkoutId(clientWorkoutId: string) {
  const client = useApolloClient();
  // Re-renders when the save has finished.
  useIsWorkoutBeingSaved(clientWorkoutId);
  return getCurrentWorkoutId(client, clientWorkoutId);
}

interface SaveWorkoutOptions {
  module: string;
  workoutSessionId: string;
  /** The logged workout to correct. */
  clientWorkoutId?: string;
  /** For new workouts, from `useProgressDraft`. Sets added during the save are sent with the next one. */
  progress?: Draft;
  close?: () => void;
  /** Each player has its own mutations. */
  createMutation?: typeof CreateClientTrainingSessionDocument;
  updateMutation?: typeof UPDATE_CLIENT_WORKOUT_MUTATION;
}

interface SaveWorkoutSteps {
  /** Actual start of a workout with pauses. Its `startAt` is the end minus the time trained. */
  beganAt?: string;
  onSaved?: () => void;
}

/** Logs a workout, or corrects a logged one, and closes the form. A lost response never leads to a second workout. */
export function useSaveWorkout({
  module,
  workoutSessionId,
  clientWorkoutId,
  progress,
  close,
  createMutation = CreateClientTrainingSessionDocument,
  updateMutation = UPDATE_CLIENT_WORKOUT_MUTATION,
}: SaveWorkoutOptions) {
  const client = useApolloClient();
  const {mutate} = client;
  const workoutId = clientWorkoutId ?? workoutSessionId;
  const attempts = unconfirmedWorkouts(workoutSessionId, clientWorkoutId);
  const corrections = clientWorkoutId && workoutEditDraft(clientWorkoutId);
  const draft = corrections || progress;
  const {isSaving, save} = useSaveAndClose({
    module,
    // The log of a workout and its feedback form wait for each other, but each closes only after its own save.
    itemKey: module,
    tags: {name: 'Could not save client workout'},
    changes: workoutQueries,
    draft: {
      key: getKey(workoutId),
      read: () => draft?.read(),
      clear: () => {
        draft?.clear();
        if (corrections) attempts.clear();
      },
    },
    canDraftChange: true,
    close,
  });
  const isBeingSaved = useIsWorkoutBeingSaved(workoutId);

  const create = (workout: Workout) => mutate({mutation: createMutation, variables: {clientWorkoutData: workout}});
  const update = async (id: string, data: Workout) => {
    const {data: response} = await mutate({
      mutation: updateMutation,
      variables: {clientWorkoutData: {clientWorkoutId: id, data}},
      update: cache => showCorrection(cache, id, data),
    });
    return response?.updateClientWorkout?.id ?? id;
  };

  const saveWorkout = (workout: Workout, {beganAt = workout.startAt, onSaved}: SaveWorkoutSteps = {}) => {
    const knownId = clientWorkoutId && getCurrentWorkoutId(client, clientWorkoutId);
    let id = knownId;
    let wasSent = false;
    /** Finds the id under which the server has stored an earlier attempt. */
    const findEarlierAttempt = async () => {
      // A correction may have moved it to any time.
      const isAttempt = attempts.createFilter(clientWorkoutId ? 0 : beganAt);
      if (!isAttempt) return undefined;
      for (let offset = 0; ; offset += PAGE_SIZE) {
        const data = await queryUncached(client, ClientWorkoutHistoryDocument, {offset, pageSize: PAGE_SIZE});
        const logged = data?.clientWorkout ?? [];
        // The old version is listed until the server has stored the correction.
        if (logged.some(item => item.id === id)) return undefined;
        const earlierAttempt = logged.find(isAttempt);
        // A new workout is among the latest. A corrected one may be old.
        if (earlierAttempt || !id || logged.length < PAGE_SIZE) return earlierAttempt?.id;
      }
    };
    const correct = async (loggedId: string) => {
      try {
        id = await update(loggedId, workout);
      } catch (error) {
        // An earlier attempt reached the server only now.
        const replacedBy = isNotFound(error) ? await findEarlierAttempt() : undefined;
        if (!replacedBy) throw error;
        id = await update(replacedBy, workout);
      }
    };
    const send = async () => {
      // The ratings or sets may have changed since the earlier attempt.
      id = (await findEarlierAttempt()) ?? id;
      attempts.add(workout);
      wasSent = true;
      if (id) await correct(id);
      else await create(workout);
    };
    const isApplied = async () => {
      const storedId = wasSent ? await findEarlierAttempt() : undefined;
      id = storedId ?? id;
      return storedId !== undefined;
    };
    const finish = () => {
      if (knownId && id) setNewWorkoutId(client, knownId, id);
      onSaved?.();
    };
    // The workout is still stored on the phone, so there is no need to offer a retry later.
    void save(send, {isApplied, onSaved: finish, retryAfterLeave: false});
  };
  return {isSaving: isSaving || isBeingSaved, saveWorkout};
}
