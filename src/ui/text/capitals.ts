export const capitalize = (text: string) => text.replace(/^./su, first => first.toUpperCase());

const initialOf = (word = '') => capitalize(word).match(/^./su)?.[0] ?? '';

/** The initials of the first and the last word. A blank at an end counts as an empty word, so that end gives none. */
export function getInitialsFromName(name: string) {
  const words = name.split(' ');
  return initialOf(words[0]) + (words.length > 1 ? initialOf(words.at(-1)) : '');
}
