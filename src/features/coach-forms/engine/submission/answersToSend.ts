import {FormBlockType} from '@/api/schemaTypes.generated';

import type {FormAnswers, FormVersion} from '../../model/form.types';
import {getSteps} from '../formProgress';

/** Whether one of the form's steps asks this; child blocks don't count. */
const findFormBlockByType = ({sections}: FormVersion, type: FormBlockType) =>
  sections?.some(({blocks}) => blocks?.some(block => block.type === type)) ?? false;

export const formHasBodyMeasurementBlock = (formVersion: FormVersion) =>
  findFormBlockByType(formVersion, FormBlockType.BodyMeasurement);

/** The ids of the questions that are answered with a picture. */
export function getPictureQuestions({sections}: FormVersion) {
  const blocks = getSteps(sections ?? []).filter(({type}) => type === FormBlockType.ProgressPictures);
  return new Set(blocks.flatMap(({questions}) => questions?.map(({id}) => id) ?? []));
}

interface AnswersToSend {
  formVersion: FormVersion;
  formData: FormAnswers;
  /** The sent answers that are being changed. */
  storedAnswers: FormAnswers;
  /** The id of each newly picked picture by its question. */
  uploadedPictures: Record<string, string>;
}

/**
 * What the client has answered, in the server's words. A picture travels as the id of its file: what else stands for one, such
 * as its name or the address of a stored one, stays here. Where a stored answer was taken back, an empty text replaces it.
 */
export function getAnswersToSend({formVersion, formData, storedAnswers, uploadedPictures}: AnswersToSend): FormAnswers {
  const pictures = getPictureQuestions(formVersion);
  const hasAnswer = (answer: string[] | null | undefined) => Boolean(answer?.some(Boolean));
  const takenBack = Object.keys(storedAnswers).filter(id => hasAnswer(storedAnswers[id]) && !hasAnswer(formData[id]));
  const answers = {...formData, ...Object.fromEntries(takenBack.map(id => [id, ['']]))};
  return {
    ...Object.fromEntries(Object.entries(answers).filter(([id]) => !pictures.has(id))),
    ...Object.fromEntries(Object.entries(uploadedPictures).map(([id, fileId]) => [id, [fileId]])),
  };
}
