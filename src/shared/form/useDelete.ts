import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog, Toast} from '@/ui';

import {assertSuccess, isOutcomeUnknown} from './createOnce';
import {type SaveOptions, useCloseWhenDone, useSaveEach} from './useSave';

interface DeleteOptions<Item extends {id: string}> extends Omit<SaveOptions, 'once' | 'itemKey'> {
  /** Texts of the confirmation dialog. Without them, the item is deleted at once. */
  confirmation?: {title: string; description?: string; submitLabel?: string};
  send: (item: Item) => Promise<unknown>;
  /** Checks on the server, with `queryUncached`, after a lost response or an error. Return false if unknown. */
  isDeleted: (item: Item) => Promise<boolean>;
  /** Title of the success toast. */
  deletedTitle?: string;
  /** Removes the item from cached lists and tracks the event. Runs even if the user has left the screen, so don't navigate. */
  onDeleted?: (item: Item) => void;
  /** Id of the item that the screen shows. The screen closes after deleting it, so call the hook in the screen component. */
  screenItemId?: string;
}

/** `remove(item)` confirms, deletes and shows the result. Several items can be deleted in parallel. */
export function useDelete<Item extends {id: string}>({
  confirmation,
  send,
  isDeleted,
  deletedTitle,
  onDeleted,
  screenItemId,
  ...options
}: DeleteOptions<Item>) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // The deleted item can disappear from the screen's data before the screen closes.
  const [itemId, setItemId] = useState(screenItemId);
  if (screenItemId !== undefined && screenItemId !== itemId) setItemId(screenItemId);
  // `useSave` would say that the item no longer exists, but `isDeleted` has just found it.
  const failureTitle = options.failureTitle ?? t('error_occured');
  const {saving, saved, save} = useSaveEach({...options, failureTitle, itemKey: itemId, once: true});
  const isClosing = itemId !== undefined && saved.includes(itemId);
  useCloseWhenDone(isClosing);

  /** Counts as success if someone else has already deleted the item, whatever error the server returns. */
  const sendUnlessDeleted = async (item: Item) => {
    try {
      assertSuccess(await send(item));
    } catch (error) {
      if (isOutcomeUnknown(error) || !(await isDeleted(item).catch(() => false))) throw error;
    }
  };
  const deleteNow = (item: Item) =>
    save(item.id, () => sendUnlessDeleted(item), {
      isApplied: () => isDeleted(item),
      onSaved: () => {
        onDeleted?.(item);
        if (deletedTitle) Toast.show({status: 'success', title: deletedTitle});
      },
    });
  const remove = (item: Item) => {
    if (!confirmation) return void deleteNow(item);
    Dialog.show({
      submitLabel: t('delete'),
      ...confirmation,
      variant: 'destructive',
      cancelLabel: t('cancel'),
      onSubmit: () => void deleteNow(item),
    });
  };
  return {isDeleting: saving.length > 0 || isClosing, remove};
}
