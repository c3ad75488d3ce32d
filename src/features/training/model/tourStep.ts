import {atom} from 'jotai';

/** The current hint of the guided tour, 0 to 4. Null if no tour is running. */
export const tourStepAtom = atom<number | null>(null);
