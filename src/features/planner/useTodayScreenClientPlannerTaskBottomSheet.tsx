/*
 * Holds the open state of the task creation sheet and returns a function that opens it together
 * with the sheet element. Both share that state, so opening shows nothing unless the element is
 * rendered.
 */
import {useAtomValue} from 'jotai';
import {useState} from 'react';

import {widgetDateAtom} from '@/shared/periods';

import {ClientPlannerTaskActionSheet} from './ClientPlannerTaskActionSheet';

interface SheetOptions {
  onTaskCreated?: () => void;
}

/** Creates tasks for the day selected on Today. The caller must render `ClientPlannerTaskBottomSheet`. */
export function useTodayScreenClientPlannerTaskBottomSheet({onTaskCreated}: SheetOptions = {}) {
  const [isOpen, setIsOpen] = useState(false);
  // Null means no day was picked and is passed on as undefined.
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
