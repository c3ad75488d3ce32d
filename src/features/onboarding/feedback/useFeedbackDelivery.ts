import {useMutation} from '@apollo/client/react';
import {useEffect, useRef, useState} from 'react';

import {SubmitFeedbackDocument} from '@/api/operations/surveys/BootcampFeedback.generated';

import type {FeedbackAnswers} from './feedbackForm';

/** Time to think better of it. */
const SENT_AFTER_MS = 1500;

interface DeliveryOptions {
  coachFormVersionId: string;
  onEnd: (hasFailed: boolean) => void;
}

/** Sends the answers a moment after the press. Until then `stop` keeps them here, as leaving the screen does. */
export function useFeedbackDelivery({coachFormVersionId, onEnd}: DeliveryOptions) {
  const [submitFeedback] = useMutation(SubmitFeedbackDocument);
  const [stage, setStage] = useState<'idle' | 'waiting' | 'sending'>('idle');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const send = async (data: FeedbackAnswers) => {
    setStage('sending');
    let hasFailed = false;
    try {
      const answer = await submitFeedback({variables: {input: {coachFormVersionId, data: [...data]}}});
      hasFailed = answer.data?.submitFeedback === false;
    } catch {
      hasFailed = true;
    }
    setStage('idle');
    onEnd(hasFailed);
  };

  return {
    stage,
    submit: (answers: FeedbackAnswers) => {
      clearTimeout(timer.current);
      setStage('waiting');
      timer.current = setTimeout(() => void send(answers), SENT_AFTER_MS);
    },
    stop: () => {
      clearTimeout(timer.current);
      setStage('idle');
    },
  };
}
