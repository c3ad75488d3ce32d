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
import {showFailure} from './failureToasts';

const noteDraftSchema = z.object({
  text: z.string(),
  /** The text that the user started from, and all that was sent since. If the server has another text, someone else changed it. */
  from: z.array(z.string()),
});

type NoteDraft = z.infer<typeof noteDraftSchema>;
type NoteDraftRecord = StoredRecord<NoteDraft | null>;

/**
 * Stores unsaved notes. Create it once per feature, `const unsavedNote = noteDraftRecord('ENTRY_NOTE')`, and pass
 * `unsavedNote(entryId)` to `useAutoSavedNote`. `migrate` works as in `userRecord`.
 */
export const noteDraftRecord = (name: string, migrate?: Parameters<typeof userRecord>[3]['migrate']) =>
  userRecord<NoteDraft | null>(name, noteDraftSchema.nullable(), null, {expiresAfter: {days: 30}, migrate});

interface AutoSavedNoteOptions {
  /** From `noteDraftRecord`. */
  record: NoteDraftRecord;
  /** The note's text in the screen's data. */
  savedText: string | null | undefined;
  /** Fetches the current text, best with `queryUncached`: someone else may have changed it. */
  load: () => Promise<string | null | undefined>;
  /** Replaces the text. Safe to retry, so pass `context: {canRetry: true}`. */
  send: (text: string) => Promise<unknown>;
  /** Tag for crash reports. */
  module: string;
}

interface NoteSaveState {
  loading: boolean;
  hasSaved: boolean;
  error?: unknown;
  /** Someone else's text, if it conflicts. Nothing is sent until the user has chosen. */
  theirs?: string;
}

/** Outlives the field, so that a field that is reopened during a save shows its state. */
const createNoteSave = () => ({
  state: atom<NoteSaveState>({loading: false, hasSaved: false}),
  last: Promise.resolve(),
  /** The last text that was saved from this phone. */
  saved: undefined as string | undefined,
  dismissFailure: () => {},
});

const noteSaves = new WeakMap<NoteDraftRecord, ReturnType<typeof createNoteSave>>();

function getNoteSave(record: NoteDraftRecord) {
  const saving = noteSaves.get(record) ?? createNoteSave();
  noteSaves.set(record, saving);
  return saving;
}

/** The server may trim the text. */
const isSameText = (one: string, other: string) => one.trim() === other.trim();

/**
 * Props for a note that saves itself: `<InputAutoSave label={…} {...useAutoSavedNote({…})} />`. The text stays on the phone until it
 * is saved. A failed save is retried when the network returns, when the field is opened again, and with "Try again". If someone else
 * has changed the note in the meantime, the user chooses between both texts.
 */
export function useAutoSavedNote({record, savedText, load, send, module}: AutoSavedNoteOptions) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const saving = getNoteSave(record);
  const {theirs, ...state} = useAtomValue(saving.state, {store: getDefaultStore()});
  const [restored] = useState(record.read);
  /** Whether the field displays the user's text, not `savedText`. */
  const showsOwnText = useRef(restored !== null);

  const sendLatest = async (showsError: boolean) => {
    saving.dismissFailure();
    const note = record.read();
    // Don't send the note under the next user's account.
    if (!note || hasLoginEnded(client)) return;
    const {text, from} = note;
    const setState = (next: Partial<NoteSaveState>) =>
      getDefaultStore().set(saving.state, {loading: false, hasSaved: false, ...next});
    setState({loading: true, theirs: getDefaultStore().get(saving.state).theirs});
    try {
      const serverText = (await load()) ?? '';
      if (serverText.trim() && ![text, ...from].some(known => isSameText(known, serverText)))
        return setState({theirs: serverText});
      // Add the text before sending: if the response is lost, it must not look like someone else's.
      record.write({text: record.read()?.text ?? text, from: [...new Set([...from, text])]});
      assertSuccess(await send(text));
      saving.saved = text;
      const latest = record.read();
      if (latest && latest.text !== text) record.write({...latest, from: [text]});
      else record.remove();
      setState({hasSaved: true});
    } catch (error) {
      setState({error});
      crashReports.captureException(error, {tags: {module}});
      if (hasLoginEnded(client)) return;
      const cancelRetry = onRetryTriggered(() => save(false));
      const toast =
        showsError &&
        showFailure(client, {
          title: t('error.something_went_wrong'),
          actionButton: {label: t('common.try_again'), onPress: () => save()},
        });
      saving.dismissFailure = () => {
        cancelRetry();
        if (toast) Toast.hide(toast);
      };
    }
  };
  const save = (showsError = true) => {
    saving.last = saving.last.then(() => sendLatest(showsError));
  };

  useEffect(() => {
    if (restored !== null) save();
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);

  return {
    ...state,
    defaultText: restored?.text ?? savedText,
    onChangeText: (text: string) => {
      const displayed = (showsOwnText.current ? saving.saved : undefined) ?? savedText ?? '';
      showsOwnText.current = true;
      record.write({text, from: record.read()?.from ?? [displayed]});
    },
    onSave: () => save(),
    theirs,
    onChoose: (text: string) => {
      record.write({text, from: [theirs ?? '']});
      save();
    },
  };
}
