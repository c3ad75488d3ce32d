import {atom, useSetAtom} from 'jotai';
import {useMemo} from 'react';

/** Whether the player's overview is open. There is one for all slides. */
export const isOverviewSheetOpenAtom = atom(false);

export function useTrainingSessionScreenSessionOverviewSheet() {
  const setIsOpen = useSetAtom(isOverviewSheetOpenAtom);
  return useMemo(() => ({openSheet: () => setIsOpen(true)}), [setIsOpen]);
}
