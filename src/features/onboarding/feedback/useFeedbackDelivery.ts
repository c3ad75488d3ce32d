import {useMutation} from '@apollo/client/react';
import {useEffect, useEffectEvent, useState} from 'react';

import {SubmitFeedbackDocument} from '@/api/operations/surveys/BootcampFeedback.generated';

import type {FeedbackAnswers} from './feedbackForm';

/** Time to think better of it. */
const SENT_AFTER_MS = 1500;

interface DeliveryOptions {
  coachFormVersionId: string;
  formData: FeedbackAnswers;
  onEnd: (hasFailed: boolean) => void;
}

/** Sends the answers a moment after `submit`. Until then `stop` keeps them here, as leaving the screen does. */
export function useFeedbackDelivery({coachFormVersionId, formData, onEnd}: DeliveryOptions) {
  const [submitFeedback] = useMutation(SubmitFeedbackDocument);
  const [stage, setStage] = useState<'idle' | 'waiting' | 'sending'>('idle');

  const send = useEffectEvent(async () => {
    setStage('sending');
    let hasFailed = false;
    try {
      await submitFeedback({variables: {input: {coachFormVersionId, data: [...formData]}}});
    } catch {
      // It may have arrived, and another try then stores it twice: the schema has nothing that would tell.
      hasFailed = true;
    }
    setStage('idle');
    onEnd(hasFailed);
  });
  useEffect(() => {
    if (stage !== 'waiting') return;
    const timer = setTimeout(() => void send(), SENT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  return {stage, submit: () => setStage('waiting'), stop: () => setStage('idle')};
}
