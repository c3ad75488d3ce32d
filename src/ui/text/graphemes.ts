// Hermes has no `Intl.Segmenter`. A flag is a pair of letters. Accents, skin tones, tags and joined emoji belong to
// the preceding character.
const GRAPHEME = new RegExp(
  [
    String.raw`\r\n`,
    String.raw`[\u{1f1e6}-\u{1f1ff}]{2}`,
    String.raw`.(?:\u200d\p{Extended_Pictographic}|[\p{M}\p{Emoji_Modifier}\p{Join_Control}\u0e33\u0eb3\uff9e\uff9f\u{e0020}-\u{e007f}])*`,
  ].join('|'),
  'gsu',
);

/** Splits a text into visible characters, so that emoji of several code points stay whole. */
export const splitGraphemes = (text = ''): string[] => text.match(GRAPHEME) ?? [];

/** Used for length limits and counters. */
export const countGraphemes = (text?: string) => splitGraphemes(text).length;
