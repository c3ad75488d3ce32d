import {FormBlockType} from '@/api/schemaTypes.generated';

import type {FormAnswers, FormVersion} from '../../model/form.types';
import {getSteps} from '../formProgress';

/** Ignores child blocks. */
const findFormBlockByType = ({sections}: FormVersion, type: FormBlockType) =>
  sections?.some(({blocks}) => blocks?.some(block => block.type === type)) ?? false;

export const formHasBodyMeasurementBlock = (formVersion: FormVersion) =>
  findFormBlockByType(formVersion, FormBlockType.BodyMeasurement);

export function getPictureQuestions({sections}: FormVersion) {
  const blocks = getSteps(sections ?? []).filter(({type}) => type === FormBlockType.ProgressPictures);
  return new Set(blocks.flatMap(({questions}) => questions?.map(({id}) => id) ?? []));
}

interface AnswersToSend {
  formVersion: FormVersion;
  formData: FormAnswers;
  storedAnswers: FormAnswers;
  /** File ids of new photos by question id. */
  uploadedPictures: Record<string, string>;
}

/** Photos are sent as file ids, so file names and URLs are left out. An empty text clears a stored answer. */
export function getAnswersToSend({formVersion, formData, storedAnswers, uploadedPictures}: AnswersToSend): FormAnswers {
  const pictures = getPictureQuestions(formVersion);
  const hasAnswer = (answer: string[] | null | undefined) => Boolean(answer?.some(Boolean));
  const clearedIds = Object.keys(storedAnswers).filter(id => hasAnswer(storedAnswers[id]) && !hasAnswer(formData[id]));
  const answers = {...formData, ...Object.fromEntries(clearedIds.map(id => [id, ['']]))};
  return {
    ...Object.fromEntries(Object.entries(answers).filter(([id]) => !pictures.has(id))),
    ...Object.fromEntries(Object.entries(uploadedPictures).map(([id, fileId]) => [id, [fileId]])),
  };
}
