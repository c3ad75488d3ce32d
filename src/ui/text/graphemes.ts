// The phone's engine has no Intl.Segmenter. A flag is a pair of letters; accents, skin tones, tags and joined emoji belong
// to the character before them.
const GRAPHEME = new RegExp(
  [
    String.raw`\r\n`,
    String.raw`[\u{1f1e6}-\u{1f1ff}]{2}`,
    String.raw`.(?:\u200d\p{Extended_Pictographic}|[\p{M}\p{Emoji_Modifier}\p{Join_Control}\u0e33\u0eb3\uff9e\uff9f\u{e0020}-\u{e007f}])*`,
  ].join('|'),
  'gsu',
);

/** A text's characters as a reader sees them: an emoji built of several code points stays whole. */
export const splitGraphemes = (text = ''): string[] => text.match(GRAPHEME) ?? [];

/** How many characters a reader sees: what limits and counters go by. */
export const countGraphemes = (text?: string) => splitGraphemes(text).length;
