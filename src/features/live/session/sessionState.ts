import {subMinutes} from 'date-fns';

import type {FetchLiveSessionQuery} from '@/api/operations/live/LiveSession.generated';

export type Session = NonNullable<FetchLiveSessionQuery['liveSession']>;

/** In the order in which they follow each other. */
const STATES = ['notStarted', 'started', 'ended'] as const;
export type LiveSessionState = (typeof STATES)[number];

function readState({endAt, token, channelName}: Session): LiveSessionState {
  if (endAt) return 'ended';
  return token && channelName ? 'started' : 'notStarted';
}

/** Where the session stands. An answer that was asked for earlier may come late: nothing leads back. */
export function advanceState(known: LiveSessionState, session: Session) {
  const state = readState(session);
  return STATES.indexOf(state) > STATES.indexOf(known) ? state : known;
}

/** The coach's own. It is refused where the phone's permission is missing. */
export type Camera = 'opening' | 'working' | 'refused' | 'missing';

/** A quarter of an hour before its time, and from then on. */
export const isStartingSoon = ({scheduledAt}: Session, now: Date) =>
  scheduledAt !== null && subMinutes(scheduledAt, 15) <= now;

export interface Situation {
  isClient: boolean;
  state: LiveSessionState;
  isSoon: boolean;
  isJoined: boolean;
  hasJoinFailed: boolean;
  isBroadcasterOffline: boolean;
  isCameraOn: boolean;
  camera: Camera;
  /** Nobody's picture comes in this build. */
  isWithoutVideo: boolean;
}

export type Notice =
  | 'ended'
  | 'startingSoon'
  | 'scheduled'
  | 'noPermission'
  | 'noCamera'
  | 'failed'
  | 'joining'
  | 'disconnected'
  | 'cameraOff'
  | 'noVideo';

/** What the page says in place of the picture. */
export function getNotice(situation: Situation): Notice | null {
  const {isClient, state, isSoon, isJoined, hasJoinFailed, isBroadcasterOffline, isCameraOn, camera, isWithoutVideo} =
    situation;
  if (state === 'ended') return 'ended';
  if (isClient && state === 'notStarted') return isSoon ? 'startingSoon' : 'scheduled';
  if (!isClient && camera === 'refused') return 'noPermission';
  if (!isClient && camera === 'missing') return 'noCamera';
  if (hasJoinFailed) return 'failed';
  if (isClient && !isJoined) return 'joining';
  if (isBroadcasterOffline) return 'disconnected';
  if (!isCameraOn) return 'cameraOff';
  return isClient && isWithoutVideo ? 'noVideo' : null;
}

/**
 * From when the timer counts. A phone whose clock is slow would stand at 00:00 until it has caught up, so it counts from when it
 * saw the session run.
 */
export const getTimerStart = (startAt: string | Date | number | null | undefined, seenAt: number) =>
  startAt ? Math.min(new Date(startAt).getTime(), seenAt) : seenAt;
