/** The steps of a recipe, apart from each other: a blank line goes before each line that starts with a step's number. */
export const separateSteps = (procedure: string) => procedure.replace(/\n(?=\d+\.(?!\d))/g, '\n\n');

/** A coach's note is a remark, not a sentence: without its last full stop. */
export const trimNote = (comment: string) => (comment.trim().endsWith('.') ? comment.trim().slice(0, -1) : comment);
