/*
 * Loads the published health assessment for a language and prepares its sections for display. The
 * sections get an introduction, while the form version is passed on as it was received.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {FormBlockType} from '@/api/schemaTypes.generated';
import type {FormBlock, FormSection} from '@/features/coach-forms/engine';
import {type Translate, useMobileTranslation} from '@/i18n';

import {getHealthAssessment, getPublishedFormVariables, HEALTH_ASSESSMENT_DATA_QUERY} from './healthAssessmentForm';

/** Adds an introduction as the first step. */
export function useHealthAssessmentData(locale: string) {
  const {t} = useMobileTranslation({keyPrefix: 'health_assessment'});
  const {data, loading, error, refetch} = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: getPublishedFormVariables(locale),
    // Cache updates from other screens must not change a form while the user fills it in.
    fetchPolicy: 'no-cache',
  });
  const formVersion = getHealthAssessment(data);
  // Memoized so that the sections keep their identity until the form or the translation changes.
  // Without a form the result is undefined, which makes `hasData` false.
  const sections = useMemo(() => formVersion?.sections && addIntroBlock(formVersion.sections, t), [formVersion, t]);
  return {
    loading,
    error,
    hasError: Boolean(error),
    hasData: !loading && !error && Boolean(sections?.length),
    sections,
    /** Unchanged, without the introduction. */
    formVersion,
    // A failed refetch rejects its promise. Catching it avoids an unhandled rejection, and the
    // failure is still reported through `error`.
    refetch: () => void refetch().catch(() => undefined),
  };
}

export function addIntroBlock(sections: readonly FormSection[], t: Translate): readonly FormSection[] {
  const intro: FormBlock = {
    id: '',
    type: FormBlockType.Text,
    title: t('intro_block.title'),
    description: t('intro_block.description'),
    required: false,
    questions: [],
    childBlocks: [],
  };
  // Copies the first section instead of changing the query result. Blocks [a, b] become [intro, a,
  // b], and later sections stay the same objects. An empty list stays empty, without an
  // introduction.
  return sections.map((section, index) =>
    index === 0 ? {...section, blocks: [intro, ...(section.blocks ?? [])]} : section,
  );
}
