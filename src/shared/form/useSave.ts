import type {ApolloClient, DocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {atom, getDefaultStore, useAtom, useAtomValue} from 'jotai';
import {useCallback, useEffect, useId, useLayoutEffect, useMemo, useRef, useState} from 'react';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {appReloadLocks} from '@/core/updates';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {isNotFound} from '@/shared/errors';
import {Toast} from '@/ui';

import {type AnyPendingCreateStore, createPendingCreateStore} from './createOnce';
import type {Draft} from './draft';
import {hideFailuresOfEndedLogins, showFailure} from './failureToasts';
import {type Attempt, createAttempt, sendUnlessDone} from './sendUnlessDone';

export interface SaveOptions {
  /** Tag for crash reports. */
  module: string;
  /** More tags for crash reports. */
  tags?: Record<string, string>;
  /** Title of the error toast. The default says that an error occurred, or that the item no longer exists. */
  failureTitle?: string | ((error: unknown) => string | undefined);
  /** Queries that the save affects. Open screens refetch them, also after an error, because the response may have been lost. */
  changes?: readonly DocumentNode[];
  /** Ignores further saves after a success. */
  once?: boolean;
  /**
   * Id of the item being edited. Each item has its own lock and retry state, so a late response doesn't affect the item that the
   * screen shows now.
   */
  itemKey?: string;
  /** Cleared after the save. */
  draft?: Draft;
  /** For input that isn't locked during the save, such as a workout's sets. If it changes, the draft is kept and the form stays open. */
  canDraftChange?: boolean;
  /** All `useSave` calls with the same key share their lock and retry state. */
  lockKey?: string;
}

interface SaveSteps {
  /** After a lost response: checks whether the server has saved the change. */
  isApplied?: () => Promise<boolean>;
  /** Runs after the save, even if the user has left the screen: show toasts and track events here, but don't navigate. */
  onSaved?: () => void;
  /** Adds "Try again" to the error toast while the screen is open. */
  onTryAgain?: () => void;
  /**
   * Offers "Try again" if the save fails after the user has left the screen. False if the caller restores the input itself. 'always'
   * if no screen shows the input any more: the offer then appears on, and stays across, all screens.
   */
  retryAfterLeave?: boolean | 'always';
}

/** Longer than other toasts: once the user has left the screen, this is the only way to retry. */
const RETRY_OFFER_MS = 15_000;

/** A mounted screen that may show the item being saved. */
interface OpenForm {
  shows: (id: string) => boolean;
  readDraft: () => string | undefined;
  /** Clears the draft and lets the screen close. */
  finish: (id: string) => void;
}

const createSaveState = () => ({
  attempts: new Map<string, Attempt>(),
  failures: new Map<string, {toast: string; closesWithScreen: boolean}>(),
  pending: atom<readonly string[]>([]),
  openForms: new Set<OpenForm>(),
  /** The latest attempt of a `useSaveItem` without a draft. */
  latestCreate: createPendingCreateStore(),
});

type SaveState = ReturnType<typeof createSaveState>;

/** By login, then by `lockKey`. The next user shares nothing with the previous one. */
const saveStates = new WeakMap<ApolloClient, Map<string, SaveState>>();

function getSaveState(client: ApolloClient, lockKey: string | undefined) {
  if (!lockKey) return createSaveState();
  const own = saveStates.get(client) ?? new Map<string, SaveState>();
  saveStates.set(client, own);
  const state = own.get(lockKey) ?? createSaveState();
  own.set(lockKey, state);
  return state;
}

/** The same for all screens that show the same form for the same item. */
export const getFormKey = ({draft, module, itemKey = ''}: Pick<SaveOptions, 'draft' | 'module' | 'itemKey'>) =>
  draft?.key ?? `${module} ${itemKey}`;

/**
 * For a form without a draft. An attempt of an earlier form may have been saved, and the user may have seen the item in a list. So
 * only an equal input counts as a retry.
 */
export function openPendingCreateStore(client: ApolloClient, lockKey: string): AnyPendingCreateStore {
  const {latestCreate} = getSaveState(client, lockKey);
  const own = createPendingCreateStore();
  const readEarlier = () => {
    const earlier = latestCreate.read();
    return earlier && {...earlier, sent: []};
  };
  return {
    read: () => own.read() ?? readEarlier(),
    write: pending => {
      own.write(pending);
      latestCreate.write(pending);
    },
    remove: () => {
      own.remove();
      latestCreate.remove();
    },
  };
}

/** Whether any screen is saving with this `lockKey`. */
export function useIsBeingSaved(lockKey: string) {
  const client = useApolloClient();
  return useAtomValue(getSaveState(client, lockKey).pending, {store: getDefaultStore()}).length > 0;
}

/** `useSave` for several items in parallel, each with its own id: the rows of a list, the messages of a chat. */
export function useSaveEach({
  module,
  tags,
  failureTitle,
  changes = [],
  once = false,
  itemKey,
  draft,
  canDraftChange = false,
  lockKey,
}: SaveOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {attempts, failures, pending, openForms} = useMemo(() => getSaveState(client, lockKey), [client, lockKey]);
  const [saving, setSaving] = useAtom(pending, {store: getDefaultStore()});
  const done = useConst(() => new Set<string>());
  const [saved, setSaved] = useState<readonly string[]>([]);
  const lock = useId();

  const readDraft = () => (canDraftChange ? JSON.stringify(draft?.read()) : undefined);
  const latest = useRef({itemKey, draft, readDraft});
  const form = useConst<OpenForm>(() => ({
    shows: id => (latest.current.itemKey ?? id) === id,
    readDraft: () => latest.current.readDraft(),
    finish: id => {
      latest.current.draft?.clear();
      done.add(id);
      setSaved(current => [...current, id]);
    },
  }));
  useLayoutEffect(() => {
    latest.current = {itemKey, draft, readDraft};
  });
  useLayoutEffect(() => {
    openForms.add(form);
    return () => void openForms.delete(form);
  }, [openForms, form]);
  useEffect(() => {
    // The form is open again with its draft and its own button.
    if (draft) for (const {toast} of failures.values()) Toast.hide(toast);
    return () => {
      for (const {toast, closesWithScreen} of failures.values()) if (closesWithScreen) Toast.hide(toast);
    };
    // oxlint-disable-next-line react/exhaustive-deps -- `draft` may be a new object on every render
  }, [itemKey, failures]);
  useEffect(hideFailuresOfEndedLogins, [client]);

  const showFailureToast = (id: string, error: unknown, onTryAgain: (() => void) | undefined, duration?: number) => {
    const press = ({hide}: {hide: () => void}) => {
      hide();
      onTryAgain?.();
    };
    const toast = showFailure(client, {
      title:
        (typeof failureTitle === 'function' ? failureTitle(error) : failureTitle) ??
        t(isNotFound(error) ? 'error.gone' : 'common.error_occured'),
      actionButton: onTryAgain && {label: t('common.try_again'), onPress: press},
      duration,
    });
    failures.set(id, {toast, closesWithScreen: Boolean(onTryAgain) && !duration});
  };

  const save = async (id: string, send: () => Promise<unknown>, steps: SaveSteps = {}): Promise<boolean> => {
    // A second tap can arrive before the re-render.
    if (getDefaultStore().get(pending).includes(id) || (once && done.has(id))) return false;
    const attempt = attempts.get(id) ?? createAttempt();
    attempts.set(id, attempt);
    appReloadLocks.add(lock + id);
    setSaving(current => [...current, id]);
    const failure = failures.get(id);
    if (failure) Toast.hide(failure.toast);
    failures.delete(id);
    const {isApplied, onSaved, onTryAgain, retryAfterLeave = true} = steps;
    const report = (error: unknown) => crashReports.captureException(error, {tags: {...tags, module}});
    try {
      const entered = readDraft();
      await sendUnlessDone(attempt, send, isApplied);
      attempts.delete(id);
      try {
        // Compare all first: `finish` clears the draft, which they may share.
        const finished = [...openForms].filter(one => one.shows(id) && one.readDraft() === entered);
        if (readDraft() === entered) draft?.clear();
        for (const one of finished) one.finish(id);
        if (!hasLoginEnded(client)) onSaved?.();
      } catch (error) {
        // Already saved. An error in `onSaved` must not trigger a retry.
        report(error);
      }
      return true;
    } catch (error) {
      // The user has logged out. Don't show the error to the next one.
      if (hasLoginEnded(client)) return false;
      report(error);
      const isShown = openForms.has(form) && form.shows(id);
      const isReopened = draft !== undefined && [...openForms].some(one => one.shows(id));
      if (retryAfterLeave !== 'always' && (isShown || isReopened || !retryAfterLeave)) {
        showFailureToast(id, error, isShown ? onTryAgain : undefined);
        return false;
      }
      // The caller gets the result of the retry.
      return new Promise(resolve => {
        const end = setTimeout(() => {
          failures.delete(id);
          resolve(false);
        }, RETRY_OFFER_MS);
        const tryAgain = () => {
          clearTimeout(end);
          resolve(save(id, send, steps));
        };
        showFailureToast(id, error, tryAgain, RETRY_OFFER_MS);
      });
    } finally {
      if (changes.length > 0) void refetchActive(client, changes);
      appReloadLocks.delete(lock + id);
      setSaving(current => current.filter(other => other !== id));
    }
  };
  return {saving, saved, save};
}

/**
 * `save(send)` ignores further calls until `send` has finished. It shows and reports errors, and resolves to whether the data was
 * saved.
 */
export function useSave({itemKey = '', ...options}: SaveOptions) {
  const {saving, saved, save} = useSaveEach({...options, itemKey});
  const isSaved = saved.includes(itemKey);
  return {
    isSaving: saving.includes(itemKey) || (isSaved && options.once === true),
    isSaved,
    save: (send: () => Promise<unknown>, steps?: SaveSteps) => save(itemKey, send, steps),
  };
}

interface SaveAndCloseOptions extends Omit<SaveOptions, 'once' | 'lockKey'> {
  /** One screen back, if not given. */
  close?: () => void;
}

/**
 * `useSave` for a form. The screen closes after the save or, if another screen is on top, as soon as it is focused again. After an
 * error it stays open with its input. A form that is reopened during the save also shows `isSaving`, and closes too.
 */
export function useSaveAndClose({close, ...options}: SaveAndCloseOptions) {
  const {isSaving, isSaved, save} = useSave({...options, lockKey: getFormKey(options), once: true});
  useCloseWhenDone(isSaved, close);
  /** `isSaving` stays true until the screen has closed. */
  return {isSaving, save};
}

/** Closes the screen, or calls `close`, once `isDone` is true and the screen is focused. */
export function useCloseWhenDone(isDone: boolean, close?: () => void) {
  const navigation = useNavigation();
  const hasLeft = useRef(false);
  const leave = useLatestCallback(() => {
    // The user may just have gone back.
    if (hasLeft.current || !navigation.isFocused()) return;
    hasLeft.current = true;
    (close ?? navigation.goBack)();
  });
  useFocusEffect(
    useCallback(() => {
      // Runs after the other effects of this render, so that `useConfirmDiscard` no longer asks.
      if (isDone) queueMicrotask(leave);
      else hasLeft.current = false;
    }, [isDone, leave]),
  );
}
