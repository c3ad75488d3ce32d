/** Letters for the exercises of a superset or circuit. */
export const SUPER_SET_CHARS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
