import {useApolloClient} from '@apollo/client/react';

import {
  CheckinWidget_MeasurementHistoryDocument,
  type CheckinWidget_MeasurementHistoryQuery as HistoryAnswer,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {UseCoachFormResponseData_ResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {queryUncached} from '@/core/graphql/queryUncached';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {FormAnswers, FormVersion} from '../../model/form.types';

import {getPictureQuestions} from './answersToSend';
import {useCheckInMutation} from './useFormMutations';

/** Of the check-ins, when they are asked for the one that was sent. */
const latest = {input: {limit: 3}};

/** Each check-in by the id of its answers. */
const getCheckIns = (data: HistoryAnswer) =>
  data.me?.profile?.measurementHistoryWithPagination?.measurements?.flatMap(({coachFormResponseId: id}) =>
    id ? [{id}] : [],
  );

/** The server may write a number in another way. */
const isSameValue = (one: string | null | undefined, other: string) =>
  one === other || (other.trim() !== '' && Number(one) === Number(other));

/** How a new check-in is sent, and found among those that have arrived. Answers that were changed since correct it. */
export function useNewCheckIn(formVersion: FormVersion) {
  const client = useApolloClient();
  const {submitCheckInForm, updateCheckInForm} = useCheckInMutation();
  return {
    create: (answers: FormAnswers) => submitCheckInForm(answers, formVersion.id),
    update: (id: string, answers: FormAnswers) => updateCheckInForm(answers, id),
    query: CheckinWidget_MeasurementHistoryDocument,
    variables: latest,
    items: getCheckIns,
    isSame: async ({id: responseId}: {id: string}, answers: FormAnswers) => {
      const data = await queryUncached(client, UseCoachFormResponseData_ResponseDocument, {responseId});
      const stored = data?.fetchCoachFormResponse ?? [];
      const pictures = getPictureQuestions(formVersion);
      return mapFormDataToCoachFormPayloadInput(answers).every(({coachFormQuestionId: id, values}) =>
        values.every(value =>
          stored.some(
            // A picture is sent as its id, and comes back as an address.
            one => one?.coachFormQuestionId === id && (pictures.has(id) || isSameValue(one.value, value)),
          ),
        ),
      );
    },
  };
}
