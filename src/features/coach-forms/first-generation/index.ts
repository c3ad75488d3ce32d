import type {BlockComponents} from '../model/blockProps';

/** The components of this folder for the onboarding questionnaire. */
export const firstGenerationBlocks: BlockComponents = {};
