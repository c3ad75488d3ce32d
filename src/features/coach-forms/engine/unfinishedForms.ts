import {UNFINISHED_FORMS_KEY} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';
import {localFiles} from '@/platform/localFiles';
import type {PickedMedia} from '@/shared/media';

import type {FormStep} from '../model/CoachFormContext';
import type {FormAnswers} from '../model/form.types';

/** A check-in tells how the client is now: what is older is asked afresh. */
const KEPT_FOR_MS = 24 * 60 * 60 * 1000;

export interface UnfinishedForm {
  answers: FormAnswers;
  /** By question. */
  pictures: Record<string, PickedMedia>;
  step: number;
  /** When the form was opened, in milliseconds. */
  startAt: number;
  /** The server may have these answers already, should its own have been lost. */
  isSent?: boolean;
}

type KeptForms = Record<string, UnfinishedForm & {keptAt: number}>;

function readAll(): KeptForms {
  const forms = JSON.parse(keyValueStore.get(UNFINISHED_FORMS_KEY) ?? '{}') as KeptForms;
  return Object.fromEntries(Object.entries(forms).filter(([, {keptAt}]) => Date.now() - keptAt < KEPT_FOR_MS));
}
const writeAll = (forms: KeptForms) => keyValueStore.set(UNFINISHED_FORMS_KEY, JSON.stringify(forms));

/** What clients are filling in, by an id for the client and the form. It outlives the app, until the form is sent or left. */
export const unfinishedForms = {
  read: (id: string): UnfinishedForm | undefined => readAll()[id],
  keep: (id: string, form: UnfinishedForm) => writeAll({...readAll(), [id]: {...form, keptAt: Date.now()}}),
  remove: (id: string) => {
    const {[id]: removed, ...others} = readAll();
    if (removed) writeAll(others);
  },
};

const isGone = async ({uri}: PickedMedia) => (await localFiles.getSize(uri).catch(() => null)) === null;

/** The phone may have cleared pictures away meanwhile: then the form goes on where the first of them was asked for. */
export async function withoutLostPictures(form: UnfinishedForm, steps: readonly FormStep[]): Promise<UnfinishedForm> {
  const pictures = await Promise.all(
    Object.entries(form.pictures).map(async ([id, picture]) => ({id, picture, isLost: await isGone(picture)})),
  );
  const lost = new Set(pictures.filter(({isLost}) => isLost).map(({id}) => id));
  if (lost.size === 0) return form;
  const isKept = ([id]: [string, unknown]) => !lost.has(id);
  const firstStep = steps.findIndex(({questions}) => questions?.some(({id}) => lost.has(id)));
  return {
    ...form,
    answers: Object.fromEntries(Object.entries(form.answers).filter(isKept)),
    pictures: Object.fromEntries(Object.entries(form.pictures).filter(isKept)),
    step: firstStep < 0 ? form.step : Math.min(form.step, firstStep),
  };
}
