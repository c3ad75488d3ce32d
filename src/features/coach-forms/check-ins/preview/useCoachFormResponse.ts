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
  for (const answer of answers) (byQuestion[answer?.coachFormQuestionId ?? ''] ??= []).push(answer?.value ?? '');
  return byQuestion;
}

/** What the client answered, for the form in which it can be changed. */
export function useCoachFormResponse(responseId: string) {
  const {data, networkStatus, refetch} = useQuery(UseCoachFormResponseData_ResponseDocument, {
    variables: {responseId},
    // Without reception the cache would give the answers from before the last change, and they would be sent again.
    fetchPolicy: 'no-cache',
  });
  const answers = data?.fetchCoachFormResponse;
  return {
    /** Nothing until it is known. */
    initialFormData: useMemo(() => (answers ? getAllAnswersByQuestionId(answers) : undefined), [answers]),
    isKnown: Boolean(answers),
    hasFailed: !answers && networkStatus >= NetworkStatus.ready,
    retry: () => void refetch().catch(() => undefined),
  };
}
