import type {FormBlockType} from '@/api/schemaTypes.generated';

import * as blocks from '../blocks';
import * as firstGeneration from '../first-generation';
import type {BlockComponents} from '../model/blockProps';

/** The onboarding questionnaire's blocks. */
export const CoachFormBlockComponentMap: BlockComponents = {
  ...blocks.firstGenerationBlocks,
  ...firstGeneration.firstGenerationBlocks,
};

/** The blocks of check-ins, surveys and health assessments. */
export const redesignedBlockComponentMap: BlockComponents = blocks.redesignedBlocks;

export const isSupportedBlock = ({type}: {type: FormBlockType | null}) =>
  type !== null && (type in CoachFormBlockComponentMap || type in redesignedBlockComponentMap);
