import {useApolloClient} from '@apollo/client/react';

import {
  CheckinWidget_MeasurementHistoryDocument,
  type CheckinWidget_MeasurementHistoryQuery as HistoryAnswer,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {UseCoachFormResponseData_ResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {queryUncached} from '@/core/graphql/queryUncached';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {FormAnswers, FormVersion} from '../../model/form.types';

import {getPictureQuestions} from './getAnswersToSend';
import {useCheckInMutation} from './useFormMutations';

/** Enough to find the new check-in. */
const latestCheckIns = {input: {limit: 3}};

const getCheckIns = (data: HistoryAnswer) =>
  data.me?.profile?.measurementHistoryWithPagination?.measurements?.flatMap(({coachFormResponseId: id}) =>
    id ? [{id}] : [],
  );

/** The server may format numbers differently. */
const isSameValue = (one: string | null | undefined, other: string) =>
  one === other || (other.trim() !== '' && Number(one) === Number(other));

/**
 * Options for `createOnce`: submits a check-in, finds it after a lost response, and updates it if the answers have
 * changed.
 */
export function useNewCheckIn(formVersion: FormVersion) {
  const client = useApolloClient();
  const {submitCheckInForm, updateCheckInForm} = useCheckInMutation();
  return {
    create: (answers: FormAnswers) => submitCheckInForm(answers, formVersion.id),
    update: (id: string, answers: FormAnswers) => updateCheckInForm(answers, id),
    query: CheckinWidget_MeasurementHistoryDocument,
    variables: latestCheckIns,
    items: getCheckIns,
    isSame: async ({id: responseId}: {id: string}, answers: FormAnswers) => {
      const data = await queryUncached(client, UseCoachFormResponseData_ResponseDocument, {responseId});
      const stored = data?.fetchCoachFormResponse ?? [];
      const pictures = getPictureQuestions(formVersion);
      return mapFormDataToCoachFormPayloadInput(answers).every(({coachFormQuestionId: id, values}) =>
        values.every(value =>
          stored.some(
            // A photo is sent as a file id, but returned as a URL.
            one => one?.coachFormQuestionId === id && (pictures.has(id) || isSameValue(one.value, value)),
          ),
        ),
      );
    },
  };
}
