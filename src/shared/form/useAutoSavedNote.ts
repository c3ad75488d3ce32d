import {useApolloClient} from '@apollo/client/react';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useEffect, useRef, useState} from 'react';
import {z} from 'zod';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {onRetryTriggered} from '@/core/retryTrigger';
import type {StoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Toast} from '@/ui';

import {assertSuccess} from './createOnce';
import {showFailure} from './failures';

const keptNoteSchema = z.object({
  text: z.string(),
  /** What the note may say on the server without anybody else's doing: what it said when the typing began, and what was sent since. */
  from: z.array(z.string()),
});

type KeptNote = z.infer<typeof keptNoteSchema>;
type Kept = StoredRecord<KeptNote | null>;

/**
 * Keeps what was typed in notes and isn't saved yet, made once beside its room: `const unsavedNote = noteDraftRecord('ENTRY_NOTE')`,
 * then `unsavedNote(entryId)` for `useAutoSavedNote`. `migrate` as for `userRecord`.
 */
export const noteDraftRecord = (name: string, migrate?: Parameters<typeof userRecord>[3]['migrate']) =>
  userRecord<KeptNote | null>(name, keptNoteSchema.nullable(), null, {expiresAfter: {days: 30}, migrate});

interface KeptNoteOptions {
  /** Of a `noteDraftRecord`, named by what the note is about. */
  kept: Kept;
  /** The note as the screen knows it. */
  stored: string | null | undefined;
  /** Asks for the note as the server has it now, best with `queryUncached`: somebody else may have changed it. */
  load: () => Promise<string | null | undefined>;
  /** Sets the whole text. It may be sent twice: `context: {canRetry: true}`. */
  send: (text: string) => Promise<unknown>;
  /** The place in the code, for the report of a failure. */
  module: string;
}

interface SavingState {
  loading: boolean;
  hasSaved: boolean;
  error?: unknown;
  /** What somebody else has written since the typing began. Until the user has chosen, nothing is sent. */
  theirs?: string;
}

/** How a note's save goes. It outlives the field: what closes in the middle and opens again goes on with it. */
const openSaving = () => ({
  state: atom<SavingState>({loading: false, hasSaved: false}),
  last: Promise.resolve(),
  /** The last text that the server took from here. */
  saved: undefined as string | undefined,
  withdrawFailure: () => {},
});

const savings = new WeakMap<Kept, ReturnType<typeof openSaving>>();

function getSaving(kept: Kept) {
  const saving = savings.get(kept) ?? openSaving();
  savings.set(kept, saving);
  return saving;
}

/** Blanks around a note are nobody's words, and not every server keeps them. */
const isSameText = (one: string, other: string) => one.trim() === other.trim();

/**
 * For a note that saves itself, `<InputAutoSave label={…} {...useAutoSavedNote({…})} />`: what was typed stays on the phone until the
 * server has it. One save follows the other, always with the newest text. One that has failed is told, and tried again when
 * the network returns, with "Try again", and by the field that opens next. Where somebody else has changed the note since the
 * typing began, nothing is sent, and the field offers both texts.
 */
export function useAutoSavedNote({kept, stored, load, send, module}: KeptNoteOptions) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const saving = getSaving(kept);
  const {theirs, ...state} = useAtomValue(saving.state, {store: getDefaultStore()});
  const [earlier] = useState(kept.read);
  /** The field shows what was typed here, whatever the server says by now. */
  const showsOwn = useRef(earlier !== null);

  const sendNewest = async (isTold: boolean) => {
    saving.withdrawFailure();
    const note = kept.read();
    // Nobody's note is sent in the name of the next person.
    if (!note || hasLoginEnded(client)) return;
    const {text, from} = note;
    const setState = (next: Partial<SavingState>) =>
      getDefaultStore().set(saving.state, {loading: false, hasSaved: false, ...next});
    setState({loading: true, theirs: getDefaultStore().get(saving.state).theirs});
    try {
      const now = (await load()) ?? '';
      if (now.trim() && ![text, ...from].some(known => isSameText(known, now))) return setState({theirs: now});
      // Its answer may get lost.
      kept.write({text: kept.read()?.text ?? text, from: [...new Set([...from, text])]});
      assertSuccess(await send(text));
      saving.saved = text;
      const newest = kept.read();
      if (newest && newest.text !== text) kept.write({...newest, from: [text]});
      else kept.remove();
      setState({hasSaved: true});
    } catch (error) {
      setState({error});
      crashReports.captureException(error, {tags: {module}});
      if (hasLoginEnded(client)) return;
      const stopWaiting = onRetryTriggered(() => save(false));
      const toast =
        isTold &&
        showFailure(client, {
          title: t('error.something_went_wrong'),
          actionButton: {label: t('common.try_again'), onPress: () => save()},
        });
      saving.withdrawFailure = () => {
        stopWaiting();
        if (toast) Toast.hide(toast);
      };
    }
  };
  const save = (isTold = true) => {
    saving.last = saving.last.then(() => sendNewest(isTold));
  };

  useEffect(() => {
    if (earlier !== null) save();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when the field opens
  }, []);

  return {
    ...state,
    defaultText: earlier?.text ?? stored,
    onChangeText: (text: string) => {
      const shown = (showsOwn.current ? saving.saved : undefined) ?? stored ?? '';
      showsOwn.current = true;
      kept.write({text, from: kept.read()?.from ?? [shown]});
    },
    onSave: () => save(),
    theirs,
    onChoose: (text: string) => {
      kept.write({text, from: [theirs ?? '']});
      save();
    },
  };
}
