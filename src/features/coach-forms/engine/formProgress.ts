import type {FormStep} from '../model/CoachFormContext';
import type {FormBlock, FormSection} from '../model/form.types';

/** Each block is followed by its child blocks. */
export const withChildBlocks = (blocks: readonly FormBlock[] | null | undefined) =>
  blocks?.flatMap(block => [block, ...(block.childBlocks ?? [])]) ?? [];

export const getSteps = (sections: readonly FormSection[]): FormStep[] =>
  sections.flatMap(section => withChildBlocks(section.blocks).map(block => ({...block, section})));

/** The first and last sections count less, so that progress is fast at the start and at the end. */
const EDGE_SECTION_WEIGHT = 2 / 3;

function getSectionWeight(index: number, count: number) {
  if (count < 3) return 1 / count;
  const isEdgeSection = index === 0 || index === count - 1;
  return (isEdgeSection ? EDGE_SECTION_WEIGHT : 1) / (count - 2 + 2 * EDGE_SECTION_WEIGHT);
}

/** Progress at the start of a section, from 0 to 1. */
export const getWeightedSectionProgress = (index: number, count: number) =>
  Array.from({length: index}, (_, before) => getSectionWeight(before, count)).reduce((sum, weight) => sum + weight, 0);

interface Position {
  currentBlock: FormBlock | undefined;
  sections: readonly FormSection[];
}

/** Progress including the current step, from 0 to 1. */
export function determineWeightedProgress({currentBlock, sections}: Position) {
  if (!currentBlock) return 1;
  const isCurrent = ({id}: FormBlock) => id === currentBlock.id;
  const index = sections.findIndex(({blocks}) => withChildBlocks(blocks).some(isCurrent));
  const blocks = withChildBlocks(sections[index]?.blocks);
  const share = (blocks.findIndex(isCurrent) + 1) / blocks.length;
  return getWeightedSectionProgress(index, sections.length) + share * getSectionWeight(index, sections.length);
}
