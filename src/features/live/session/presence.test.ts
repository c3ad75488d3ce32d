import {EMPTY_PRESENCE, getPollTarget, type PresenceEvent, presenceReducer} from './presence';

const after = (...heard: PresenceEvent[]) => heard.reduce(presenceReducer, EMPTY_PRESENCE);
const coach: PresenceEvent = {type: 'joined', uid: 1};
const coachAgain: PresenceEvent = {type: 'joined', uid: 2};
const onScreen = (...heard: PresenceEvent[]) => after(...heard).broadcasters.at(-1)?.uid;

it.each<[string, PresenceEvent[], number | undefined]>([
  ['the coach', [coach], 1],
  ['nobody once the coach has left', [coach, {type: 'left', uid: 1}], undefined],
  ['a coach who is back before the service misses the first one', [coach, coachAgain, {type: 'left', uid: 1}], 2],
  ['the coach who is left, in whichever order both were told', [coachAgain, coach, {type: 'left', uid: 1}], 2],
  ['nobody until the phone is in the channel again', [coach, {type: 'channelLost'}], undefined],
])('shows %s', (_, heard, expected) => expect(onScreen(...heard)).toBe(expected));

it('keeps a coach who came while the server was still being asked', () =>
  expect(after(coach, {type: 'left', uid: 1}, coachAgain, {type: 'nobodyCame'})).toMatchObject({isAway: false}));

const watching = {
  isCoach: false,
  state: 'started',
  isSoon: true,
  isJoined: true,
  hasService: true,
  presence: after(coach),
} as const;

it.each<[ReturnType<typeof getPollTarget>, string, Partial<Parameters<typeof getPollTarget>[0]>]>([
  ['start', 'that is near', {state: 'notStarted'}],
  [null, 'that is far', {state: 'notStarted', isSoon: false}],
  [null, 'that the coach starts', {state: 'notStarted', isCoach: true}],
  [null, 'whose coach is there', {}],
  ['broadcaster', 'that has just been joined', {presence: EMPTY_PRESENCE}],
  ['end', 'whose coach is away', {presence: after({type: 'nobodyCame'})}],
  ['end', 'of which the phone hears no more', {presence: after(coach, {type: 'connection', isThere: false})}],
  ['end', 'that lets nobody in', {isJoined: false}],
  ['end', 'without a service', {hasService: false, presence: EMPTY_PRESENCE}],
  ['end', 'that another phone of the coach may end', {isCoach: true}],
  [null, 'that is over', {state: 'ended', presence: EMPTY_PRESENCE}],
])('waits for %s in a session %s', (expected, _, change) =>
  expect(getPollTarget({...watching, ...change})).toBe(expected),
);
