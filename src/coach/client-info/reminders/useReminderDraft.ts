import {addDays} from 'date-fns';
import {useState} from 'react';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {useToday} from '@/core/react/today';
import {ownRecord} from '@/core/storage/ownRecord';

import type {ClientReminder} from './ClientReminders';

/** Only what was changed: the rest follows the stored reminder. */
const draftSchema = z.object({text: z.string().optional(), remindAt: z.coerce.date().optional()});
type ReminderDraft = z.infer<typeof draftSchema>;

const unsavedReminder = ownRecord<ReminderDraft | null>('REMINDER', draftSchema.nullable(), null, {
  keptFor: {days: 30},
});

/** A reminder while it is written. What was entered stays on the phone until it is saved or given up. */
export function useReminderDraft(profileId: string, reminder: ClientReminder | undefined, daysAhead: number) {
  const kept = useConst(() => unsavedReminder(reminder?.id ?? `new ${profileId}`));
  const [draft, setDraft] = useState(() => kept.read() ?? {});
  const inSomeDays = addDays(useToday(), daysAhead);
  const stored = {text: reminder?.text ?? '', remindAt: reminder?.remindAt ?? inSomeDays};
  const {text = stored.text, remindAt = stored.remindAt} = draft;
  return {
    entered: {text, remindAt},
    isChanged: text !== stored.text || Number(remindAt) !== Number(stored.remindAt),
    change: (changes: ReminderDraft) => {
      setDraft({...draft, ...changes});
      kept.write({...draft, ...changes});
    },
    kept: {read: kept.read, clear: kept.remove},
    startAnew: () => {
      kept.remove();
      setDraft({});
    },
  };
}
