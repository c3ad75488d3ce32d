/*
 * Restores the draft of a form and keeps it up to date while the client fills it in.
 * `useUnfinishedForm` runs first and reports `isReady` once the draft can be used. Its result goes
 * to `useFormAutosave`, which saves on input and gives the submission a place to record its
 * pending request. That record is what the first hook checks after a restart.
 */
import {useApolloClient} from '@apollo/client/react';
import {useEffect, useState} from 'react';

import {useConst} from '@/core/react/useConst';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {findCreated, isEqual} from '@/shared/form';
import {Toast} from '@/ui';

import type {FormAutosave, RunningCoachForm} from '../model/CoachFormContext';
import type {FormAnswers, FormSection, FormVersion} from '../model/form.types';
import {getRequestQueue} from '../model/formRequestQueue';

import {getSteps} from './formProgress';
import {useNewCheckIn} from './submission/useNewCheckIn';
import {getUnchangedRequest, removeMissingPictures, type UnfinishedForm, unfinishedForm} from './unfinishedForms';

interface UnfinishedFormOptions {
  id: string;
  formVersion: FormVersion;
  sections: readonly FormSection[];
}

/** Loads the persisted draft. If the app closed during a submission, first checks whether the check-in has arrived. */
export function useUnfinishedForm({id, formVersion, sections}: UnfinishedFormOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'questionnaire'});
  const record = unfinishedForm(id);
  const [draft] = useState(() => record.read() ?? undefined);
  // Only a possibly delivered request or stored pictures need asynchronous work. Any other draft
  // is ready on the first render.
  const needsCheck =
    draft !== undefined && (getUnchangedRequest(draft) !== undefined || Object.keys(draft.pictures).length > 0);
  const [state, setState] = useState({isReady: !needsCheck, form: draft});
  const client = useApolloClient();
  const newCheckIn = useNewCheckIn(formVersion);
  const isMounted = useIsMounted();

  const checkDraft = async (form: UnfinishedForm) => {
    const sending = getUnchangedRequest(form);
    // Without a response, assume that it hasn't arrived.
    const found = sending && (await findCreated(client, sending, newCheckIn).catch(() => undefined));
    // Pictures matter only if the form is still to be filled in, so they are checked after the
    // search for the check-in.
    if (!found) return removeMissingPictures(form, getSteps(sections));
    // The record goes even if the screen has closed, or the delivered check-in would be offered
    // again. Only the message depends on the screen.
    record.remove();
    if (isMounted()) Toast.show({status: 'success', title: t('check_in_completed')});
    return undefined;
  };
  useEffect(() => {
    if (draft && needsCheck) void checkDraft(draft).then(form => setState({isReady: true, form}));
    // oxlint-disable-next-line react/exhaustive-deps -- once, before the form is displayed
  }, []);
  return state;
}

interface AutosaveOptions extends Pick<RunningCoachForm, 'startAt' | 'stepper' | 'formData' | 'progressPicturesData'> {
  id: string;
  /** The restored draft, and the submitted answers that are being edited. */
  unfinished: UnfinishedForm | undefined;
  storedAnswers: FormAnswers;
}

/**
 * With stored answers a: 1, b: 2 and current answers a: 1, b: 3, only b: 3 remains.
 */
const getChanges = (answers: FormAnswers, stored: FormAnswers): FormAnswers =>
  Object.fromEntries(Object.entries(answers).filter(([id, answer]) => !isEqual(answer, stored[id])));

/** Persists the client's input until the form is submitted or discarded. */
export function useFormAutosave({id, unfinished, storedAnswers, startAt, ...form}: AutosaveOptions): FormAutosave {
  const {activeStep: step, completed} = form.stepper;
  const answers = form.formData.formData;
  const pictures = form.progressPicturesData.data;
  const {key, write, change, remove: clear} = unfinishedForm(id);
  // The queue is looked up by the draft's key and starts from the restored draft, so it can
  // continue a request that was pending before.
  const requestQueue = useConst(() => getRequestQueue(key, unfinished));
  const isMounted = useIsMounted();
  const entered = {answers: getChanges(answers, storedAnswers), pictures};
  const save = useLatestCallback(() => write({...entered, step, startAt, sending: requestQueue.readSending()}));

  // Compares references: while the answers are still the stored object, moving between steps saves
  // nothing.
  useEffect(() => {
    if (completed) clear();
    else if (answers !== storedAnswers) save();
    // oxlint-disable-next-line react/exhaustive-deps -- save when the input changes
  }, [answers, pictures, step, completed]);

  return {
    sending: {
      read: requestQueue.readSending,
      // `entered` records the input at the time of sending, which `getUnchangedRequest` later
      // compares with the draft. The queue must be updated before `save`, which reads the request
      // back from it.
      write: latest => {
        const sending = {entered, ...latest};
        requestQueue.writeSending(sending);
        if (isMounted()) save();
        // Don't restore a discarded draft.
        else change(form => form && {...form, sending});
      },
    },
    requestQueue,
    key,
    clear,
    // Compares the stored draft with the input of the render that this function comes from, so a
    // draft that has changed since then stays.
    clearIfUnchanged: () =>
      change(form => (form && isEqual({answers: form.answers, pictures: form.pictures}, entered) ? null : form)),
  };
}
