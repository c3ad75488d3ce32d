import {useApolloClient} from '@apollo/client/react';
import {useEffect, useState} from 'react';

import {useConst} from '@/core/react/useConst';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {findCreated, isEqual} from '@/shared/form';
import {Toast} from '@/ui';

import type {FormKeeping, RunningCoachForm} from '../model/CoachFormContext';
import type {FormAnswers, FormSection, FormVersion} from '../model/form.types';
import {openDelivery} from '../model/formDelivery';

import {getSteps} from './formProgress';
import {useNewCheckIn} from './submission/useNewCheckIn';
import {getSentAsIs, type UnfinishedForm, unfinishedForm, withoutLostPictures} from './unfinishedForms';

interface UnfinishedFormOptions {
  id: string;
  formVersion: FormVersion;
  sections: readonly FormSection[];
}

/**
 * What the phone has kept of the form. It is known at once, unless there are pictures to look for, or it was on its way when the
 * app ended: a check-in that has arrived is told, and the next one begins afresh.
 */
export function useUnfinishedForm({id, formVersion, sections}: UnfinishedFormOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'questionnaire'});
  const record = unfinishedForm(id);
  const [kept] = useState(() => record.read() ?? undefined);
  const mustLook = kept !== undefined && (getSentAsIs(kept) !== undefined || Object.keys(kept.pictures).length > 0);
  const [state, setState] = useState({isKnown: !mustLook, form: kept});
  const client = useApolloClient();
  const newCheckIn = useNewCheckIn(formVersion);
  const isOpen = useIsMounted();

  const look = async (form: UnfinishedForm) => {
    const sending = getSentAsIs(form);
    // Without an answer it hasn't arrived.
    const found = sending && (await findCreated(client, sending, newCheckIn).catch(() => undefined));
    if (!found) return withoutLostPictures(form, getSteps(sections));
    record.remove();
    if (isOpen()) Toast.show({status: 'success', title: t('check_in_completed')});
    return undefined;
  };
  useEffect(() => {
    if (kept && mustLook) void look(kept).then(form => setState({isKnown: true, form}));
    // oxlint-disable-next-line react/exhaustive-deps -- once, before the form is shown
  }, []);
  return state;
}

interface KeepingOptions extends Pick<RunningCoachForm, 'startAt' | 'stepper' | 'formData' | 'progressPicturesData'> {
  id: string;
  /** What the form has begun with, and the answers that it would have had otherwise. */
  unfinished: UnfinishedForm | undefined;
  storedAnswers: FormAnswers;
}

const getChanges = (answers: FormAnswers, stored: FormAnswers): FormAnswers =>
  Object.fromEntries(Object.entries(answers).filter(([id, answer]) => !isEqual(answer, stored[id])));

/** Keeps on the phone what the client has entered, until it is sent or given up. */
export function useFormAutosave({id, unfinished, storedAnswers, startAt, ...form}: KeepingOptions): FormKeeping {
  const {activeStep: step, completed} = form.stepper;
  const answers = form.formData.formData;
  const pictures = form.progressPicturesData.data;
  const {key, write, change, remove: forget} = unfinishedForm(id);
  const delivery = useConst(() => openDelivery(key, unfinished));
  const isOpen = useIsMounted();
  const entered = {answers: getChanges(answers, storedAnswers), pictures};
  const keep = useLatestCallback(() => write({...entered, step, startAt, sending: delivery.readSending()}));

  useEffect(() => {
    if (completed) forget();
    else if (answers !== storedAnswers) keep();
    // oxlint-disable-next-line react/exhaustive-deps -- whenever the client has entered something
  }, [answers, pictures, step, completed]);

  return {
    sending: {
      read: delivery.readSending,
      write: latest => {
        const sending = {entered, ...latest};
        delivery.writeSending(sending);
        if (isOpen()) keep();
        // Unless the user has discarded it
        else change(form => form && {...form, sending});
      },
    },
    delivery,
    key,
    forget,
  };
}
