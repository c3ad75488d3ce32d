import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {useState} from 'react';

import {Input} from '@/ui';

import {editMarkup, findKeyword, insertMention} from './editing';
import {getMarkupLength, parseMentions, toPlainText} from './markup';
import {MentionText} from './MentionText';
import {useMentionInput} from './useMentionInput';

it.each([
  ['Hi @[Anna Berg](7f3a), and @[Tom]()!', ['Hi ', 'Anna Berg=7f3a', ', and ', 'Tom=', '!']],
  ['Call {@}[Anna](7f3a) now', ['Call ', 'Anna=7f3a', ' now']],
  ['a@b.com, [Anna](7f3a) and @Anna', ['a@b.com, [Anna](7f3a) and @Anna']],
  ['', []],
])('reads "%s"', (markup, parts) => {
  expect(parseMentions(markup).map(({text, mention}) => (mention ? `${text}=${mention.id}` : text))).toEqual(parts);
});

it('counts a mention in its longer form, and no blanks around the text', () => {
  expect(getMarkupLength('  @[Anna](7f3a) ')).toBe('{@}[Anna](7f3a)'.length);
  expect(toPlainText('Hi @[Anna](7f3a)')).toBe('Hi Anna');
});

// In the field: "Hi @Anna!"
const ANNA = 'Hi @[Anna](7f3a)!';
it.each([
  ['typed at the end', 'Hi @Anna! Yes', 9, 'Hi @[Anna](7f3a)! Yes'],
  ['typed before', 'Hi you @Anna!', 3, 'Hi you @[Anna](7f3a)!'],
  ['an "@" right before', 'Hi @@Anna!', 3, 'Hi @@[Anna](7f3a)!'],
  ['an "a" right after', 'Hi @Annaa!', 8, 'Hi @[Anna](7f3a)a!'],
  ['typed inside', 'Hi @Annna!', 6, 'Hi @Annna!'],
  ['its last letter deleted', 'Hi @Ann!', 8, 'Hi @Ann!'],
  ['the sign after it deleted', 'Hi @Anna', 9, 'Hi @[Anna](7f3a)'],
  ['all replaced', 'No', 9, 'No'],
])('%s', (_change, next, caret, markup) => {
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
])('looks in "%s" for %j', (markup, keyword) => {
  expect(
    findKeyword(markup, toPlainText(markup).length + parseMentions(markup).filter(part => part.mention).length),
  ).toBe(keyword);
});

it('writes names without brackets', () => {
  const {markup, caret} = insertMention('Hi @to all', 6, {id: '1', name: 'Tom [PT]'}, false);
  expect(markup).toBe('Hi @[Tom PT](1) all');
  expect(caret).toBe('Hi @Tom PT '.length);
  expect(insertMention('@', 1, {id: '', name: 'Tom'}, true).markup).toBe('{@}[Tom]() ');
});

it('keeps stored mentions while the text is edited, and shows names alone', () => {
  let stored = '{@}[Anna](7f3a) called';
  let mentions: ReturnType<typeof useMentionInput>;
  function Note() {
    const [value, onChange] = useState(stored);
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

it('lets only mentions of people with an account be pressed', () => {
  const press = jest.fn();
  render(<MentionText value="@[Anna](7f3a) and @[Tom]()" onMentionPress={press} />);
  fireEvent.press(screen.getByText('Anna'));
  fireEvent.press(screen.getByText('Tom'));
  expect(press.mock.calls).toEqual([[{id: '7f3a', name: 'Anna'}]]);
});
