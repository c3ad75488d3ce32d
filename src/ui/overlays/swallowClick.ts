/** A phone takes a press back by itself when it becomes a drag. */
export const swallowClick = () => undefined;
