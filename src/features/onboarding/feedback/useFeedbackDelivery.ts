import {useMutation} from '@apollo/client/react';
import {useEffect, useEffectEvent, useState} from 'react';

import {SubmitFeedbackDocument} from '@/api/operations/surveys/BootcampFeedback.generated';

import type {FeedbackAnswers} from './feedbackForm';

/** Time to think better of it. */
const SENT_AFTER_MS = 1500;

/** Requests in flight, by the key of their draft. */
const requests = new Map<string, Promise<unknown>>();

interface DeliveryOptions {
  /** Of the draft. A form that is reopened during the request waits for the same response. */
  key: string;
  coachFormVersionId: string;
  formData: FeedbackAnswers;
  onEnd: (hasFailed: boolean) => void;
}

/** Sends the answers a moment after `submit`. Until then `stop` keeps them here, as leaving the screen does. */
export function useFeedbackDelivery({key, coachFormVersionId, formData, onEnd}: DeliveryOptions) {
  const [submitFeedback] = useMutation(SubmitFeedbackDocument);
  const [stage, setStage] = useState<'idle' | 'waiting' | 'sending'>(requests.has(key) ? 'sending' : 'idle');

  const send = useEffectEvent(() => {
    const request =
      requests.get(key) ?? submitFeedback({variables: {input: {coachFormVersionId, data: [...formData]}}});
    requests.set(key, request);
    const end = (hasFailed: boolean) => {
      requests.delete(key);
      setStage('idle');
      onEnd(hasFailed);
    };
    // After a lost response a retry stores the answers twice: the schema has no query for them.
    request.then(
      () => end(false),
      () => end(true),
    );
  });
  useEffect(() => {
    if (stage === 'sending') send();
    if (stage !== 'waiting') return;
    const timer = setTimeout(() => setStage('sending'), SENT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  return {stage, submit: () => setStage('waiting'), stop: () => setStage('idle')};
}
