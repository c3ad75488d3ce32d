import {useEffect, useRef} from 'react';
import {type FieldPath, type FieldValues, get, set, type UseFormReturn} from 'react-hook-form';
import {z} from 'zod';

import {useConst} from '@/core/react/useConst';
import {userRecord} from '@/core/storage/userRecord';

import {isEqual, type PendingCreate} from './createOnce';
import {toDraft} from './draft';

/** By field name. */
const valuesSchema = z.record(z.string(), z.unknown());
const draftSchema = z.object({
  entered: valuesSchema,
  /** The form's default values at that time. */
  before: valuesSchema,
});

/**
 * Stores the input of a form. Create it once, next to the form, with a schema for each field:
 *
 *     const unsavedEntry = formDraftRecord<EntryValues>('ENTRY_FORM', {title: z.string(), date: z.coerce.date()});
 *
 * Fields without a schema aren't stored. Stored values that don't match their schema are ignored. `migrate` works as in
 * `userRecord`.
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
  /** The form edits an existing item. If someone else has changed a field in the meantime, their value wins. */
  isExisting?: boolean;
  /** Also restores the unchanged fields of a new item, so that it keeps its date. */
  restoreUnchanged?: boolean;
}

/**
 * Stores the form's input until it is saved or discarded, and restores it after a restart. Returns the `draft` for `useSaveItem`.
 * Call it after `useDefaultToToday`, which then treats a restored date as picked by the user.
 */
export function useFormDraft<Values extends FieldValues, Context, Output>(
  {getValues, reset, subscribe}: UseFormReturn<Values, Context, Output>,
  formRecord: FormRecord<Values>,
  {isExisting = false, restoreUnchanged = false}: FormDraftOptions = {},
) {
  const {fields, record} = useConst(() => formRecord);
  const draft = useConst(() => toDraft(record));
  const {pendingCreate} = draft;
  const names = Object.keys(fields) as FieldPath<Values>[];
  const read = () => Object.fromEntries(names.map(name => [name, getValues(name) as unknown]));
  const initialValues = useConst(read);
  const defaults = useRef(initialValues);

  const restore = () => {
    const stored = record.read();
    if (!stored) return;
    const pending = pendingCreate.read();
    // After lost responses, an existing item may have any of the values that were sent.
    const ownValues: (typeof stored.before)[] = [stored.before, ...(pending?.sent ?? [])];
    const shouldRestore = (name: string) => {
      if (isExisting) return ownValues.some(values => isEqual(values[name], initialValues[name]));
      // Restore everything that was sent, or the item can't be found on the server.
      return restoreUnchanged || pending !== null || !isEqual(stored.entered[name], stored.before[name]);
    };
    reset(
      values => {
        for (const name of names.filter(shouldRestore)) {
          const {success, data} = fields[name]!.safeParse(stored.entered[name]);
          if (success) set(values, name, data);
        }
        return values;
      },
      {keepDefaultValues: true},
    );
  };
  // During the first render, so that the fields never flash empty.
  useConst(restore);

  const persist = () => {
    const entered = read();
    if (pendingCreate.read() || !isEqual(entered, defaults.current)) record.write({entered, before: defaults.current});
    else record.remove();
  };
  useEffect(
    () =>
      subscribe({
        formState: {values: true},
        callback: ({defaultValues}) => {
          // The defaults change when a form stays open past midnight.
          defaults.current = Object.fromEntries(names.map(name => [name, get(defaultValues, name) as unknown]));
          persist();
        },
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- the callback only uses stable values
    [],
  );

  return {
    ...draft,
    read,
    pendingCreate: {
      ...pendingCreate,
      write: (pending: PendingCreate<unknown>) => {
        pendingCreate.write(pending);
        persist();
      },
    },
  };
}
