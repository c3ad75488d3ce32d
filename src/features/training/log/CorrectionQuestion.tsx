import {type Atom, useAtomValue} from 'jotai';

import {useDiscardQuestion} from '@/shared/navigation';

interface CorrectionQuestionProps {
  /** What is done in the workout at this moment, as `doneAtom` writes it, */
  doneAtom: Atom<string>;
  /** and as the server has it. */
  stored: string;
  isDone: boolean;
}

/** Asks before corrections to a logged workout are dropped. Draws nothing, and leaves the list alone while it follows each tick. */
export function CorrectionQuestion({doneAtom, stored, isDone}: CorrectionQuestionProps) {
  useDiscardQuestion(useAtomValue(doneAtom) !== stored && !isDone);
  return null;
}
