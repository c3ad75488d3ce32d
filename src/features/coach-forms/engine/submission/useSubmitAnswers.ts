/*
 * Submits the answers of a running form through the request queue that belongs to its autosave. A
 * check-in without a response id goes through `createOnce`, which can look for it on the server
 * before creating another. Other submissions are split into requests that run side by side, with
 * their attempts stored in the queue so that a retry finds them again.
 */
import {useApolloClient} from '@apollo/client/react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {createAttempt, createOnce, sendUnlessDone} from '@/shared/form';

import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {type AnswerRequest, useAnswerRequests} from './useAnswerRequests';
import {useNewCheckIn} from './useNewCheckIn';

/** Sends each request once. A retry skips those that have succeeded. */
export function useSubmitAnswers(form: Omit<RunningCoachForm, 'submitForm'>) {
  const client = useApolloClient();
  const newCheckIn = useNewCheckIn(form.formVersion);
  const getRequests = useAnswerRequests(form);
  const {sending, requestQueue} = form.autosave;

  const sendRequest = async ({submit, answers, id, isApplied}: AnswerRequest) => {
    // The id is part of the key, so equal answers for another target get their own attempt, and
    // edited answers start a new one.
    const content = JSON.stringify([id, answers]);
    const attempt = requestQueue.attempts.get(content) ?? createAttempt();
    requestQueue.attempts.set(content, attempt);
    await sendUnlessDone(attempt, () => submit(answers, id), isApplied);
  };

  const sendAll = async (answers: FormAnswers) => {
    if (form.formType === CoachFormType.CheckIn && !form.responseId) {
      await createOnce(client, sending, newCheckIn, answers);
      return;
    }
    // Let every request settle, or a retry would resend those in flight.
    const results = await Promise.allSettled(getRequests(answers).map(sendRequest));
    // Of several failures, only the first in request order reaches the caller.
    for (const result of results) if (result.status === 'rejected') throw result.reason;
  };

  return (answers: FormAnswers) => requestQueue.enqueue(() => sendAll(answers));
}
