/*
 * Checks the pure parts of the chat: how messages are merged and how scrolling up is told from
 * other changes of the offset.
 */
import {type LiveSessionChatMessage, mergeMessages} from './chatMessages';
import {isScrolledUp} from './scrollMetrics';

/**
 * The number sets both id and time, so equal numbers are duplicates and higher ones are newer.
 */
const message = (second: number): LiveSessionChatMessage => ({
  __typename: 'LiveSessionMessage',
  id: `message ${second}`,
  createdAt: new Date(second * 1000).toISOString(),
  text: 'Hello',
  profile: {__typename: 'LiveSessionMessageProfile', name: 'Ida', avatar: null},
});
/**
 * Both ends are included: `span(11, 60)` has 50 messages.
 */
const span = (from: number, to: number) => Array.from({length: to - from + 1}, (_, index) => message(from + index));
const times = (messages: readonly LiveSessionChatMessage[]) => messages.map(({createdAt}) => createdAt);

describe('mergeMessages', () => {
  it.each([
    ['the last 50 messages', [], span(1, 60), span(11, 60)],
    ['missed messages before newer ones', [...span(1, 3), message(6)], span(1, 6), span(1, 6)],
    ['known messages that are missing in a stale history', span(1, 4), span(1, 3), span(1, 4)],
    ['a reversed history in the right order', [], span(1, 4).reverse(), span(1, 4)],
  ])('returns %s', (_, known, incoming, expected) =>
    expect(times(mergeMessages(known, incoming))).toEqual(times(expected)),
  );

  it('returns the same array if there are no new messages', () => {
    const known = span(1, 50);
    // `toBe` checks identity: returning the same array lets React skip the state update.
    expect(mergeMessages(known, span(10, 20))).toBe(known);
  });
});

it.each([
  ['scrolled up', {offset: 1000}, true],
  ['still close to the end', {offset: 1590}, false],
  ['scrolled down', {offset: 1700}, false],
  ['list became shorter', {offset: 1000, contentHeight: 1400}, false],
])('detects scrolling up: %s', (_, change, expected) => {
  // The list starts exactly at its end, as 1600 + 200 = 1800. At offset 1590, the bottom edge is
  // 1790, within the threshold of 20.
  const end = {offset: 1600, visibleHeight: 200, contentHeight: 1800};
  expect(isScrolledUp(end, {...end, ...change})).toBe(expected);
});
