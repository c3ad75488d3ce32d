import {atom} from 'jotai';

/** The hint that the guided tour is at, 0 to 4; null while no tour runs. */
export const tourStepAtom = atom<number | null>(null);
