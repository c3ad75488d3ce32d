/*
 * Loads the stored answers of a submitted form and groups them by question, in the shape the form
 * uses as its initial data.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {
  UseCoachFormResponseData_ResponseDocument,
  type UseCoachFormResponseData_ResponseQuery,
} from '@/api/operations/check-ins/CheckInResponse.generated';

import type {FormAnswers} from '../../model/form.types';

type StoredAnswers = NonNullable<UseCoachFormResponseData_ResponseQuery['fetchCoachFormResponse']>;

function getAllAnswersByQuestionId(answers: StoredAnswers): FormAnswers {
  const byQuestion: Record<string, string[]> = {};
  // A question with several answers has one entry for each, so "a" and "b" for question q1 become
  // {q1: ['a', 'b']}. A null value becomes an empty text.
  for (const answer of answers) (byQuestion[answer?.coachFormQuestionId ?? ''] ??= []).push(answer?.value ?? '');
  return byQuestion;
}

export function useCoachFormResponse(responseId: string) {
  const {data, networkStatus, refetch} = useQuery(UseCoachFormResponseData_ResponseDocument, {
    variables: {responseId},
    // Offline, the cache could return outdated answers, which would then be submitted again.
    fetchPolicy: 'no-cache',
  });
  // Missing during loading and after a failure alike. The network status tells them apart, since
  // ready and error rank above loading and refetching.
  const answers = data?.fetchCoachFormResponse;
  return {
    /** Undefined until loaded. */
    initialFormData: useMemo(() => (answers ? getAllAnswersByQuestionId(answers) : undefined), [answers]),
    isLoaded: Boolean(answers),
    hasFailed: !answers && networkStatus >= NetworkStatus.ready,
    retry: () => void refetch().catch(() => undefined),
  };
}
