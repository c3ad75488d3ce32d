import type {BlockProps} from './blockProps';
import {getEnabledOptions} from './questions';

/**
 * What a block lets the client choose, one option or several. A text that goes with the choice belongs to the last option: when
 * that is taken back, so is the text.
 */
export function getChoice({findQuestionByType, formData, onFormDataChanged}: BlockProps) {
  const single = findQuestionByType('select');
  const question = single ?? findQuestionByType('multiSelect');
  if (!question) return null;

  const {id} = question;
  const answer = formData[id]?.filter(Boolean) ?? [];
  const options = getEnabledOptions(question);
  const textQuestion = findQuestionByType('multiLineText');
  const choose = (chosen: string[]) => {
    const lastId = options.at(-1)?.id ?? '';
    const isLastTakenBack = answer.includes(lastId) && !chosen.includes(lastId);
    onFormDataChanged(current => ({
      ...current,
      [id]: chosen,
      ...(textQuestion && isLastTakenBack && {[textQuestion.id]: []}),
    }));
  };
  return {question, options, answer, multiple: !single, textQuestion, choose};
}
