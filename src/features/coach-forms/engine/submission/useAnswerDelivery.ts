import {useApolloClient} from '@apollo/client/react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {type Attempt, createOnce, deliver, newAttempt} from '@/shared/form';

import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {type AnswerRequest, useAnswerRequests} from './useAnswerRequests';
import {useNewCheckIn} from './useNewCheckIn';

/** What is being sent, by the key of its form. */
const underWay = new Map<string, Promise<void>>();

/** Brings the answers to the server, and never the same ones twice: after a failure only what hasn't arrived goes out again. */
export function useAnswerDelivery(form: Omit<RunningCoachForm, 'submitForm'>) {
  const client = useApolloClient();
  const newCheckIn = useNewCheckIn(form.formVersion);
  const getRequests = useAnswerRequests(form);
  /** By what was sent: changed answers are another request. */
  const attempts = useConst(() => new Map<string, Attempt>());

  const deliverRequest = async ({submit, answers, id, hasArrived}: AnswerRequest, mayHaveArrived: boolean) => {
    const content = JSON.stringify([id, answers]);
    const attempt = attempts.get(content) ?? newAttempt();
    attempts.set(content, attempt);
    attempt.isUncertain ||= mayHaveArrived;
    await deliver(attempt, () => submit(answers, id), hasArrived);
  };

  const deliverAll = async (answers: FormAnswers, mayHaveArrived: boolean) => {
    if (form.formType === CoachFormType.CheckIn && !form.responseId) {
      await createOnce(client, form.keeping.sending, newCheckIn, answers);
      return;
    }
    // The others are waited for too: one that is still on its way would go out again with the next press.
    const results = await Promise.allSettled(getRequests(answers).map(one => deliverRequest(one, mayHaveArrived)));
    for (const result of results) if (result.status === 'rejected') throw result.reason;
  };

  return async (answers: FormAnswers) => {
    const {key} = form.keeping;
    // Who has left the form while it was hanging, and sends it again, waits for the outcome: then it can be looked for.
    const earlier = underWay.get(key);
    await earlier?.catch(() => undefined);
    const delivery = deliverAll(answers, earlier !== undefined);
    underWay.set(key, delivery);
    try {
      await delivery;
    } finally {
      if (underWay.get(key) === delivery) underWay.delete(key);
    }
  };
}
