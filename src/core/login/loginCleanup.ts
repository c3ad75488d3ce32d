import {createEvents} from '@/core/events';

/** Lets features delete the user's data when a login ends. Core can't import them. */
export const loginCleanup = createEvents<{wipe: () => void}>();
