/** Of the row of avatars, whose place is kept until its stories are known. */
export const ROW_HEIGHT = 92;
