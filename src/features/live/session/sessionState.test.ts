/*
 * Tests the pure rules of a session: how its state advances, which notice replaces the video and
 * where the timer starts. The tables vary a few base objects, so each row shows just what matters
 * for its result.
 */
import {
  advanceState,
  getNotice,
  getTimerStart,
  type LiveSessionState,
  type Session,
  type ViewState,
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

// A token without a channel name isn't enough to start. In the last row, a stale response means
// "started", which ranks below "ended" and is ignored.
it.each<[LiveSessionState, Session, LiveSessionState]>([
  ['notStarted', planned, 'notStarted'],
  ['notStarted', {...running, channelName: null}, 'notStarted'],
  ['notStarted', running, 'started'],
  ['started', planned, 'started'],
  ['started', over, 'ended'],
  ['ended', running, 'ended'],
])('never returns to an earlier state from "%s"', (current, session, expected) =>
  expect(advanceState(current, session)).toBe(expected),
);

/**
 * The camera stays "opening" without causing a notice, because getNotice looks at it only for the
 * coach.
 */
const watching: ViewState = {
  isClient: true,
  state: 'started',
  isSoon: true,
  isJoined: true,
  hasJoinFailed: false,
  isBroadcasterOffline: false,
  isCameraOn: true,
  camera: 'opening',
  hasNoVideoService: false,
};
const onAir: ViewState = {...watching, isClient: false, camera: 'working'};

// Some rows meet two conditions to pin their order: "disconnected" wins over a camera that is off,
// and "ended" over an offline broadcaster.
it.each<[string | null, ViewState]>([
  [null, watching],
  ['scheduled', {...watching, state: 'notStarted', isSoon: false, isJoined: false}],
  ['startingSoon', {...watching, state: 'notStarted', isJoined: false}],
  ['joining', {...watching, isJoined: false}],
  ['failed', {...watching, isJoined: false, hasJoinFailed: true}],
  ['disconnected', {...watching, isBroadcasterOffline: true, isCameraOn: false}],
  ['cameraOff', {...watching, isCameraOn: false}],
  ['noVideo', {...watching, hasNoVideoService: true}],
  ['ended', {...watching, state: 'ended', isBroadcasterOffline: true}],
  [null, onAir],
  [null, {...onAir, state: 'notStarted', isJoined: false, hasNoVideoService: true}],
  ['noPermission', {...onAir, state: 'notStarted', isJoined: false, camera: 'refused'}],
  ['cameraOff', {...onAir, isCameraOn: false}],
])('returns the notice "%s"', (notice, viewState) => expect(getNotice(viewState)).toBe(notice));

// Seen 5 seconds after the start, the real start counts. With a clock ten minutes behind, the seen
// time is the earlier one and is used, so the timer begins at zero.
it('starts the timer when the session is first seen running if the device clock is behind', () => {
  const start = Date.parse('2026-05-04T19:00:00.000Z');
  expect(getTimerStart('2026-05-04T19:00:00.000Z', start + 5000)).toBe(start);
  expect(getTimerStart('2026-05-04T19:00:00.000Z', start - 600_000)).toBe(start - 600_000);
  expect(getTimerStart(null, start)).toBe(start);
});
