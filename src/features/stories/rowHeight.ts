/** Also reserved while the stories are loading. */
export const ROW_HEIGHT = 92;
