import {useEffect, useRef, useState} from 'react';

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

/** Keeps on the phone what the client has entered, until it is sent or given up. */
export function useFormKeeping({id, unfinished, storedAnswers, startAt, ...form}: KeepingOptions): FormKeeping {
  const {activeStep: step, completed} = form.stepper;
  const answers = form.formData.formData;
  const pictures = form.progressPicturesData.data;
  const lastTried = useRef(unfinished?.isSent ? unfinished.answers : undefined);
  const known = useRef(unfinished?.known ?? []);
  const isSent = () => lastTried.current === answers;
  const keep = () =>
    unfinishedForm(id).write({answers, pictures, step, startAt, isSent: isSent(), known: known.current});
  const forget = () => unfinishedForm(id).remove();

  useEffect(() => {
    if (completed) forget();
    else if (answers !== storedAnswers) keep();
    // oxlint-disable-next-line react/exhaustive-deps -- whenever the client has entered something
  }, [answers, pictures, step, completed]);

  return {
    isSent,
    get known() {
      return known.current;
    },
    markAsSent: (before = []) => {
      lastTried.current = answers;
      known.current = [...before];
      keep();
    },
    forget,
  };
}
