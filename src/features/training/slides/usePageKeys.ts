import type {PageKeysOptions} from './usePageKeys.types';

/** Phones have no arrow keys. */
export const usePageKeys = (_options: PageKeysOptions) => undefined;
