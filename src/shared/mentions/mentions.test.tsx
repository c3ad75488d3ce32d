/*
 * Tests mentions from the stored markup up to the rendered components. The first tables and cases
 * call the parsing and editing functions directly, with carets counted in the displayed text,
 * where a mention appears as "@" plus the name. The last two render a field and a text to check
 * that typing, selecting and pressing work together.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {useState} from 'react';

import {Input} from '@/ui';

import {editMarkup, findKeyword, insertMention} from './editing';
import {getMarkupLength, parseMentions, toPlainText} from './markup';
import {MentionText} from './MentionText';
import {useMentionInput} from './useMentionInput';

// Mentions are written as name=id here. "Tom=" is a mention with an empty id, while a link without
// "@" stays plain text.
it.each([
  ['Hi @[Anna Berg](7f3a), and @[Tom]()!', ['Hi ', 'Anna Berg=7f3a', ', and ', 'Tom=', '!']],
  ['Call {@}[Anna](7f3a) now', ['Call ', 'Anna=7f3a', ' now']],
  ['a@b.com, [Anna](7f3a) and @Anna', ['a@b.com, [Anna](7f3a) and @Anna']],
  ['', []],
])('parses "%s"', (markup, parts) => {
  expect(parseMentions(markup).map(({text, mention}) => (mention ? `${text}=${mention.id}` : text))).toEqual(parts);
});

it('counts a mention in its longer form and ignores surrounding whitespace', () => {
  // The trimmed markup has 13 characters but counts as 15, because "{@}" is two longer than "@".
  expect(getMarkupLength('  @[Anna](7f3a) ')).toBe('{@}[Anna](7f3a)'.length);
  expect(toPlainText('Hi @[Anna](7f3a)')).toBe('Hi Anna');
});

// Displayed as "Hi @Anna!".
const ANNA = 'Hi @[Anna](7f3a)!';
it.each([
  ['typing at the end', 'Hi @Anna! Yes', 9, 'Hi @[Anna](7f3a)! Yes'],
  ['typing before it', 'Hi you @Anna!', 3, 'Hi you @[Anna](7f3a)!'],
  ['typing "@" right before it', 'Hi @@Anna!', 3, 'Hi @@[Anna](7f3a)!'],
  ['typing "a" right after it', 'Hi @Annaa!', 8, 'Hi @[Anna](7f3a)a!'],
  ['typing inside it', 'Hi @Annna!', 6, 'Hi @Annna!'],
  ['deleting its last letter', 'Hi @Ann!', 8, 'Hi @Ann!'],
  ['deleting the character after it', 'Hi @Anna', 9, 'Hi @[Anna](7f3a)'],
  ['replacing everything', 'No', 9, 'No'],
])('updates the mention after %s', (_change, next, caret, markup) => {
  expect(editMarkup(ANNA, next, caret).markup).toBe(markup);
});

it.each([
  ['@', ''],
  ['Hi @An', 'An'],
  ['(@Anna Be', 'Anna Be'],
  ['@Anna Berg is', undefined],
  ['mail@anna', undefined],
  ['@ 5', undefined],
  [ANNA, undefined],
  [`${ANNA} @T`, 'T'],
])('finds the keyword in "%s": %j', (markup, keyword) => {
  // Puts the caret at the end of the displayed text. `toPlainText` omits the "@" of each mention,
  // so one is added per mention: 8 + 1 = 9 for `ANNA`.
  expect(
    findKeyword(markup, toPlainText(markup).length + parseMentions(markup).filter(part => part.mention).length),
  ).toBe(keyword);
});

it('removes brackets from the names of mentions', () => {
  // The keyword "to" puts the start at 6 - 2 - 1 = 3. The existing space before "all" is kept, not
  // doubled, and the caret lands after it at 3 + 7 + 1 = 11.
  const {markup, caret} = insertMention('Hi @to all', 6, {id: '1', name: 'Tom [PT]'}, false);
  expect(markup).toBe('Hi @[Tom PT](1) all');
  expect(caret).toBe('Hi @Tom PT '.length);
  expect(insertMention('@', 1, {id: '', name: 'Tom'}, true).markup).toBe('{@}[Tom]() ');
});

it('keeps the markup of mentions while their text is edited', () => {
  let stored = '{@}[Anna](7f3a) called';
  let mentions: ReturnType<typeof useMentionInput>;
  function Note() {
    const [value, onChange] = useState(stored);
    // Copied on each render, so the assertions see the markup and not the displayed text.
    stored = value;
    mentions = useMentionInput({value, onChange, hasBraces: true});
    return <Input label="Note" multiline {...mentions.inputProps} />;
  }
  render(<Note />);
  const field = screen.getByLabelText('Note');
  expect(field).toHaveTextContent('@Anna called');
  fireEvent.changeText(field, '@Anna called @t');
  expect(mentions!.keyword).toBe('t');
  act(() => mentions.selectMention({id: '9', name: 'Tom'}));
  expect(stored).toBe('{@}[Anna](7f3a) called {@}[Tom](9) ');
  expect(mentions!.keyword).toBeUndefined();
});

it('makes only mentions of people with an account clickable', () => {
  const press = jest.fn();
  render(<MentionText value="@[Anna](7f3a) and @[Tom]()" onMentionPress={press} />);
  fireEvent.press(screen.getByText('Anna'));
  fireEvent.press(screen.getByText('Tom'));
  expect(press.mock.calls).toEqual([[{id: '7f3a', name: 'Anna'}]]);
});
