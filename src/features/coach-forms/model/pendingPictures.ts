import {atom} from 'jotai';

/** Number of photos that the gallery or camera is still processing. Submitting now would leave them out. */
export const pendingPicturesAtom = atom(0);
