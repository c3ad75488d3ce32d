import {useApolloClient} from '@apollo/client/react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {type Attempt, deliver, newAttempt} from '@/shared/form';

import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {type AnswerRequest, useAnswerRequests} from './useAnswerRequests';
import {useCheckInDelivery} from './useCheckInDelivery';

/** Brings the answers to the server, and never the same ones twice: after a failure only what hasn't arrived goes out again. */
export function useAnswerDelivery(form: Omit<RunningCoachForm, 'submitForm'>) {
  const client = useApolloClient();
  const deliverCheckIn = useCheckInDelivery(form);
  const getRequests = useAnswerRequests(form);
  /** By what was sent: changed answers are another request. */
  const attempts = useConst(() => new Map<string, Attempt>());

  const deliverRequest = async ({versionId, answers, send, hasArrived}: AnswerRequest) => {
    const content = JSON.stringify([versionId, answers]);
    const attempt = attempts.get(content) ?? newAttempt();
    attempts.set(content, attempt);
    if (attempt.isSaved) return;
    await deliver(client, attempt, send, {hasArrived});
    attempt.isSaved = true;
  };

  return async (answers: FormAnswers) => {
    if (form.formType === CoachFormType.CheckIn && !form.responseId) {
      await deliverCheckIn(answers);
      return;
    }
    // The others are waited for too: one that is still on its way would go out again with the next press.
    const results = await Promise.allSettled(getRequests(answers).map(deliverRequest));
    const failure = results.find(({status}) => status === 'rejected');
    if (failure?.status === 'rejected') throw failure.reason;
  };
}
