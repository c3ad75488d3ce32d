import {useApolloClient} from '@apollo/client/react';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useEffect, useRef, useState} from 'react';

import {loginInForce} from '@/core/graphql/tokenHolder';
import {onSecondChance} from '@/core/secondChance';
import type {StoredRecord} from '@/core/storage/storedRecord';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Toast} from '@/ui';

import {deliver, newAttempt} from './saving';

type Kept = StoredRecord<string | null>;

interface KeptNoteOptions {
  /** What was typed and isn't saved yet: an `ownRecord` named by what the note is about, `null` where there is none. */
  kept: Kept;
  /** The note as the server knows it. */
  stored: string | null | undefined;
  /** Sets the whole text. It may be sent twice: `context: {isRepeatable: true}`. */
  send: (text: string) => Promise<unknown>;
  /** The place in the code, for the report of a failure. */
  module: string;
}

/** How a note's save goes. It outlives the field: what closes in the middle and opens again goes on with it. */
const openSaving = () => ({
  state: atom<{loading: boolean; hasSaved: boolean; error?: unknown}>({loading: false, hasSaved: false}),
  last: Promise.resolve(),
  withdrawFailure: () => {},
});

const savings = new WeakMap<Kept, ReturnType<typeof openSaving>>();

function getSaving(kept: Kept) {
  const saving = savings.get(kept) ?? openSaving();
  savings.set(kept, saving);
  return saving;
}

/**
 * For a note that saves itself, `<InputAutoSave label={…} {...useKeptNote({…})} />`: what was typed stays on the phone until the
 * server has it. One save follows the other, always with the newest text. One that has failed is told, and tried again when
 * the network returns, with "Try again", and by the field that opens next.
 */
export function useKeptNote({kept, stored, send, module}: KeptNoteOptions) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const saving = getSaving(kept);
  const state = useAtomValue(saving.state, {store: getDefaultStore()});
  const [earlier] = useState(kept.read);
  /** What the phone had no room for. */
  const unkept = useRef<string>(null);

  const readNewest = () => unkept.current ?? kept.read();
  const sendNewest = async (isTold: boolean) => {
    saving.withdrawFailure();
    const text = readNewest();
    // Requests carry the token in force: nobody's note is sent in the name of the next person.
    if (text === null || loginInForce.graphQLClient !== client) return;
    const setState = (next: Partial<typeof state>) =>
      getDefaultStore().set(saving.state, {loading: false, hasSaved: false, ...next});
    setState({loading: true});
    try {
      await deliver(client, newAttempt(), () => send(text), {});
      if (readNewest() === text) {
        unkept.current = null;
        kept.remove();
      }
      setState({hasSaved: true});
    } catch (error) {
      setState({error});
      crashReports.captureException(error, {tags: {module}});
      const stopWaiting = onSecondChance(() => save(false));
      const toast =
        isTold &&
        Toast.show({
          status: 'error',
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
    defaultText: earlier ?? stored,
    onChangeText: (text: string) => {
      unkept.current = kept.write(text) ? null : text;
    },
    onSave: () => save(),
  };
}
