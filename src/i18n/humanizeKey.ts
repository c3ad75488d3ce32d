/**
 * Turns the key of a missing translation into words: "activities.coldPlunge" becomes "Cold plunge". The server can send values
 * that this app version doesn't know, such as a new activity.
 */
export function humanizeKey(key: string) {
  const words = (key.split(/[.:]/).at(-1) ?? key)
    .replace(/(\p{Ll}|\d)(?=\p{Lu})/gu, '$1 ')
    .replace(/[_-]+/g, ' ')
    .trim()
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
