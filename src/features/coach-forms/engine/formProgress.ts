import type {FormStep} from '../model/CoachFormContext';
import type {FormBlock, FormSection} from '../model/form.types';

/** Each block is followed by its child blocks. */
export const withChildBlocks = (blocks: readonly FormBlock[] | null | undefined) =>
  blocks?.flatMap(block => [block, ...(block.childBlocks ?? [])]) ?? [];

export const getSteps = (sections: readonly FormSection[]): FormStep[] =>
  sections.flatMap(section => withChildBlocks(section.blocks).map(block => ({...block, section})));

/** The first and the last section seem shorter, so that the start is quick and the end near. */
const AT_THE_EDGE = 2 / 3;

function getSectionWeight(index: number, count: number) {
  if (count < 3) return 1 / count;
  const isAtTheEdge = index === 0 || index === count - 1;
  return (isAtTheEdge ? AT_THE_EDGE : 1) / (count - 2 + 2 * AT_THE_EDGE);
}

/** The share of the form that lies before a section, from 0 to 1. */
export const getWeightedSectionProgress = (index: number, count: number) =>
  Array.from({length: index}, (_, before) => getSectionWeight(before, count)).reduce((sum, weight) => sum + weight, 0);

interface Position {
  currentBlock: FormBlock | undefined;
  sections: readonly FormSection[];
}

/** How much of the form is done with the current step, from 0 to 1. */
export function determineWeightedProgress({currentBlock, sections}: Position) {
  if (!currentBlock) return 1;
  const isCurrent = ({id}: FormBlock) => id === currentBlock.id;
  const index = sections.findIndex(({blocks}) => withChildBlocks(blocks).some(isCurrent));
  const blocks = withChildBlocks(sections[index]?.blocks);
  const share = (blocks.findIndex(isCurrent) + 1) / blocks.length;
  return getWeightedSectionProgress(index, sections.length) + share * getSectionWeight(index, sections.length);
}
