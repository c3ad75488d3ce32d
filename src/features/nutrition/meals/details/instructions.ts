/** Inserts a blank line before each numbered step. */
export const separateSteps = (procedure: string) => procedure.replace(/\n(?=\d+\.(?!\d))/g, '\n\n');

/** Removes the final full stop. */
export const trimNote = (comment: string) => (comment.trim().endsWith('.') ? comment.trim().slice(0, -1) : comment);
