import type {PageKeysOptions} from './usePageKeys.types';

/** The arrow keys, for those who have a mouse in place of a finger. A phone has neither. */
export const usePageKeys = (_options: PageKeysOptions) => undefined;
