import {type LiveSessionChatMessage, mergeMessages} from './chatMessages';
import {isScrolledUp} from './scrollPlace';

const message = (second: number): LiveSessionChatMessage => ({
  __typename: 'LiveSessionMessage',
  id: `message ${second}`,
  createdAt: new Date(second * 1000).toISOString(),
  text: 'Hello',
  profile: {__typename: 'LiveSessionMessageProfile', name: 'Ida', avatar: null},
});
const span = (from: number, to: number) => Array.from({length: to - from + 1}, (_, index) => message(from + index));
const times = (messages: readonly LiveSessionChatMessage[]) => messages.map(({createdAt}) => createdAt);

describe('messages', () => {
  it.each([
    ['the last 50 of a long history', [], span(1, 60), span(11, 60)],
    ['what was missed, before what came since', [...span(1, 3), message(6)], span(1, 6), span(1, 6)],
    ['what stands there, when the history is a moment older', span(1, 4), span(1, 3), span(1, 4)],
    ['a history that begins with the latest', [], span(1, 4).reverse(), span(1, 4)],
  ])('shows %s', (_, known, incoming, expected) =>
    expect(times(mergeMessages(known, incoming))).toEqual(times(expected)),
  );

  it('draws nothing anew when nothing is new', () => {
    const known = span(1, 50);
    expect(mergeMessages(known, span(10, 20))).toBe(known);
  });
});

it.each([
  ['a finger or a wheel', {offset: 1000}, true],
  ['a step within reach of the end', {offset: 1590}, false],
  ['the way down', {offset: 1700}, false],
  ['a list that has become shorter', {offset: 1000, contentHeight: 1400}, false],
])('holds the chat after %s', (_, change, expected) => {
  const end = {offset: 1600, visibleHeight: 200, contentHeight: 1800};
  expect(isScrolledUp(end, {...end, ...change})).toBe(expected);
});
