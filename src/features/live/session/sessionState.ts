import {subMinutes} from 'date-fns';

import type {FetchLiveSessionQuery} from '@/api/operations/live/LiveSession.generated';

export type Session = NonNullable<FetchLiveSessionQuery['liveSession']>;

/** In chronological order. */
const STATES = ['notStarted', 'started', 'ended'] as const;
export type LiveSessionState = (typeof STATES)[number];

function getState({endAt, token, channelName}: Session): LiveSessionState {
  if (endAt) return 'ended';
  return token && channelName ? 'started' : 'notStarted';
}

/** Ignore stale responses: the state only moves forward. */
export function advanceState(current: LiveSessionState, session: Session) {
  const state = getState(session);
  return STATES.indexOf(state) > STATES.indexOf(current) ? state : current;
}

/** The coach's own camera. "refused" means that a permission is missing. */
export type Camera = 'opening' | 'working' | 'refused' | 'missing';

/** True from 15 minutes before the scheduled time. */
export const isStartingSoon = ({scheduledAt}: Session, now: Date) =>
  scheduledAt !== null && subMinutes(scheduledAt, 15) <= now;

export interface ViewState {
  isClient: boolean;
  state: LiveSessionState;
  isSoon: boolean;
  isJoined: boolean;
  hasJoinFailed: boolean;
  isBroadcasterOffline: boolean;
  isCameraOn: boolean;
  camera: Camera;
  /** This build has no video service. */
  hasNoVideoService: boolean;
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

/** Returns the message to display instead of the video, if any. */
export function getNotice(viewState: ViewState): Notice | null {
  const {
    isClient,
    state,
    isSoon,
    isJoined,
    hasJoinFailed,
    isBroadcasterOffline,
    isCameraOn,
    camera,
    hasNoVideoService,
  } = viewState;
  if (state === 'ended') return 'ended';
  if (isClient && state === 'notStarted') return isSoon ? 'startingSoon' : 'scheduled';
  if (!isClient && camera === 'refused') return 'noPermission';
  if (!isClient && camera === 'missing') return 'noCamera';
  if (hasJoinFailed) return 'failed';
  if (isClient && !isJoined) return 'joining';
  if (isBroadcasterOffline) return 'disconnected';
  if (!isCameraOn) return 'cameraOff';
  return isClient && hasNoVideoService ? 'noVideo' : null;
}

/**
 * If the device clock is behind, counts from when the session was first seen running. Otherwise the timer would stay at
 * 00:00.
 */
export const getTimerStart = (startAt: string | Date | number | null | undefined, seenAt: number) =>
  startAt ? Math.min(new Date(startAt).getTime(), seenAt) : seenAt;
