import {CheckGroup, RadioGroup} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import {getEnabledOptions} from '../model/questions';

/** A choice of one option, or of any number. */
export function SelectBlock_Redesigned({findQuestionByType, formData, onQuestionFormDataChanged}: BlockProps) {
  const single = findQuestionByType('select');
  const question = single ?? findQuestionByType('multiSelect');
  if (!question) return null;

  const {id} = question;
  const answer = formData[id] ?? [];
  const options = getEnabledOptions(question);
  return single ? (
    <RadioGroup value={answer[0]} onChange={option => onQuestionFormDataChanged(id, [option])}>
      {options.map(option => (
        <RadioGroup.Item key={option.id} value={option.id} label={option.label} />
      ))}
    </RadioGroup>
  ) : (
    <CheckGroup selected={answer.filter(Boolean)} onChange={chosen => onQuestionFormDataChanged(id, chosen)}>
      {options.map(option => (
        <CheckGroup.Item key={option.id} value={option.id} label={option.label} />
      ))}
    </CheckGroup>
  );
}
