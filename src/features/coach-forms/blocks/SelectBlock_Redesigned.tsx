/*
 * Shows a choice question as checkboxes or radio buttons, depending on whether several answers are
 * allowed. Options, current answer and the function that stores a new one come from a shared
 * helper.
 */
import {CheckGroup, RadioGroup} from '@/ui';

import type {BlockProps} from '../model/blockProps';
import {getChoice} from '../model/getChoice';

export function SelectBlock_Redesigned(props: BlockProps) {
  const choice = getChoice(props);
  if (!choice) return null;
  // The answer is an array in both cases, so the radio group reads its first entry and wraps the
  // new id.
  const {options, answer, multiple, choose} = choice;
  return multiple ? (
    <CheckGroup selected={answer} onChange={choose}>
      {options.map(({id, label}) => (
        <CheckGroup.Item key={id} value={id} label={label} />
      ))}
    </CheckGroup>
  ) : (
    <RadioGroup value={answer[0]} onChange={id => choose([id])} accessibilityLabel={props.block.title ?? undefined}>
      {options.map(({id, label}) => (
        <RadioGroup.Item key={id} value={id} label={label} />
      ))}
    </RadioGroup>
  );
}
