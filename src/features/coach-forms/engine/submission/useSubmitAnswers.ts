import {useApolloClient} from '@apollo/client/react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {createOnce, newAttempt, sendUnlessDone} from '@/shared/form';

import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {type AnswerRequest, useAnswerRequests} from './useAnswerRequests';
import {useNewCheckIn} from './useNewCheckIn';

/** Sends the answers once. After a failure, only those that haven't arrived are sent again. */
export function useSubmitAnswers(form: Omit<RunningCoachForm, 'submitForm'>) {
  const client = useApolloClient();
  const newCheckIn = useNewCheckIn(form.formVersion);
  const getRequests = useAnswerRequests(form);
  const {sending, delivery} = form.autosave;

  const deliverRequest = async ({submit, answers, id, hasArrived}: AnswerRequest) => {
    const content = JSON.stringify([id, answers]);
    const attempt = delivery.attempts.get(content) ?? newAttempt();
    delivery.attempts.set(content, attempt);
    await sendUnlessDone(attempt, () => submit(answers, id), hasArrived);
  };

  const deliverAll = async (answers: FormAnswers) => {
    if (form.formType === CoachFormType.CheckIn && !form.responseId) {
      await createOnce(client, sending, newCheckIn, answers);
      return;
    }
    // Let every request settle, or a retry would resend those in flight.
    const results = await Promise.allSettled(getRequests(answers).map(deliverRequest));
    for (const result of results) if (result.status === 'rejected') throw result.reason;
  };

  return (answers: FormAnswers) => delivery.enqueue(() => deliverAll(answers));
}
