import type {LiveVideoEvent} from '@/platform/liveVideo.types';

import type {LiveSessionState} from './sessionState';

/** Who is in the channel, as far as this phone has heard. */
interface Presence {
  /** The latest last. A coach whose app has ended comes back as another one, long before the service misses the first. */
  broadcasters: readonly {uid: number; isCameraOn: boolean}[];
  /** A broadcaster was waited for long enough. */
  isAway: boolean;
  /** The phone itself has lost the service, and hears of nobody. */
  isCutOff: boolean;
}

export const EMPTY_PRESENCE: Presence = {broadcasters: [], isAway: false, isCutOff: false};

export type PresenceEvent = LiveVideoEvent | {type: 'nobodyCame'};

export function presenceReducer(known: Presence, heard: PresenceEvent): Presence {
  const {broadcasters} = known;
  switch (heard.type) {
    case 'joined': {
      const {uid} = heard;
      return {...known, isAway: false, broadcasters: [...without(uid, broadcasters), {uid, isCameraOn: true}]};
    }
    case 'left':
      return {...known, broadcasters: without(heard.uid, broadcasters)};
    case 'picture': {
      const change = (one: (typeof broadcasters)[number]) =>
        one.uid === heard.uid ? {...one, isCameraOn: heard.isOn} : one;
      return {...known, broadcasters: broadcasters.map(change)};
    }
    case 'connection':
      return {...known, isCutOff: !heard.isThere};
    case 'nobodyCame':
      return {...known, isAway: broadcasters.length === 0};
    case 'channelLost':
      return EMPTY_PRESENCE;
  }
}

const without = (uid: number, broadcasters: Presence['broadcasters']) => broadcasters.filter(one => one.uid !== uid);

interface Waiting {
  isCoach: boolean;
  state: LiveSessionState;
  isSoon: boolean;
  isJoined: boolean;
  /** Whether anybody tells who comes and goes. */
  hasService: boolean;
  presence: Presence;
}

/**
 * Whom or what the page waits for. As long as the broadcaster is there, a client hears of the end by their leaving. In every other
 * case nobody tells of it: it has to be asked for.
 */
export function getPollTarget({isCoach, state, isSoon, isJoined, hasService, presence}: Waiting) {
  if (state === 'ended') return null;
  if (state === 'notStarted') return !isCoach && isSoon ? 'start' : null;
  if (isCoach || !isJoined || !hasService || presence.isCutOff || presence.isAway) return 'end';
  return presence.broadcasters.length > 0 ? null : 'broadcaster';
}
