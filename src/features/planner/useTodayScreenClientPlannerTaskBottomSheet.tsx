import {useAtomValue} from 'jotai';
import {useState} from 'react';

import {widgetDateAtom} from '@/shared/periods';

import {ClientPlannerTaskActionSheet} from './ClientPlannerTaskActionSheet';

interface SheetOptions {
  /** Runs for each task that is created by way of this sheet. */
  onTaskCreated?: () => void;
}

/** Opens the menu of what can be planned. The caller draws `ClientPlannerTaskBottomSheet` once in its screen. */
export function useTodayScreenClientPlannerTaskBottomSheet({onTaskCreated}: SheetOptions = {}) {
  const [isOpen, setIsOpen] = useState(false);
  const pickedDate = useAtomValue(widgetDateAtom);
  return {
    openClientPlannerTaskBottomSheet: () => setIsOpen(true),
    ClientPlannerTaskBottomSheet: (
      <ClientPlannerTaskActionSheet
        show={isOpen}
        onClose={() => setIsOpen(false)}
        selectedDate={pickedDate ?? undefined}
        onTaskCreated={onTaskCreated}
      />
    ),
  };
}
