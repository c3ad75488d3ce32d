import {useApolloClient} from '@apollo/client/react';

import {
  CheckinWidget_MeasurementHistoryDocument,
  type CheckinWidget_MeasurementHistoryQuery as HistoryAnswer,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {UseCoachFormResponseData_ResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {askServer} from '@/core/graphql/askServer';
import {useConst} from '@/core/react/useConst';
import {deliver, newAttempt} from '@/shared/form';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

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

/** Gives what stores a new check-in, once. Answers that were changed after a lost answer correct the one that has arrived. */
export function useCheckInDelivery({formVersion, keeping}: Pick<RunningCoachForm, 'formVersion' | 'keeping'>) {
  const client = useApolloClient();
  const {submitCheckInForm, updateCheckInForm} = useCheckInMutation();
  const attempt = useConst(newAttempt);

  const isStoredAs = async (responseId: string, answers: FormAnswers) => {
    const data = await askServer(client, UseCoachFormResponseData_ResponseDocument, {responseId});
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
  };

  return (answers: FormAnswers) =>
    deliver(client, attempt, () => submitCheckInForm(answers, formVersion.id), {
      creates: {
        query: CheckinWidget_MeasurementHistoryDocument,
        variables: latest,
        items: getCheckIns,
        sent: answers,
        isSame: ({id}, sent) => isStoredAs(id, sent),
        correct: ({id}) => updateCheckInForm(answers, id),
        memory: keeping.sending,
      },
    });
}
