import type {PageKeysOptions} from './usePageKeys.types';

/** The arrow keys and the focus, for those who have a mouse or a keyboard in place of a finger. A phone has neither. */
export const usePageKeys = (_options: PageKeysOptions) => undefined;
