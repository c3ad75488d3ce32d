/** A button in a corner of the card answers presses around its icon too. */
export const cornerButton = {width: 56, height: 44} as const;
