import {useMobileTranslation} from '@/i18n';

import type {BlockProps} from '../model/blockProps';

import {CoachFormBuilderMultiline} from './CoachFormBuilderMultiline';

/** A question that is answered in the client's own words. */
function OwnWordsBlock(props: BlockProps) {
  const question = props.findQuestionByType('multiLineText');
  return question ? <CoachFormBuilderMultiline {...props} question={question} /> : null;
}

export const BadHabitsBlock = OwnWordsBlock;
export const GoodHabitsBlock = OwnWordsBlock;
export const TrainingEquipmentBlock = OwnWordsBlock;

/** The coach's own question. */
export function MultilineTextBlock(props: BlockProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.multiline_text'});
  const question = props.block.questions?.[0];
  return question ? (
    <CoachFormBuilderMultiline {...props} question={question} placeholder={t('add_your_answer')} />
  ) : null;
}
