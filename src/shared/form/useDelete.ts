import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog, Toast} from '@/ui';

import {assertSuccess, isOutcomeUnknown} from './createOnce';
import {type SaveOptions, useCloseWhenDone, useSaveEach} from './useSave';

interface DeleteOptions<Item extends {id: string}> extends Omit<SaveOptions, 'once' | 'about'> {
  /** Without it nothing is asked. */
  question?: {title: string; description?: string; submitLabel?: string};
  send: (item: Item) => Promise<unknown>;
  /** Looks on the server, with `queryUncached`, when the answer was lost or a refusal. False where it can't tell. */
  isGone: (item: Item) => Promise<boolean>;
  /** What the user reads once it is gone. */
  deletedTitle?: string;
  /** Takes it off the lists and counts it. Runs wherever the user is by then, and moves nobody. */
  onDeleted?: (item: Item) => void;
  /** The id of what the screen shows: once that is gone, it closes. Call the hook in the screen, not in a part that goes too. */
  closesWith?: string;
}

/**
 * `remove(item)` asks, deletes and tells. Something that the server has kept is never called deleted, nor is something that has
 * gone called kept. Several can go side by side, each once.
 */
export function useDelete<Item extends {id: string}>({
  question,
  send,
  isGone,
  deletedTitle,
  onDeleted,
  closesWith,
  ...options
}: DeleteOptions<Item>) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // What is gone may have left the screen's data before the screen closes.
  const [shown, setShown] = useState(closesWith);
  if (closesWith !== undefined && closesWith !== shown) setShown(closesWith);
  // What the server calls gone, though it still lists it, was not deleted.
  const failureTitle = options.failureTitle ?? t('error_occured');
  const {saving, saved, save} = useSaveEach({...options, failureTitle, about: shown, once: true});
  const isClosing = shown !== undefined && saved.includes(shown);
  useCloseWhenDone(isClosing);

  /** What somebody else has deleted is gone, whatever words the server refuses with. */
  const sendOrMiss = async (item: Item) => {
    try {
      assertSuccess(await send(item));
    } catch (error) {
      if (isOutcomeUnknown(error) || !(await isGone(item).catch(() => false))) throw error;
    }
  };
  const removeNow = (item: Item) =>
    save(item.id, () => sendOrMiss(item), {
      isApplied: () => isGone(item),
      onSaved: () => {
        onDeleted?.(item);
        if (deletedTitle) Toast.show({status: 'success', title: deletedTitle});
      },
    });
  const remove = (item: Item) => {
    if (!question) return void removeNow(item);
    Dialog.show({
      submitLabel: t('delete'),
      ...question,
      variant: 'destructive',
      cancelLabel: t('cancel'),
      onSubmit: () => void removeNow(item),
    });
  };
  return {isDeleting: saving.length > 0 || isClosing, remove};
}
