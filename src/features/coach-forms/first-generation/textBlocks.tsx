/*
 * Blocks that ask for a free text and render nothing when they find no question. Three of them
 * share one component, which looks the question up by its type.
 */
import {useMobileTranslation} from '@/i18n';

import type {BlockProps} from '../model/blockProps';

import {CoachFormBuilderMultiline} from './CoachFormBuilderMultiline';

function TextQuestionBlock(props: BlockProps) {
  const question = props.findQuestionByType('multiLineText');
  return question ? <CoachFormBuilderMultiline {...props} question={question} /> : null;
}

export const BadHabitsBlock = TextQuestionBlock;
export const GoodHabitsBlock = TextQuestionBlock;
export const TrainingEquipmentBlock = TextQuestionBlock;

/**
 * Takes the block's first question by position, and adds a translated placeholder.
 */
export function MultilineTextBlock(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.multiline_text'});
  const question = props.block.questions?.[0];
  return question ? (
    <CoachFormBuilderMultiline {...props} question={question} placeholder={t('add_your_answer')} />
  ) : null;
}
