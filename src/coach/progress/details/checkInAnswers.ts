/*
 * Turns the blocks of a check-in form response into titled answers ready for display. Blocks are
 * collected type by type, so the order of the result follows the list in getCheckInAnswers and not
 * the form. Callers can use isComplete first to remove blocks with missing data, since the
 * formatter itself replaces gaps with empty text or zero.
 */
import type {CheckInAnswerFragment as Answer} from '@/api/operations/check-ins/CheckInResponse.generated';
import type {Fetch_Check_In_Response_QueryQuery} from '@/api/operations/clients/ClientProgress.generated';
import {FormBlockType, QuestionDataType} from '@/api/schemaTypes.generated';
import {SLEEP_QUALITY_OPTION_IDS} from '@/shared/measurement/sleepQuality';

type Response = NonNullable<Fetch_Check_In_Response_QueryQuery['checkInResponse']>;
type Block = NonNullable<Response['blocks']>[number];

interface CheckInAnswer {
  id: string;
  title: string;
  /** One line for each selected option. */
  lines: string[];
  /** How long the client slept. Replaces the lines. */
  minutes?: number;
}

interface Option {
  id: unknown;
  label?: string | null;
}

function getOptionLabel({value, question}: Answer) {
  const options = question?.data?.find(({type}) => type === QuestionDataType.Options)?.value;
  // The text for the option "Something else".
  if (!Array.isArray(options)) return value ?? '';
  // Option ids may be numbers while the answer is text, so 7 has to match "7". An id that is no
  // longer among the options gives an empty line.
  return (options as Option[]).find(({id}) => String(id) === value)?.label ?? '';
}

function getSleepQuality(answer: Answer) {
  // The position in the list is the score, so the order of these ids matters: the first gives
  // "0/10" and the eleventh "10/10". Any other value is looked up among the question's own
  // options.
  const score = (SLEEP_QUALITY_OPTION_IDS as readonly unknown[]).indexOf(answer.value);
  return score < 0 ? getOptionLabel(answer) : `${score}/10`;
}

/** A question that the client has skipped looks the same as one that failed to load. */
export const isComplete = ({formBlock, answers}: Block) =>
  Boolean(formBlock?.type && answers?.length) &&
  answers!.every(({latestAnswer}) => latestAnswer?.question && latestAnswer.value !== null);

/** In display order. Measurements are shown elsewhere. */
export function getCheckInAnswers({blocks}: Pick<Response, 'blocks'>): CheckInAnswer[] {
  // Blocks of one type keep their order in the response. Absent answers are dropped, so a
  // formatter may receive an empty list.
  const read = (type: FormBlockType, format: (answers: Answer[]) => Omit<CheckInAnswer, 'id' | 'title'>) =>
    (blocks ?? [])
      .filter(({formBlock}) => formBlock?.type === type)
      .map(({formBlock, answers}) => ({
        id: formBlock!.id,
        title: formBlock!.title ?? '',
        ...format((answers ?? []).flatMap(({latestAnswer}) => latestAnswer ?? [])),
      }));
  // Only the first block about sleep quality and the first about sleep duration are kept. A
  // duration that isn't a number becomes 0, which still counts as minutes.
  return [
    ...read(FormBlockType.MultiLineText, ([answer]) => ({lines: [answer?.value ?? '']})),
    ...read(FormBlockType.Select, answers => ({lines: answers.map(getOptionLabel)})),
    ...read(FormBlockType.SleepQuality, ([answer]) => ({lines: [answer ? getSleepQuality(answer) : '']})).slice(0, 1),
    ...read(FormBlockType.SleepDuration, ([answer]) => ({lines: [], minutes: Number(answer?.value) || 0})).slice(0, 1),
    ...read(FormBlockType.Rating, ([answer]) => ({lines: [answer ? `${answer.value ?? ''}/5` : '']})),
  ];
}
