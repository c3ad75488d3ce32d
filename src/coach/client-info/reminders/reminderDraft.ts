import {z} from 'zod';

import {formDraftRecord, useIsBeingSaved} from '@/shared/form';

export interface ReminderValues {
  text: string;
  remindAt: Date;
}

export const unsavedReminder = formDraftRecord<ReminderValues>('REMINDER', {
  text: z.string(),
  remindAt: z.coerce.date(),
});

/** Whether the editor is saving this reminder. The coach may have left it in the meantime. */
export const useIsReminderBeingSaved = (id: string) => useIsBeingSaved(unsavedReminder(id).record.key);
