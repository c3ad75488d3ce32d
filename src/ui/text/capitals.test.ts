/*
 * Checks that a first letter is a whole code point, even outside the basic plane.
 */
import {capitalize, getInitialsFromName} from './capitals';

it.each([
  ['', ''],
  ['élan Vital', 'Élan Vital'],
  ['𐐨x', '𐐀x'],
  ['9 lives', '9 lives'],
])('capitalizes %j', (text, expected) => {
  expect(capitalize(text)).toBe(expected);
});

// Only single spaces separate words: ' Ada Lovelace' starts with an empty word, leaving 'L'.
it.each([
  ['', ''],
  ['ada', 'A'],
  ['Ada King Lovelace', 'AL'],
  ['ada  lovelace', 'AL'],
  [' Ada Lovelace', 'L'],
  ['Ada Lovelace ', 'A'],
  ['Ada\tLovelace', 'A'],
  ['🦊 Fox', '🦊F'],
])('gets the initials of %j', (name, initials) => {
  expect(getInitialsFromName(name)).toBe(initials);
});
