import type {CheckInAnswerFragment as Answer} from '@/api/operations/check-ins/CheckInResponse.generated';
import type {Fetch_Check_In_Response_QueryQuery} from '@/api/operations/clients/ClientProgress.generated';
import {FormBlockType, QuestionDataType} from '@/api/schemaTypes.generated';
import {SLEEP_QUALITY_OPTION_IDS} from '@/shared/measurement/sleepQuality';

type Response = NonNullable<Fetch_Check_In_Response_QueryQuery['checkInResponse']>;
type Block = NonNullable<Response['blocks']>[number];

interface CheckInAnswer {
  id: string;
  title: string;
  /** One for each choice. */
  lines: string[];
  /** In place of lines: how long the client slept. */
  minutes?: number;
}

interface Option {
  id: unknown;
  label?: string | null;
}

function getOptionLabel({value, question}: Answer) {
  const options = question?.data?.find(({type}) => type === QuestionDataType.Options)?.value;
  // The words that belong to "Something else".
  if (!Array.isArray(options)) return value ?? '';
  return (options as Option[]).find(({id}) => String(id) === value)?.label ?? '';
}

function getSleepQuality(answer: Answer) {
  const score = (SLEEP_QUALITY_OPTION_IDS as readonly unknown[]).indexOf(answer.value);
  return score < 0 ? getOptionLabel(answer) : `${score}/10`;
}

/** Whether nothing of a block is missing. One that the client has left out looks as one that has failed. */
export const isWhole = ({formBlock, answers}: Block) =>
  Boolean(formBlock?.type && answers?.length) &&
  answers!.every(({latestAnswer}) => latestAnswer?.question && latestAnswer.value !== null);

/** What the coach reads of a check-in, in this order. The measures have places of their own. */
export function getCheckInAnswers({blocks}: Pick<Response, 'blocks'>): CheckInAnswer[] {
  const read = (type: FormBlockType, write: (answers: Answer[]) => Omit<CheckInAnswer, 'id' | 'title'>) =>
    (blocks ?? [])
      .filter(({formBlock}) => formBlock?.type === type)
      .map(({formBlock, answers}) => ({
        id: formBlock!.id,
        title: formBlock!.title ?? '',
        ...write((answers ?? []).flatMap(({latestAnswer}) => latestAnswer ?? [])),
      }));
  return [
    ...read(FormBlockType.MultiLineText, ([answer]) => ({lines: [answer?.value ?? '']})),
    ...read(FormBlockType.Select, answers => ({lines: answers.map(getOptionLabel)})),
    ...read(FormBlockType.SleepQuality, ([answer]) => ({lines: [answer ? getSleepQuality(answer) : '']})).slice(0, 1),
    ...read(FormBlockType.SleepDuration, ([answer]) => ({lines: [], minutes: Number(answer?.value) || 0})).slice(0, 1),
    ...read(FormBlockType.Rating, ([answer]) => ({lines: [answer ? `${answer.value ?? ''}/5` : '']})),
  ];
}
