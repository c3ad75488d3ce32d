/*
 * Renders the text, select, score and time answers of a check-in, each in the same titled
 * container. Selects and scores store the id of an option, so both look up its label in the
 * options that come with the question.
 */
import {QuestionDataType} from '@/api/schemaTypes.generated';
import {isNotNullish, useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import type {QuestionOption} from '../../model/form.types';

import {CheckInPreviewResponseAnswer} from './CheckInPreviewResponseAnswer';
import type {ResponseAnswer, ResponseBlockProps} from './response.types';

/**
 * Falls back to an empty list, so callers can search or count without a check.
 */
const getOptions = ({latestAnswer}: ResponseAnswer) =>
  (latestAnswer?.question?.data?.find(entry => entry?.type === QuestionDataType.Options)?.value ??
    []) as QuestionOption[];

/**
 * Ids are compared as text because answers are stored as strings: option id 3 matches "3". The
 * result is undefined for a client's own text.
 */
const findOption = (answer: ResponseAnswer) =>
  getOptions(answer).find(({id}) => String(id) === answer.latestAnswer?.value);

export const MultiLineTextResponseBlock = ({block: {formBlock, answers}}: ResponseBlockProps) => (
  <CheckInPreviewResponseAnswer title={formBlock?.title}>
    <Text>{answers?.[0]?.latestAnswer?.value}</Text>
  </CheckInPreviewResponseAnswer>
);

/** Shows the selected options, or the client's own text. */
export function SelectResponseBlock({block: {formBlock, answers}}: ResponseBlockProps) {
  // A removed answer may be stored as an empty text.
  const givenAnswers = answers?.filter(isNotNullish).filter(({latestAnswer}) => latestAnswer?.value) ?? [];
  // A single answer needs no bullet.
  const bullet = givenAnswers.length > 1 ? '• ' : '';
  return (
    <CheckInPreviewResponseAnswer title={formBlock?.title}>
      {givenAnswers.map((answer, index) => (
        <Text key={answer.latestAnswer?.id ?? index}>
          {`${bullet}${findOption(answer)?.label ?? answer.latestAnswer?.value}`}
        </Text>
      ))}
    </CheckInPreviewResponseAnswer>
  );
}

export function ScoreResponseBlock({block: {formBlock, answers}}: ResponseBlockProps) {
  const answer = answers?.[0];
  if (!answer?.latestAnswer?.value || !answer.latestAnswer.question?.data) return null;
  // The maximum is the number of options minus one: with 11 options labelled 0 to 10, the choice 7
  // shows "7/10". An unknown id leaves just the title.
  const option = findOption(answer);
  return (
    <CheckInPreviewResponseAnswer title={formBlock?.title}>
      {option && (
        <Text>
          {[`${option.label}/${getOptions(answer).length - 1}`, option.description].filter(Boolean).join(' - ')}
        </Text>
      )}
    </CheckInPreviewResponseAnswer>
  );
}

export function TimeResponseBlock({block: {formBlock, answers}}: ResponseBlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'check_in.time'});
  const value = answers?.[0]?.latestAnswer?.value;
  if (!value) return null;
  // Stored as total minutes: "450" becomes 7 hours and 30 minutes.
  const total = parseInt(value, 10);
  return (
    <CheckInPreviewResponseAnswer title={formBlock?.title}>
      <Text>{t('time', {hours: Math.floor(total / 60), minutes: total % 60})}</Text>
    </CheckInPreviewResponseAnswer>
  );
}
