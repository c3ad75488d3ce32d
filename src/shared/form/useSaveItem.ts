import type {OperationVariables} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useEffect, useRef} from 'react';

import {isLoginOver} from '@/core/graphql/loginInForce';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';

import {createOnce, findSent, isEqual, type ItemCreation, newMemory, type SendingMemory} from './createOnce';
import type {KeptDraft} from './draft';
import {type SaveOptions, useClosing, useSave} from './useSave';

interface SaveItemOptions<Input, Data, Variables extends OperationVariables, Item extends {id: string}>
  extends ItemCreation<Input, Data, Variables, Item>, Pick<SaveOptions, 'module' | 'failureTitle' | 'changes'> {
  /** Of what is corrected. A new thing has none. */
  id?: string;
  /** For what takes more than a minute to enter: the phone keeps it until it is saved, also through the app's end. */
  draft?: KeptDraft;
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
 *     const {isSaving, isSaved, save} = useSaveItem({
 *       module: 'JournalEntryScreen',
 *       draft,
 *       id, // of the entry that is corrected; a new one has none
 *       create: (input: EntryInput) => client.mutate({mutation: CreateEntryDocument, variables: {input}}),
 *       update: (id, input) =>
 *         client.mutate({mutation: UpdateEntryDocument, variables: {id, input}, context: {isRepeatable: true}}),
 *       // How a new one is found when the answer was lost.
 *       query: JournalScreen_EntriesDocument,
 *       variables: {},
 *       items: ({me}) => me?.profile?.entries,
 *       isSame: (entry, input) => entry.text === input.text,
 *       onSaved: () => Toast.show({status: 'success', title: t('journal.saved')}),
 *     });
 *     useDiscardQuestion(isChanged && !isSaved, {onDiscard: draft.clear});
 *     const submit = methods.handleSubmit(save);
 *
 * One press is one write. A failure is told, and all that was entered stays. An answer may be lost, and the app may end before it
 * comes: nothing is stored twice, and what was changed since corrects what had arrived. `changes` are the queries whose answers
 * the save changes: only `query`, if not given.
 */
export function useSaveItem<Input, Data, Variables extends OperationVariables, Item extends {id: string}>({
  id,
  draft,
  onSaved,
  close,
  module,
  failureTitle,
  changes,
  ...creation
}: SaveItemOptions<Input, Data, Variables, Item>) {
  const client = useApolloClient();
  // What is given up while it is being sent may still be offered again: the draft's memory has gone by then.
  const ownMemory = useConst(newMemory);
  const memory: SendingMemory<Input> = {
    read: () => ownMemory.read() ?? draft?.memory.read(),
    write: sending => {
      const noted = {entered: draft?.read(), ...sending};
      ownMemory.write(noted);
      draft?.memory.write(noted);
    },
    remove: () => {
      ownMemory.remove();
      draft?.memory.remove();
    },
  };
  const changed = changes ?? [creation.query];
  const {isSaving, isSaved, save} = useSave({
    module,
    failureTitle,
    changes: changed,
    once: close !== false,
    sharedAs: draft?.key,
  });
  useClosing(isSaved && close !== false, close || undefined);

  // What was on its way when the screen opened: the app may have ended meanwhile.
  const interrupted = useRef(useConst(() => (id === undefined ? draft?.memory.read() : undefined)));
  const look = useLatestCallback(async () => {
    const sending = interrupted.current;
    // Of several that were sent, only a press can tell which one counts.
    if (!draft || isSaving || sending?.sent.length !== 1) return;
    const isUntouched = () => isEqual(draft.read(), sending.entered);
    if (!isUntouched()) return;
    const found = await findSent<Input, Data, Variables, Item>(client, sending, creation).catch(() => undefined);
    // Whoever has pressed since waits for that answer, and not for this look.
    if (!found || interrupted.current !== sending || !isUntouched() || isLoginOver(client)) return;
    interrupted.current = undefined;
    ownMemory.remove();
    // The screen that has sent it may still have got the answer, and told it.
    const isTold = !draft.memory.read();
    (draft.startAnew ?? draft.clear)();
    if (!isTold) onSaved?.(sending.sent[0]!, found);
    void refetchShown(client, changed);
  });
  const lookAgain = useLatestCallback(() => {
    // An own press may have failed since, only for want of its answer.
    if (id === undefined && !isSaving) interrupted.current ??= draft?.memory.read();
    look();
  });
  useEffect(() => {
    look();
    return onSecondChance(lookAgain);
  }, [look, lookAgain, isSaving]);

  return {
    isSaving,
    /** Lifts the guard of a screen that asks before it is left: `useDiscardQuestion(isChanged && !isSaved)`. */
    isSaved,
    /** Gives whether it is saved. */
    save: (input: Input) => {
      let found: Item | undefined;
      const send = async () => {
        interrupted.current = undefined;
        if (id !== undefined) return creation.update!(id, input);
        found = await createOnce(client, memory, creation, input);
        return undefined;
      };
      return save(send, {draft, onSaved: () => onSaved?.(input, found)});
    },
  };
}
