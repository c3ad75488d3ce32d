/*
 * Shows the first question of a block as a text field that grows with its content. Each change
 * replaces the whole answer, which is an array holding one text. The limit comes from the
 * question, while the validation result decides whether the error appears.
 */
import {useMobileTranslation} from '@/i18n';
import {Input} from '@/ui';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import {getMaxLength} from '../model/questions';

export function MultilineTextBlock_Redesigned({block, formData, validation, onQuestionFormDataChanged}: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding'});
  // Further questions in the block are ignored, and a block without questions renders nothing.
  const question = block.questions?.[0];
  if (!question) return null;

  const {id} = question;
  const maxLength = getMaxLength(question);
  const text = getQuestionFirstValue(formData[id]);
  // Errors are looked up by the path of the value, so a question with the id `text` is found under
  // `text[0]`.
  const isTooLong = validation.questionErrors(`${id}[0]`).max;
  return (
    <Input
      multiline
      autoGrow
      value={text}
      onChangeText={text => onQuestionFormDataChanged(id, [text])}
      placeholder={t('blocks.multiline_text.add_your_answer')}
      accessibilityLabel={block.title ?? undefined}
      maxInputLength={maxLength}
      // Counts like the server, where an emoji has two or more characters.
      inputLength={text?.length ?? 0}
      errorMessage={isTooLong && t('validation.error.max_value', {value: maxLength})}
    />
  );
}
