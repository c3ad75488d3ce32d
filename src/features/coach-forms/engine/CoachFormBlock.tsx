import {type ComponentType, useEffect, useMemo, useState} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {Text, XStack, YStack} from '@/ui';

import type {BlockProps, BlockValidation} from '../model/blockProps';
import type {FormAnswers, FormBlock} from '../model/form.types';
import {getActiveQuestions, searchBlockQuestionByType} from '../model/questions';

import {CoachFormBlockHeader} from './BlockHeading';
import {CoachFormBlockComponentMap, redesignedBlockComponentMap} from './blockComponentMaps';
import {validateBlock} from './blockSchema';

interface CoachFormBlockProps extends Pick<
  BlockProps,
  'block' | 'formData' | 'onFormDataChanged' | 'onQuestionFormDataChanged'
> {
  /** For callers without a running form: told whether the answers will do, and whenever that changes. */
  onFormDataValidityChanged?: (isValid: boolean) => void;
}

/** A step of the onboarding questionnaire. It also works without a running form, on a state of the caller's. */
export const CoachFormBlock = (props: CoachFormBlockProps) => (
  <>
    <CoachFormBlockHeader block={props.block} />
    <FirstGenerationContent {...props} />
  </>
);

/** A step of a check-in, a survey or a health assessment. Some types of block have only their first component. */
export function CoachFormBlock_Redesign(props: CoachFormBlockProps) {
  const {type} = props.block;
  const Own = type && redesignedBlockComponentMap[type];
  return Own ? <BlockContent {...props} Component={Own} /> : <FirstGenerationContent {...props} />;
}

/** The first components count on a row that wraps: two narrow questions stand side by side, a wide one takes 100 %. */
function FirstGenerationContent(props: CoachFormBlockProps) {
  const {type} = props.block;
  return (
    <XStack flexWrap="wrap" jc="space-between">
      <BlockContent {...props} Component={type ? CoachFormBlockComponentMap[type] : undefined} />
    </XStack>
  );
}

interface BlockContentProps extends CoachFormBlockProps {
  Component: ComponentType<BlockProps> | undefined;
}

function BlockContent({Component = NotImplemented, onFormDataValidityChanged, ...props}: BlockContentProps) {
  const {block, formData} = props;
  const {country} = useProfile();
  const activeQuestions = useMemo(() => getActiveQuestions(block.questions), [block]);
  const findQuestionByType = useMemo(() => searchBlockQuestionByType(activeQuestions), [activeQuestions]);
  const validation = useMemo(() => validateBlock(block, formData), [block, formData]);
  const shownValidation = useCalmValidation(validation, formData);
  const {isValid} = validation;
  useEffect(() => onFormDataValidityChanged?.(isValid), [isValid, onFormDataValidityChanged]);
  return (
    <Component
      // What was typed into one block must not show in the next of the same type.
      key={block.id}
      {...props}
      activeQuestions={activeQuestions}
      findQuestionByType={findQuestionByType}
      validation={shownValidation}
      country={country}
    />
  );
}

const TYPING_ENDS_IN_MS = 800;

/** The first digit of any height is too small a number: that is said once the typing has paused. */
function useCalmValidation(validation: BlockValidation, formData: FormAnswers): BlockValidation {
  const [settled, setSettled] = useState(formData);
  const isTyping = settled !== formData;
  useEffect(() => {
    if (!isTyping) return;
    const timer = setTimeout(setSettled, TYPING_ENDS_IN_MS, formData);
    return () => clearTimeout(timer);
  }, [isTyping, formData]);
  return useMemo(() => {
    if (!isTyping) return validation;
    const {isValid, questionErrors} = validation;
    return {isValid, questionErrors: path => ({...questionErrors(path), min: undefined})};
  }, [isTyping, validation]);
}

/** The provider leaves such blocks out of a running form. */
const NotImplemented = ({block}: {block: FormBlock}) => (
  <YStack fg={1}>
    <Text>{`Block type: "${block.type}" is not implemented`}</Text>
  </YStack>
);
