import {milliseconds} from 'date-fns';
import {z} from 'zod';

import {timestamp, withFields} from '@/core/storage/schemas';
import {storedRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import {OLD_UNFINISHED_FORMS_KEY} from '@/core/storageKeys';
import {i18n} from '@/i18n';
import {isEqual, type PendingCreate} from '@/shared/form';
import {isFileMissing, type PickedMedia} from '@/shared/media';
import {Toast} from '@/ui';

import type {FormStep} from '../model/CoachFormContext';
import type {FormAnswers} from '../model/form.types';

/** Check-in answers are stale after a day. */
const EXPIRES_AFTER = {hours: 24};

export interface UnfinishedForm {
  /** Only changed answers. The others may be edited elsewhere in the meantime. */
  answers: FormAnswers;
  /** By question id. */
  pictures: Record<string, PickedMedia>;
  step: number;
  startAt: number;
  sending?: PendingCreate<FormAnswers>;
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

const legacyForms = storedRecord(
  OLD_UNFINISHED_FORMS_KEY,
  z.record(z.string(), z.looseObject({keptAt: z.number()})),
  {},
);

/** Older versions stored the drafts of all clients in one record, which is deleted after the first migration. */
function migrateLegacyForm(id: string, profileId: string) {
  const form = legacyForms.read()[`${profileId} ${id}`];
  legacyForms.remove();
  return form && Date.now() - form.keptAt < milliseconds(EXPIRES_AFTER) ? form : undefined;
}

/** The draft of a form, by form id. Survives a restart, and is deleted when the form is submitted or discarded. */
export const unfinishedForm = userRecord('COACH_FORM', formSchema.nullable(), null, {
  expiresAfter: EXPIRES_AFTER,
  migrate: migrateLegacyForm,
});

/**
 * Returns the pending request if it was sent only once and nothing has changed since. The server may already have it.
 */
export const getUnchangedRequest = ({answers, pictures, sending}: UnfinishedForm) =>
  sending?.sent.length === 1 && isEqual(sending.entered, {answers, pictures}) ? sending : undefined;

/** Removes photos that the system has deleted meanwhile, warns the client, and goes back to the first missing one. */
export async function removeMissingPictures(form: UnfinishedForm, steps: readonly FormStep[]): Promise<UnfinishedForm> {
  const pictures = await Promise.all(
    Object.entries(form.pictures).map(async ([id, picture]) => ({
      id,
      picture,
      isMissing: await isFileMissing(picture.uri),
    })),
  );
  const missing = new Set(pictures.filter(({isMissing}) => isMissing).map(({id}) => id));
  if (missing.size === 0) return form;
  Toast.show({status: 'warning', title: i18n.t('mobile:common.lost_file.image')});
  const isAvailable = ([id]: [string, unknown]) => !missing.has(id);
  const firstStep = steps.findIndex(({questions}) => questions?.some(({id}) => missing.has(id)));
  return {
    ...form,
    answers: Object.fromEntries(Object.entries(form.answers).filter(isAvailable)),
    pictures: Object.fromEntries(Object.entries(form.pictures).filter(isAvailable)),
    step: firstStep < 0 ? form.step : Math.min(form.step, firstStep),
  };
}
