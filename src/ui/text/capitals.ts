export const capitalize = (text: string) => text.replace(/^./su, first => first.toUpperCase());

const getInitial = (word = '') => capitalize(word).match(/^./su)?.[0] ?? '';

/** The initials of the first and last word. Leading or trailing spaces count as empty words. */
export function getInitialsFromName(name: string) {
  const words = name.split(' ');
  return getInitial(words[0]) + (words.length > 1 ? getInitial(words.at(-1)) : '');
}
