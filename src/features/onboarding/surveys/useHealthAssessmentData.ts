import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {FormBlockType} from '@/api/schemaTypes.generated';
import type {FormBlock, FormSection} from '@/features/coach-forms/engine';
import {useMobileTranslation} from '@/i18n';

import {getHealthAssessment, HEALTH_ASSESSMENT_DATA_QUERY, publishedIn} from './healthAssessmentForm';

/** The coach's published health assessment in this language, with a welcome as its first step. */
export function useHealthAssessmentData(locale: string) {
  const {t} = useMobileTranslation({keyPrefix: 'health_assessment'});
  const {data, loading, error, refetch} = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: publishedIn(locale),
    // Past the cache: nothing that another screen loads may change the form while it is being filled in.
    fetchPolicy: 'no-cache',
  });
  const formVersion = getHealthAssessment(data);
  const sections = useMemo(() => formVersion?.sections && addIntroBlock(formVersion.sections, t), [formVersion, t]);
  return {
    loading,
    error,
    hasError: Boolean(error),
    hasData: !loading && !error && Boolean(sections?.length),
    sections,
    /** As the server sent it, without the welcome: that asks nothing. */
    formVersion,
    refetch: () => void refetch().catch(() => undefined),
  };
}

export function addIntroBlock(sections: readonly FormSection[], t: (key: string) => string): readonly FormSection[] {
  const intro: FormBlock = {
    id: '',
    type: FormBlockType.Text,
    title: t('intro_block.title'),
    description: t('intro_block.description'),
    required: false,
    questions: [],
    childBlocks: [],
  };
  return sections.map((section, index) =>
    index === 0 ? {...section, blocks: [intro, ...(section.blocks ?? [])]} : section,
  );
}
