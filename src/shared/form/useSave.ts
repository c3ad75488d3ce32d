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

import {newMemory} from './createOnce';
import type {Draft} from './draft';
import {hideFailuresOfOthers, showFailure} from './failures';
import {type Attempt, newAttempt, sendUnlessDone} from './saving';

export interface SaveOptions {
  /** The place in the code, for the report of a failure. */
  module: string;
  /** More about it for the report. */
  tags?: Record<string, string>;
  /** What the user reads when it fails, or what tells it of the error. "An error occurred" where not given, or that it is gone. */
  failureTitle?: string | ((error: unknown) => string | undefined);
  /** The queries whose answers the save changes. Open screens ask them again, also when the save's own answer is lost. */
  changes?: readonly DocumentNode[];
  /** After a success nothing is sent again. */
  once?: boolean;
  /**
   * The id of the item being edited. Each has its own lock and retry state, so a response for one client never affects another
   * that the same screen shows by then.
   */
  about?: string;
  /** Cleared once it is saved, unless it has changed since the save began. */
  draft?: Draft;
  /** Shares the lock and the retry state with every `useSave` of the same name. */
  lockKey?: string;
}

interface SaveSteps {
  /** Looks whether the server holds by now what was asked of it, when the answer was lost. */
  isApplied?: () => Promise<boolean>;
  /** Runs once the data is saved, wherever the user is by then: it tells and counts, and moves nobody. */
  onSaved?: () => void;
  /** Offered beside the failure, for as long as the screen is there. */
  onTryAgain?: () => void;
  /**
   * Who has left is offered to send the same again. False where the caller brings back what has failed. 'always' where what was
   * entered stands on no screen any more: the offer comes wherever the user is, and stays when they go on.
   */
  retryAfterLeave?: boolean | 'always';
}

/** Who has left the screen has nothing else to get it back by. */
const LATE_OFFER_MS = 15_000;

/** A mounted screen that shows what is being saved. */
interface OpenForm {
  shows: (id: string) => boolean;
  readDraft: () => string | undefined;
  /** Clears the draft and lets the screen close. */
  finish: (id: string) => void;
}

const createSaveState = () => ({
  attempts: new Map<string, Attempt>(),
  failures: new Map<string, {toast: string; hasButton: boolean; isLate: boolean}>(),
  underWay: atom<readonly string[]>([]),
  openForms: new Set<OpenForm>(),
  /** For `useSaveItem`, where no draft keeps it. */
  memory: newMemory(),
});

type SaveState = ReturnType<typeof createSaveState>;

/** By login, then by name. The next user shares nothing with the previous one. */
const shared = new WeakMap<ApolloClient, Map<string, SaveState>>();

function getSaveState(client: ApolloClient, lockKey: string | undefined) {
  if (!lockKey) return createSaveState();
  const own = shared.get(client) ?? new Map<string, SaveState>();
  shared.set(client, own);
  const state = own.get(lockKey) ?? createSaveState();
  own.set(lockKey, state);
  return state;
}

/** The same for every screen that shows the same form for the same item. */
export const getFormKey = ({draft, module, about = ''}: Pick<SaveOptions, 'draft' | 'module' | 'about'>) =>
  draft?.key ?? `${module} ${about}`;

/** For a form without a draft: what it knows of its pending save. A form that is opened later starts without it. */
export function openSaveMemory(client: ApolloClient, lockKey: string) {
  const {memory, failures, underWay} = getSaveState(client, lockKey);
  if (failures.size === 0 && getDefaultStore().get(underWay).length === 0) memory.remove();
  return memory;
}

/** Whether what is `lockKey` this is being saved, on whichever screen. */
export function useIsBeingSaved(lockKey: string) {
  const client = useApolloClient();
  return useAtomValue(getSaveState(client, lockKey).underWay, {store: getDefaultStore()}).length > 0;
}

const snapshot = (draft: Draft | undefined) => JSON.stringify(draft?.read());

