import {useMobileTranslation} from '@/i18n';
import {Input} from '@/ui';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import {getMaxLength} from '../model/questions';

/** An answer in the client's own words. */
export function MultilineTextBlock_Redesigned({block, formData, validation, onQuestionFormDataChanged}: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding'});
  const question = block.questions?.[0];
  if (!question) return null;

  const {id} = question;
  const maxLength = getMaxLength(question);
  // The field counts an emoji as one character, the server as several.
  const isTooLong = validation.questionErrors(`${id}[0]`).max;
  return (
    <Input
      multiline
      value={getQuestionFirstValue(formData[id])}
      onChangeText={text => onQuestionFormDataChanged(id, [text])}
      placeholder={t('blocks.multiline_text.add_your_answer')}
      accessibilityLabel={block.title ?? undefined}
      maxInputLength={maxLength}
      errorMessage={isTooLong && t('validation.error.max_value', {value: maxLength})}
    />
  );
}
