import type {LiveVideoEvent} from '@/platform/liveVideo.types';

import type {LiveSessionState} from './sessionState';

interface Presence {
  /** Latest last. If the coach's app restarts, the coach rejoins with a new id long before the old one times out. */
  broadcasters: readonly {uid: number; isCameraOn: boolean}[];
  /** No broadcaster has joined in time. */
  isBroadcasterAway: boolean;
  /** This device has lost its connection to the video service. */
  isDisconnected: boolean;
}

export const EMPTY_PRESENCE: Presence = {broadcasters: [], isBroadcasterAway: false, isDisconnected: false};

export type PresenceEvent = LiveVideoEvent | {type: 'broadcasterTimeout'};

export function presenceReducer(presence: Presence, event: PresenceEvent): Presence {
  const {broadcasters} = presence;
  switch (event.type) {
    case 'joined': {
      const {uid} = event;
      return {
        ...presence,
        isBroadcasterAway: false,
        broadcasters: [...without(uid, broadcasters), {uid, isCameraOn: true}],
      };
    }
    case 'left':
      return {...presence, broadcasters: without(event.uid, broadcasters)};
    case 'picture': {
      const change = (one: (typeof broadcasters)[number]) =>
        one.uid === event.uid ? {...one, isCameraOn: event.isOn} : one;
      return {...presence, broadcasters: broadcasters.map(change)};
    }
    case 'connection':
      return {...presence, isDisconnected: !event.isConnected};
    case 'broadcasterTimeout':
      return {...presence, isBroadcasterAway: broadcasters.length === 0};
    case 'channelLost':
      return EMPTY_PRESENCE;
  }
}

const without = (uid: number, broadcasters: Presence['broadcasters']) => broadcasters.filter(one => one.uid !== uid);

interface PollState {
  isCoach: boolean;
  state: LiveSessionState;
  isSoon: boolean;
  isJoined: boolean;
  /** False in builds without the video service, which reports who joins and leaves. */
  hasService: boolean;
  presence: Presence;
}

/**
 * Returns what to poll the server for, if anything. While the broadcaster is connected, clients learn about the end
 * from the video channel.
 */
export function getPollTarget({isCoach, state, isSoon, isJoined, hasService, presence}: PollState) {
  if (state === 'ended') return null;
  if (state === 'notStarted') return !isCoach && isSoon ? 'start' : null;
  if (isCoach || !isJoined || !hasService || presence.isDisconnected || presence.isBroadcasterAway) return 'end';
  return presence.broadcasters.length > 0 ? null : 'broadcaster';
}
