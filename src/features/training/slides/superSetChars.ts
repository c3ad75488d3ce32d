/** What the exercises of a superset or circuit are called, by their position. Past the 26th they have no letter. */
export const SUPER_SET_CHARS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
