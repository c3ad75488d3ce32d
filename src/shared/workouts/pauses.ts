import {hoursToMilliseconds} from 'date-fns';

/** Nobody trains this long without a tick: the phone has lain there meanwhile. */
const MAX_SILENCE_MS = hoursToMilliseconds(2);

/** How much of the time since the last tick was no training. Less than none where the phone's clock has been set back. */
export const getPauseMs = (silenceMs: number) => (silenceMs < 0 || silenceMs > MAX_SILENCE_MS ? silenceMs : 0);
