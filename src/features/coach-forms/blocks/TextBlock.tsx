/** A step that only informs: its heading says everything. */
export const TextBlock = () => null;
