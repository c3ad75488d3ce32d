// Flags are pairs of letters; accents, skin tones and joined emoji belong to the character before them.
const CHARACTER =
  /\r\n|[\u{1f1e6}-\u{1f1ff}]{2}|.(?:\u200d\p{Extended_Pictographic}|[\u{1f3fb}-\u{1f3ff}\u{e0020}-\u{e007f}\u200d\p{M}])*/gsu;

/** How many characters a reader sees: an emoji built of several code points counts once. */
export const countGraphemes = (text: string) => text.match(CHARACTER)?.length ?? 0;

/** Whether a field may take a new text: one within the limit, and always one that shortens a text beyond it. */
export function isWithinLimit(text: string, previous: string, limit: number) {
  const count = countGraphemes(text);
  return count <= limit || count < countGraphemes(previous);
}
