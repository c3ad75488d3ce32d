import {createEvents} from '@/core/events';

/** `logoutFailed`: the server could not be told, so the user is still signed in. */
export const loginEvents = createEvents<{logoutFailed: () => void}>();
