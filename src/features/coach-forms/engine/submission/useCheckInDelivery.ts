import {useApolloClient} from '@apollo/client/react';

import {
  CheckinWidget_MeasurementHistoryDocument,
  type CheckinWidget_MeasurementHistoryQuery as HistoryAnswer,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {UseCoachFormResponseData_ResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {askServer} from '@/core/graphql/askServer';
import {useConst} from '@/core/react/useConst';
import {deliver, findInterrupted, newAttempt, type SendingMemory} from '@/shared/form';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {RunningCoachForm} from '../../model/CoachFormContext';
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

/** Gives how a new check-in is found among those that have arrived. Answers that were changed since correct it. */
function useCheckInCreation(formVersion: FormVersion) {
  const client = useApolloClient();
  const {updateCheckInForm} = useCheckInMutation();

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

  return (answers: FormAnswers, memory: SendingMemory<FormAnswers>) => ({
    query: CheckinWidget_MeasurementHistoryDocument,
    variables: latest,
    items: getCheckIns,
    sent: answers,
    isSame: ({id}: {id: string}, sent: FormAnswers) => isStoredAs(id, sent),
    correct: ({id}: {id: string}) => updateCheckInForm(answers, id),
    memory,
  });
}

/** Gives what stores a new check-in, once. */
export function useCheckInDelivery({formVersion, keeping}: Pick<RunningCoachForm, 'formVersion' | 'keeping'>) {
  const client = useApolloClient();
  const {submitCheckInForm} = useCheckInMutation();
  const getCreation = useCheckInCreation(formVersion);
  const attempt = useConst(newAttempt);
  return (answers: FormAnswers) =>
    deliver(client, attempt, () => submitCheckInForm(answers, formVersion.id), {
      creates: getCreation(answers, keeping.sending),
    });
}

/** Gives what looks whether a check-in has arrived that was on its way when the app ended. Without an answer it hasn't. */
export function useInterruptedCheckIn(formVersion: FormVersion) {
  const client = useApolloClient();
  const getCreation = useCheckInCreation(formVersion);
  return async (memory: SendingMemory<FormAnswers>) => {
    const answers = memory.read()?.sent.at(-1);
    if (!answers) return false;
    return Boolean(await findInterrupted(client, getCreation(answers, memory)).catch(() => undefined));
  };
}
