/*
 * Compares the grapheme pattern with the segmenter of Node.js on line breaks, accents, joined
 * emoji, flags and Indic, Japanese and Thai text, and checks that undefined counts as no
 * characters.
 */
import {fullIntl} from '@testing/fullIntl';

import {countGraphemes, splitGraphemes} from './graphemes';

it.each(['plain text', 'two\r\nlines\n', 'e\u0301a\u0308\u0323', '👨‍👩‍👧‍👦👍🏽👩🏾‍🚀❤️', '🇩🇰🇩🇪🏴󠁧󠁢󠁳󠁣󠁴󠁿', '1️⃣2', 'नि ｶﾞ กำ'])(
  'splits %j into the same characters as Intl.Segmenter',
  text => {
    const expected = Array.from(new fullIntl.Segmenter().segment(text), part => part.segment);
    expect(splitGraphemes(text)).toEqual(expected);
  },
);

it('treats undefined as an empty text', () => {
  expect(splitGraphemes(undefined)).toEqual([]);
  expect(countGraphemes(undefined)).toBe(0);
});
