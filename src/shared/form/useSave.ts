import type {ApolloClient, DocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {atom, getDefaultStore, useAtom, useAtomValue} from 'jotai';
import {useCallback, useEffect, useId, useRef, useState} from 'react';

import {isLoginOver} from '@/core/graphql/loginInForce';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useConst} from '@/core/react/useConst';
import {useIsOpen} from '@/core/react/useIsOpen';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {appReloadLocks} from '@/core/updates';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {isGone} from '@/shared/errors';
import {Toast} from '@/ui';

import type {Draft} from './draft';
import {hideFailuresOfOthers, showFailure} from './failures';
import {type Attempt, deliver, newAttempt} from './saving';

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
   * The id of what is saved, where the same screen may come to show another one: a notification opens a second client. Each has
   * its own lock and its own tries, and an answer for the one doesn't touch the other.
   */
  about?: string;
  /**
   * Names it for the whole app, where its screen may be left while it is being saved and opened anew: the key of its draft, say.
   * Both have the same lock and the same tries then, and it isn't sent twice.
   */
  sharedAs?: string;
}

interface SaveSteps {
  /** Looks whether the server holds by now what was asked of it, when the answer was lost. */
  hasArrived?: () => Promise<boolean>;
  /** Runs once the data is saved, wherever the user is by then: it tells and counts, and moves nobody. */
  onSaved?: () => void;
  /** Cleared once it is saved, unless it has changed since the press. */
  draft?: Draft;
  /** Offered beside the failure, for as long as the screen is there. */
  onTryAgain?: () => void;
  /**
   * Who has left is offered to send the same again. False where the caller brings back what has failed. 'always' where what was
   * entered stands on no screen any more: the offer comes wherever the user is, and stays when they go on.
   */
  offersLater?: boolean | 'always';
}

/** Who has left the screen has nothing else to get it back by. */
const LATE_OFFER_MS = 15_000;

/** How the saves of a screen go, by what is saved. */
const openSavings = () => ({
  attempts: new Map<string, Attempt>(),
  failures: new Map<string, {toast: string; isOffer: boolean}>(),
  underWay: atom<readonly string[]>([]),
});

type Savings = ReturnType<typeof openSavings>;

/** By their names, each login's own: another person's screens have nothing to do with them. */
const shared = new WeakMap<ApolloClient, Map<string, Savings>>();

function getSavings(client: ApolloClient, sharedAs: string | undefined) {
  if (!sharedAs) return openSavings();
  const own = shared.get(client) ?? new Map<string, Savings>();
  shared.set(client, own);
  const savings = own.get(sharedAs) ?? openSavings();
  own.set(sharedAs, savings);
  return savings;
}

/** Whether what is `sharedAs` this is being saved, on whichever screen. */
export function useIsBeingSaved(sharedAs: string) {
  const client = useApolloClient();
  return useAtomValue(getSavings(client, sharedAs).underWay, {store: getDefaultStore()}).length > 0;
}

/** `useSave` for several things side by side, each known by its id: the rows of a list, the messages of a chat. */
export function useSaveEach({module, tags, failureTitle, changes = [], once = false, about, sharedAs}: SaveOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const isOpen = useIsOpen();
  const shown = useRef(about);
  const {attempts, failures, underWay} = useConst(() => getSavings(client, sharedAs));
  const [saving, setSaving] = useAtom(underWay, {store: getDefaultStore()});
  const done = useConst(() => new Set<string>());
  const [saved, setSaved] = useState<readonly string[]>([]);
  useEffect(() => {
    shown.current = about;
    return () => {
      for (const {toast, isOffer} of failures.values()) if (isOffer) Toast.hide(toast);
    };
  }, [about, failures]);
  useEffect(hideFailuresOfOthers, [client]);
  const isShown = (id: string) => isOpen() && (shown.current ?? id) === id;
  const lock = useId();

  const tellFailure = (id: string, error: unknown, onTryAgain: (() => void) | undefined, duration?: number) => {
    const press = ({hide}: {hide: () => void}) => {
      hide();
      onTryAgain?.();
    };
    const toast = showFailure(client, {
      title:
        (typeof failureTitle === 'function' ? failureTitle(error) : failureTitle) ??
        t(isGone(error) ? 'error.gone' : 'common.error_occured'),
      actionButton: onTryAgain && {label: t('common.try_again'), onPress: press},
      duration,
    });
    failures.set(id, {toast, isOffer: Boolean(onTryAgain) && !duration});
  };

  const save = async (id: string, send: () => Promise<unknown>, steps: SaveSteps = {}): Promise<boolean> => {
    // A press may come before the last one has been drawn.
    if (getDefaultStore().get(underWay).includes(id) || (once && done.has(id))) return false;
    const attempt = attempts.get(id) ?? newAttempt();
    attempts.set(id, attempt);
    appReloadLocks.add(lock + id);
    setSaving(current => [...current, id]);
    // What it said is out of date as soon as the user tries again.
    const failure = failures.get(id);
    if (failure) Toast.hide(failure.toast);
    const {hasArrived, draft, onSaved, onTryAgain, offersLater = true} = steps;
    const report = (error: unknown) => crashReports.captureException(error, {tags: {...tags, module}});
    try {
      const entered = JSON.stringify(draft?.read());
      await deliver(attempt, send, hasArrived);
      attempts.delete(id);
      done.add(id);
      setSaved(current => [...current, id]);
      try {
        if (draft && JSON.stringify(draft.read()) === entered) draft.clear();
        if (!isLoginOver(client)) onSaved?.();
      } catch (error) {
        // Saved is saved: sent again it would be there twice.
        report(error);
      }
      return true;
    } catch (error) {
      // The next person is told nothing, and sends nothing in their name.
      if (isLoginOver(client)) return false;
      report(error);
      if (offersLater !== 'always' && (isShown(id) || !offersLater)) {
        tellFailure(id, error, isShown(id) ? onTryAgain : undefined);
        return false;
      }
      // Whoever waits for the outcome gets that of the next try.
      return new Promise(resolve => {
        const end = setTimeout(resolve, LATE_OFFER_MS, false);
        const tryAgain = () => {
          clearTimeout(end);
          resolve(save(id, send, steps));
        };
        tellFailure(id, error, tryAgain, LATE_OFFER_MS);
      });
    } finally {
      if (changes.length > 0) void refetchShown(client, changes);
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

/**
 * `useSave` for a screen that has done its work once the data is saved: it closes then, or, if another screen lies over it,
 * when it comes to the front again. Until it has gone it saves nothing more. When the save fails it stays, with what was typed.
 */
export function useSaveAndClose(options: Omit<SaveOptions, 'once'>) {
  const {isSaving, isSaved, save} = useSave({...options, once: true});
  const navigation = useNavigation();
  const wayOut = useRef<() => void>(undefined);
  useClosing(isSaved, () => (wayOut.current ?? navigation.goBack)());

  /** `close` leads away by another road than one screen back. */
  const saveAndClose = (send: () => Promise<unknown>, {close, ...steps}: SaveSteps & {close?: () => void} = {}) => {
    wayOut.current = close;
    return save(send, steps);
  };

  /** `isSaved` lifts the guard of a screen that asks before it is left: `useDiscardQuestion(isChanged && !isSaved)`. */
  return {isSaving, isSaved, saveAndClose};
}

/** Closes the screen, or leads away by `close`, once it has done its work and is in front. Who has left it is moved nowhere. */
export function useClosing(isDone: boolean, close?: () => void) {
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
