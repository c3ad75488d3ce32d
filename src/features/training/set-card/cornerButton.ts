/** Larger than the icon, for a large touch target. */
export const cornerButton = {width: 56, height: 44} as const;
