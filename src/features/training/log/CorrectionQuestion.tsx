import {type Atom, useAtomValue} from 'jotai';
import {useEffect, useEffectEvent} from 'react';

import {useDiscardQuestion} from '@/shared/navigation';

interface CorrectionQuestionProps {
  /** What is done in the workout at this moment, as `doneAtom` writes it, */
  doneAtom: Atom<string>;
  /** and as the server has it. */
  stored: string;
  isDone: boolean;
  /** Write the corrections down, for after the app's end, */
  keep: () => void;
  /** and remove them. */
  forget: () => void;
  /** Beside the sets the client may have corrected more. */
  onDiscard: () => void;
}

/**
 * Keeps corrections to a logged workout, and asks before they are dropped. Draws nothing, and leaves the list alone while it
 * follows each tick.
 */
export function CorrectionQuestion({doneAtom, stored, isDone, keep, forget, onDiscard}: CorrectionQuestionProps) {
  const done = useAtomValue(doneAtom);
  const hasCorrections = done !== stored && !isDone;
  useDiscardQuestion(hasCorrections, {onDiscard});
  const note = useEffectEvent(() => (hasCorrections ? keep() : forget()));
  useEffect(() => note(), [done, hasCorrections]);
  return null;
}
