/**
 * Judges length by words, characters and lines; "don’t" is one word.
 */
const WORD = /[\p{L}\p{N}]+(?:['’][\p{L}\p{N}]+)*/gu;

export const isShortText = (text: string) =>
  (text.match(WORD)?.length ?? 0) < 30 && text.length < 200 && text.split('\n').length <= 5;
