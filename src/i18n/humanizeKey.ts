/**
 * What a text is called, as plain words: "activities.coldPlunge" is "Cold plunge". For what the server may know before the
 * app does, such as a new activity: its name is better read so than as a key.
 */
export function humanizeKey(key: string) {
  const words = (key.split(/[.:]/).at(-1) ?? key)
    .replace(/(\p{Ll}|\d)(?=\p{Lu})/gu, '$1 ')
    .replace(/[_-]+/g, ' ')
    .trim()
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
