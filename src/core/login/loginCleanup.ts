import {createEvents} from '@/core/events';

/** Tells the modules above core to wipe what a login has left with them. */
export const loginCleanup = createEvents<{wipe: () => void}>();
