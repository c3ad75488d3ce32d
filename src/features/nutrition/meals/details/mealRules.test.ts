/*
 * Checks the rules for servings input and for the coach's texts as plain functions, without
 * rendering a screen. The English translations are real, so a changed message fails here too.
 */
import {i18n} from '@/i18n';

import {separateSteps, trimNote} from './instructions';
import {getDisplayedServings, getServingsError, parseServings} from './servingsField';

const t = i18n.getFixedT('en-US', 'mobile');

it.each([
  ['1', undefined, 1],
  ['2,5', undefined, 2.5],
  ['99', undefined, 99],
  ['', 'Must be larger than 0', 1],
  ['0.05', 'Must be larger than 0', 0.05],
  ['abc', 'Must be a number', 1],
  ['99.5', 'Must be less than 100', 99.5],
])('validates "%s" servings with the message %s', (text, error, shown) => {
  expect(getServingsError(text, t)).toBe(error);
  expect(getDisplayedServings(text)).toBe(shown);
  // Valid input only, because an empty field parses to 0 but is displayed as 1.
  if (!error) expect(parseServings(text)).toBe(shown);
});

it('inserts a blank line before each step, including two-digit ones', () => {
  // The line "1.5 l of oil" starts with a digit and a dot but is not a step.
  expect(separateSteps('1. Boil\n2. Fry in\n1.5 l of oil\n10. Serve')).toBe(
    '1. Boil\n\n2. Fry in\n1.5 l of oil\n\n10. Serve',
  );
});

it.each([
  ['Good on busy days. ', 'Good on busy days'],
  ['Enjoy!  ', 'Enjoy!  '],
])('formats the note %j as %j', (comment, note) => {
  expect(trimNote(comment)).toBe(note);
});
