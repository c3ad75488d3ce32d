import type {OperationVariables} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';

import {createOnce, findCreated, isEqual, type ItemCreation, type PendingCreateStore} from './createOnce';
import type {PersistedDraft} from './draft';
import {getFormKey, openPendingCreateStore, type SaveOptions, useCloseWhenDone, useSave} from './useSave';

interface SaveItemOptions<Input, Data, Variables extends OperationVariables, Item extends {id: string}>
  extends
    ItemCreation<Input, Data, Variables, Item>,
    Pick<SaveOptions, 'module' | 'failureTitle' | 'changes' | 'itemKey'> {
  /** Id of the item being edited. A new item has none; pass `itemKey` if it needs its own lock. */
  id?: string;
  /** Keeps the input through a restart. Use it for forms that take more than a minute to fill in. */
  draft?: PersistedDraft;
  /**
   * Runs after the save, even if the user has left the screen: show toasts and track events here, but don't navigate. `found` is the
   * item if it was found on the server after a lost response. After a restart, `input` is JSON: dates are strings.
   */
  onSaved?: (input: NoInfer<Input>, found?: NoInfer<Item>) => void;
  /** Replaces going back one screen. False keeps the screen open for the next item. */
  close?: false | (() => void);
}

/**
 * Creates or updates the item of a form, and closes the screen:
 *
 *     const draft = useFormDraft(methods, unsavedEntry(id));
 *     const {isSaving, save} = useSaveItem({
 *       module: 'JournalEntryScreen',
 *       draft,
 *       id, // undefined for a new entry
 *       create: (input: EntryInput) => client.mutate({mutation: CreateEntryDocument, variables: {input}}),
 *       update: (id, input) =>
 *         client.mutate({mutation: UpdateEntryDocument, variables: {id, input}, context: {canRetry: true}}),
 *       // To find a new entry if the response was lost:
 *       query: JournalScreen_EntriesDocument,
 *       variables: {},
 *       items: ({me}) => me?.profile?.entries,
 *       isSame: (entry, input) => entry.text === input.text,
 *       onSaved: () => Toast.show({status: 'success', title: t('journal.saved')}),
 *     });
 *     useConfirmDiscard(isChanged && !isSaving, {onDiscard: draft.clear});
 *     const submit = methods.handleSubmit(save);
 *
 * After an error the form stays open with its input. A retry after a lost response doesn't create a second item: it finds and
 * updates the first one. With a `draft`, this also works after a restart. `changes` defaults to `query`.
 */
export function useSaveItem<Input, Data, Variables extends OperationVariables, Item extends {id: string}>({
  id,
  itemKey = id,
  draft,
  onSaved,
  close,
  module,
  failureTitle,
  changes,
  ...creation
}: SaveItemOptions<Input, Data, Variables, Item>) {
  const client = useApolloClient();
  const navigation = useNavigation();
  const lockKey = getFormKey({draft, module, itemKey});
  const formStore = useConst(() => openPendingCreateStore(client, lockKey));
  const pendingCreate: PendingCreateStore<Input> = draft
    ? {...draft.pendingCreate, write: pending => draft.pendingCreate.write({entered: draft.read(), ...pending})}
    : formStore;
  const {isSaving, isSaved, save} = useSave({
    module,
    failureTitle,
    changes: changes ?? [creation.query],
    once: close !== false,
    itemKey,
    draft,
    lockKey,
  });
  useCloseWhenDone(isSaved && close !== false, close || undefined);

  /** An earlier save may have succeeded although its response was lost or the app was killed. */
  const checkEarlierSave = useLatestCallback(async () => {
    const pending = pendingCreate.read();
    // After several attempts with different input, the user has to save again to choose the final version.
    if (!draft || id !== undefined || isSaving || pending?.sent.length !== 1) return;
    // A screen on top may be about to add something to this form.
    const isUnchanged = () =>
      navigation.isFocused() && pendingCreate.read() === pending && isEqual(draft.read(), pending.entered);
    if (!isUnchanged()) return;
    const found = await findCreated<Input, Data, Variables, Item>(client, pending, creation).catch(() => undefined);
    if (!found || !isUnchanged() || hasLoginEnded(client)) return;
    // Nothing left to send: run the usual steps after a save.
    void save(async () => pendingCreate.remove?.(), {onSaved: () => onSaved?.(pending.sent[0]!, found)});
  });
  useEffect(() => {
    checkEarlierSave();
    return onRetryTriggered(checkEarlierSave);
  }, [checkEarlierSave]);

  return {
    /** Stays true until the screen has closed, so that `useConfirmDiscard(isChanged && !isSaving)` doesn't ask. */
    isSaving,
    /** For screens that stay open after the save. */
    isSaved,
    /** Resolves to whether the item was saved. */
    save: (input: Input) => {
      let found: Item | undefined;
      const send = async () => {
        if (id !== undefined) {
          // If the response is lost, the item may have these values when the draft is restored.
          const sent = draft?.pendingCreate.read()?.sent ?? [];
          draft?.pendingCreate.write({sent: [...sent, draft.read()], known: []});
          return creation.update!(id, input);
        }
        found = await createOnce(client, pendingCreate, creation, input);
        return undefined;
      };
      return save(send, {onSaved: () => onSaved?.(input, found)});
    },
  };
}
