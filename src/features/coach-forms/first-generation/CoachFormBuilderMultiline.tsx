/*
 * Displays a multiline text question with a character counter. The text is the first value of the
 * question's answer, and each change replaces the whole answer with a single value. Whether the
 * text is too long is decided by the form's validation, not by the counter.
 */
import {FormElementControl} from '@/shared/form';
import {LegacyInput} from '@/ui/legacy';

import {getQuestionFirstValue} from '../model/answers';
import type {BlockProps} from '../model/blockProps';
import type {FormQuestion} from '../model/form.types';
import {getMaxLength} from '../model/questions';

interface CoachFormBuilderMultilineProps extends Pick<
  BlockProps,
  'formData' | 'validation' | 'onQuestionFormDataChanged'
> {
  question: FormQuestion;
  placeholder?: string;
}

/** Accepts text over the limit, but shows an error. */
export function CoachFormBuilderMultiline({
  question,
  placeholder = question.placeholder ?? undefined,
  formData,
  validation,
  onQuestionFormDataChanged,
}: CoachFormBuilderMultilineProps) {
  const {id} = question;
  const text = getQuestionFirstValue(formData[id]) ?? '';
  const maxLength = getMaxLength(question);
  // Errors are looked up per value, and the text is value 0. At 213 of 200 characters, the counter
  // "213/200" turns into the error message.
  const isTooLong = Boolean(validation.questionErrors(`${id}[0]`).max);
  // Counts like the server.
  const counter = maxLength ? `${text.length}/${maxLength}` : undefined;
  return (
    <FormElementControl w="100%" helperText={counter} errorMessage={isTooLong ? counter : undefined}>
      <LegacyInput
        multiline
        value={text}
        onChangeText={typed => onQuestionFormDataChanged(id, [typed])}
        placeholder={placeholder}
        accessibilityLabel={question.label || placeholder}
        isInvalid={isTooLong}
        returnKeyType="default"
        textAlignVertical="top"
        _box={{minHeight: 160}}
      />
    </FormElementControl>
  );
}
