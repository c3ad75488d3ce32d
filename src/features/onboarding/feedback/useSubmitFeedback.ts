import {useMutation} from '@apollo/client/react';
import {useEffect, useEffectEvent, useState} from 'react';

import {SubmitFeedbackDocument} from '@/api/operations/surveys/BootcampFeedback.generated';

import type {FeedbackAnswers} from './feedbackForm';

/** Leaves time to cancel. */
const SUBMIT_DELAY_MS = 1500;

/** Requests in flight, by the key of their draft. */
const requests = new Map<string, Promise<unknown>>();

interface SubmitFeedbackOptions {
  /** Identifies the draft. A form that is reopened during the request waits for the same response. */
  key: string;
  coachFormVersionId: string;
  formData: FeedbackAnswers;
  onEnd: (hasFailed: boolean) => void;
}

/** `submit` sends the answers after a short delay. Until then, `stop` or leaving the screen cancels it. */
export function useSubmitFeedback({key, coachFormVersionId, formData, onEnd}: SubmitFeedbackOptions) {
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
    // Known limitation: after a lost response, a retry stores the answers twice. The API has no query to check for
    // them.
    request.then(
      () => end(false),
      () => end(true),
    );
  });
  useEffect(() => {
    if (stage === 'sending') send();
    if (stage !== 'waiting') return;
    const timer = setTimeout(() => setStage('sending'), SUBMIT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  return {stage, submit: () => setStage('waiting'), stop: () => setStage('idle')};
}
