import {useEffect, useRef} from 'react';
import {type FieldPath, type FieldValues, get, set, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';

import {isEqual, type Sending} from './createOnce';
import {toDraft} from './draft';

/** By the fields' names. */
const valuesSchema = z.record(z.string(), z.unknown());
const draftSchema = z.object({
  entered: valuesSchema,
  /** What the form had begun with. */
  before: valuesSchema,
});

/**
 * Keeps what is entered into a form, made once beside it with a schema for each field:
 *
 *     const unsavedEntry = formDraftRecord<EntryValues>('ENTRY_FORM', {title: z.string(), date: z.coerce.date()});
 *
 * A field without one is never written down. What its schema refuses by the time that the form opens again stays as the form
 * begins. `migrate` as for `userRecord`.
 */
export function formDraftRecord<Values extends FieldValues>(
  name: string,
  fields: {[Field in FieldPath<Values>]?: z.ZodType},
  migrate?: Parameters<typeof userRecord>[3]['migrate'],
) {
  const open = userRecord(name, draftSchema.nullable(), null, {expiresAfter: {days: 7}, migrate});
  return (id?: string) => ({fields, record: open(id)});
}

type FormRecord<Values extends FieldValues> = ReturnType<ReturnType<typeof formDraftRecord<Values>>>;

interface FormDraftOptions {
  /** The form corrects what is stored: where somebody else has changed a field meanwhile, theirs counts. */
  isStored?: boolean;
  /** Something new comes back with what its form had begun with, too: what was done stays on its day. */
  isWhole?: boolean;
}

/**
 * Brings back what was entered when the app ended, and keeps it until it is saved or given up: it is the `draft` for
 * `useSaveItem`. Stands below the form's `useDefaultToToday`, for which a day that comes back is one that was picked.
 */
export function useFormDraft<Values extends FieldValues, Context, Output>(
  {getValues, reset, subscribe}: UseFormReturn<Values, Context, Output>,
  kept: FormRecord<Values>,
  {isStored = false, isWhole = false}: FormDraftOptions = {},
) {
  const {fields, record} = useConst(() => kept);
  const {memory, clear: remove} = useConst(() => toDraft(record));
  const names = Object.keys(fields) as FieldPath<Values>[];
  const read = () => Object.fromEntries(names.map(name => [name, getValues(name) as unknown]));
  const begun = useConst(read);
  const before = useRef(begun);
  const lastKept = useRef<unknown>(undefined);
  /** Not where somebody has left this form, and is filling in the next one of its kind by now. */
  const isOwn = () => {
    const draft = record.read();
    return !draft || isEqual(draft.entered, lastKept.current);
  };

  const bringBack = () => {
    const draft = record.read();
    if (!draft) return;
    lastKept.current = draft.entered;
    const isWanted = (name: string) => {
      // What has been sent comes back as it was, or nobody would recognise it on the server.
      if (!isStored && (isWhole || memory.read())) return true;
      const isChanged = !isEqual(draft.entered[name], draft.before[name]);
      return isChanged && (!isStored || isEqual(draft.before[name], begun[name]));
    };
    reset(
      values => {
        for (const name of names.filter(isWanted)) {
          const {success, data} = fields[name]!.safeParse(draft.entered[name]);
          if (success) set(values, name, data);
        }
        return values;
      },
      {keepDefaultValues: true},
    );
  };
  // Before the fields are drawn, or they would show for a moment that all is gone.
  useConst(bringBack);

  const keep = () => {
    const entered = read();
    lastKept.current = entered;
    if (memory.read() || !isEqual(entered, before.current)) record.write({entered, before: before.current});
    else record.remove();
  };
  useEffect(
    () =>
      subscribe({
        formState: {values: true},
        callback: ({defaultValues}) => {
          // Today's date moves on with the calendar.
          before.current = Object.fromEntries(names.map(name => [name, get(defaultValues, name) as unknown]));
          keep();
        },
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- all that it uses stays the same
    [],
  );

  const clear = () => {
    if (isOwn()) remove();
  };
  const write = (sending: Sending<unknown>) => {
    if (!isOwn()) return;
    memory.write(sending);
    keep();
  };
  /** The same on every screen that shows this form. */
  const readShared = () => record.read()?.entered ?? read();
  return {
    key: record.key,
    read: readShared,
    clear,
    memory: {...memory, read: () => (isOwn() ? memory.read() : null), write},
  };
}
