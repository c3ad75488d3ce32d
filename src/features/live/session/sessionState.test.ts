import {
  advanceState,
  getNotice,
  getTimerStart,
  type LiveSessionState,
  type Session,
  type Situation,
} from './sessionState';

const planned: Session = {
  __typename: 'LiveSession',
  id: 'live',
  token: null,
  channelName: null,
  scheduledAt: null,
  startAt: null,
  endAt: null,
};
const running = {...planned, token: 'token', channelName: 'channel'};
const over = {...running, endAt: '2026-05-04T19:30:00.000Z'};

it.each<[LiveSessionState, Session, LiveSessionState]>([
  ['notStarted', planned, 'notStarted'],
  ['notStarted', {...running, channelName: null}, 'notStarted'],
  ['notStarted', running, 'started'],
  ['started', planned, 'started'],
  ['started', over, 'ended'],
  ['ended', running, 'ended'],
])('an answer never leads back: from %s', (known, session, expected) =>
  expect(advanceState(known, session)).toBe(expected),
);

const watching: Situation = {
  isClient: true,
  state: 'started',
  isSoon: true,
  isJoined: true,
  hasJoinFailed: false,
  isBroadcasterOffline: false,
  isCameraOn: true,
  camera: 'opening',
  isWithoutVideo: false,
};
const onAir: Situation = {...watching, isClient: false, camera: 'working'};

it.each<[string | null, Situation]>([
  [null, watching],
  ['scheduled', {...watching, state: 'notStarted', isSoon: false, isJoined: false}],
  ['startingSoon', {...watching, state: 'notStarted', isJoined: false}],
  ['joining', {...watching, isJoined: false}],
  ['failed', {...watching, isJoined: false, hasJoinFailed: true}],
  ['disconnected', {...watching, isBroadcasterOffline: true, isCameraOn: false}],
  ['cameraOff', {...watching, isCameraOn: false}],
  ['noVideo', {...watching, isWithoutVideo: true}],
  ['ended', {...watching, state: 'ended', isBroadcasterOffline: true}],
  [null, onAir],
  [null, {...onAir, state: 'notStarted', isJoined: false, isWithoutVideo: true}],
  ['noPermission', {...onAir, state: 'notStarted', isJoined: false, camera: 'refused'}],
  ['cameraOff', {...onAir, isCameraOn: false}],
])('says %s', (notice, situation) => expect(getNotice(situation)).toBe(notice));

it('counts on a slow clock from when the session was seen to run', () => {
  const start = Date.parse('2026-05-04T19:00:00.000Z');
  expect(getTimerStart('2026-05-04T19:00:00.000Z', start + 5000)).toBe(start);
  expect(getTimerStart('2026-05-04T19:00:00.000Z', start - 600_000)).toBe(start - 600_000);
  expect(getTimerStart(null, start)).toBe(start);
});
