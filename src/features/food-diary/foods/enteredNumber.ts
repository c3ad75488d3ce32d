const DECIMAL = /^\s*[+-]?(\d+\.?\d*|\.\d+)?\s*$/;

const withPoint = (text: string) => text.replace(',', '.');

/** A number as people type it, with a comma or a point. Nothing for an empty text, NaN for one that is no number. */
export function readNumber(text: string) {
  if (text === '') return undefined;
  return DECIMAL.test(withPoint(text)) ? Number(withPoint(text)) : NaN;
}

/** The number that a text begins with, so far as it has been typed. */
export const readNumberSoFar = (text: string) => parseFloat(withPoint(text));
