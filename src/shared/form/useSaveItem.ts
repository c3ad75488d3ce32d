import type {OperationVariables} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';

import {createOnce, findCreated, isEqual, type ItemCreation, type PendingCreateStore} from './createOnce';
import type {PersistedDraft} from './draft';
import {getFormKey, openSaveMemory, type SaveOptions, useCloseWhenDone, useSave} from './useSave';

interface SaveItemOptions<Input, Data, Variables extends OperationVariables, Item extends {id: string}>
  extends
    ItemCreation<Input, Data, Variables, Item>,
    Pick<SaveOptions, 'module' | 'failureTitle' | 'changes' | 'about'> {
  /** Of the item being edited. A new one has none; if it needs a lock of its own, `about` names it. */
  id?: string;
  /** For what takes more than a minute to enter: the phone keeps it until it is saved, also through the app's end. */
  draft?: PersistedDraft;
  /**
   * Runs once it is saved, wherever the user is by then: it tells and counts, and moves nobody. `found` is what an earlier press
   * had created, if that has turned up only now. Where that was before the app's end, `input` has been JSON, as for `isSame`.
   */
  onSaved?: (input: NoInfer<Input>, found?: NoInfer<Item>) => void;
  /** Leads away by another road than one screen back. False where the screen stays, to write the next one. */
  close?: false | (() => void);
}

/**
 * Saves what a form creates or corrects, and closes its screen:
 *
 *     const draft = useFormDraft(methods, unsavedEntry(id));
 *     const {isSaving, save} = useSaveItem({
 *       module: 'JournalEntryScreen',
 *       draft,
 *       id, // of the entry that is corrected; a new one has none
 *       create: (input: EntryInput) => client.mutate({mutation: CreateEntryDocument, variables: {input}}),
 *       update: (id, input) =>
 *         client.mutate({mutation: UpdateEntryDocument, variables: {id, input}, context: {canRetry: true}}),
 *       // How a new one is found when the answer was lost.
 *       query: JournalScreen_EntriesDocument,
 *       variables: {},
 *       items: ({me}) => me?.profile?.entries,
 *       isSame: (entry, input) => entry.text === input.text,
 *       onSaved: () => Toast.show({status: 'success', title: t('journal.saved')}),
 *     });
 *     useConfirmDiscard(isChanged && !isSaving, {onDiscard: draft.clear});
 *     const submit = methods.handleSubmit(save);
 *
 * One press is one write. A failure is told, and all that was entered stays. An answer may be lost, and the app may end before it
 * comes: nothing is stored twice, and what was changed since corrects what had arrived. `changes` are the queries whose answers
 * the save changes: only `query`, if not given.
 */
export function useSaveItem<Input, Data, Variables extends OperationVariables, Item extends {id: string}>({
  id,
  about = id,
  draft,
  onSaved,
  close,
  module,
  failureTitle,
  changes,
  ...creation
}: SaveItemOptions<Input, Data, Variables, Item>) {
  const client = useApolloClient();
  const lockKey = getFormKey({draft, module, about});
  const ownMemory = useConst(() => openSaveMemory(client, lockKey));
  const memory: PendingCreateStore<Input> = draft
    ? {...draft.memory, write: sending => draft.memory.write({entered: draft.read(), ...sending})}
    : ownMemory;
  const {isSaving, isSaved, save} = useSave({
    module,
    failureTitle,
    changes: changes ?? [creation.query],
    once: close !== false,
    about,
    draft,
    lockKey,
  });
  useCloseWhenDone(isSaved && close !== false, close || undefined);

  /** An earlier save may have reached the server although its response was lost, or the app was killed before it came. */
  const checkEarlierSave = useLatestCallback(async () => {
    const sending = memory.read();
    // If several versions were sent, only the next save can tell which one counts.
    if (!draft || id !== undefined || isSaving || sending?.sent.length !== 1) return;
    const isUnchanged = () => memory.read() === sending && isEqual(draft.read(), sending.entered);
    if (!isUnchanged()) return;
    const found = await findCreated<Input, Data, Variables, Item>(client, sending, creation).catch(() => undefined);
    if (!found || !isUnchanged() || hasLoginEnded(client)) return;
    // Nothing is left to send. The form ends as after any other save.
    void save(async () => memory.remove?.(), {onSaved: () => onSaved?.(sending.sent[0]!, found)});
  });
  useEffect(() => {
    checkEarlierSave();
    return onRetryTriggered(checkEarlierSave);
  }, [checkEarlierSave]);

  return {
    /** Stays true until the screen has closed: `useConfirmDiscard(isChanged && !isSaving)`. */
    isSaving,
    /** For a screen that stays: there is nothing left to save. */
    isSaved,
    /** Resolves to whether it is saved. */
    save: (input: Input) => {
      let found: Item | undefined;
      const send = async () => {
        if (id !== undefined) return creation.update!(id, input);
        found = await createOnce(client, memory, creation, input);
        return undefined;
      };
      return save(send, {onSaved: () => onSaved?.(input, found)});
    },
  };
}
