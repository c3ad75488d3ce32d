import {type ComponentType, useEffect, useMemo, useState} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {Text, XStack, YStack} from '@/ui';
import {useIsFieldLocked} from '@/ui/inputs/FieldLock';

import type {BlockProps, BlockValidation} from '../model/blockProps';
import type {FormAnswers, FormBlock} from '../model/form.types';
import {getActiveQuestions, searchBlockQuestionByType} from '../model/questions';

import {CoachFormBlockComponentMap, redesignedBlockComponentMap} from './blockComponentMaps';
import {CoachFormBlockHeader} from './BlockHeading';
import {validateBlock} from './blockSchema';

interface CoachFormBlockProps extends Pick<
  BlockProps,
  'block' | 'formData' | 'onFormDataChanged' | 'onQuestionFormDataChanged'
> {
  /** For use outside a running form. Called on mount and when the validity changes. */
  onFormDataValidityChanged?: (isValid: boolean) => void;
}

/** A step of the onboarding questionnaire. Also works outside a `CoachFormProvider`. */
export const CoachFormBlock = (props: CoachFormBlockProps) => (
  <>
    <CoachFormBlockHeader block={props.block} />
    <FirstGenerationContent {...props} />
  </>
);

/** Falls back to the original component if a block type has no redesigned one. */
export function CoachFormBlock_Redesign(props: CoachFormBlockProps) {
  const {type} = props.block;
  const RedesignedBlock = type && redesignedBlockComponentMap[type];
  return RedesignedBlock ? (
    <BlockContent {...props} Component={RedesignedBlock} />
  ) : (
    <FirstGenerationContent {...props} />
  );
}

/** The original components need a wrapping row, in which narrow questions sit side by side. */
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
  // `FieldLock` doesn't stop screen readers, a drag that has begun, or a sheet or search that is already open.
  const isLocked = useIsFieldLocked();
  const changeAll = useLatestCallback(isLocked ? undefined : props.onFormDataChanged);
  const changeAnswer = useLatestCallback(isLocked ? undefined : props.onQuestionFormDataChanged);
  const activeQuestions = useMemo(() => getActiveQuestions(block.questions), [block]);
  const findQuestionByType = useMemo(() => searchBlockQuestionByType(activeQuestions), [activeQuestions]);
  const validation = useMemo(() => validateBlock(block, formData), [block, formData]);
  const displayedValidation = useDelayedMinErrors(validation, formData);
  const {isValid} = validation;
  useEffect(() => onFormDataValidityChanged?.(isValid), [isValid, onFormDataValidityChanged]);
  return (
    <Component
      // Reset the state if the next block has the same type.
      key={block.id}
      {...props}
      onFormDataChanged={changeAll}
      onQuestionFormDataChanged={changeAnswer}
      activeQuestions={activeQuestions}
      findQuestionByType={findQuestionByType}
      validation={displayedValidation}
      country={country}
    />
  );
}

const VALIDATION_DELAY_MS = 800;

/** Delays "too small" errors while the client types: the first digit of any height is below the minimum. */
function useDelayedMinErrors(validation: BlockValidation, formData: FormAnswers): BlockValidation {
  const [debouncedFormData, setDebouncedFormData] = useState(formData);
  const isTyping = debouncedFormData !== formData;
  useEffect(() => {
    if (!isTyping) return;
    const timer = setTimeout(setDebouncedFormData, VALIDATION_DELAY_MS, formData);
    return () => clearTimeout(timer);
  }, [isTyping, formData]);
  return useMemo(() => {
    if (!isTyping) return validation;
    const {isValid, questionErrors} = validation;
    return {isValid, questionErrors: path => ({...questionErrors(path), min: undefined})};
  }, [isTyping, validation]);
}

/** `CoachFormProvider` removes unsupported blocks, so this only appears outside a running form. */
const NotImplemented = ({block}: {block: FormBlock}) => (
  <YStack fg={1}>
    <Text>{`Block type: "${block.type}" is not implemented`}</Text>
  </YStack>
);
