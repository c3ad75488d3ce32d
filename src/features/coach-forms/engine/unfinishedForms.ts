import {milliseconds} from 'date-fns';
import {z} from 'zod';

import {timestamp, withFields} from '@/core/storage/schemas';
import {storedRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {OLD_UNFINISHED_FORMS_KEY} from '@/core/storageKeys';
import {i18n} from '@/i18n';
import {isEqual, type Sending} from '@/shared/form';
import {isFileGone, type PickedMedia} from '@/shared/media';
import {Toast} from '@/ui';

import type {FormStep} from '../model/CoachFormContext';
import type {FormAnswers} from '../model/form.types';

/** A check-in tells how the client is now: what is older is asked afresh. */
const KEPT_FOR = {hours: 24};

export interface UnfinishedForm {
  /** Only what the client has changed: the rest of a sent check-in may be corrected meanwhile. */
  answers: FormAnswers;
  /** By question. */
  pictures: Record<string, PickedMedia>;
  step: number;
  /** When the form was opened, in milliseconds. */
  startAt: number;
  sending?: Sending<FormAnswers>;
}

const answersSchema: z.ZodType<FormAnswers> = z.record(z.string(), z.array(z.string()).nullable().catch(null));
const formSchema: z.ZodType<UnfinishedForm> = z.object({
  answers: answersSchema,
  pictures: z.record(z.string(), withFields<PickedMedia>(z.object({uri: z.string()}))),
  step: z.int().nonnegative().catch(0),
  startAt: timestamp,
  sending: z
    .object({sent: z.array(answersSchema), known: z.array(z.string()), entered: z.unknown().optional()})
    .optional(),
});

const oldForms = storedRecord(OLD_UNFINISHED_FORMS_KEY, z.record(z.string(), z.looseObject({keptAt: z.number()})), {});

/** Older versions kept the forms of all clients together. What they have left goes with the first form that is opened. */
function migrateLegacyForm(id: string, profileId: string) {
  const form = oldForms.read()[`${profileId} ${id}`];
  oldForms.remove();
  return form && Date.now() - form.keptAt < milliseconds(KEPT_FOR) ? form : undefined;
}

/** What the client is filling in, by an id for the form. It outlives the app, until the form is sent or left. */
export const unfinishedForm = userRecord('COACH_FORM', formSchema.nullable(), null, {
  expiresAfter: KEPT_FOR,
  migrate: migrateLegacyForm,
});

/** Just this has gone out, once, and nothing was changed since: the server may have it. */
export const getSentAsIs = ({answers, pictures, sending}: UnfinishedForm) =>
  sending?.sent.length === 1 && isEqual(sending.entered, {answers, pictures}) ? sending : undefined;

/** The phone may have cleared pictures away meanwhile: then it says so, and the form goes on where the first was asked for. */
export async function withoutLostPictures(form: UnfinishedForm, steps: readonly FormStep[]): Promise<UnfinishedForm> {
  const pictures = await Promise.all(
    Object.entries(form.pictures).map(async ([id, picture]) => ({id, picture, isLost: await isFileGone(picture.uri)})),
  );
  const lost = new Set(pictures.filter(({isLost}) => isLost).map(({id}) => id));
  if (lost.size === 0) return form;
  Toast.show({status: 'warning', title: i18n.t('mobile:common.lost_file.image')});
  const isKept = ([id]: [string, unknown]) => !lost.has(id);
  const firstStep = steps.findIndex(({questions}) => questions?.some(({id}) => lost.has(id)));
  return {
    ...form,
    answers: Object.fromEntries(Object.entries(form.answers).filter(isKept)),
    pictures: Object.fromEntries(Object.entries(form.pictures).filter(isKept)),
    step: firstStep < 0 ? form.step : Math.min(form.step, firstStep),
  };
}
