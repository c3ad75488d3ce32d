/*
 * Finds the choice question of a block, a single select before a multi-select, and pairs it with
 * its options and the answer stored under its id. `choose` writes a new answer back through
 * `onFormDataChanged`.
 */
import type {BlockProps} from './blockProps';
import {getEnabledOptions} from './questions';

/** An accompanying text belongs to the last option, and is cleared when the client deselects it. */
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
    // With the options a, b, c and the answer [b, c], choosing [b] empties the text; choosing [c]
    // keeps it.
    const isLastDeselected = answer.includes(lastId) && !chosen.includes(lastId);
    onFormDataChanged(current => ({
      ...current,
      [id]: chosen,
      ...(textQuestion && isLastDeselected && {[textQuestion.id]: []}),
    }));
  };
  return {question, options, answer, multiple: !single, textQuestion, choose};
}
