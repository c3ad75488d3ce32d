/*
 * Tests presenceReducer and getPollTarget as pure functions, with no video service involved. Short
 * lists of events are folded into a presence, which is then checked directly or passed on to
 * getPollTarget.
 */
import {EMPTY_PRESENCE, getPollTarget, type PresenceEvent, presenceReducer} from './presence';

const after = (...events: PresenceEvent[]) => events.reduce(presenceReducer, EMPTY_PRESENCE);
const coach: PresenceEvent = {type: 'joined', uid: 1};
const coachAgain: PresenceEvent = {type: 'joined', uid: 2};
/**
 * New connections are appended, so the last entry is the one on screen. An empty list gives
 * undefined.
 */
const onScreen = (...events: PresenceEvent[]) => after(...events).broadcasters.at(-1)?.uid;

// In the out-of-order row, the list goes from [2, 1] to [2], so the live connection remains
// although the old one was reported last.
it.each<[string, PresenceEvent[], number | undefined]>([
  ['the coach', [coach], 1],
  ['nobody after the coach has left', [coach, {type: 'left', uid: 1}], undefined],
  ['a coach who rejoined before the old connection timed out', [coach, coachAgain, {type: 'left', uid: 1}], 2],
  ['the remaining connection if the events arrive out of order', [coachAgain, coach, {type: 'left', uid: 1}], 2],
  ['nobody after the channel was lost', [coach, {type: 'channelLost'}], undefined],
])('shows %s', (_, events, expected) => expect(onScreen(...events)).toBe(expected));

it('ignores the timeout if the coach has rejoined in the meantime', () =>
  expect(after(coach, {type: 'left', uid: 1}, coachAgain, {type: 'broadcasterTimeout'})).toMatchObject({
    isBroadcasterAway: false,
  }));

/**
 * The base case needs no polling. Each row below overrides only the fields it is about.
 */
const watching = {
  isCoach: false,
  state: 'started',
  isSoon: true,
  isJoined: true,
  hasService: true,
  presence: after(coach),
} as const;

// After a timeout the list of broadcasters is empty too, so expecting "end" there also pins the
// order: the away check must come before "broadcaster".
it.each<[ReturnType<typeof getPollTarget>, string, Partial<Parameters<typeof getPollTarget>[0]>]>([
  ['start', 'that starts soon', {state: 'notStarted'}],
  [null, 'that starts later', {state: 'notStarted', isSoon: false}],
  [null, 'that the user starts', {state: 'notStarted', isCoach: true}],
  [null, 'with a connected coach', {}],
  ['broadcaster', 'that has just been joined', {presence: EMPTY_PRESENCE}],
  ['end', 'with a disconnected coach', {presence: after({type: 'broadcasterTimeout'})}],
  ['end', 'after losing the connection', {presence: after(coach, {type: 'connection', isConnected: false})}],
  ['end', 'that can’t be joined', {isJoined: false}],
  ['end', 'without a video service', {hasService: false, presence: EMPTY_PRESENCE}],
  ['end', 'that the coach may end on another device', {isCoach: true}],
  [null, 'that has ended', {state: 'ended', presence: EMPTY_PRESENCE}],
])('polls for "%s" in a session %s', (expected, _, change) =>
  expect(getPollTarget({...watching, ...change})).toBe(expected),
);