/** `useSave` for several things side by side, each known by its id: the rows of a list, the messages of a chat. */
export function useSaveEach({
  module,
  tags,
  failureTitle,
  changes = [],
  once = false,
  about,
  draft,
  lockKey,
}: SaveOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {attempts, failures, underWay, openForms} = useMemo(() => getSaveState(client, lockKey), [client, lockKey]);
  const [saving, setSaving] = useAtom(underWay, {store: getDefaultStore()});
  const done = useConst(() => new Set<string>());
  const [saved, setSaved] = useState<readonly string[]>([]);
  const lock = useId();

  const latest = useRef({about, draft});
  const form = useConst<OpenForm>(() => ({
    shows: id => (latest.current.about ?? id) === id,
    readDraft: () => snapshot(latest.current.draft),
    finish: id => {
      latest.current.draft?.clear();
      done.add(id);
      setSaved(current => [...current, id]);
    },
  }));
  useLayoutEffect(() => {
    latest.current = {about, draft};
  });
  useLayoutEffect(() => {
    openForms.add(form);
    return () => void openForms.delete(form);
  }, [openForms, form]);
  useEffect(() => {
    // The draft is back in the form, and so is its button.
    if (draft) for (const {toast} of failures.values()) Toast.hide(toast);
    return () => {
      for (const [id, {toast, hasButton, isLate}] of failures) {
        if (isLate) continue;
        if (hasButton) Toast.hide(toast);
        failures.delete(id);
      }
    };
    // oxlint-disable-next-line react/exhaustive-deps -- `draft` may be a new object on every render
  }, [about, failures]);
  useEffect(hideFailuresOfOthers, [client]);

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
    failures.set(id, {toast, hasButton: Boolean(onTryAgain), isLate: Boolean(duration)});
  };

  const save = async (id: string, send: () => Promise<unknown>, steps: SaveSteps = {}): Promise<boolean> => {
    // A second press can come before the first one has been drawn.
    if (getDefaultStore().get(underWay).includes(id) || (once && done.has(id))) return false;
    const attempt = attempts.get(id) ?? newAttempt();
    attempts.set(id, attempt);
    appReloadLocks.add(lock + id);
    setSaving(current => [...current, id]);
    const failure = failures.get(id);
    if (failure) Toast.hide(failure.toast);
    failures.delete(id);
    const {isApplied, onSaved, onTryAgain, retryAfterLeave = true} = steps;
    const report = (error: unknown) => crashReports.captureException(error, {tags: {...tags, module}});
    try {
      const entered = snapshot(draft);
      await sendUnlessDone(attempt, send, isApplied);
      attempts.delete(id);
      try {
        // Compared before any of them clears the draft, which they may share.
        const finished = [...openForms].filter(one => one.shows(id) && one.readDraft() === entered);
        if (snapshot(draft) === entered) draft?.clear();
        for (const one of finished) one.finish(id);
        if (!hasLoginEnded(client)) onSaved?.();
      } catch (error) {
        // Already saved: an error here must not lead to a retry.
        report(error);
      }
      return true;
    } catch (error) {
      // The user has logged out. Neither show the error to the next one nor send anything in their name.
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
        }, LATE_OFFER_MS);
        const tryAgain = () => {
          clearTimeout(end);
          resolve(save(id, send, steps));
        };
        showFailureToast(id, error, tryAgain, LATE_OFFER_MS);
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
 * `save(send)` sends what the user entered: one press, one write, however often the button or the keyboard's Enter is
 * pressed. It tells and reports a failure, and gives whether the data is saved.
 */
export function useSave({about = '', ...options}: SaveOptions) {
  const {saving, saved, save} = useSaveEach({...options, about});
  const isSaved = saved.includes(about);
  return {
    isSaving: saving.includes(about) || (isSaved && options.once === true),
    isSaved,
    save: (send: () => Promise<unknown>, steps?: SaveSteps) => save(about, send, steps),
  };
}

interface SaveAndCloseOptions extends Omit<SaveOptions, 'once' | 'sharedAs'> {
  /** One screen back, if not given. */
  close?: () => void;
}

/**
 * `useSave` for a form: its screen closes once the data is saved or, if another screen lies on top, when it comes to the front
 * again. When the save fails it stays, with everything that was typed. A form that is reopened during the save is the same form:
 * `isSaving` is true, and it closes too.
 */
export function useSaveAndClose({close, ...options}: SaveAndCloseOptions) {
  const {isSaving, isSaved, save} = useSave({...options, lockKey: getFormKey(options), once: true});
  useCloseWhenDone(isSaved, close);
  /** `isSaving` stays true until the screen has closed. */
  return {isSaving, save};
}

/** Closes the screen, or leads away by `close`, once it has done its work and is in front. Who has left it is moved nowhere. */
export function useCloseWhenDone(isDone: boolean, close?: () => void) {
  const navigation = useNavigation();
  const leave = useLatestCallback(close ?? navigation.goBack);
  const hasLeft = useRef(false);
  useFocusEffect(
    useCallback(() => {
      // After this render's other effects: by then whatever asks before the screen is left knows that there is nothing to ask.
      if (isDone && !hasLeft.current) queueMicrotask(leave);
      hasLeft.current = isDone;
    }, [isDone, leave]),
  );
}
