import {useEffect, useRef, useState} from 'react';

import {useIsOpen} from '@/core/react/useIsOpen';
import {useLatestCallback} from '@/core/react/useLatestCallback';

import type {FormKeeping, RunningCoachForm} from '../model/CoachFormContext';
import type {FormAnswers, FormSection} from '../model/form.types';

import {getSteps} from './formProgress';
import {type UnfinishedForm, unfinishedForm, withoutLostPictures} from './unfinishedForms';

/** What the phone has kept of the form. It is known at once, unless there are pictures to look for. */
export function useUnfinishedForm(id: string, sections: readonly FormSection[]) {
  const [kept] = useState(() => unfinishedForm(id).read() ?? undefined);
  const hasPictures = Object.keys(kept?.pictures ?? {}).length > 0;
  const [state, setState] = useState({isKnown: !hasPictures, form: kept});
  useEffect(() => {
    if (kept && hasPictures)
      void withoutLostPictures(kept, getSteps(sections)).then(form => setState({isKnown: true, form}));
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

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const getChanges = (answers: FormAnswers, stored: FormAnswers): FormAnswers =>
  Object.fromEntries(Object.entries(answers).filter(([id, answer]) => !isEqual(answer, stored[id])));

/** Keeps on the phone what the client has entered, until it is sent or given up. */
export function useFormKeeping({id, unfinished, storedAnswers, startAt, ...form}: KeepingOptions): FormKeeping {
  const {activeStep: step, completed} = form.stepper;
  const answers = form.formData.formData;
  const pictures = form.progressPicturesData.data;
  const sending = useRef(unfinished?.sending);
  const isOpen = useIsOpen();
  const keep = useLatestCallback(() => {
    const changes = getChanges(answers, storedAnswers);
    unfinishedForm(id).write({answers: changes, pictures, step, startAt, sending: sending.current});
  });
  const forget = () => unfinishedForm(id).remove();

  useEffect(() => {
    if (completed) forget();
    else if (answers !== storedAnswers) keep();
    // oxlint-disable-next-line react/exhaustive-deps -- whenever the client has entered something
  }, [answers, pictures, step, completed]);

  return {
    sending: {
      read: () => sending.current,
      write: latest => {
        sending.current = latest;
        // Who has left has given it up.
        if (isOpen()) keep();
      },
    },
    forget,
  };
}
