import {hoursToMilliseconds} from 'date-fns';

/** Without a completed set for this long, the client isn't training. */
const MAX_IDLE_MS = hoursToMilliseconds(2);

/** The part of the idle time that counts as a pause. Negative if the device clock was set back. */
export const getPauseMs = (idleMs: number) => (idleMs < 0 || idleMs > MAX_IDLE_MS ? idleMs : 0);
